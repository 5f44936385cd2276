#include "modes/caves/alliance_crystal_manager.h"

#include "config/find.h"
#include "config/tips.h"
#include "march/deploy/soldier_deploy_win.h"
#include "march/overview/march_detail_win.h"
#include "modes/caves/alliance_cave_defender_win.h"
#include "modes/caves/alliance_cave_npc_win.h"
#include "modes/caves/cave_views.h"
#include "net/request.h"
#include "net/text.h"
#include "player/player_record.h"
#include "protocol/enums.h"
#include "replay/battle_manager.h"
#include "shell/format/players.h"
#include "shell/parts/running.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"

namespace {

bool IsOwnAccount(uint64_t account) { return account == CommonData::player_online_info.AccountID; }

void CloseCaveWindows() { Dismiss<AllianceCaveNPCWin, AllianceCaveDefenderWin>(); }

void OpenDefence(uint32_t cave_id, uint32_t position, const std::vector<ArmyDeploy>& standing) {
  SoldierDeployWin::OpenWindow({.combat_type = combat_type_alliance_crystal_deploy,
                                .standing = standing,
                                .start = [cave_id, position](const auto& army) {
                                  AllianceCrystalManager::instance().DefendArmy(cave_id, position,
                                                                                army);
                                }});
}

template <class Record>
void RequestPosition(uint32_t cave_id, uint32_t position, const std::vector<ArmyDeploy>& army) {
  Record request{.nID3 = cave_id, .nPosition4 = position};
  DataConvert::SetArray(request.nSize5, request.nArmyData6, DataConvert::StructArrayToByte(army));
  Request(request);
}

}  // namespace

// ---- looking

void AllianceCrystalManager::GetStatus() { Send(CTS_GAMECMD_GLOBAL_MINE_GET_STATUS_T{}); }

void AllianceCrystalManager::GetStatusRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GLOBAL_MINE_GET_STATUS_T>(body);
  if (reply.nRst1 == reply.RST_OK) occupy_cave_id = reply.nID3;
}

void AllianceCrystalManager::GetCrystalCave(bool show_loading) {
  GetStatus();  // answered first, so the held cave is known again when the map is drawn
  now_alliance_name.clear();
  now_alliance_id = 0;
  occupy_cave_id = 0;
  const CTS_GAMECMD_GLOBAL_MINE_GET_LIST_T request;
  show_loading ? Ask(request) : Send(request);
}

void AllianceCrystalManager::GetCrystalCaveRst(Body body) {
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GLOBAL_MINE_GET_LIST_T, GlobalMine>(body);
  if (reply.nRst1 != reply.RST_OK) {
    // At the event's end, the player first has to read that the troops are back, and tap.
    if (!engine::Find("tap_hint"))
      PelmCmn::ShowPromptWindow(false, PelmCmn::GetWarnErrTipFromMB(MB_TEXT::EVENT_NOT_START));
    CloseCaveWindows();
    return Dismiss<AllianceCrystalScene>();
  }
  CrystalCaveList = std::move(rows);
  reset_time = EndAfter(reply.nRegenMineLeftTime2);
  buff_time = EndAfter(reply.nRefreshBufLeftTime3);
  if (!engine::Find(AllianceCrystalScene::kPath)) AllianceCrystalScene::OpenWindow();
  if (auto* window = engine::FindFirst<AllianceCrystalScene>()) window->InitialData();
}

void AllianceCrystalManager::GetCaveDefenderList(uint32_t cave_id) {
  Ask(CTS_GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST_T{.nID3 = cave_id});
}

void AllianceCrystalManager::GetCaveDefenderListRst(Body body) {
  const auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST_T, GlobalMinePlayer>(body);
  if (reply.nRst1 != reply.RST_OK) {
    occupy_this_cave = false;
    return GetCrystalCave(false);
  }
  now_alliance_name = DataConvert::BytesToStr(reply.szGuildName6);
  now_alliance_id = reply.nGuildID4;
  reward_time = EndAfter(reply.nAwardLeftTime3);
  occupy_this_cave = false;
  CaveDefenderMap.clear();
  for (const GlobalMinePlayer& row : rows) {
    const bool first_there = CaveDefenderMap.emplace(row.nPosition5, row).second;
    if (!first_there || !IsOwnAccount(row.nCharID1)) continue;
    occupy_cave_id = static_cast<uint32_t>(reply.nID2);
    occupy_this_cave = true;
    defender_postion = row.nPosition5;
  }
  if (rows.empty()) GetCrystalCave(false);
  if (auto* window = engine::FindFirst<AllianceCaveDefenderWin>()) window->InitialData();
}

void AllianceCrystalManager::GetDefenderDeploy(uint32_t cave_id, uint32_t position) {
  Ask(CTS_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_T{.nID3 = cave_id, .nPosition4 = position});
}

void AllianceCrystalManager::GetDefenderDeployRst(Body body) {
  const auto [reply, army] =
      DataConvert::DecodeRows<STC_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_T, ArmyDeploy>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  if (IsOwnAccount(reply.nCharID4)) {
    my_deploy_array = army;
    return OpenDefence(reply.nID2, reply.nPosition3, my_deploy_array);
  }
  MarchDetailWin::combat_type = combat_type_alliance_crystal_deploy;
  OpenWindow<MarchDetailWin>().InitialData(
      army, FormatText("{0} {1}", PelmCmn::GetWarnErrTipFromMB(MB_TEXT::DEFENDER_TITLE),
                       Written(reply.szName7)));
}

void AllianceCrystalManager::GetCaveNPC(uint32_t cave_id) {
  Ask(CTS_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC_T{.nID3 = cave_id});
}

void AllianceCrystalManager::GetCaveNPCRst(Body body) {
  const auto [reply, army] =
      DataConvert::DecodeRows<STC_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC_T, ArmyDeploy>(body);
  if (reply.nRst1 != reply.RST_OK) return GetCrystalCave(false);
  AllianceCaveNPCWin::OpenWindow().InitialData(army);
}

void AllianceCrystalManager::ReloadCaveAndDefenders() {
  GetCrystalCave(false);
  GetCaveDefenderList(now_cave_id);
}

// ---- attacking

void AllianceCrystalManager::ChooseAttackers(uint32_t cave_id) const {
  if (CommonData::player_online_info.AllianceID == 0)
    return WarnWithTip(MB_TEXT::ALLIANCE_CRYSTAL_NO_ALLIANCE);
  if (occupy_cave_id != 0) return WarnWithTip(MB_TEXT::CAN_NOT_ATTACK_OTHER_CAVE);
  SoldierDeployWin::OpenWindow(
      {.combat_type = combat_type_global_mine,
       .start = [cave_id](const auto& army) { instance().StartCombat(cave_id, army); }});
}

void AllianceCrystalManager::StartCombat(uint32_t cave_id,
                                         const std::vector<ArmyDeploy>& army_array) {
  CTS_GAMECMD_START_COMBAT_GLOBAL_MINE_T request{.nID3 = cave_id};
  DataConvert::SetArray(request.nSize4, request.nArmyData5,
                        DataConvert::StructArrayToByte(army_array));
  Send(request);
  LoadingManager::instance().AwaitResult();  // the result comes after the reply
  now_cave_id = cave_id;
}

void AllianceCrystalManager::StartBattleRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_START_COMBAT_GLOBAL_MINE_T>(body);
  if (reply.nRst1 == reply.RST_OK) return;
  LoadingManager::instance().HideLoading();
  if (reply.nRst1 == reply.RST_NO_GUILD) return WarnWithTip(MB_TEXT::ALLIANCE_CRYSTAL_NO_ALLIANCE);
  if (reply.nRst1 != reply.RST_GUILD_HAVE_MINE) return ReloadCaveAndDefenders();
  WarnWithTip(MB_TEXT::CAN_NOT_ATTACK_OTHER_CAVE);
  CloseCaveWindows();
}

void AllianceCrystalManager::ComplexCombatLogRst(Body body) {
  LoadingManager::instance().HideLoading();  // first, in case the result is truncated
  const auto result = DataConvert::Take<STC_GAMECMD_COMBAT_RESULT_GLOBAL_MINE_T>(body);
  if (result.nNoCombatReason1 == result.reason_no_guild) {
    return WarnWithTip(MB_TEXT::ALLIANCE_CRYSTAL_NO_ALLIANCE);
  }
  if (result.nNoCombatReason1 != result.reason_none) {
    CloseCaveWindows();
    return ReloadCaveAndDefenders();
  }
  if (!BattleManager::LaunchAllianceCrystalBattleWin(CombatDataConvert(body))) {
    return ShowOutcomeWithoutReplay();
  }
  GetCaveDefenderList(now_cave_id);
}

// The player can tell the outcome from who holds the cave now.
void AllianceCrystalManager::ShowOutcomeWithoutReplay() {
  CloseCaveWindows();
  GetCrystalCave(false);
  const auto cave = std::ranges::find(CrystalCaveList, now_cave_id, &GlobalMine::nID1);
  if (cave != CrystalCaveList.end()) AllianceCaveDefenderWin::OpenWindow().cave_info = *cave;
}

// ---- holding a position

void AllianceCrystalManager::ChooseDefenders(uint32_t cave_id, uint32_t position) const {
  if (occupy_cave_id != 0) return WarnWithTip(MB_TEXT::CAN_NOT_ATTACK_OTHER_CAVE);
  OpenDefence(cave_id, position, {});
}

void AllianceCrystalManager::DefendArmy(uint32_t cave_id, uint32_t position,
                                        const std::vector<ArmyDeploy>& army_array) {
  now_cave_id = cave_id;
  if (IsOwnAccount(Find(CaveDefenderMap, position).nCharID1)) {
    RequestPosition<CTS_GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE_T>(cave_id, position, army_array);
  } else {
    RequestPosition<CTS_GAMECMD_DEFEND_GLOBAL_MINE_T>(cave_id, position, army_array);
  }
}

void AllianceCrystalManager::DefendArmyRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_DEFEND_GLOBAL_MINE_T>(body);
  if (reply.nRst1 == reply.RST_OCCUPIED_ONE) return WarnWithTip(MB_TEXT::CAN_NOT_ATTACK_OTHER_CAVE);
  if (reply.nRst1 != reply.RST_OK) return ReloadCaveAndDefenders();
  occupy_cave_id = reply.nID2;
  GetCaveDefenderList(reply.nID2);
}

void AllianceCrystalManager::ChangeDefendArmyRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE_T>(body);
  if (reply.nRst1 == reply.RST_OK) GetCaveDefenderList(reply.nID2);
}

void AllianceCrystalManager::RecallArmy(uint32_t cave_id, uint32_t position) {
  Request(CTS_GAMECMD_RECALL_ARMY_GLOBAL_MINE_T{.nID3 = cave_id, .nPosition4 = position});
}

void AllianceCrystalManager::RecallArmyRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_RECALL_ARMY_GLOBAL_MINE_T>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  ForgetPosition();
  CaveDefenderMap.erase(reply.nPosition3);
  GetCrystalCave(false);
  Dismiss<AllianceCaveDefenderWin>();
}

void AllianceCrystalManager::BattleNotify(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_COMBAT_RESULT_NOTIFY_GLOBAL_MINE_T>(body);
  if (push.nCombatResult1 != combat_result_win) return;
  PelmCmn::ShowWarnWindow("You have lost your position in the crystal cave.");
  ForgetPosition();
  GetCrystalCave(false);
  Dismiss<AllianceCaveDefenderWin>();
}

void AllianceCrystalManager::EventOverNotify(Body) {
  PelmCmn::ShowPromptWindow(false, "Your troops are back from the crystal cave.");
  ForgetPosition();
  GetStatus();
  GetCrystalCave(false);
}

void AllianceCrystalManager::ForgetPosition() {
  occupy_cave_id = 0;
  my_deploy_array.clear();
  // If the player is still editing the defence, that window would count on troops that are gone.
  SoldierDeployWin::CallOff(combat_type_alliance_crystal_deploy);
}
