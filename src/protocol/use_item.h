#pragma once

#include "net/bytes.h"
#include "protocol/game_msg.h"

// Using an item of the bag. With bBuyFirst it is bought for diamonds instead.
inline namespace GAMECMD {

struct CTS_GAMECMD_USE_ITEM_STATUS_T {  // 14 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_STATUS;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
  uint8_t bBuyFirst5 = 0;
};

// Followed by nStatusUnitNum6 StatusUnit.
struct STC_GAMECMD_USE_ITEM_STATUS_T {  // 21 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    ITEM_NUM_NOT_ENOUGH = -10,
    RST_LACK_DIAMOND = -20,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint8_t bBuyFirst4 = 0;
  uint32_t nDiamond5 = 0;
  uint32_t nStatusUnitNum6 = 0;
};

struct CTS_GAMECMD_USE_ITEM_ENERGY_T {  // 14 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_ENERGY;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
  uint8_t bBuyFirst5 = 0;
};

struct STC_GAMECMD_USE_ITEM_ENERGY_T {  // 17 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    ITEM_NUM_NOT_ENOUGH = -10,
    BUY_FAIL = -20,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint8_t bBuyFirst4 = 0;
  uint32_t nDiamond5 = 0;
};

}  // namespace GAMECMD
