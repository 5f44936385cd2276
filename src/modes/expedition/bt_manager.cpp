#include "modes/expedition/bt_manager.h"

#include "config/switches.h"
#include "config/tables/item_tables.h"
#include "config/tips.h"
#include "items/items_manager.h"
#include "items/use_item_win.h"
#include "march/deploy/soldier_deploy_win.h"
#include "modes/expedition/bt_battle_win.h"
#include "modes/expedition/bt_stage_win.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "protocol/enums.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

void BTManager::Created() {
  prompt_icon = engine::Root().Child<Sprite>("bt_prompt_icon");
  prompt_icon->object().Hide();
}

bool BTManager::UnderWay() const {
  return bt_status.nInstanceStatus9 == TeamStatus::kReady ||
         bt_status.nInstanceStatus9 == TeamStatus::kAttacking;
}

bool BTManager::TroopsCommitted() const {
  return bt_status.nStatus4 >= MemberStatus::kDeployed &&
         bt_status.nStatus4 <= MemberStatus::kAttacking;
}

bool BTManager::IsLeader() const { return IsOwnAccount(bt_status.nCreatorID10); }

bool BTManager::IsOwnAccount(uint64_t account_id) {
  return account_id == CommonData::player_online_info.AccountID;
}

void BTManager::OpenBTStageWin() {
  ReqBTStatus();
  open_bt_win = true;
  if (bt_status.nInstanceStatus9 == TeamStatus::kForming && member_list.size() != item_num_max) {
    prompt_icon->object().Hide();
  }
}

void BTManager::ReqBTStatus() { Ask(CTS_GAMECMD_GET_BURIED_TREASURE_STATUS_T{}); }

void BTManager::ReqBTStatusRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_BURIED_TREASURE_STATUS_T>(body);
  if (reply.nRst1 != 0) return;
  const uint64_t team = reply.nInstanceID2;
  const auto before = std::exchange(bt_status, reply);
  const bool team_has_ended = before.nInstanceID2 != 0 && team == 0;
  if (team_has_ended) LeaveTeam();

  if (!std::exchange(open_bt_win, false)) {
    team != 0 ? ReqTeamInfo(false, team, false) : CloseBTWin();
    if (team_has_ended || reply.nLeftNum5 > before.nLeftNum5) CheckPrompt();
  } else if (UnderWay()) {
    now_stage = reply.nStage7;
    OpenWindow<BTBattleWin>();
  } else if (reply.nInstanceStatus9 == TeamStatus::kForming) {
    if (team == 0) return OpenWindow<BTStageWin>().InitialData();
    now_stage = reply.nStage7;
    ReqTeamInfo(true, team, true);
  }
}

void BTManager::CheckPrompt() {
  const int64_t level = CommonData::player_online_info.Level;
  if (level < PelmCmn::GetCmnDefNum(CMN_DEF::WC_NEED_PLAYER_LEVEL)) return;
  const auto show = [this](const char* art) {
    prompt_icon->SetArt(art);
    prompt_icon->object().Show();
  };
  if (UnderWay()) return show("prompt_battle");
  if (bt_status.nInstanceStatus9 != TeamStatus::kForming) return;
  if (member_list.size() == item_num_max && CheckMeInTeam()) return show("prompt_full");
  if (bt_status.nLeftNum5 != 0) show("prompt");
}

void BTManager::CloseBTWin() { Dismiss<BTBattleWin>(); }

void BTManager::LeaveTeam() {
  ForgetTeam();
  CloseBTWin();
}

void BTManager::ForgetTeam() {
  SoldierDeployWin::CallOff(combat_type_bt_deploy);
  prompt_icon->object().Hide();
  member_list.clear();
  open_room_win = false;
  bt_status.nInstanceID2 = 0;
  bt_status.nStatus4 = MemberStatus::kNoTroops;
  bt_status.nInstanceStatus9 = TeamStatus::kForming;
}

void BTManager::OpenResetTryNumWin() { OpenWindow<UseItemWin>().InitialBTData(); }

void BTManager::ResetTryNum(uint8_t buy_use) {
  Request(CTS_GAMECMD_RESET_BURIED_TREASURE_T{.bUseDiamond3 = buy_use});
}

void BTManager::ResetTryNumRst(Body body) {
  using Reply = STC_GAMECMD_RESET_BURIED_TREASURE_T;
  const auto [reply, used] = DataConvert::DecodeWholeRows<Reply, ItemUnit>(body);
  switch (reply.nRst1) {
    case Reply::RST_OK:
      if (reply.bUseDiamond2 != 0) {
        PlayerInfoManager::instance().SubDiamonds(reply.nDiamond3);
      } else {
        ItemsManager::instance().SubItemArray(used);
      }
      bt_status.nLeftNum5 = 1;
      PromptWithTip(MB_TEXT::RESET_NUM_OK);
      break;
    case Reply::RST_HAVE_LEFT_NUM:
      WarnWithTip(MB_TEXT::VP_TRYNUM_NOT_ZERO);
      break;
    case Reply::RST_NO_RESET_NUM:
      PelmCmn::ShowLackVipWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::VP_RESET_NUM_USEUP));
      break;
    case Reply::RST_ITEM_NOT_ENOUGH:
      PelmCmn::ShowWarnWindow(PelmCmn::FormatTip(MB_TEXT::NO_ITEM_USE,
                                                 PelmCmn::GetItemInfo(ItemExcelID::BT_RESET).Name));
      break;
  }
  Dismiss<UseItemWin>();
}
