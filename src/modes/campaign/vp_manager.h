// The player's progress in the campaign, as reported by the server, and the way into its fights.
//
//   VPManager::instance().OpenVPSceneWin(stage);  // the stage's window opens with the reply
#pragma once
#include "protocol/campaign.h"
#include "protocol/units.h"
#include "shell/manager.h"

class VPManager : public Manager<VPManager> {
 public:
  static constexpr uint32_t LEVEL_MAX = 18, STAGE_MAX = 12, STAR_MAX = 3;

  uint32_t now_stage = 0;  // the stage that the player is looking at; 0: none yet
  uint32_t max_stage = 1;  // the last stage that is open
  bool all_won = false;    // max_stage is won too, and it is the last
  uint32_t try_num = 0;
  uint32_t total_star_num = 0;

  void Start() override;
  void GetVPStatus();
  void GetTotalStar();
  void GetVPLevelStar(uint32_t stage, bool show_loading);
  void OpenVPSceneWin(uint32_t stage);
  void RefreshVpStageData();           // called after a victory
  void CompleteStage(uint32_t stage);  // all its levels are won: the next one opens

  void StartCombat(uint32_t stage, uint32_t level, const std::vector<ArmyDeploy>& army_array);
  void OpenResetTryNumWin();
  void ResetTryNum(uint8_t buy_use);  // 1: for diamonds, 0: for the item

  void GetVPStatusRst(Body body);
  void GetVPLevelStarRst(Body body);
  void GetTotalStarRst(Body body);
  void StartBattleRst(Body body);
  void ComplexCombatLogRst(Body body);
  void ResetTryNumRst(Body body);
  BOOST_DESCRIBE_CLASS(VPManager, (), (), (), ())

 private:
  static void SureResetTryNum() { instance().OpenResetTryNumWin(); }
};
