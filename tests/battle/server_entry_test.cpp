#include <gmock/gmock.h>

#include "battle/battle_logic_manager.h"
#include "battle/packed_rows.h"

namespace {

using Rows = std::vector<ServerBattleMatrixData>;

std::vector<uint8_t> SoldierData(ServerBattleParam param, const Rows& rows) {
  std::vector<uint8_t> bytes;
  AppendRows(bytes, std::span<const ServerBattleParam>(&param, 1));
  AppendRows(bytes, std::span(rows));
  return bytes;
}

std::vector<uint8_t> Counters() {
  std::vector<SoldierCounterData> rows;
  for (int32_t i = 0; i < 4; ++i) rows.push_back({i + 1, (i + 2) % 4, 1.2f});
  std::vector<uint8_t> bytes;
  AppendRows(bytes, std::span<const SoldierCounterData>(rows));
  return bytes;
}

// The verdict, then {row, column, dead} for each troop of the attacker and of the defender.
using Outcome = std::vector<std::vector<int32_t>>;

Outcome Read(std::span<const uint8_t> bytes) {
  const auto head = TakeRows<ServerBattleRst>(bytes, 1).front();
  Outcome outcome{{head.BattleResult1}, {}, {}};
  outcome[1] = TakeRows<int32_t>(bytes, 3 * head.AttackResultNum2);
  outcome[2] = TakeRows<int32_t>(bytes, 3 * head.DefenseResultNum3);
  EXPECT_TRUE(bytes.empty());
  return outcome;
}

}  // namespace

TEST(ServerEntry, FightsTheSameBattleEachTime) {
  Rows rows;
  for (int32_t i = 0; i < 6; ++i) rows.push_back({i / 3, i % 3, ARCHER, 1, 10, 10, 50});
  for (int32_t i = 0; i < 6; ++i) rows.push_back({i / 3, i % 3, CAVALRY, 1, 10.1f, 10.1f, 1});
  const auto soldiers = SoldierData({.AttackFirst2 = 1, .AttackNum27 = 6, .DefenseNum28 = 6}, rows);
  BattleLogicManager logic;
  for (int run = 0; run < 3; ++run) {
    ASSERT_EQ(logic.InitialServerData(soldiers, Counters()), 0);
    // The first archers clear row 0, aircraft of row 1 hit column 0, the next archers clear row 1.
    EXPECT_EQ(Read(logic.StartBattle()),
              (Outcome{{1},
                       {0, 0, 1, 0, 1, 0, 0, 2, 0, 1, 0, 1, 1, 1, 0, 1, 2, 0},
                       {0, 0, 1, 0, 1, 1, 0, 2, 1, 1, 0, 1, 1, 1, 1, 1, 2, 1}}));
  }
}

TEST(ServerEntry, ReportsOnlyTroopsThatFought) {
  const Rows rows{{0, 0, SWORDSMAN, 1, 10, 10, 5},
                  {0, 0, SWORDSMAN, 1, 10, 10, 7},
                  {2, 0, SWORDSMAN, 1, 99, 99, 9},
                  {1, 1, SWORDSMAN, 1, 10, 10, 0},
                  {0, 0, SWORDSMAN, 1, 10, 10, 1}};
  BattleLogicManager logic;
  const ServerBattleParam param{.AttackFirst2 = 1, .AttackNum27 = 4, .DefenseNum28 = 1};
  ASSERT_EQ(logic.InitialServerData(SoldierData(param, rows), Counters()), 0);
  EXPECT_EQ(Read(logic.StartBattle()), (Outcome{{1}, {0, 0, 0}, {0, 0, 1}}));
}

TEST(ServerEntry, RefusesWhatDoesNotAddUp) {
  const auto bytes = [](int32_t attackers, int32_t defenders, size_t rows) {
    return SoldierData({.AttackNum27 = attackers, .DefenseNum28 = defenders}, Rows(rows));
  };
  auto longer = bytes(1, 1, 2);
  longer.push_back(0);
  const struct {
    std::vector<uint8_t> soldiers;
    size_t counters;
    int32_t result;
  } cases[] = {
      {bytes(0, 0, 0), 48, 0},
      {bytes(0, 0, 0), 47, -1},
      {bytes(0, 0, 0), 49, -1},
      {longer, 48, -2},
      {bytes(1, 2, 2), 48, -2},
      {std::vector<uint8_t>(10), 48, -3},
      {bytes(-1, 3, 2), 48, -3},
      {bytes(1 << 30, 1 << 30, 0), 48, -2},
      {SoldierData({.AttackCrit3 = 1e9f}, {}), 48, -3},
  };
  for (const auto& [soldiers, counters, result] : cases) {
    testing::internal::CaptureStdout();
    BattleLogicManager logic;
    EXPECT_EQ(logic.InitialServerData(soldiers, std::vector<uint8_t>(counters)), result);
    const std::string printed = testing::internal::GetCapturedStdout();
    EXPECT_EQ(std::ranges::count(printed, '\n'), result == -3 ? 1 : 0);
    if (result == 0) {
      EXPECT_EQ(Read(logic.StartBattle()), (Outcome{{2}, {}, {}}));
    }
  }
}
