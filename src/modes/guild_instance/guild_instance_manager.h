// The guild's trials: stages whose armies all members wear down together, and a chest for each.
//
//   GuildInstanceManager::instance().OpenInstanceScene();
#pragma once
#include <optional>

#include "protocol/guild_instance.h"
#include "protocol/units.h"
#include "shell/manager.h"

class GuildInstanceManager : public Manager<GuildInstanceManager> {
 public:
  uint32_t left_num = 0;   // tries; that a fight has used one is told by the status after it
  uint32_t now_stage = 0;  // of the last fight started

  static std::optional<ItemUnit> ChestOf(uint32_t stage);  // none if the table names no one item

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
