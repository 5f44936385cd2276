/*
 * Checks the combat formulas in PelmCmn: bonuses, force, command, equipment texts, counters and
 * death rates. They take no tables as arguments but read two globals, CommonMB::tables for the
 * configuration and player_facts for callbacks about the player. Each test therefore fills in only
 * what it needs, after the fixture has emptied both.
 */
#include "config/combat_rules.h"

#include <gtest/gtest.h>

#include "config/player_facts.h"
#include "config/tables/tables.h"

namespace {

struct CombatRules : testing::Test {
  // The globals outlive a test, so without this the rows and callbacks of one test would change
  // the sums of the next.
  void SetUp() override {
    CommonMB::tables = {};
    player_facts = {};
  }
  Tables& tables = CommonMB::tables;
};

}  // namespace

TEST_F(CombatRules, BonusesComeFromTheIdsOfTheSoldierType) {
  tables.TechInfo_Map[105][2].Effect = 0.25f;  // defence of type 3
  tables.SkillInfo_Map[6][1].Effect = 0.5f;
  tables.GuildTechInfo_Map["2_4"].Effect = 1;
  tables.EquipInfo_List = {{.ExcelID = 7, .Level = 3, .Attack = 9, .Defense = 2}};
  // Without callbacks the player has no levels and wears nothing, so the filled tables add
  // nothing.
  EXPECT_EQ(PelmCmn::CalSoldierTotalAdd(3, PropertyType::DEF), 0);

  player_facts.research_level = [](uint32_t id) { return id == 105 ? 2u : 0u; };
  player_facts.skill_level = [](uint32_t id) { return id == 6 ? 1u : 0u; };
  player_facts.guild_tech_level = [](uint32_t id) { return id == 2 ? 4u : 0u; };
  player_facts.worn_equipment = [] { return std::vector{std::pair(7u, 3u), std::pair(7u, 3u)}; };
  // Research 0.25, skill 0.5, guild 1 and the same item worn twice, 2 * 2, make 5.75.
  EXPECT_EQ(PelmCmn::CalSoldierTotalAdd(3, PropertyType::DEF), 5.75f);
  EXPECT_EQ(PelmCmn::CalcTechAdd(3, PropertyType::ATK), 0);
  EXPECT_EQ(PelmCmn::CalcTechAdd(3, PropertyType::CRIT), 0);
  EXPECT_EQ(PelmCmn::CalcTechAdd(5, PropertyType::DEF), 0);
  EXPECT_EQ(PelmCmn::CalcEquipAdd(7), 0);
}

TEST_F(CombatRules, ForceOfArmies) {
  tables.SoldierMB_List = {{.ExcelID = 1, .Level = 1, .Force = 1.5f},
                           {.ExcelID = 2, .Level = 3, .Force = 2.5f}};
  tables.TechInfo_Map[100][1].Effect = 0.1f;
  tables.SkillInfo_Map[1][1].Effect = 0.05f;
  player_facts.research_level = player_facts.skill_level = [](uint32_t) { return 1u; };
  // The bonuses lift 1.5 * 10 = 15 to a little over 17, which is rounded up, while the NPC force
  // of 7.5 below is cut to 7.
  EXPECT_EQ(PelmCmn::CalcBaseForce(1, 1, 10), 18u);
  EXPECT_EQ(PelmCmn::CalcNPCForce(2.5f, 3), 7);

  BTMBInfo enemy{.Stage = 1, .ArmyList = {1, 2}, .ArmyLevelList = {1, 3}, .ArmyNumList = {3, 3}};
  enemy.AtkAdd = enemy.Crit = 0.5f;
  EXPECT_EQ(PelmCmn::GetBTLevelForce(enemy), 24);  // (4 + 7) * 1.5 * 1.5
  // A troop without a number is left out and the others still count: 4 * 1.5 * 1.5 = 9.
  enemy.ArmyNumList.pop_back();
  EXPECT_EQ(PelmCmn::GetBTLevelForce(enemy), 9);
  enemy.Stage = 0;
  EXPECT_EQ(PelmCmn::GetBTLevelForce(enemy), 0);
}

TEST_F(CombatRules, CommandGrowsWithLevelAndSkill) {
  tables.CharTemplate_Info = {.BaseCom = 200, .GrowCom = 20};
  tables.SkillInfo_Map[100][2].Effect = 150;
  EXPECT_EQ(PelmCmn::GetTotalCom(), 200u);
  player_facts.level = [] { return 4u; };
  player_facts.skill_level = [](uint32_t) { return 2u; };
  // Level 4 has grown three times: 200 + 3 * 20 + 150 = 410.
  EXPECT_EQ(PelmCmn::GetTotalCom(), 410u);
}

TEST_F(CombatRules, EquipmentTexts) {
  tables.Warn_Err_Tips_Map = {
      {127, "Attack"}, {129, "Luck"}, {131, "Evasion"}, {138, "none"}, {282, "{0} +{1}%"}};
  tables.EquipInfo_List = {{.ExcelID = 1, .Level = 1, .Exp = 10},
                           {.ExcelID = 1, .Level = 2, .Exp = 20},
                           {.ExcelID = 1, .Level = 2, .Exp = 99},
                           {.ExcelID = 1, .Level = 4, .Exp = 40}};
  // Of two rows for level 2 only the first counts, so 10 + 20 = 30. The gap at level 3 does not
  // end the sum below: 10 + 20 + 40 = 70.
  EXPECT_EQ(PelmCmn::GetEquipSynthExp(1, 3), 30u);
  EXPECT_EQ(PelmCmn::GetEquipSynthExp(1, 0xffffffff), 70u);

  const auto shown = PelmCmn::GetEquipValidProperty({.Attack = 0.125f, .Crit = 0.05f});
  ASSERT_EQ(shown.size(), 2u);
  EXPECT_EQ(shown[0].icon_name + shown[0].title, "atk_iconAttack");
  EXPECT_EQ(shown[0].num, 12u);
  EXPECT_EQ(shown[1].icon_name, "crit_icon");
  EXPECT_EQ(shown[1].num, 5u);

  // Only one bonus is described, here evasion, even though attack is set too.
  EXPECT_EQ(PelmCmn::GetSoldierTalentStr({.ATKAdd = 0.1f, .AvoidAdd = 0.05f}), "Evasion +5%");
  EXPECT_EQ(PelmCmn::GetSoldierTalentStr({}), "none");
}

TEST_F(CombatRules, CountersAndLosses) {
  tables.SoldierCounterList = {{1, 2, 1.5f}, {3, 1, 1.5f}};
  int32_t strong = -1, weak = -1;
  // No row mentions type 9, so both outputs keep the caller's values.
  PelmCmn::GetCounterSoldier(9, strong, weak);
  EXPECT_EQ(std::pair(strong, weak), std::pair(-1, -1));
  PelmCmn::GetCounterSoldier(1, strong, weak);
  EXPECT_EQ(std::pair(strong, weak), std::pair(3, 2));

  tables.ArmyDeathRateList = {{.ServerID = 0, .ExcelID = 1, .Level = 1, .DeathRate = 0.1f},
                              {.ServerID = 0, .ExcelID = 2, .Level = 1, .DeathRate = 0.2f},
                              {.ServerID = 5, .ExcelID = 1, .Level = 1, .DeathRate = 0.5f}};
  EXPECT_EQ(PelmCmn::GetSoldierDeathRateFromMb(2, 1, 0).DeathRate, 0.2f);
  player_facts.selected_server = [] { return 5; };
  EXPECT_EQ(PelmCmn::GetSoldierDeathRateFromMb(1, 1, 0).DeathRate, 0.5f);
  // Server 5 has no row for type 2, and the row of server 0 does not step in.
  EXPECT_EQ(PelmCmn::GetSoldierDeathRateFromMb(2, 1, 0).DeathRate, 0);
}
