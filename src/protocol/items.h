#pragma once

#include "net/bytes.h"

// The items in the player's bag.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_GET_ITEM = 5001,
  GAMECMD_NEW_ITEM = 5002,
  GAMECMD_BUY_ITEM = 5003,
};

// What using an item does: the UseType of its table row.
namespace ItemUse {
enum : uint32_t {
  STATUS = 1,
  RESOURCE = 2,
  SPEED_UP = 3,
  CHEST = 4,
  RANDOM_MOVE = 5,
  MOVE = 6,
  RENAME = 7,
  BY_DIALOG = 8,
  RANDOM_CHEST = 9,
  ARMY_CHEST = 10,
  EXPERIENCE = 11,
  PORTRAIT = 13,
  DRAGON_EGG = 14,
};
}  // namespace ItemUse

// The tab of the bag and the shop that lists an item: the ShowType of its table row.
namespace ItemCategory {
enum : int32_t { SPEED_UPS = 1, RESOURCES = 2, BATTLE = 3, CHESTS = 4, MATERIALS = 5, OTHER = 6 };
}  // namespace ItemCategory

struct CTS_GAMECMD_GET_ITEM_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ITEM;
};

// Followed by nNum2 ItemUnit.
struct STC_GAMECMD_GET_ITEM_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
  };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

// Followed by nNum1 ItemUnit that the player has won.
struct STC_GAMECMD_NEW_ITEM_T {  // 4 bytes
  uint32_t nNum1 = 0;
};

struct CTS_GAMECMD_BUY_ITEM_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BUY_ITEM;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
};

struct STC_GAMECMD_BUY_ITEM_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    DIAMOND_NOT_ENOUGH = -10,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint32_t nDiamond4 = 0;  // the price of all items bought
};

}  // namespace GAMECMD
