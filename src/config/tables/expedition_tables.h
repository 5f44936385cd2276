#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/common_mb.h"

// Where players fight the game's own armies: campaign, buried treasure, dragons, world conquest.

// Troop k of an enemy is ArmyNumList[k] soldiers of type ArmyList[k] at level ArmyLevelList[k].
struct VictorPathInfo {
  uint32_t Stage{}, Level{};
  std::string Name{};
  std::vector<uint32_t> ArmyList{}, ArmyLevelList{}, ArmyNumList{};
  float AtkAdd{}, DefAdd{}, Crit{}, Resist{}, Avoid{}, Accurate{};
  uint32_t Exp{};  // no table fills it
};

struct VictorPathDesc {
  uint32_t Stage{}, Level{}, SoldierID{}, SoldierLevel{};
};

struct VictorPathCfg {
  uint32_t BattleNum{};
  std::string ItemName{};
  uint32_t AddNum{};
};

struct BTMBInfo {
  uint32_t Stage{}, Level{};
  std::vector<uint32_t> ArmyList{}, ArmyLevelList{}, ArmyNumList{};
  float AtkAdd{}, DefAdd{}, Crit{}, Resist{}, Avoid{}, Accurate{};
  std::string DropItemStr{};
};

struct BTCfg {
  uint32_t BattleNum{}, MaxPlayerNum{}, RetryNum{};
  std::string ItemStr{};
};

struct BTDesc {
  uint32_t ID{};
  std::string Name{}, IconName{};
  float PosX{}, PosY{};
};

struct WorldConquestInfo {
  uint32_t ID{};
  std::vector<uint32_t> ArmyList{}, ArmyLevelList{}, ArmyNumList{};
  float AtkAdd{}, DefAdd{}, Crit{}, Resist{}, Avoid{}, Accurate{};
  std::string DropItem{};
  std::vector<uint32_t> DropEquipList{};
};

struct WorldConquestDesc {
  uint32_t ID{};
  std::string Name{};
  uint32_t Force{};
  std::string IconName{};
};

struct WorldConquestCfg {
  uint32_t BattleNum{}, RetryNum{};
  std::string ItemStr{};
  uint32_t AddNum{};
};

struct DragonTamerDesc {
  int32_t DescID{};
  std::string DescText{};
};

struct DragonSummonDesc {
  int32_t DescID{};
  std::string DescText{};
};

struct InstanceDescMBInfo {
  uint32_t ExcelID{};
  int32_t nRetryTimes{};
};

struct WildBossMBInfo {
  uint32_t ExcelID{};
  std::string name{}, Desc{};
  int32_t Exp1{}, Exp2{}, LootItem{};
};

namespace CommonMB {
const WildBossMBInfo* GetWildBossItem(int32_t idx);  // given; by position in the table, or null
}  // namespace CommonMB

namespace PelmCmn {

const VictorPathInfo& GetVPInfoByID(uint32_t stage, uint32_t level,
                                    const Tables& tables = CommonMB::tables);
const BTMBInfo& GetBTLevelInfoFromMb(uint32_t stage, uint32_t level,
                                     const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
