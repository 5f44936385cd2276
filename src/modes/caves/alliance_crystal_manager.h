// The crystal caves, as last reported by the server. Its reply handlers open the windows.
//
//   AllianceCrystalManager::instance().GetCrystalCave(true);  // the reply opens the map of caves
#pragma once
#include <map>

#include "protocol/caves.h"
#include "protocol/units.h"
#include "shell/manager.h"

class AllianceCrystalManager : public Manager<AllianceCrystalManager> {
 public:
  static constexpr uint32_t STAGE_MAX = 10;  // places on the map

  std::vector<GlobalMine> CrystalCaveList;
  int64_t reset_time = 0, buff_time = 0;  // Unix times: the caves reset, the bonus changes

  // ---- of the cave whose defenders were listed last
  std::map<uint32_t, GlobalMinePlayer> CaveDefenderMap;  // by position
  std::string now_alliance_name;
  uint64_t now_alliance_id = 0;
  int64_t reward_time = 0;
  bool occupy_this_cave = false;  // the player is one of the defenders

  // ---- the player's own position
  uint32_t occupy_cave_id = 0;  // 0: none
  uint32_t defender_postion = 0;
  std::vector<ArmyDeploy> my_deploy_array;  // the troops there, once the player has viewed them
  uint32_t now_cave_id = 0;                 // where the player last sent troops

  void Start() override { GetStatus(); }

  void GetStatus();
  void GetCrystalCave(bool show_loading);
  void GetCaveDefenderList(uint32_t cave_id);
  void GetDefenderDeploy(uint32_t cave_id, uint32_t position);
  void GetCaveNPC(uint32_t cave_id);

  // Both open the deployment window, unless the player holds a position already.
  void ChooseAttackers(uint32_t cave_id) const;
  void ChooseDefenders(uint32_t cave_id, uint32_t position) const;

  void StartCombat(uint32_t cave_id, const std::vector<ArmyDeploy>& army_array);
  // Takes a free position, or changes the troops at the player's own.
  void DefendArmy(uint32_t cave_id, uint32_t position, const std::vector<ArmyDeploy>& army_array);
  void RecallArmy(uint32_t cave_id, uint32_t position);

  void GetStatusRst(Body body);
  void GetCrystalCaveRst(Body body);
  void GetCaveDefenderListRst(Body body);
  void GetDefenderDeployRst(Body body);
  void GetCaveNPCRst(Body body);
  void StartBattleRst(Body body);
  void ComplexCombatLogRst(Body body);
  void DefendArmyRst(Body body);
  void ChangeDefendArmyRst(Body body);
  void RecallArmyRst(Body body);
  void BattleNotify(Body body);
  void EventOverNotify(Body body);
  BOOST_DESCRIBE_CLASS(AllianceCrystalManager, (), (), (), ())

 private:
  void ReloadCaveAndDefenders();
  void ShowOutcomeWithoutReplay();
  void ForgetPosition();
};
