#pragma once

#include <cstdint>

// Rows of items, equipment and troops, which follow the records of many features.
inline namespace GAMECMD {

struct ItemUnit {  // 8 bytes
  uint32_t nExcelID1 = 0;
  uint32_t nNum2 = 0;
};

// A loose piece of equipment.
struct EquipUnit {         // 20 bytes
  uint64_t nEquipID1 = 0;  // unique to this one piece
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint32_t nExp4 = 0;  // toward the next level
  bool operator==(const EquipUnit&) const = default;
};

struct ArmyUnit {  // 12 bytes
  uint32_t nExcelID1 = 0;
  uint32_t nLevel2 = 0;
  uint32_t nNum3 = 0;
  bool operator==(const ArmyUnit&) const = default;
};

struct HurtArmyUnit {  // 12 bytes
  uint32_t nExcelID1 = 0;
  uint32_t nLevel2 = 0;
  uint32_t nNum3 = 0;
  bool operator==(const HurtArmyUnit&) const = default;
};

// One occupied position of a formation.
struct ArmyDeploy {    // 20 bytes
  uint32_t nRow1 = 0;  // 0 or 1
  uint32_t nCol2 = 0;  // 0 to 2
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nNum5 = 0;
};

}  // namespace GAMECMD
