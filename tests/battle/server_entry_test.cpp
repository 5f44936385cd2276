/*
 * Runs battles as the server does: InitialServerData takes troops and counters as bytes and
 * returns 0 or a negative code, and after a 0 StartBattle fights and returns the verdict and the
 * dead as bytes. Helpers here build that input and decode the answer. One test also sends the same
 * battles through a log, as a client gets them, and expects identical bytes.
 */
#include <gmock/gmock.h>

#include "battle/battle_logic_manager.h"
#include "net/codec.h"
#include "protocol/combat_log.h"
#include "tests/battle/random_battle.h"

namespace {

struct TroopData {
  int32_t row;
  int32_t column;
  int32_t type;
  float strength;
  int32_t count;
};

// The type of each argument decides how many bytes are added, so callers spell out int32_t{0} or
// uint8_t{1}.
template <class... Numbers>
void Add(Bytes& bytes, Numbers... numbers) {
  (std::ranges::copy(std::bit_cast<std::array<uint8_t, sizeof(numbers)>>(numbers),
                     std::back_inserter(bytes)),
   ...);
}

// The first `attackers` of the troops attack, the next `defenders` defend. `attacker_crit` is the
// only bonus.
Bytes SoldierData(int32_t attackers, int32_t defenders, const std::vector<TroopData>& troops,
                  float attacker_crit = 0) {
  Bytes bytes;
  Add(bytes, int32_t{0}, uint8_t{1}, attacker_crit);
  // Nine bytes are written so far. The remaining bonuses and the ships stay zero, and the two
  // counts follow at byte 89, so troops begin at byte 97.
  bytes.resize(89);
  Add(bytes, attackers, defenders);
  for (const TroopData& troop : troops) {
    // Each troop takes seven numbers, 28 bytes. The fixed 1 is its level, and its strength serves
    // as both attack and defence.
    Add(bytes, troop.row, troop.column, troop.type, int32_t{1}, troop.strength, troop.strength,
        troop.count);
  }
  return bytes;
}

Bytes Counters() {
  Bytes bytes;
  for (int32_t i = 0; i < 4; ++i) Add(bytes, i + 1, (i + 2) % 4, 1.2f);
  return bytes;
}

// The verdict, then {row, column, dead} for each troop of the attacker and of the defender.
using Outcome = std::vector<std::vector<int32_t>>;

Outcome Read(Body bytes) {
  const auto [verdict, attackers, defenders] = DataConvert::Take<ServerBattleRst>(bytes);
  // Each call takes its rows off the front of bytes, so the order matters. Braces evaluate their
  // items from left to right, which a function's arguments would not guarantee.
  Outcome outcome{{verdict},
                  DataConvert::TakeRows<int32_t>(bytes, 3 * attackers),
                  DataConvert::TakeRows<int32_t>(bytes, 3 * defenders)};
  EXPECT_EQ(bytes.size(), 0u);
  return outcome;
}

}  // namespace

TEST(ServerEntry, FightsTheSameBattleEachTime) {
  std::vector<TroopData> troops;
  for (int32_t i = 0; i < 6; ++i) troops.push_back({i / 3, i % 3, ARCHER, 10, 50});
  for (int32_t i = 0; i < 6; ++i) troops.push_back({i / 3, i % 3, CAVALRY, 10.1f, 1});
  // One manager fights all three battles, so InitialServerData has to clear what the previous
  // battle left behind.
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
  // Two attackers claim the same square, one stands in row 2, outside the grid, and one has no
  // soldiers, so a single attacker is reported.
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

// Both formats begin with the same five bytes, and hold bonuses and ships in the same order.
TEST(ServerEntry, FightsWhatTheLogOfTheSameBattleReplays) {
  for (int32_t seed = 0; seed < 200; ++seed) {
    RandomBattle battle(seed);
    // RandomBattle arms the attacker with missiles and the defender with artillery. Odd seeds swap
    // these, so that all four kinds of ship are compared.
    if (seed % 2 == 1) {
      std::swap(battle.data.AttackerFleetMissileAtk, battle.data.AttackerFleetArtilleryAtk);
      std::swap(battle.data.AttackerFleetMissileRate, battle.data.AttackerFleetArtilleryRate);
      std::swap(battle.data.AttackerFleetMissileOpen, battle.data.AttackerFleetArtilleryOpen);
      std::swap(battle.data.DefenderFleetMissileAtk, battle.data.DefenderFleetArtilleryAtk);
      std::swap(battle.data.DefenderFleetMissileRate, battle.data.DefenderFleetArtilleryRate);
      std::swap(battle.data.DefenderFleetMissileOpen, battle.data.DefenderFleetArtilleryOpen);
    }
    const Bytes log = CombatLogBytes(battle.data);
    Bytes soldiers;
    const auto take = [&](size_t from, size_t size) {
      std::ranges::copy(Body(log).subspan(from, size), std::back_inserter(soldiers));
    };
    take(0, 5);
    // Copies the bonuses and ships (84 bytes) and the two troop counts (8), but not the loot
    // count. With the first five bytes this makes the head of 97.
    take(253, 92);
    // Only the first 28 bytes of a log's 36-byte troop belong to the server's format; the
    // casualties come after them.
    for (size_t unit = 0; unit < 12; ++unit) take(349 + 36 * unit, 28);

    BattleLogicManager server, client;
    ASSERT_EQ(server.InitialServerData(soldiers, DataConvert::StructArrayToByte(battle.counters)),
              0);
    ASSERT_TRUE(client.InitialData(CombatDataConvert(log), battle.counters));
    EXPECT_EQ(server.StartBattle(), client.StartBattle()) << seed;
  }
}

TEST(ServerEntry, RefusesWhatDoesNotAddUp) {
  const auto nobody = SoldierData(0, 0, {});
  const std::vector<TroopData> two(2);
  auto longer = SoldierData(1, 1, two);
  longer.push_back(0);
  const struct {
    std::vector<uint8_t> soldiers;
    size_t counter_bytes;
    // The code -1 stands for counters that are not whole 12-byte rows, -2 for a length that does
    // not match the counts, and -3 for a negative count or a cut head. Counts of -1 and 3 add up
    // to the two troops present, so the length alone would not reveal them. Twice 1 << 30 troops
    // of 28 bytes wrap to 0 in 32 bits.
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
      {SoldierData(0, 0, {}, 1e9f), 48, 0},
  };
  for (const auto& [soldiers, counter_bytes, result] : cases) {
    BattleLogicManager logic;
    testing::internal::CaptureStdout();
    EXPECT_EQ(logic.InitialServerData(soldiers, std::vector<uint8_t>(counter_bytes)), result);
    const std::string printed = testing::internal::GetCapturedStdout();
    EXPECT_EQ(std::ranges::count(printed, '\n'), result == -3 ? 1 : 0);
    if (result == 0) {
      // With nobody on either side, the attacker does not win.
      EXPECT_EQ(Read(logic.StartBattle()), (Outcome{{2}, {}, {}}));
    }
  }
}
