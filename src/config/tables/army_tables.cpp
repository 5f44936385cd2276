#include "config/load/loader.h"
#include "protocol/enums.h"

std::vector<Loader> ArmyLoaders() {
  return std::vector<Loader>{
      List("army", &Tables::SoldierMB_List,
           {{0, &SoldierMBInfo::ExcelID, kRequired},
            {1, &SoldierMBInfo::Level, kRequired},
            {2, &SoldierMBInfo::Name},
            {3, &SoldierMBInfo::BarrackLevel},
            {4, &SoldierMBInfo::TrainTime},
            {5, &SoldierMBInfo::Iron},
            {6, &SoldierMBInfo::Oil},
            {7, &SoldierMBInfo::Silicon},
            {8, &SoldierMBInfo::Gold},
            {9, &SoldierMBInfo::ATK},
            {10, &SoldierMBInfo::DEF},
            {11, &SoldierMBInfo::ATKAdd},
            {12, &SoldierMBInfo::DEFAdd},
            {13, &SoldierMBInfo::CritAdd},
            {14, &SoldierMBInfo::ResistAdd},
            {15, &SoldierMBInfo::AvoidAdd},
            {16, &SoldierMBInfo::AccurateAdd},
            {17, &SoldierMBInfo::Traffic},
            {18, &SoldierMBInfo::Exp},
            {19, &SoldierMBInfo::TreatGold},
            {20, &SoldierMBInfo::TreatDiamond},
            {21, &SoldierMBInfo::InstantTrainDiamond},
            {22, &SoldierMBInfo::Force},
            {23, &SoldierMBInfo::DevelopPoint}}),
      List("army_desc", &Tables::SoldierDesc_List,
           {{0, &SoldierDescInfo::ExcelID, kRequired},
            {1, &SoldierDescInfo::Level, kRequired},
            {2, &SoldierDescInfo::Name},
            {3, &SoldierDescInfo::Desc},
            {4, &SoldierDescInfo::Title}}),
      List("army_strongvs", &Tables::SoldierCounterList,
           {{0, &SoldierCounterData::SoldierID1},
            {1, &SoldierCounterData::CounterSoldierID2},
            {2, &SoldierCounterData::CounterRate3}}),
      List("hatch_army", &Tables::MechMBInfo_List,
           {{0, &MechMBInfo::ExcelID, kRequired},
            {1, &MechMBInfo::Level, kRequired},
            {2, &MechMBInfo::MechPlantLevel},
            {3, &MechMBInfo::TrainTime},
            {4, &MechMBInfo::Iron},
            {5, &MechMBInfo::Oil},
            {6, &MechMBInfo::Silicon},
            {7, &MechMBInfo::Gold},
            {8,
             [](MechMBInfo& row, std::string_view cell) {
               uint32_t item = 0;
               ReadCell(cell, Piece(0, 4, true), item);
               if (item == ItemExcelID::MEDAL) ReadCell(cell, Piece(1, 4), row.Medal);
             }},
            {8, &MechMBInfo::CubeID, Piece(2, 4)},
            {8, &MechMBInfo::CubeNum, Piece(3, 4)}}),
      Map("hatch_army_upgrade", &Tables::UpgradeMechInfo_Map, &UpgradeMechInfo::KeyID,
          {{0, [](UpgradeMechInfo& row, std::string_view cell) { row.KeyID = cell; }},
           {1, [](UpgradeMechInfo& row, std::string_view cell) { (row.KeyID += "_") += cell; }},
           {0, &UpgradeMechInfo::ExcelID},
           {1, &UpgradeMechInfo::Level},
           {2, &UpgradeMechInfo::FromLevel},
           {3, &UpgradeMechInfo::MechPlantLevel},
           {4, &UpgradeMechInfo::UpgradeTime},
           {5, &UpgradeMechInfo::Iron},
           {6, &UpgradeMechInfo::Oil},
           {7, &UpgradeMechInfo::Silicon},
           {8, &UpgradeMechInfo::Gold},
           {9, &UpgradeMechInfo::Medal, Piece(1, 4)},
           {9, &UpgradeMechInfo::CubeID, Piece(2, 4)},
           {9, &UpgradeMechInfo::CubeNum, Piece(3, 4)}}),
      List("army_dead_hurt_rate", &Tables::ArmyDeathRateList,
           {{0, &ArmyDeathRate::ServerID},
            {1, &ArmyDeathRate::BattleType},
            {2, &ArmyDeathRate::ExcelID},
            {3, &ArmyDeathRate::Level},
            {4, &ArmyDeathRate::HurtRate},
            {5, &ArmyDeathRate::DeathRate}}),
  };
}

namespace PelmCmn {

const SoldierMBInfo& GetSoldierInfoFromMb(int32_t ExcelID, int32_t Level, const Tables& tables) {
  return FindFirst(tables.SoldierMB_List, [=](const SoldierMBInfo& row) {
    return row.ExcelID == ExcelID && row.Level == Level;
  });
}

const SoldierDescInfo& GetSoldierDescFromMb(int32_t ExcelID, int32_t Level, const Tables& tables) {
  return FindFirst(tables.SoldierDesc_List, [=](const SoldierDescInfo& row) {
    return row.ExcelID == ExcelID && row.Level == Level;
  });
}

const MechMBInfo& GetMechInfo(int32_t excel_id, int32_t level, const Tables& tables) {
  return FindFirst(tables.MechMBInfo_List, [=](const MechMBInfo& row) {
    return row.ExcelID == excel_id && row.Level == level;
  });
}

const UpgradeMechInfo& GetUpgradeMechInfo(int32_t excel_id, int32_t level, const Tables& tables) {
  return Find(tables.UpgradeMechInfo_Map, PairKey(excel_id, level));
}

}  // namespace PelmCmn
