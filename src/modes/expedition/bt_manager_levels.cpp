#include "config/number_groups.h"
#include "config/tips.h"
#include "march/deploy/bt_level_troop_win.h"
#include "modes/expedition/bt_manager.h"
#include "net/request.h"
#include "net/text.h"
#include "replay/battle_manager.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"

void BTManager::ReqLevelData() { Ask(CTS_GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS_T{}); }

void BTManager::ReqLevelDataRst(Body body) {
  using Reply = STC_GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS_T;
  auto [reply, rows] = DataConvert::DecodeRows<Reply, BuriedTreasureLoot>(body);
  if (reply.nRst1 != 0) return;
  loot_list = std::move(rows);
  level_status = {reply, EndAfter(reply.nMarchBackLeftTime2)};
}

void BTManager::CheckLevelTroops() { Ask(CTS_GAMECMD_GET_BURIED_TREASURE_DEFENDER_ARMY_T{}); }

void BTManager::CheckLevelTroopsRst(Body body) {
  using Reply = STC_GAMECMD_GET_BURIED_TREASURE_DEFENDER_ARMY_T;
  const auto [reply, army] = DataConvert::DecodeRows<Reply, CombatArmyUnit>(body);
  if (reply.nRst1 != 0) return;
  OpenWindow<BTLevelTroopWin>().InitialBTArmy(bt_status.nStage7, reply.Level2, army);
}

void BTManager::AttackBT(uint64_t account_id) {
  Send(CTS_GAMECMD_START_COMBAT_BURIED_TREASURE_T{.nObjID3 = account_id});
  LoadingManager::instance().AwaitResult();  // the result comes after the reply
}

void BTManager::AttackBTRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_START_COMBAT_BURIED_TREASURE_T>(body);
  if (reply.nRst1 == 0) return;
  LoadingManager::instance().HideLoading();
  ShowTip(reply.nRst1, {{reply.RST_NO_ARMY_LEFT, MB_TEXT::MEMBER_HAVE_NO_TROOP}});
}

void BTManager::AttackResult(Body body) {
  const auto result = DataConvert::ByteToStruct<STC_GAMECMD_COMBAT_RESULT_BURIED_TREASURE_T>(body);
  LoadingManager::instance().HideLoading();
  ReqLevelData();
  bt_status.nInstanceStatus9 = TeamStatus::kAttacking;
  ModifyTeamMemberInfo(result.nObjID3, MemberStatus::kAttacking, result.nLeftArmyForce4);
  if (IsLeader()) GetBattleLog();  // the others watch if they like
}

void BTManager::GetBattleLog() { Ask(CTS_GAMECMD_GET_COMBAT_LOG_BURIED_TREASURE_T{}); }

void BTManager::GetBattleLogRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_COMBAT_LOG_BURIED_TREASURE_T>(body);
  if (reply.nRst1 == 0) BattleManager::LaunchBTBattleWin(CombatDataConvert(reply.LogBuff3));
}

void BTManager::BattleCountDownEnd(Body body) {
  const auto back = DataConvert::ByteToStruct<STC_GAMECMD_MARCH_BACK_BURIED_TREASURE_T>(body);
  if (back.bDestroyed1 == 0) {
    bt_status.nInstanceStatus9 = TeamStatus::kReady;
    ReqLevelData();
    return ModifyTeamMemberStatus(MemberStatus::kReady);
  }
  ForgetTeam();
  if (back.nDestroyReason2 == back.destroy_reason_win) {
    AnalyzeLootStr(DataConvert::BytesToStr(back.szLoot4));
  } else {
    PopConfirmWin::instance().ShowConfirmWin(
        PelmCmn::GetWarnErrTipFromMB(MB_TEXT::YOU_LOST_TROOP_BT_CLOSE), CloseBTWin);
  }
}

// An entry that is not three numbers is left out, but counts as a level.
void BTManager::AnalyzeLootStr(std::string_view str) {
  loot_list.clear();
  for (uint32_t level = 1; !str.empty(); ++level) {
    const std::string_view entry = str.substr(0, str.find(','));
    str.remove_prefix(std::min(entry.size() + 1, str.size()));
    if (std::ranges::count(entry, '*') != 2) continue;
    for (const auto [type, num, id] : ReadGroups<3>(entry)) {
      loot_list.push_back({.nLevel1 = level, .nType2 = type, .nExtData3 = id, .nNum4 = num});
    }
  }
}
