#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"
#include "protocol/battle.h"

struct SoldierMBInfo {
  int32_t ExcelID{}, Level{};
  std::string Name{};
  int32_t BarrackLevel{}, TrainTime{}, Iron{}, Oil{}, Silicon{}, Gold{}, ATK{}, DEF{};
  float ATKAdd{}, DEFAdd{}, CritAdd{}, ResistAdd{}, AvoidAdd{}, AccurateAdd{};
  int32_t Traffic{};
  float Exp{};
  int32_t TreatGold{};
  float TreatDiamond{}, InstantTrainDiamond{}, Force{}, DevelopPoint{};
};

struct SoldierDescInfo {
  int32_t ExcelID{}, Level{};
  std::string Name{}, Desc{}, Title{};
};

struct MechMBInfo {
  int32_t ExcelID{}, Level{}, MechPlantLevel{}, TrainTime{}, Iron{}, Oil{}, Silicon{}, Gold{};
  int32_t Medal{};
  uint32_t CubeID{};
  int32_t CubeNum{};
};

struct UpgradeMechInfo {
  std::string KeyID{};
  uint32_t ExcelID{}, Level{}, FromLevel{}, MechPlantLevel{}, UpgradeTime{}, Iron{}, Oil{},
      Silicon{}, Gold{}, Medal{}, CubeID{}, CubeNum{};
};

struct ArmyDeathRate {
  int32_t ServerID{}, BattleType{}, ExcelID{}, Level{};
  float HurtRate{}, DeathRate{};
};

namespace PelmCmn {

const SoldierMBInfo& GetSoldierInfoFromMb(int32_t ExcelID, int32_t Level,
                                          const Tables& tables = CommonMB::tables);
const SoldierDescInfo& GetSoldierDescFromMb(int32_t ExcelID, int32_t Level,
                                            const Tables& tables = CommonMB::tables);
const MechMBInfo& GetMechInfo(int32_t excel_id, int32_t level,
                              const Tables& tables = CommonMB::tables);
const UpgradeMechInfo& GetUpgradeMechInfo(int32_t excel_id, int32_t level,
                                          const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
