#include <gtest/gtest.h>

#include <set>

#include "config/find.h"
#include "config/game_tables.h"

namespace {

// Every given field grows from row to row.
template <class Rows, class... Fields>
void ExpectRising(const Rows& rows, const std::string& table, Fields... fields) {
  EXPECT_GT(rows.size(), 1u) << table;
  for (auto row = rows.begin(); row != rows.end() && std::next(row) != rows.end(); ++row) {
    const auto next = std::next(row);
    size_t place = 0;
    const auto expect = [&](auto field) {
      EXPECT_LT(row->second.*field, next->second.*field)
          << table << ": level " << next->first << ", value " << place;
      ++place;
    };
    (expect(fields), ...);
  }
}

// Levels run from 1 without a gap.
template <class Rows>
void ExpectLevels(const Rows& rows, const std::string& table) {
  ASSERT_FALSE(rows.empty()) << table;
  EXPECT_EQ(rows.begin()->first, 1u) << table;
  EXPECT_EQ(rows.rbegin()->first, rows.size()) << table;
}

}  // namespace

TEST(GameLevels, BuildingsFitTheCity) {
  const Tables& game = GameTables();
  std::set<uint32_t> slots;
  for (const auto& [type, levels] : game.BuildingInfo_Map) {
    const std::string& name = levels.begin()->second.Name;
    ExpectLevels(levels, name);
    EXPECT_TRUE(game.BuildingDesc_Map.contains(type)) << name;
    ExpectRising(levels, name, &BuildingInfo::BuildTime, &BuildingInfo::Iron, &BuildingInfo::Oil,
                 &BuildingInfo::Silicon, &BuildingInfo::DiamondPrice, &BuildingInfo::DevelopPoint);
    if (type >= 100 && type < 200) continue;  // resource buildings share their slots
    for (uint32_t slot = levels.at(1).BeginID; slot <= levels.at(1).EndID; ++slot) {
      EXPECT_TRUE(slots.insert(slot).second) << name << ": slot " << slot;
    }
  }
  // Windows look for the castle level that allows exactly one more, so no level may add two.
  const CastleInfo* below = nullptr;
  for (const auto& [level, castle] : game.CastleInfo_Map) {
    if (below) {
      EXPECT_LE(castle.MintNum, below->MintNum + 1) << level;
      EXPECT_LE(castle.BarrackNum, below->BarrackNum + 1) << level;
    }
    below = &castle;
  }
}

TEST(GameLevels, LevelsGiveMoreAndCostMore) {
  const Tables& game = GameTables();
  ExpectLevels(game.CastleInfo_Map, "castle");
  ExpectRising(game.CastleInfo_Map, "castle", &CastleInfo::ResNum, &CastleInfo::IronCap,
               &CastleInfo::OilCap, &CastleInfo::SiliconCap, &CastleInfo::GoldCap,
               &CastleInfo::IronProtect);
  ExpectLevels(game.BarrackInfo_Map, "barrack");
  ExpectRising(game.BarrackInfo_Map, "barrack", &BarrackInfo::TrainAcc);
  ExpectLevels(game.MechPlantInfo_Map, "hatchery");
  ExpectRising(game.MechPlantInfo_Map, "hatchery", &MechPlantInfo::TrainAcc);
  ExpectLevels(game.CityWallInfo_Map, "wall");
  ExpectRising(game.CityWallInfo_Map, "wall", &CityWallInfo::DefenseEnhance);
  ExpectLevels(game.UniversityInfo_Map, "university");
  ExpectRising(game.UniversityInfo_Map, "university", &UniversityInfo::ResearchAcc);
  ExpectLevels(game.WorkShopInfo_Map, "workshop");
  ExpectRising(game.WorkShopInfo_Map, "workshop", &WorkShopInfo::Acc);
  ExpectLevels(game.WareHouseInfo_Map, "storage");
  ExpectRising(game.WareHouseInfo_Map, "storage", &WareHouseInfo::Storage, &WareHouseInfo::Protect);
  ExpectLevels(game.MarketInfo_Map, "market");
  ExpectRising(game.MarketInfo_Map, "market", &MarketInfo::Capacity);
  for (const uint32_t type : {100, 101, 102, 200}) {
    std::map<uint32_t, CityResInfo> levels;
    for (uint32_t level = 1; level <= 10; ++level)
      levels[level] = game.CityResInfo_Map.at(PairKey(type, level));
    ExpectRising(levels, "res_building", &CityResInfo::Production, &CityResInfo::Capacity);
  }
  ExpectRising(game.CharLevelExp_Map, "char_level_exp", &CharLevelExp::Exp);
  ExpectRising(game.VipRightInfo_Map, "vip_right", &VipRightInfo::TotalVipCount);
  ExpectRising(game.GuildInfo_Map, "guild", &GuildInfo::GuildDev, &GuildInfo::GuildCap);
  ExpectRising(game.RechargeDiamond_Map, "recharge_diamond", &RechargeDiamond::DiamondNum);
}

TEST(GameLevels, ResearchCostsMoreEachTime) {
  const Tables& game = GameTables();
  for (const auto& [id, levels] : game.TechInfo_Map) {
    ExpectLevels(levels, "technology");
    EXPECT_TRUE(game.TechDesc_Map.contains(id)) << id;
    ExpectRising(levels, levels.begin()->second.Name, &TechInfo::ResearchTime, &TechInfo::Iron,
                 &TechInfo::Oil, &TechInfo::Silicon, &TechInfo::Gold, &TechInfo::Effect);
  }
  for (const auto& [id, levels] : game.SkillInfo_Map) {
    ExpectLevels(levels, "skill");
    EXPECT_TRUE(game.SkillDesc_Map.contains(id)) << id;
    ExpectRising(levels, levels.begin()->second.Name, &SkillInfo::CharLevel, &SkillInfo::Effect,
                 &SkillInfo::ItemNum);
  }
  for (const auto& [id, desc] : game.SpecialTechDesc_Map) {
    std::map<uint32_t, SpecialTechInfo> levels;
    for (uint32_t level = 1; level <= 3; ++level)
      levels[level] = PelmCmn::GetSpecialTechInfoFromMb(id, level, game);
    ExpectRising(levels, desc.Name, &SpecialTechInfo::ResearchTime, &SpecialTechInfo::Iron,
                 &SpecialTechInfo::Medal, &SpecialTechInfo::Force);
  }
}

TEST(GameLevels, BetterTroopsAndEquipmentCostMore) {
  const Tables& game = GameTables();
  std::map<int32_t, std::map<int32_t, SoldierMBInfo>> soldiers;
  for (const auto& row : game.SoldierMB_List) soldiers[row.ExcelID][row.Level] = row;
  for (const auto& [type, levels] : soldiers) {
    ExpectRising(levels, "army " + std::to_string(type), &SoldierMBInfo::TrainTime,
                 &SoldierMBInfo::Iron, &SoldierMBInfo::Oil, &SoldierMBInfo::Silicon,
                 &SoldierMBInfo::Gold, &SoldierMBInfo::ATK, &SoldierMBInfo::DEF,
                 &SoldierMBInfo::Force);
  }
  std::map<int32_t, MechMBInfo> machines;
  for (const auto& row : game.MechMBInfo_List) machines[row.Level] = row;
  ExpectRising(machines, "hatch_army", &MechMBInfo::MechPlantLevel, &MechMBInfo::TrainTime,
               &MechMBInfo::Iron, &MechMBInfo::Gold, &MechMBInfo::Medal, &MechMBInfo::CubeNum);
  std::map<uint32_t, std::map<uint32_t, EquipMakeInfo>> recipes;
  for (const auto& [id, row] : game.EquipMakeInfo_Map) {
    recipes[PelmCmn::GetEquipInfo(id, 1, game).Slot][row.Star] = row;
  }
  for (const auto& [slot, stars] : recipes) {
    ExpectRising(stars, "equipment_recipe " + std::to_string(slot), &EquipMakeInfo::WorkShopLevel,
                 &EquipMakeInfo::MakeTime, &EquipMakeInfo::Iron, &EquipMakeInfo::Gold);
  }
}

TEST(GameLevels, ServersOfferOnlyLevelsThatExist) {
  const Tables& game = GameTables();
  for (const ServerControl& feature : game.ServerControl_List) {
    const auto level = static_cast<int32_t>(feature.Value);
    if (feature.FeatureID == GAME_FEATURE::CITYHALL) {
      EXPECT_TRUE(game.BuildingInfo_Map.at(1).contains(level)) << level;
    } else if (feature.FeatureID == GAME_FEATURE::ARMY) {
      EXPECT_EQ(PelmCmn::GetSoldierInfoFromMb(1, level, game).Level, level);
    } else if (feature.FeatureID == GAME_FEATURE::MECHPLANT) {
      EXPECT_EQ(PelmCmn::GetMechInfo(4, level, game).Level, level);
    }
  }
}
