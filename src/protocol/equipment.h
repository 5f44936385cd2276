#pragma once

#include "net/bytes.h"

// Equipment: loose pieces in the bag, and those that the aircraft carrier wears, one in each slot.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_EQUIPMENT_BEGIN = 6000,
  GAMECMD_EQUIP_EQUIPMENT = 6001,
  GAMECMD_UNEQUIP_EQUIPMENT = 6002,
  GAMECMD_GET_EQUIPMENT = 6003,
  GAMECMD_GET_CHAR_EQUIPMENT = 6004,
  GAMECMD_NEW_EQUIPMENT = 6005,
  GAMECMD_FUSE_EQUIPMENT = 6006,
  GAMECMD_EQUIPMENT_END = 7000,
};

// A worn piece.
struct CharEquip {  // 24 bytes
  uint64_t nEquipID1 = 0;
  uint32_t nEquipType2 = 0;  // the slot
  uint32_t nExcelID3 = 0;    // 0: the slot is empty
  uint32_t nLevel4 = 0;
  uint32_t nExp5 = 0;
};

struct CTS_GAMECMD_GET_EQUIPMENT_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_EQUIPMENT;
};

// Followed by nNum2 EquipUnit.
struct STC_GAMECMD_GET_EQUIPMENT_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
  };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

// Followed by nNum1 EquipUnit that the player has won.
struct STC_GAMECMD_NEW_EQUIPMENT_T {  // 4 bytes
  int32_t nNum1 = 0;
};

struct CTS_GAMECMD_GET_CHAR_EQUIPMENT_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_CHAR_EQUIPMENT;
};

// Followed by nNum2 CharEquip.
struct STC_GAMECMD_GET_CHAR_EQUIPMENT_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
  };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

struct CTS_GAMECMD_EQUIP_EQUIPMENT_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_EQUIP_EQUIPMENT;
  uint64_t nEquipID3 = 0;
};

struct STC_GAMECMD_EQUIP_EQUIPMENT_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_EQUIP = -1,
    RST_PUTBACK_OLD_EQUIP = -10,
  };
  int32_t nRst1 = 0;
};

// Never sent: a worn piece leaves its slot only when another one replaces it.
struct CTS_GAMECMD_UNEQUIP_EQUIPMENT_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_UNEQUIP_EQUIPMENT;
  uint64_t nEquipID3 = 0;
};

struct STC_GAMECMD_UNEQUIP_EQUIPMENT_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_EQUIP = -1,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_FUSE_EQUIPMENT_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FUSE_EQUIPMENT;
  uint64_t nEquipID3 = 0;  // the worn piece
  int32_t nNum4 = 0;
  std::vector<uint64_t> EquipArray5{};  // the loose pieces to fuse into it
};

struct STC_GAMECMD_FUSE_EQUIPMENT_T {  // 24 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    EQUIP_NOT_EXISTS = -1,
    FUSED_EQUIP_NOT_EXISTS = -2,
    EQUIP_TYPE_NOT_SAME = -3,
    EQUIP_CLASS_LOW = -4,
    EQUIP_LEVEL_MAX = -5,
  };
  int32_t nRst1 = 0;
  uint64_t nEquipID2 = 0;
  uint32_t nLevel3 = 0;
  uint32_t nExp4 = 0;
  int32_t nNum5 = 0;
  std::vector<uint64_t> EquipArray6{};  // the loose pieces that were used up
};

}  // namespace GAMECMD
