#include "battle/battle_logic_manager.h"

#include <gmock/gmock.h>

#include <limits>
#include <sstream>

namespace {

// A troop whose attacks always hit.
BattleMatrixData Troop(int32_t row, int32_t column, int32_t type, float atk = 0, float def = 10,
                       int32_t num = 1) {
  return {.PosX = row,
          .PosY = column,
          .SoldierID = type,
          .Atk = atk,
          .Def = def,
          .OriginalNum = num,
          .Num = num};
}

struct Battle {
  std::vector<BattleMatrixData> attackers;
  std::vector<BattleMatrixData> defenders;
  FleetSupportData attacker_fleet{};
  FleetSupportData defender_fleet{};
  bool attack_first = true;
  int32_t seed = 1;
  std::vector<SoldierCounterData> counters{};

  void Start(BattleLogicManager& logic) const {
    logic.InitialData(attackers, attacker_fleet, defenders, defender_fleet, counters, seed,
                      attack_first);
  }
};

std::string Place(bool attacker, int32_t row, int32_t column) {
  return {attacker ? 'a' : 'd', static_cast<char>('0' + row), static_cast<char>('0' + column)};
}

// "a00>d12-25=8~5": a00 hits d12 for 25, which leaves 8 soldiers and 5 of carried damage. "!" marks
// a critical hit, "miss" a miss; a ship is written with its type.
std::string Line(const BattleTickData& attack) {
  std::ostringstream line;
  const BattleMatrixData& unit = attack.AttackData;
  line << Place(unit.Attack, unit.PosX, unit.PosY);
  if (unit.SoldierID >= FLEET_MISSILE) line << "ship" << unit.SoldierID;
  line << ">";
  const char* gap = "";
  for (const BattleResultData& result : attack.DefenseData) {
    line << gap << Place(result.Attack, result.PosX, result.PosY);
    gap = ",";
    if (result.Miss) {
      line << "miss";
    } else {
      line << (result.Crit ? "!" : "-") << result.Hurt << "=" << result.Num;
      if (result.LastHurt != 0) line << "~" << result.LastHurt;
    }
  }
  return line.str();
}

// The attacks of one step: none if the troop has no way to attack.
std::vector<std::string> Step(BattleLogicManager& logic, bool& over) {
  std::vector<std::string> lines;
  // As in the replay, the callback is set for each step and clears itself.
  logic.ShowAnimationCallBack = [&](const BattleTickData& attack) {
    logic.ShowAnimationCallBack = nullptr;
    lines.push_back(Line(attack));
  };
  over = logic.Tick();
  return lines;
}

std::string Story(const Battle& battle, size_t attacks) {
  BattleLogicManager logic;
  battle.Start(logic);
  std::string story;
  bool over = false;
  for (size_t told = 0; !over && told < attacks;) {
    for (const std::string& line : Step(logic, over)) {
      story += line + " ";
      ++told;
    }
  }
  return story + (over ? "won by " + std::to_string(logic.battle_rst) : "...");
}

}  // namespace

TEST(BattleLogic, PlaysWholeBattles) {
  const auto sword = [](int32_t row, int32_t column, float atk = 0, float def = 10,
                        int32_t num = 1) { return Troop(row, column, SWORDSMAN, atk, def, num); };
  const struct {
    const char* what;
    Battle battle;
    std::string story;
  } cases[] = {
      {"the side that has had fewer rounds acts; after equal rounds they take turns",
       {{sword(0, 0), sword(0, 1)}, {sword(1, 2)}},
       "a00>d12-0=1 d12>a00-0=1 a01>d12-0=1 d12>a00-0=1 a00>d12-0=1 "
       "a01>d12-0=1 d12>a00-0=1 a00>d12-0=1 a01>d12-0=1 d12>a00-0=1 ..."},
      {"the defender may begin",
       {.attackers = {sword(0, 0)}, .defenders = {sword(0, 0, 10)}, .attack_first = false},
       "d00>a00-10=0 won by 2"},
      {"damage that kills nobody is carried over",
       {{sword(0, 0, 25), sword(0, 1, 7)}, {sword(0, 0, 0, 10, 5)}},
       "a00>d00-25=3~5 d00>a00-0=1 a01>d00-7=2~2 d00>a00-0=1 a00>d00-25=0~7 won by 1"},
      {"the fewer soldiers are left, the less damage they do",
       {{sword(0, 0, 2, 10, 10)}, {sword(0, 0, 3, 10, 20)}},
       "a00>d00-20=18 d00>a00-54=5~4 a00>d00-10=17 d00>a00-51=0~5 won by 2"},
      {"a counter rate, of which the first row counts",
       {.attackers = {sword(0, 0, 10)},
        .defenders = {Troop(0, 0, ARCHER, 0, 10, 9)},
        .counters = {{ARCHER, SWORDSMAN, 9}, {SWORDSMAN, ARCHER, 1.25f}, {SWORDSMAN, ARCHER, 8}}},
       "a00>d00-13=8~2.5 d00>a00-0=1 a00>d00-13=7~5 d00>a00-0=1 a00>d00-13=6~7.5 "
       "d00>a00-0=1 a00>d00-13=4 d00>a00-0=1 a00>d00-13=3~2.5 d00>a00-0=1 ..."},
      {"a troop that has no way to attack still takes its turn",
       {{Troop(0, 0, 5, 99), sword(0, 1, 10)}, {sword(0, 0, 0, 10, 2)}},
       "d00>a00-0=1 a01>d00-10=1 d00>a00-0=1 a01>d00-10=0 won by 1"},
      {"troops outside the grid don't fight, and of two in one place only the later one does",
       {{sword(0, 0, 10), sword(0, 0, 20), sword(2, 0, 99), sword(0, 3, 99), sword(-1, 0, 99)},
        {sword(0, 0, 0, 10, 3)}},
       "a00>d00-20=1 d00>a00-0=1 a00>d00-20=0 won by 1"},
      {"a counter rate holds against a troop of any type",
       {.attackers = {sword(0, 0, 10)},
        .defenders = {Troop(0, 0, 40, 0, 10, 2)},
        .counters = {{SWORDSMAN, 40, 2}}},
       "a00>d00-20=0 won by 1"},
      {"no attacker", {{}, {sword(0, 0)}}, "won by 2"},
      {"no defender", {{sword(0, 0)}, {sword(0, 0, 0, 10, 0)}}, "won by 1"},
      {"nobody at all", {{}, {}}, "won by 2"},
  };
  for (const auto& [what, battle, story] : cases) EXPECT_EQ(Story(battle, 10), story) << what;
}

TEST(BattleLogic, EachTroopPicksItsTargets) {
  using Places = std::vector<std::pair<int32_t, int32_t>>;
  const Places all{{0, 0}, {0, 1}, {0, 2}, {1, 0}, {1, 1}, {1, 2}};
  const struct {
    int32_t type;
    int32_t column;
    Places enemies;
    std::string targets;
  } cases[] = {
      {SWORDSMAN, 1, all, "d01"},
      {SWORDSMAN, 1, {{1, 1}, {0, 0}}, "d11"},
      {SWORDSMAN, 1, {{1, 0}, {0, 2}}, "d10"},
      {ARCHER, 1, {{1, 0}, {0, 2}, {1, 2}}, "d10,d02"},
      {CAVALRY, 2, all, "d02,d12"},
      {CAVALRY, 2, {{0, 1}, {1, 1}, {1, 0}}, "d10"},
      {CATAPULT, 1, all, "d00,d10,d01,d11,d02,d12"},
  };
  for (const auto& [type, column, enemies, targets] : cases) {
    Battle battle{{Troop(0, column, type)}, {}};
    for (auto [row, enemy_column] : enemies) {
      battle.defenders.push_back(Troop(row, enemy_column, SWORDSMAN));
    }
    std::string line = Story(battle, 1);
    for (size_t at; (at = line.find("-0=1")) != std::string::npos;) line.erase(at, 4);
    EXPECT_EQ(line, Place(true, 0, column) + ">" + targets + " ...") << type << " in " << column;
  }
}

// The first draws of seed 1 are 37 21 95 25 90 36 75 60. A miss takes one, a hit two.
TEST(BattleLogic, DrawsInTheServersOrder) {
  Battle battle{{Troop(0, 0, SWORDSMAN, 12.5f)}, {Troop(0, 0, SWORDSMAN, 0, 100, 9)}};
  battle.defenders[0].Avoid = 70;
  battle.attackers[0].Avoid = -50;
  battle.attackers[0].Crit = 93;
  battle.defenders[0].Crit = 100;
  battle.defenders[0].Resistance = 3;
  EXPECT_EQ(Story(battle, 4), "a00>d00miss d00>a00!0=1 a00>d00!25=9~25 d00>a00!0=1 ...")
      << "37 misses; 21 hits, 95 is critical; 25 hits, 90 is just critical";
}

TEST(BattleLogic, ShipsStrikeOnceEach) {
  const FleetSupportData fleet{.MissileAtk = 3,
                               .MissileRate = 99,
                               .MissileOpen = true,
                               .ArtilleryAtk = 4,
                               .ArtilleryRate = 99,
                               .ArtilleryOpen = true};
  const Battle battle{
      .attackers = {Troop(0, 1, SWORDSMAN)},
      .defenders = {Troop(0, 0, SWORDSMAN, 0, 10, 5), Troop(1, 0, SWORDSMAN, 0, 10, 5)},
      .attacker_fleet = fleet};
  EXPECT_EQ(Story(battle, 8),
            "a01>d00-0=5 a01ship16>d00-3=5~3,d10-3=5~3 d00>a01-0=1 d10>a01-0=1 "
            "a01>d00-0=5~3 a01ship17>d00-4=5~7,d10-4=5~7 d00>a01-0=1 d10>a01-0=1 ...");
}

TEST(BattleLogic, AShipThatDidNotStrikeMayTryAgain) {
  // Of seed 1, the third draw (95) and the eighth (60) are the missile ship's.
  const Battle battle{.attackers = {Troop(0, 0, SWORDSMAN)},
                      .defenders = {Troop(0, 0, SWORDSMAN, 0, 10, 5)},
                      .attacker_fleet = {.MissileAtk = 3, .MissileRate = 60, .MissileOpen = true}};
  EXPECT_EQ(Story(battle, 4), "a00>d00-0=5 d00>a00-0=1 a00>d00-0=5 a00ship16>d00-3=5~3 ...");
}

TEST(BattleLogic, DefenderHoldsOutToTheRoundLimit) {
  BattleLogicManager logic;
  const Battle battle{{Troop(0, 0, SWORDSMAN), Troop(1, 1, SWORDSMAN)}, {Troop(0, 0, SWORDSMAN)}};
  for (int run = 0; run < 2; ++run) {
    battle.Start(logic);
    int steps = 0;
    while (!logic.Tick()) ++steps;
    EXPECT_EQ(steps, 120);
    EXPECT_EQ(logic.battle_rst, 2);
    EXPECT_EQ(logic.AttackRound + logic.DefenseRound, 80);
    EXPECT_TRUE(logic.Tick());
  }
}

TEST(BattleLogic, StopsAtTheLimitsOfItsNumbers) {
  const float no_number = std::numeric_limits<float>::quiet_NaN();
  const struct {
    const char* what;
    float atk;
    float def;
    const char* story;
  } cases[] = {
      {"no defence: all are killed", 1, 0, "a00>d00-1=0 "},
      {"negative defence: the same", 1, -5, "a00>d00-1=0 "},
      {"more damage than 32 bits hold", 1e30f, 1e-5f, "a00>d00-2147483647=0"},
      {"damage that is not a number", no_number, 10, "a00>d00-0=2000000000~nan"},
  };
  for (const auto& [what, atk, def, story] : cases) {
    const Battle battle{{Troop(0, 0, SWORDSMAN, atk)},
                        {Troop(0, 0, SWORDSMAN, 0, def, 2000000000)}};
    EXPECT_THAT(Story(battle, 1), testing::StartsWith(story)) << what;
  }
}

TEST(BattleLogic, FollowsTheServerWhereRoundingRevivesASoldier) {
  // 30000008 / 3.3 is rounded up to a whole number, which leaves negative damage to carry over.
  const Battle battle{{Troop(0, 0, SWORDSMAN, 30000008), Troop(0, 1, SWORDSMAN, 1)},
                      {Troop(0, 0, 5, 0, 3.3f, 20000000)}};
  EXPECT_EQ(Story(battle, 2), "a00>d00-30000008=10909088~-2 a01>d00-1=10909089~2.3 ...");
}

TEST(BattleLogic, BattlesRunSideBySide) {
  const Battle one{{Troop(0, 0, SWORDSMAN, 3), Troop(0, 1, ARCHER, 4)},
                   {Troop(0, 0, CATAPULT, 2, 10, 9)}};
  const Battle other{{Troop(0, 2, CAVALRY, 5)}, {Troop(0, 0, ARCHER, 1, 5, 7)}};
  const auto play = [](std::vector<const Battle*> battles) {
    std::vector<BattleLogicManager> logics(battles.size());
    std::vector<std::string> stories(battles.size());
    for (size_t i = 0; i < battles.size(); ++i) battles[i]->Start(logics[i]);
    for (int step = 0; step < 60; ++step) {
      for (size_t i = 0; i < battles.size(); ++i) {
        bool over = false;
        for (const std::string& line : Step(logics[i], over)) stories[i] += line + " ";
      }
    }
    return stories;
  };
  EXPECT_EQ(play({&one, &other}), (std::vector{play({&one})[0], play({&other})[0]}));
}
