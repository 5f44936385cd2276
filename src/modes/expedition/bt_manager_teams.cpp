#include "config/tips.h"
#include "modes/expedition/bt_manager.h"
#include "modes/expedition/bt_stage_win.h"
#include "modes/expedition/bt_team_list_win.h"
#include "net/request.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"

void BTManager::ReqTeamList() { Ask(CTS_GAMECMD_GET_BURIED_TREASURE_LIST_T{.nStage3 = now_stage}); }

void BTManager::ReqTeamListRst(Body body) {
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_BURIED_TREASURE_LIST_T, BuriedTreasureList>(body);
  if (reply.nRst1 != 0) return;
  team_list = std::move(rows);
  if (auto* window = engine::FindFirst<BTTeamListWin>()) window->InitialData();
}

void BTManager::CreateTeam() {
  Request(CTS_GAMECMD_CREATE_BURIED_TREASURE_T{.nStage3 = now_stage});
}

void BTManager::CreateTeamRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CREATE_BURIED_TREASURE_T>(body);
  if (reply.nRst1 == reply.RST_OK) EnterTeam(reply.nInstanceID2);
  if (reply.nRst1 == reply.RST_NO_LEFT_NUM) OfferNewTries();
}

void BTManager::JoinTeam(uint64_t instance_id) {
  Request(CTS_GAMECMD_JOIN_BURIED_TREASURE_T{.nInstanceID3 = instance_id});
}

void BTManager::JoinTeamRst(Body body) {
  using Reply = STC_GAMECMD_JOIN_BURIED_TREASURE_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  const auto refuse = [this](int32_t tip) {
    ReqTeamList();  // the list still offers that team
    WarnWithTip(tip);
  };
  switch (reply.nRst1) {
    case Reply::RST_OK:
      if (IsOwnAccount(reply.nAccountID2)) return EnterTeam(reply.nInstanceID3);
      return ReqTeamInfo(false, bt_status.nInstanceID2, false);
    case Reply::RST_NO_LEFT_NUM:
      return OfferNewTries();
    case Reply::RST_INSTANCE_START:
      return refuse(MB_TEXT::TEAM_IN_COMBAT);
    case Reply::RST_TEAM_FULL:
    case Reply::RST_TEAM_FULL_1:
      return refuse(MB_TEXT::TEAM_IS_FULL);
    case Reply::RST_INSTANCE_NOT_EXISTS:
      return refuse(MB_TEXT::TEAM_DISBAND);
  }
}

void BTManager::EnterTeam(uint64_t instance_id) {
  bt_status.nInstanceID2 = instance_id;
  Dismiss<BTStageWin, BTTeamListWin>();
  OpenBTStageWin();
}

void BTManager::OfferNewTries() {
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_RESET_BATTLE_NUM),
                                       SureResetTryNum);
}
