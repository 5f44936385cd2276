#include "battle/combat_data.h"

#include <gmock/gmock.h>

#include "battle/packed_rows.h"
#include "tests/battle/random_battle.h"

TEST(CombatData, HoldsWhatTheLogSays) {
  CombatLog log{.nRand1 = 7, .bAttackerFirst2 = 2, .nCombatResult4 = 1, .AttackerAccountID5 = 11};
  log.AttackerName9 = {"Ayla"};
  log.AttackerGuildName13.fill('x');
  log.DefenderAccountID14 = uint64_t{1} << 40;
  log.nDefenderPosY20 = 9;
  log.AttackerFleetMissileOpen38 = 1;
  log.DefenderFleetArtilleryOpen50 = 2;
  log.DefenderFleetArtilleryRate49 = 0.5f;
  const std::vector<CombatLogArmyUnit> attackers{{.nRow1 = 1, .nNum7 = 3}, {.nRow1 = 9}};
  const std::vector<CombatLogArmyUnit> defenders{{.nCol2 = 1}, {.nCol2 = 2}, {.nDeadNum9 = 5}};
  const std::vector<LootUnit> loot{{6, 100001, -2}};
  auto bytes = CombatLogBytes(log, attackers, defenders, loot);
  ASSERT_EQ(bytes.size(), 541u);

  const CombatData data = CombatDataConvert(bytes);
  EXPECT_EQ(data.nRand, 7u);
  EXPECT_EQ(data.bAttackerFirst, 2);
  EXPECT_EQ(data.nCombatResult, 1u);
  EXPECT_EQ(data.AttackerAccountID, 11u);
  EXPECT_EQ(data.AttackerName, "Ayla");
  EXPECT_EQ(data.AttackerGuild, std::string(32, 'x'));
  EXPECT_EQ(data.DefenderAccountID, uint64_t{1} << 40);
  EXPECT_EQ(data.DefenderName, "");
  EXPECT_EQ(data.nDefenderPosY, 9u);
  EXPECT_TRUE(data.AttackerFleetMissileOpen);
  EXPECT_FALSE(data.DefenderFleetArtilleryOpen);
  EXPECT_EQ(data.DefenderFleetArtilleryRate, 0.5f);
  ASSERT_EQ(data.AttackArmyArray->size(), 2u);
  EXPECT_EQ(data.AttackArmyArray->at(0).nNum7, 3u);
  EXPECT_EQ(data.AttackArmyArray->at(1).nRow1, 9u);
  ASSERT_EQ(data.DefenderArmyArray->size(), 3u);
  EXPECT_EQ(data.DefenderArmyArray->at(2).nDeadNum9, 5u);
  ASSERT_EQ(data.LootArray->size(), 1u);
  EXPECT_EQ(data.LootArray->at(0).nNum3, -2);

  for (size_t size : {542u, 540u, 349u, 348u, 0u}) {
    bytes.resize(size);
    const CombatData bad = CombatDataConvert(bytes);
    EXPECT_FALSE(bad.AttackArmyArray || bad.DefenderArmyArray || bad.LootArray) << size;
    EXPECT_EQ(bad.nRand, 0u) << size;
    EXPECT_FALSE(BattleLogicManager().InitialData(bad, {})) << size;
  }
}

TEST(CombatData, EmptyListsAreNotAbsent) {
  const CombatData data = CombatDataConvert(CombatLogBytes({}, {}, {}, {}));
  ASSERT_TRUE(data.AttackArmyArray && data.DefenderArmyArray && data.LootArray);
  EXPECT_TRUE(data.AttackArmyArray->empty());
  EXPECT_TRUE(BattleLogicManager().InitialData(data, {}));
}

TEST(CombatData, CountsThatWrapAroundAreRefused) {
  CombatLog log;
  log.nAttackerUnitNum51 = log.nDefenderUnitNum52 = 0x80000000;
  std::vector<uint8_t> bytes;
  AppendRows(bytes, std::span<const CombatLog>(&log, 1));
  EXPECT_FALSE(CombatDataConvert(bytes).AttackArmyArray);
}

TEST(CombatData, FractionsBecomeWholePercents) {
  const struct {
    float fraction;
    int32_t percent;
  } cases[] = {{0.125f, 12}, {0.375f, 38}, {0.045f, 4}, {-0.015f, -2}, {1, 100}};
  for (auto [fraction, percent] : cases) {
    CombatData data =
        CombatDataConvert(CombatLogBytes({}, std::vector<CombatLogArmyUnit>(1), {}, {}));
    data.fAttackerAvoid = fraction;
    BattleLogicManager logic;
    ASSERT_TRUE(logic.InitialData(data, {}));
    EXPECT_EQ(logic.attack_data.At(0, 0).Avoid, percent);
    data.fAttackerAvoid = 1e9f;
    EXPECT_FALSE(logic.InitialData(data, {}));
  }
}

TEST(CombatData, ClientsReplayWhatTheServerDecided) {
  int won = 0;
  for (int32_t seed = 0; seed < 200; ++seed) {
    RandomBattle battle(seed);
    ASSERT_TRUE(DecideBattle(battle.log, battle.attackers, battle.defenders, battle.counters));
    const CombatData data = CombatDataConvert(battle.Bytes());
    won += data.nCombatResult == 1;

    BattleLogicManager logic;
    ASSERT_TRUE(logic.InitialData(data, battle.counters));
    while (!logic.Tick()) {
    }
    EXPECT_EQ(logic.battle_rst, data.nCombatResult == 1 ? 1 : 2);
    for (size_t i = 0; i < 6; ++i) {
      const CombatLogArmyUnit& unit = data.DefenderArmyArray->at(i);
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
    auto bytes = battle.Bytes();
    if (seed % 3 == 0) bytes.resize(random.Next(0, static_cast<int32_t>(bytes.size()) + 40));
    for (int spoilt = random.Next(0, 40); spoilt > 0 && !bytes.empty(); --spoilt) {
      // The last three numbers of the head are counts: seldom worth spoiling.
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
  EXPECT_GT(played, 500);
  EXPECT_LT(played, 2500);
}
