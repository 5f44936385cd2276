// The player's expedition, as reported by the server: the team, its members, the level that it has
// reached, and its loot. The windows keep no data of their own; they draw this.
//
//   BTManager::instance().OpenBTStageWin();  // the map, the team's room or the fight, by the reply
#pragma once
#include "protocol/expedition.h"
#include "protocol/units.h"
#include "shell/manager.h"
#include "shell/parts/running.h"

class BTManager : public Manager<BTManager> {
 public:
  static constexpr size_t item_num_max = 5;  // a full team

  STC_GAMECMD_GET_BURIED_TREASURE_STATUS_T bt_status;
  uint32_t now_stage = 0;                     // the stage that the player views or plays
  std::vector<BuriedTreasureList> team_list;  // the teams for now_stage

  // These two and bt_status.nCreatorID10 are of the team requested last, maybe not the player's.
  std::vector<BuriedTreasureTeam> member_list;
  int64_t team_left_time = 0;  // Unix time when the team's time is up

  std::vector<ArmyDeploy> my_deploy_array;  // the troops of the member requested last
  Running<STC_GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS_T> level_status;  // `end`: troops are back
  std::vector<BuriedTreasureLoot> loot_list;                             // level by level

  // ---- bt_manager.cpp: the player's status and tries
  void Created() override;
  void Start() override { ReqBTStatus(); }
  void OpenBTStageWin();
  void ReqBTStatus();
  void CheckPrompt();  // the sign on the main screen
  void OpenResetTryNumWin();
  void ResetTryNum(uint8_t buy_use);  // 1: for diamonds, 0: for the item

  bool UnderWay() const;
  bool TroopsCommitted() const;
  bool IsLeader() const;
  static bool IsOwnAccount(uint64_t account_id);

  void ReqBTStatusRst(Body body);
  void ResetTryNumRst(Body body);

  // ---- bt_manager_teams.cpp: finding a team
  void ReqTeamList();
  void CreateTeam();
  void JoinTeam(uint64_t instance_id);

  void ReqTeamListRst(Body body);
  void CreateTeamRst(Body body);
  void JoinTeamRst(Body body);

  // ---- bt_manager_members.cpp: who is in it, and with which troops
  void ReqTeamInfo(bool open_room, uint64_t instance, bool show_loading);
  // With `check`, only shows the troops. Otherwise the player's own army opens for deployment.
  void ReqArmyInfo(bool check, uint64_t account_id);
  void ReqDeployTroops(const std::vector<ArmyDeploy>& army_array);
  void ReqStartBT();
  void QuitBT(uint8_t ForceExit);
  void FireMember(uint64_t account_id);

  bool CheckMeInTeam() const;
  BuriedTreasureTeam GetTeamMemberInfo(uint64_t account_id) const;  // all zeros if not in the team
  void ModifyTeamMemberInfo(uint64_t account_id, uint32_t status, uint32_t force);
  void ModifyTeamMemberStatus(uint32_t status);
  void DeleteTeamMember(uint64_t account_id);

  void ReqTeamInfoRst(Body body);
  void ReqArmyInfoRst(Body body);
  void ReqDeployTroopsRst(Body body);
  void ReqStartBTRst(Body body);
  void QuitBTRst(Body body);
  void FireMemberRst(Body body);
  void DestroyBTRst(Body body);

  // ---- bt_manager_levels.cpp: under way
  void ReqLevelData();
  void CheckLevelTroops();
  void AttackBT(uint64_t account_id);
  void GetBattleLog();
  void AnalyzeLootStr(std::string_view str);

  void ReqLevelDataRst(Body body);
  void CheckLevelTroopsRst(Body body);
  void AttackBTRst(Body body);
  void AttackResult(Body body);
  void GetBattleLogRst(Body body);
  void BattleCountDownEnd(Body body);
  BOOST_DESCRIBE_CLASS(BTManager, (), (), (), ())

 private:
  static void SureResetTryNum() { instance().OpenResetTryNumWin(); }
  static void CloseBTWin();
  static void OfferNewTries();
  void EnterTeam(uint64_t instance_id);
  void LeaveTeam();   // also closes the battle window
  void ForgetTeam();  // however the player left it; open windows notice by themselves

  Field<Sprite> prompt_icon;
  // Whether the next status, and then the team's data, opens a window. Outlasts a lost connection.
  bool open_bt_win = false, open_room_win = false;
  bool check_or_deploy = false;  // the last ReqArmyInfo was only to look
};
