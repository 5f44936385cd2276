#pragma once

#include "net/bytes.h"
#include "protocol/enums.h"

// Buildings, the server's clock, and the two ways to speed up whatever takes time.
//
// nExcelID is a building's type (BuildingSort), nAutoID its slot in the city, nEventID the server's
// id of the work that runs on it, nLevel its level before that work. nType tells construction (1)
// from upgrade (2). Amounts in replies are what the server has charged.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_ACCELERATE = 1009,
  GAMECMD_GET_CITY_CARD = 1011,
  GAMECMD_GET_SERVER_TIME = 1017,

  GAMECMD_BUILDING_BEGIN = 2000,
  GAMECMD_BUILDING_TE = 2001,
  GAMECMD_BUILD_BUILDING = 2002,
  GAMECMD_GET_BUILDING_LIST = 2003,
  GAMECMD_GET_BUILDING_TE_LIST = 2004,
  GAMECMD_DIRECT_BUILD_BUILDING = 2007,
  GAMECMD_DESTROY_BUILDING = 2008,
  GAMECMD_CANCEL_BUILD_BUILDING = 2009,
  GAMECMD_BUY_BUILD_QUEUE = 2010,
  GAMECMD_TRANSFER_RESOURCE_BUILDING = 2011,
  GAMECMD_BUILDING_END = 3000,

  GAMECMD_USE_ITEM_ACCELERATE = 5102,
};

// Whether a building stands on a field of the farm. Only these can be demolished or converted.
constexpr bool IsField(uint32_t building_type) {
  return building_type >= BuildingSort::SteelFactory &&
         building_type <= BuildingSort::SiliconRefinery;
}

struct CTS_GAMECMD_GET_BUILDING_LIST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_BUILDING_LIST;
};

struct BuildingUnit {  // 12 bytes
  uint32_t nAutoID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
};

// Followed by nNum2 BuildingUnit.
struct STC_GAMECMD_GET_BUILDING_LIST_T {  // 8 bytes
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

struct CTS_GAMECMD_GET_BUILDING_TE_LIST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_BUILDING_TE_LIST;
};

struct BuildingTEUnit {  // 32 bytes
  uint64_t nEventID1 = 0;
  uint32_t nLeftTime2 = 0;
  uint32_t nTotalTime3 = 0;
  uint32_t nAutoID4 = 0;
  uint32_t nExcelID5 = 0;
  uint32_t nLevel6 = 0;
  uint32_t nType7 = 0;
};

// Followed by nNum2 BuildingTEUnit.
struct STC_GAMECMD_GET_BUILDING_TE_LIST_T {  // 8 bytes
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

struct CTS_GAMECMD_BUILD_BUILDING_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BUILD_BUILDING;
  uint32_t nExcelID3 = 0;
  uint32_t nAutoID4 = 0;
};

struct STC_GAMECMD_BUILD_BUILDING_T {  // 44 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_CANNOT_BUILD = -1,
    RST_BUILDING_LEVEL_MAX = -5,
    RST_BUILDING_LEVEL_ERR = -10,
    RST_BUILD_QUEUE_FULL = -11,
    RST_RES_NOT_ENOUGH = -20,
  };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  uint32_t nUseTime3 = 0;
  uint32_t nExcelID4 = 0;
  uint32_t nAutoID5 = 0;
  uint32_t nLevel6 = 0;
  uint32_t nType7 = 0;
  uint32_t nIron8 = 0;
  uint32_t nOil9 = 0;
  uint32_t nSilicon10 = 0;
};

// Pushed when a building is done: the client's own countdown does not complete the work.
struct STC_GAMECMD_BUILDING_TE_T {  // 24 bytes
  uint64_t nEventID1 = 0;
  uint32_t nAutoID2 = 0;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nType5 = 0;
};

// Builds or upgrades at once, for diamonds.
struct CTS_GAMECMD_DIRECT_BUILD_BUILDING_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DIRECT_BUILD_BUILDING;
  uint32_t nExcelID3 = 0;
  uint32_t nAutoID4 = 0;
};

struct STC_GAMECMD_DIRECT_BUILD_BUILDING_T {  // 20 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_CANNOT_BUILD = -1,
    RST_BUILDING_LEVEL_MAX = -5,
    RST_BUILDING_LEVEL_ERR = -10,
    RST_DIAMOND_NOT_ENOUGH = -11,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nAutoID3 = 0;
  uint32_t nDiamond4 = 0;
  uint32_t nType5 = 0;
};

struct CTS_GAMECMD_DESTROY_BUILDING_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DESTROY_BUILDING;
  uint32_t nAutoID3 = 0;
};

struct STC_GAMECMD_DESTROY_BUILDING_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_CANNOT_DESTROY = -1,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nAutoID3 = 0;
};

struct CTS_GAMECMD_CANCEL_BUILD_BUILDING_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_BUILD_BUILDING;
  uint64_t nEventID3 = 0;
};

struct STC_GAMECMD_CANCEL_BUILD_BUILDING_T {  // 20 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    EVENT_NOT_EXIST = -1,
  };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  uint32_t nExcelID3 = 0;
  uint32_t nAutoID4 = 0;
};

struct CTS_GAMECMD_BUY_BUILD_QUEUE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BUY_BUILD_QUEUE;
};

struct STC_GAMECMD_BUY_BUILD_QUEUE_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    CANNOT_BUY = -10,
    DIAMOND_NOT_ENOUGH = -11,
  };
  int32_t nRst1 = 0;
  uint32_t nBuildQueue2 = 0;  // queues in all
  uint32_t nDiamond3 = 0;
};

// Makes a resource field produce something else.
struct CTS_GAMECMD_TRANSFER_RESOURCE_BUILDING_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_TRANSFER_RESOURCE_BUILDING;
  uint32_t nAutoID3 = 0;
  uint32_t nDstExcelID4 = 0;
};

struct STC_GAMECMD_TRANSFER_RESOURCE_BUILDING_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    DST_NOT_RESOURCE = -1,
    BUILDING_NOT_EXISTS = -2,
    SRC_NOT_RESOURCE = -3,
    DST_SRC_SAME = -4,
    DIAMOND_NOT_ENOUGH = -10,
  };
  int32_t nRst1 = 0;
  uint32_t nAutoID2 = 0;
  uint32_t nDstExcelID3 = 0;
  uint32_t nDiamond4 = 0;
};

struct CTS_GAMECMD_GET_SERVER_TIME_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_SERVER_TIME;
};

struct STC_GAMECMD_GET_SERVER_TIME_T {  // 8 bytes
  uint32_t nTime1 = 0;
  int32_t nTimeIntervalLocalToGMT2 = 0;
};

// Finishes a time event at once, for diamonds. The arena's cooldown has no event: here and below,
// the id of the account takes its place.
struct CTS_GAMECMD_ACCELERATE_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ACCELERATE;
  uint64_t nEventID3 = 0;
  uint32_t nType4 = 0;  // a TIME_EVENT
};

struct STC_GAMECMD_ACCELERATE_T {  // 20 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    EVENT_NOT_EXIST = -1,
    DIAMOND_NOT_ENOUGH = -10,
  };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  uint32_t nType3 = 0;
  uint32_t nDiamond4 = 0;
};

struct CTS_GAMECMD_USE_ITEM_ACCELERATE_T {  // 26 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_ACCELERATE;
  uint32_t nExcelID3 = 0;  // an item
  uint32_t nNum4 = 0;
  uint64_t nEventID5 = 0;
  uint32_t nTEType6 = 0;   // a TIME_EVENT
  uint8_t bBuyFirst7 = 0;  // 1: buys the item instead of using one from the bag
};

struct STC_GAMECMD_USE_ITEM_ACCELERATE_T {  // 33 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    CANNOT_USE = -1,
    DIAMOND_NOT_ENOUGH = -20,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint64_t nEventID4 = 0;
  uint32_t nTEType5 = 0;
  uint32_t nTime6 = 0;  // seconds taken off
  uint8_t bBuyFirst7 = 0;
  uint32_t nDiamond8 = 0;
};

}  // namespace GAMECMD
