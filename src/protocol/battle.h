#pragma once

#include <cstdint>

enum SoldierType : int32_t {
  SWORDSMAN = 1,
  ARCHER = 2,
  CAVALRY = 3,
  CATAPULT = 4,
  FLEET_MISSILE = 16,
  FLEET_ARTILLERY = 17,
};

// The damage that soldiers of the first type do to those of the second is multiplied by the rate.
struct SoldierCounterData {
  int32_t SoldierID1 = 0;
  int32_t CounterSoldierID2 = 0;
  float CounterRate3 = 0;
};

inline namespace GAMECMD {

// One position of an enemy army. Its bonuses are already included.
struct CombatArmyUnit {  // 28 bytes
  uint32_t nRow1 = 0;
  uint32_t nCol2 = 0;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  float fAtk5 = 0;
  float fDef6 = 0;
  uint32_t nNum7 = 0;
};

// A troop in a battle that has been decided, with its losses.
struct CombatLogArmyUnit {
  uint32_t nRow1 = 0;
  uint32_t nCol2 = 0;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  float fAtk5 = 0;
  float fDef6 = 0;
  uint32_t nNum7 = 0;
  uint32_t nHurtNum8 = 0;
  uint32_t nDeadNum9 = 0;
};

struct LootUnit {
  uint32_t nType1 = 0;
  uint32_t nExtData2 = 0;  // the id of an item or piece of equipment
  int32_t nNum3 = 0;
};

}  // namespace GAMECMD
