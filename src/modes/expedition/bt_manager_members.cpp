#include "config/tips.h"
#include "march/deploy/soldier_deploy_win.h"
#include "modes/expedition/bt_army_info_win.h"
#include "modes/expedition/bt_manager.h"
#include "modes/expedition/bt_room_win.h"
#include "modes/expedition/bt_team_info_win.h"
#include "net/request.h"
#include "net/text.h"
#include "protocol/enums.h"
#include "shell/windows/notices.h"

// ---- the list

bool BTManager::CheckMeInTeam() const {
  return std::ranges::any_of(member_list, IsOwnAccount, &BuriedTreasureTeam::nAccountID1);
}

BuriedTreasureTeam BTManager::GetTeamMemberInfo(uint64_t account_id) const {
  const auto member = std::ranges::find(member_list, account_id, &BuriedTreasureTeam::nAccountID1);
  return member != member_list.end() ? *member : BuriedTreasureTeam();
}

void BTManager::ModifyTeamMemberInfo(uint64_t account_id, uint32_t status, uint32_t force) {
  const auto member = std::ranges::find(member_list, account_id, &BuriedTreasureTeam::nAccountID1);
  if (member == member_list.end()) return;
  member->nStatus6 = status;
  member->nArmyForce7 = member->nLeftArmyForce8 = force;
}

void BTManager::ModifyTeamMemberStatus(uint32_t status) {
  for (BuriedTreasureTeam& member : member_list) member.nStatus6 = status;
}

void BTManager::DeleteTeamMember(uint64_t account_id) {
  const auto member = std::ranges::find(member_list, account_id, &BuriedTreasureTeam::nAccountID1);
  if (member != member_list.end()) member_list.erase(member);
}

void BTManager::ReqTeamInfo(bool open_room, uint64_t instance, bool show_loading) {
  const CTS_GAMECMD_GET_BURIED_TREASURE_TEAM_DATA_T request{.nInstanceID3 = instance};
  show_loading ? Ask(request) : Send(request);
  if (open_room) open_room_win = true;
}

void BTManager::ReqTeamInfoRst(Body body) {
  using Reply = STC_GAMECMD_GET_BURIED_TREASURE_TEAM_DATA_T;
  auto [reply, rows] = DataConvert::DecodeRows<Reply, BuriedTreasureTeam>(body);
  if (reply.nRst1 != 0) {
    if (!engine::Find(BTTeamInfoWin::kPath)) return;
    Dismiss<BTTeamInfoWin>();
    WarnWithTip(MB_TEXT::TEAM_DISBAND);
    return ReqTeamList();  // the list still shows that team
  }
  member_list = std::move(rows);
  bt_status.nCreatorID10 = reply.nCreatorID2;
  team_left_time = EndAfter(reply.nEndLeftTime3);

  if (std::exchange(open_room_win, false) && !UnderWay()) OpenWindow<BTRoomWin>().Initial();
  if (auto* window = engine::FindFirst<BTTeamInfoWin>()) window->InitialData();
  CheckPrompt();
}

// ---- their troops

void BTManager::ReqArmyInfo(bool check, uint64_t account_id) {
  check_or_deploy = check;
  Ask(CTS_GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY_T{.nObjID3 = account_id});
}

void BTManager::ReqArmyInfoRst(Body body) {
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY_T, ArmyDeploy>(body);
  if (reply.nRst1 != 0) return;
  my_deploy_array = std::move(rows);
  if (check_or_deploy || !IsOwnAccount(reply.nObjID2)) {
    return OpenWindow<BTArmyInfoWin>().InitialData(DataConvert::BytesToStr(reply.szObjName4),
                                                   reply.nObjID2, reply.nLeftArmyForce5,
                                                   my_deploy_array);
  }
  SoldierDeployWin::OpenWindow(
      {.combat_type = combat_type_bt_deploy,
       .standing = my_deploy_array,
       .start = [](const auto& army) { instance().ReqDeployTroops(army); }});
}

void BTManager::ReqDeployTroops(const std::vector<ArmyDeploy>& army_array) {
  CTS_GAMECMD_BURIED_TREASURE_CONFIG_ARMY_T request;
  DataConvert::SetArray(request.nSize3, request.ArmyBuff4,
                        DataConvert::StructArrayToByte(army_array));
  Request(request);
}

void BTManager::ReqDeployTroopsRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_BURIED_TREASURE_CONFIG_ARMY_T>(body);
  if (reply.nRst1 != 0) return;
  if (IsOwnAccount(reply.nAccountID2)) bt_status.nStatus4 = MemberStatus::kDeployed;
  ModifyTeamMemberInfo(reply.nAccountID2, MemberStatus::kDeployed, reply.nArmyForce3);
}

void BTManager::ReqStartBT() { Request(CTS_GAMECMD_START_BURIED_TREASURE_T{}); }

void BTManager::ReqStartBTRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_START_BURIED_TREASURE_T>(body);
  if (reply.nRst1 != 0) {
    return ShowTip(reply.nRst1, {{reply.RST_PLAYER_NOT_READY, MB_TEXT::SOME_MEMBER_NOT_DEPLOY}});
  }
  bt_status.nStatus4 = MemberStatus::kReady;
  bt_status.nInstanceStatus9 = TeamStatus::kReady;
  CheckPrompt();
}

// ---- ways out

void BTManager::QuitBT(uint8_t ForceExit) {
  Request(CTS_GAMECMD_EXIT_BURIED_TREASURE_T{.bForceExit3 = ForceExit});
}

void BTManager::QuitBTRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_EXIT_BURIED_TREASURE_T>(body);
  if (reply.nRst1 != 0) {
    return ShowTip(reply.nRst1, {{reply.RST_IN_COMBAT, MB_TEXT::NOT_QUIT_WHEN_BATTLE},
                                 {reply.RST_START, MB_TEXT::NOT_QUIT_WHEN_BATTLE}});
  }
  if (IsOwnAccount(reply.PlayerID2)) return LeaveTeam();
  if (reply.NewLeader3 != 0) bt_status.nCreatorID10 = reply.NewLeader3;
  DeleteTeamMember(reply.PlayerID2);
  CheckPrompt();
}

void BTManager::FireMember(uint64_t account_id) {
  Request(CTS_GAMECMD_BURIED_TREASURE_KICK_PLAYER_T{.nObjID3 = account_id});
}

void BTManager::FireMemberRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_BURIED_TREASURE_KICK_PLAYER_T>(body);
  if (reply.nRst1 != 0) return;
  IsOwnAccount(reply.nObjID2) ? LeaveTeam() : DeleteTeamMember(reply.nObjID2);
  Dismiss<BTArmyInfoWin>();
  CheckPrompt();
}

void BTManager::DestroyBTRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_DESTROY_BURIED_TREASURE_T>(body).nRst1 == 0)
    LeaveTeam();
}
