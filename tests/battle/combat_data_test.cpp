/*
 * Checks that battle logs keep their content between bytes and CombatData, and that a battle
 * replayed from a log ends as it was decided. A log is a 349-byte header that ends in three
 * counts, then 36-byte rows for the attacker's troops and the defender's, then 12-byte loot rows.
 * The tests make such bytes by hand or with CombatLogBytes and decode them with CombatDataConvert.
 * Some then hand the result to BattleLogicManager, whose InitialData has to accept it before Tick
 * may run.
 */
#include "battle/combat_data.h"

#include <gmock/gmock.h>

#include <cmath>
#include <cstring>

#include "tests/battle/random_battle.h"

namespace {

// Writes a field at its offset in a log, independently of the records.
template <class Field>
void Put(std::vector<uint8_t>& log, size_t offset, Field field) {
  // Offsets such as 9 and 13 are not aligned for their types, so the bytes are copied. The log
  // must already be long enough, as this does not grow it.
  std::memcpy(log.data() + offset, &field, sizeof(field));
}

}  // namespace

TEST(CombatData, HoldsWhatTheLogSays) {
  std::vector<uint8_t> log(349 + 2 * 36 + 3 * 36 + 12);
  Put(log, 0, 7u);
  Put(log, 4, uint8_t{2});
  Put(log, 9, 1u);
  Put(log, 13, uint64_t{1} << 40);
  std::memcpy(&log[29], "Ayla", 4);
  // Fills all 32 bytes without a closing zero, so the reader has to stop at the field's end.
  std::memset(&log[69], 'x', 32);
  Put(log, 153, 9u);
  // The text begins with a zero, so the name is empty although letters follow.
  std::memcpy(&log[221], "\0late", 5);
  Put(log, 281, 0.25f);
  Put(log, 297, uint8_t{1});
  Put(log, 332, 0.5f);
  Put(log, 336, uint8_t{2});
  Put(log, 337, 2u);
  Put(log, 341, 3u);
  Put(log, 345, 1u);
  Put(log, 349 + 36, 9u);
  // Five troop rows end at 349 + 180 = 529, so this is the last number of the defender's third
  // troop.
  Put(log, 349 + 5 * 36 - 4, 5u);
  Put(log, 349 + 5 * 36 + 8, -2);

  const CombatData data = CombatDataConvert(log);
  EXPECT_EQ(data.nRand, 7u);
  EXPECT_EQ(data.bAttackerFirst, 2);
  EXPECT_EQ(data.nCombatResult, 1u);
  EXPECT_EQ(data.AttackerAccountID, uint64_t{1} << 40);
  EXPECT_EQ(data.AttackerName, "Ayla");
  EXPECT_EQ(data.AttackerGuild, std::string(32, 'x'));
  EXPECT_EQ(data.nDefenderPosY, 9u);
  EXPECT_EQ(data.szObjGuildName, "");
  EXPECT_EQ(data.fDefenderAccurate, 0.25f);
  EXPECT_TRUE(data.AttackerFleetMissileOpen);
  EXPECT_EQ(data.DefenderFleetArtilleryRate, 0.5f);
  EXPECT_FALSE(data.DefenderFleetArtilleryOpen) << "only 1 is true";
  ASSERT_EQ(data.AttackArmyArray->size(), 2u);
  EXPECT_EQ(data.AttackArmyArray->at(1).nRow1, 9u);
  ASSERT_EQ(data.DefenderArmyArray->size(), 3u);
  EXPECT_EQ(data.DefenderArmyArray->at(2).nDeadNum9, 5u);
  ASSERT_EQ(data.LootArray->size(), 1u);
  EXPECT_EQ(data.LootArray->at(0).nNum3, -2);

  // Writing back cannot restore letters behind a closing zero, nor a 2 that was read as false.
  // Both are cleared before the bytes are compared.
  Put(log, 221, uint64_t{0});
  Put(log, 336, uint8_t{0});
  EXPECT_EQ(CombatLogBytes(data), log);
}

TEST(CombatData, ANameThatWasCutInsideALetterStaysReadable) {
  CombatData battle;
  // In UTF-8 this takes 33 bytes, so the 32-byte field keeps only the first half of the last
  // letter.
  battle.DefenderName = std::string(31, 'x') + "é";
  EXPECT_EQ(CombatDataConvert(CombatLogBytes(battle)).DefenderName,
            std::string(31, 'x') + "\uFFFD");
}

TEST(CombatData, LogsThatDoNotAddUpHaveNoLists) {
  CombatData battle;
  battle.nRand = 7;
  battle.AttackArmyArray.emplace(2);
  const auto log = CombatLogBytes(battle);
  auto longer = log;
  longer.push_back(0);
  auto wrapped = CombatLogBytes({});
  // Twice 0x80000000 is 2^32, so in 32-bit arithmetic these counts would add up to 0 and seem to
  // fit the length.
  Put(wrapped, 337, 0x80000000u);
  Put(wrapped, 341, 0x80000000u);
  for (const auto& bytes : {std::vector<uint8_t>(), std::vector<uint8_t>(348), longer, wrapped,
                            std::vector<uint8_t>(log.begin(), log.end() - 1)}) {
    const CombatData data = CombatDataConvert(bytes);
    EXPECT_FALSE(data.AttackArmyArray || data.DefenderArmyArray || data.LootArray) << bytes.size();
    EXPECT_EQ(data.nRand, 0u);
    EXPECT_FALSE(BattleLogicManager().InitialData(data, {}));
  }
  // Counts of zero give lists that exist but are empty, which InitialData accepts, unlike absent
  // ones.
  const CombatData empty = CombatDataConvert(std::vector<uint8_t>(349));
  EXPECT_TRUE(empty.AttackArmyArray && empty.DefenderArmyArray && empty.LootArray);
  EXPECT_TRUE(BattleLogicManager().InitialData(empty, {}));
}

TEST(CombatData, FractionsBecomeWholePercents) {
  const struct {
    float fraction;
    // Halves go to the even neighbour: 12.5 becomes 12 and 37.5 becomes 38. Too large a value
    // stops at the largest int32_t, and NaN counts as 0.
    int32_t percent;
  } cases[] = {{0.125f, 12}, {0.375f, 38},       {0.045f, 4}, {-0.015f, -2},
               {1, 100},     {1e9f, 2147483647}, {NAN, 0}};
  for (auto [fraction, percent] : cases) {
    CombatData data;
    data.AttackArmyArray.emplace(1);
    data.DefenderArmyArray.emplace();
    data.fAttackerAvoid = fraction;
    BattleLogicManager logic;
    ASSERT_TRUE(logic.InitialData(data, {}));
    EXPECT_EQ(logic.attack_data.At(0, 0).Avoid, percent);
  }
}

TEST(CombatData, ClientsReplayWhatTheServerDecided) {
  int won = 0;
  for (int32_t seed = 0; seed < 200; ++seed) {
    RandomBattle battle(seed);
    ASSERT_TRUE(DecideBattle(battle.data, battle.counters));
    const CombatData data = CombatDataConvert(CombatLogBytes(battle.data));
    won += data.nCombatResult == 1;

    BattleLogicManager logic;
    ASSERT_TRUE(logic.InitialData(data, battle.counters));
    while (!logic.Tick()) {
    }
    EXPECT_EQ(logic.battle_rst, data.nCombatResult == 1 ? 1 : 2);
    for (size_t i = 0; i < 6; ++i) {
      const CombatLogArmyUnit& unit = data.DefenderArmyArray->at(i);
      // Soldiers left in the replay must equal those who started less the dead that the log
      // reports.
      EXPECT_EQ(logic.defense_data[i].Num, static_cast<int32_t>(unit.nNum7 - unit.nDeadNum9));
    }
  }
  EXPECT_GT(won, 20);
  EXPECT_LT(won, 180);
}

// Reports forwarded in chat are bytes that another player's client made.
TEST(CombatData, SpoiltLogsAreRefusedOrPlayed) {
  BattleLogic::Random random(1);
  int played = 0;
  for (int32_t seed = 0; seed < 3000; ++seed) {
    const RandomBattle battle(seed);
    auto bytes = CombatLogBytes(battle.data);
    // Every third log is also cut short or lengthened by up to 39 bytes.
    if (seed % 3 == 0) bytes.resize(random.Next(0, static_cast<int32_t>(bytes.size()) + 40));
    for (int spoilt = random.Next(0, 40); spoilt > 0 && !bytes.empty(); --spoilt) {
      // The header's last three numbers are counts. They are damaged less often, as a log with a
      // wrong count is refused at once.
      const int32_t at = random.Next(0, static_cast<int32_t>(bytes.size()));
      if (at < 337 || at >= 349 || spoilt == 1) {
        bytes[at] = static_cast<uint8_t>(random.Next(0, 256));
      }
    }
    BattleLogicManager logic;
    if (!logic.InitialData(CombatDataConvert(bytes), battle.counters)) continue;
    ++played;
    int steps = 0;
    while (!logic.Tick()) ASSERT_LT(++steps, 1000);
  }
  // Both limits matter: enough logs must be played, and enough refused, for the test to cover
  // either path.
  EXPECT_GT(played, 500);
  EXPECT_LT(played, 2500);
}
