// The guild's trials: stages whose armies all members wear down together, each with a chest.
//
//   GuildInstanceManager::instance().OpenInstanceScene();
#pragma once
#include <optional>

#include "protocol/guild_instance.h"
#include "protocol/units.h"
#include "shell/manager.h"

class GuildInstanceManager : public Manager<GuildInstanceManager> {
 public:
  uint32_t left_num = 0;   // tries left; the next status deducts what a fight used up
  uint32_t now_stage = 0;  // the stage of the last fight started

  static std::optional<ItemUnit> ChestOf(uint32_t stage);  // empty unless the table names one item

  void OpenInstanceScene();
  void GetInstanceInfo(bool show_loading);
  void GetInstanceDetailInfo(uint32_t stage);
  void GetReward(uint32_t stage);
  void AddChallengeTry();
  void StartCombat(uint32_t stage, const std::vector<ArmyDeploy>& army_array);

  void GetInstanceInfoRst(Body body);
  void GetInstanceDetailInfoRst(Body body);
  void GetRewardRst(Body body);
  void AddChallengeTryRst(Body body);
  void StartBattleRst(Body body);
  void ComplexCombatLogRst(Body body);
  BOOST_DESCRIBE_CLASS(GuildInstanceManager, (), (), (), ())
};
