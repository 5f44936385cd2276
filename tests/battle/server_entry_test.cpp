#include <gmock/gmock.h>

#include "battle/battle_logic_manager.h"
#include "battle/packed.h"

namespace {

struct Troop {
  int32_t row;
  int32_t column;
  int32_t type;
  float strength;
  int32_t count;
};

// As many troops as `attackers` and `defenders` say attack and defend; nobody has a bonus.
std::vector<uint8_t> SoldierData(int32_t attackers, int32_t defenders,
                                 const std::vector<Troop>& troops, float attacker_crit = 0) {
  PackedWriter writer;
  writer(int32_t{0}, uint8_t{1}, attacker_crit);
  writer.bytes.resize(89);
  writer(attackers, defenders);
  for (const Troop& troop : troops) {
    writer(troop.row, troop.column, troop.type, int32_t{1}, troop.strength, troop.strength,
           troop.count);
  }
  return writer.bytes;
}

std::vector<uint8_t> Counters() {
  PackedWriter writer;
  for (int32_t i = 0; i < 4; ++i) writer(i + 1, (i + 2) % 4, 1.2f);
  return writer.bytes;
}

// The verdict, then {row, column, dead} for each troop of the attacker and of the defender.
using Outcome = std::vector<std::vector<int32_t>>;

Outcome Read(std::span<const uint8_t> bytes) {
  PackedReader reader(bytes);
  uint8_t verdict = 0;
  int32_t attackers = 0;
  int32_t defenders = 0;
  reader(verdict, attackers, defenders);
  Outcome outcome{
      {verdict}, std::vector<int32_t>(3 * attackers), std::vector<int32_t>(3 * defenders)};
  for (int32_t& number : outcome[1]) reader(number);
  for (int32_t& number : outcome[2]) reader(number);
  EXPECT_EQ(reader.left(), 0u);
  return outcome;
}

}  // namespace

TEST(ServerEntry, FightsTheSameBattleEachTime) {
  std::vector<Troop> troops;
  for (int32_t i = 0; i < 6; ++i) troops.push_back({i / 3, i % 3, ARCHER, 10, 50});
  for (int32_t i = 0; i < 6; ++i) troops.push_back({i / 3, i % 3, CAVALRY, 10.1f, 1});
  BattleLogicManager logic;
  for (int run = 0; run < 3; ++run) {
    ASSERT_EQ(logic.InitialServerData(SoldierData(6, 6, troops), Counters()), 0);
    // The first archers clear row 0, aircraft of row 1 hit column 0, the next archers clear row 1.
    EXPECT_EQ(Read(logic.StartBattle()),
              (Outcome{{1},
                       {0, 0, 1, 0, 1, 0, 0, 2, 0, 1, 0, 1, 1, 1, 0, 1, 2, 0},
                       {0, 0, 1, 0, 1, 1, 0, 2, 1, 1, 0, 1, 1, 1, 1, 1, 2, 1}}));
  }
}

TEST(ServerEntry, ReportsOnlyTroopsThatFought) {
  const auto soldiers = SoldierData(4, 1,
                                    {{0, 0, SWORDSMAN, 10, 5},
                                     {0, 0, SWORDSMAN, 10, 7},
                                     {2, 0, SWORDSMAN, 99, 9},
                                     {1, 1, SWORDSMAN, 10, 0},
                                     {0, 0, SWORDSMAN, 10, 1}});
  BattleLogicManager logic;
  ASSERT_EQ(logic.InitialServerData(soldiers, Counters()), 0);
  EXPECT_EQ(Read(logic.StartBattle()), (Outcome{{1}, {0, 0, 0}, {0, 0, 1}}));
}

TEST(ServerEntry, RefusesWhatDoesNotAddUp) {
  const auto nobody = SoldierData(0, 0, {});
  const std::vector<Troop> two(2);
  auto longer = SoldierData(1, 1, two);
  longer.push_back(0);
  const struct {
    std::vector<uint8_t> soldiers;
    size_t counter_bytes;
    int32_t result;
  } cases[] = {
      {nobody, 48, 0},
      {nobody, 47, -1},
      {nobody, 49, -1},
      {longer, 48, -2},
      {SoldierData(1, 2, two), 48, -2},
      {SoldierData(1 << 30, 1 << 30, {}), 48, -2},
      {SoldierData(-1, 3, two), 48, -3},
      {std::vector<uint8_t>(10), 48, -3},
      {SoldierData(0, 0, {}, 1e9f), 48, -3},
  };
  for (const auto& [soldiers, counter_bytes, result] : cases) {
    BattleLogicManager logic;
    testing::internal::CaptureStdout();
    EXPECT_EQ(logic.InitialServerData(soldiers, std::vector<uint8_t>(counter_bytes)), result);
    const std::string printed = testing::internal::GetCapturedStdout();
    EXPECT_EQ(std::ranges::count(printed, '\n'), result == -3 ? 1 : 0);
    if (result == 0) {
      EXPECT_EQ(Read(logic.StartBattle()), (Outcome{{2}, {}, {}}));
    }
  }
}
