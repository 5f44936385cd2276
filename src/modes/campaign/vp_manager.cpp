#include "modes/campaign/vp_manager.h"

#include "config/tables/tables.h"
#include "config/tips.h"
#include "items/items_manager.h"
#include "items/use_item_win.h"
#include "modes/campaign/vp_stage_win.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "protocol/enums.h"
#include "quests/guide/newbie_quest_manager.h"
#include "replay/battle_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"
#include "shell/windows/shortcuts.h"

void VPManager::Start() {
  GetVPStatus();
  GetTotalStar();
}

void VPManager::GetVPStatus() { Send(CTS_GAMECMD_GET_VICTOR_PATH_STATUS_T{}); }

void VPManager::GetVPStatusRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_VICTOR_PATH_STATUS_T>(body);
  if (reply.nRst1 != 0) return;
  try_num = reply.nLeftNum2;
  max_stage = std::clamp(reply.nStage4, 1u, STAGE_MAX);
  if (reply.nLevel5 == LEVEL_MAX) CompleteStage(max_stage);
}

void VPManager::CompleteStage(uint32_t stage) {
  if (stage == STAGE_MAX) all_won = true;
  if (stage == max_stage && max_stage < STAGE_MAX) ++max_stage;
}

void VPManager::GetTotalStar() { Send(CTS_GAMECMD_GET_VICTOR_PATH_TOTAL_STAR_T{}); }

void VPManager::GetTotalStarRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_VICTOR_PATH_TOTAL_STAR_T>(body);
  if (reply.nRst1 == 0) total_star_num = reply.nTotalStar2;
}

void VPManager::GetVPLevelStar(uint32_t stage, bool show_loading) {
  const CTS_GAMECMD_GET_VICTOR_PATH_STAR_T request{.nStage3 = stage};
  show_loading ? Ask(request) : Send(request);
}

void VPManager::OpenVPSceneWin(uint32_t stage) {
  now_stage = stage;
  GetVPLevelStar(stage, true);
}

void VPManager::RefreshVpStageData() {
  if (now_stage != 0) GetVPLevelStar(now_stage, false);
  GetTotalStar();
}

void VPManager::GetVPLevelStarRst(Body body) {
  const auto [reply, stars] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_VICTOR_PATH_STAR_T, VictorPathLevelStar>(body);
  // A late reply may be about a stage that the player has left. Not every server names the stage.
  if (reply.nRst1 != 0 || (reply.nStage2 != 0 && reply.nStage2 != now_stage)) return;
  auto* const open = engine::FindFirst<VPStageWin>();  // it stays open behind a victory report
  (open ? *open : VPStageWin::OpenWindow()).InitialData(now_stage, stars);
}

void VPManager::StartCombat(uint32_t stage, uint32_t level,
                            const std::vector<ArmyDeploy>& army_array) {
  CTS_GAMECMD_START_COMBAT_VICTORPATH_T request{.nStage3 = stage, .nLevel4 = level};
  DataConvert::SetArray(request.nSize5, request.nArmyData6,
                        DataConvert::StructArrayToByte(army_array));
  Send(request);
  LoadingManager::instance().AwaitResult();  // the result comes after the reply
}

void VPManager::StartBattleRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_START_COMBAT_VICTORPATH_T>(body);
  if (reply.nRst1 != reply.RST_OK) {
    LoadingManager::instance().HideLoading();
    if (reply.nRst1 != reply.RST_NO_LEFT_NUM) return;
    return PopConfirmWin::instance().ShowPopWin(
        PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_RESET_BATTLE_NUM), SureResetTryNum);
  }
  if (try_num > 0) --try_num;
  NewbieQuestManager::FinishNewbieQuest(NewbieQuestManager::attack_victorpath_key);
  NewbieQuestManager::WhetherCompleteNowQuest();
}

void VPManager::ComplexCombatLogRst(Body body) {
  const auto result = DataConvert::Take<STC_GAMECMD_COMBAT_RESULT_VICTORPATH_T>(body);
  BattleManager::LaunchVPBattleWin(CombatDataConvert(body), result.nStar1);
  LoadingManager::instance().HideLoading();
}

void VPManager::OpenResetTryNumWin() { OpenWindow<UseItemWin>().InitialVPData(); }

void VPManager::ResetTryNum(uint8_t buy_use) {
  Request(CTS_GAMECMD_RESET_VICTOR_PATH_T{.bUseDiamond3 = buy_use});
}

void VPManager::ResetTryNumRst(Body body) {
  using Reply = STC_GAMECMD_RESET_VICTOR_PATH_T;
  const auto reply = DataConvert::Take<Reply>(body);
  switch (reply.nRst1) {
    case Reply::RST_OK:
      if (reply.bUseDiamond2 != 0) {
        PlayerInfoManager::instance().SubDiamonds(reply.nDiamond3);
      } else {
        ItemsManager::instance().SubItemArray(DataConvert::TakeRows<ItemUnit>(body, reply.nNum4));
      }
      try_num = CommonMB::tables.VictorPath_Cfg.AddNum;
      PromptWithTip(MB_TEXT::RESET_NUM_OK);
      break;
    case Reply::LEFT_NUM_NOT_0:
      WarnWithTip(MB_TEXT::VP_TRYNUM_NOT_ZERO);
      break;
    case Reply::RESET_NUM_0:
      PelmCmn::ShowLackVipWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::VP_RESET_NUM_USEUP));
      break;
    case Reply::ITEM_NOT_ENOUGH:
      PelmCmn::ShowWarnWindow(PelmCmn::FormatTip(MB_TEXT::NO_ITEM_USE,
                                                 PelmCmn::GetItemInfo(ItemExcelID::VP_RESET).Name));
      break;
  }
  Dismiss<UseItemWin>();
}
