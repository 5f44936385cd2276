// Battle replays on a clock that the test controls, without a server or a city.
#pragma once
#include "battle/battle_logic_manager.h"
#include "config/common_mb.h"
#include "engine/platform/sound.h"
#include "net/hooks.h"
#include "player/player_record.h"
#include "replay/battle_scene.h"
#include "shell/windows/depth.h"
#include "support/hands.h"
#include "support/whole_game.h"

class Watching : public ::testing::Test {
 protected:
  static constexpr uint64_t kMe = 7, kOther = 8;
  static constexpr const char* kScene = "Battle/BattleScene";

  Watching() {
    LoadWholeGame();
    hooks_ = std::exchange(net_hooks, {});  // there is no server to wait for
    engine::ClearWorld();
    CommonData::ClearDepths();
    CommonData::player_online_info = {.AccountID = kMe, .CharName = "Ada", .nHeadID = 2};
    for (const char* music : {"BattleMusic", "MainSceneMusic"}) engine::Sound(music).loop = true;
  }
  ~Watching() override {
    engine::ClearWorld();
    CommonData::ClearDepths();
    CommonData::player_online_info = {};
    net_hooks = hooks_;
  }

  // A troop whose soldiers each kill one enemy with a shot.
  static CombatLogArmyUnit Troop(uint32_t place, uint32_t type, uint32_t num, uint32_t level = 1) {
    return {place / 3, place % 3, type, level, 1, 1, num};
  }
  // Ada attacks Bob and strikes first.
  static CombatData Battle(std::vector<CombatLogArmyUnit> attackers,
                           std::vector<CombatLogArmyUnit> defenders) {
    CombatData battle;
    battle.bAttackerFirst = 1;
    battle.nCombatType = 1;
    battle.AttackerAccountID = kMe;
    battle.AttackerName = "Ada";
    battle.DefenderAccountID = kOther;
    battle.DefenderName = "Bob";
    battle.AttackArmyArray = std::move(attackers);
    battle.DefenderArmyArray = std::move(defenders);
    battle.LootArray.emplace();
    DecideBattle(battle, CommonMB::tables.SoldierCounterList);
    return battle;
  }

  void Launch(const CombatData& battle) {
    BattleManager::Launch(battle, [this](const CombatData&) { ++ends; });
  }
  // Runs frames until `holds`, for a minute at most. Returns the seconds that this takes.
  static double TimeUntil(const std::function<bool()>& holds, double step = .01) {
    const double begun = engine::Now();
    while (!holds() && engine::Now() < begun + 60) engine::Frame(step);
    return engine::Now() - begun;
  }

  static BattleScene& scene() { return *hands::The(kScene).Get<BattleScene>(); }
  static BattleSide& side(bool left) { return left ? *scene().left_scene : *scene().right_scene; }
  static BattleMatrix& cell(bool left, int place) { return *side(left).cells[place]; }
  static int CountOn(bool left, const std::string& name) {
    return static_cast<int>(std::ranges::count(side(left).root->children(), name, &Object::name));
  }

  int ends = 0;

 private:
  NetHooks hooks_;
};
