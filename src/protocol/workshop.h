#pragma once

#include "net/bytes.h"

// The workshop's three production lines: items, equipment and diamonds. Only for items may further
// orders wait. Times are in seconds; an event or queue id of 0 means none.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_MAKE_ITEM = 5004,
  GAMECMD_GET_MAKE_ITEM_QUEUE = 5005,
  GAMECMD_CANCEL_TE_MAKE_ITEM = 5006,
  GAMECMD_CANCEL_MAKE_ITEM_WAIT_QUEUE = 5007,
  GAMECMD_TE_MAKE_ITEM = 5008,

  GAMECMD_MAKE_EQUIPMENT = 6007,
  GAMECMD_GET_MAKE_EQUIPMENT_QUEUE = 6008,
  GAMECMD_CANCEL_TE_MAKE_EQUIPMENT = 6009,
  GAMECMD_TE_MAKE_EQUIPMENT = 6010,

  GAMECMD_MAKE_DIAMOND = 25100,
  GAMECMD_GET_MAKE_DIAMOND_QUEUE = 25101,
  GAMECMD_CANCEL_TE_MAKE_DIAMOND = 25102,
  GAMECMD_TE_MAKE_DIAMOND = 25103,
};

// ---- items

struct TEMakeItemUnit {  // 24 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint32_t nLeftTime4 = 0;
  uint32_t nTotalTime5 = 0;
};

struct MakeItemWaitQueueUnit {  // 12 bytes
  uint32_t nQueueID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
};

struct CTS_GAMECMD_MAKE_ITEM_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_MAKE_ITEM;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
};

// Followed by nCostItemUnitNum11 ItemUnit that the order has used up.
struct STC_GAMECMD_MAKE_ITEM_T {  // 48 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    CANNOT_MAKE = -1,
    RST_WAIT_QUEUE_FULL = -2,
    RES_NOT_ENOUGH = -10,
    ITEM_NOT_ENOUGH = -11,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint64_t nEventID4 = 0;  // 0: the order waits
  uint32_t nQueueID5 = 0;
  uint32_t nTime6 = 0;
  uint32_t nIron7 = 0;
  uint32_t nOil8 = 0;
  uint32_t nSilicon9 = 0;
  uint32_t nGold10 = 0;
  uint32_t nCostItemUnitNum11 = 0;
};

struct CTS_GAMECMD_GET_MAKE_ITEM_QUEUE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_MAKE_ITEM_QUEUE;
};

// Followed by nTEUnitNum2 TEMakeItemUnit and nWaitUnitNum3 MakeItemWaitQueueUnit.
struct STC_GAMECMD_GET_MAKE_ITEM_QUEUE_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
  };
  int32_t nRst1 = 0;
  uint32_t nTEUnitNum2 = 0;
  uint32_t nWaitUnitNum3 = 0;
};

struct CTS_GAMECMD_CANCEL_TE_MAKE_ITEM_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_TE_MAKE_ITEM;
  uint64_t nEventID3 = 0;
};

// The "new" order is the waiting one that begins in its place.
struct STC_GAMECMD_CANCEL_TE_MAKE_ITEM_T {  // 36 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_EXIST = -1,
  };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  uint64_t nNewEventID3 = 0;
  uint32_t nNewQueueID4 = 0;
  uint32_t nNewTime5 = 0;
  uint32_t nNewExcelID6 = 0;
  uint32_t nNewNum7 = 0;
};

struct CTS_GAMECMD_CANCEL_MAKE_ITEM_WAIT_QUEUE_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_MAKE_ITEM_WAIT_QUEUE;
  uint32_t nQueueID3 = 0;
};

struct STC_GAMECMD_CANCEL_MAKE_ITEM_WAIT_QUEUE_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_EXIST = -1,
  };
  int32_t nRst1 = 0;
  uint32_t nQueueID2 = 0;
};

// An order is done; the client puts its items into the bag.
struct STC_GAMECMD_TE_MAKE_ITEM_T {  // 40 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint32_t nNewQueueID4 = 0;
  uint32_t nNewExcelID5 = 0;
  uint32_t nNewNum6 = 0;
  uint64_t nNewEventID7 = 0;
  uint32_t nNewTime8 = 0;
};

// ---- equipment

struct TEMakeEquipUnit {  // 24 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint32_t nLeftTime4 = 0;
  uint32_t nTotalTime5 = 0;
};

struct CTS_GAMECMD_MAKE_EQUIPMENT_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_MAKE_EQUIPMENT;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
};

// Followed by nCostItemUnitNum10 ItemUnit that the order has used up.
struct STC_GAMECMD_MAKE_EQUIPMENT_T {  // 44 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    CANNOT_MAKE = -1,
    LINE_BUSY = -2,
    NUM_CANNOT_0 = -3,
    RES_NOT_ENOUGH = -10,
    ITEM_NOT_ENOUGH = -11,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint64_t nEventID4 = 0;
  uint32_t nIron5 = 0;
  uint32_t nOil6 = 0;
  uint32_t nSilicon7 = 0;
  uint32_t nGold8 = 0;
  uint32_t nTime9 = 0;
  uint32_t nCostItemUnitNum10 = 0;
};

struct CTS_GAMECMD_GET_MAKE_EQUIPMENT_QUEUE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_MAKE_EQUIPMENT_QUEUE;
};

// Followed by one TEMakeEquipUnit.
struct STC_GAMECMD_GET_MAKE_EQUIPMENT_QUEUE_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_CANCEL_TE_MAKE_EQUIPMENT_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_TE_MAKE_EQUIPMENT;
  uint64_t nEventID3 = 0;
};

struct STC_GAMECMD_CANCEL_TE_MAKE_EQUIPMENT_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_EXIST = -1,
  };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
};

// The pieces themselves come with GAMECMD_NEW_EQUIPMENT.
struct STC_GAMECMD_TE_MAKE_EQUIPMENT_T {  // 16 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
};

// ---- diamonds

struct TEMakeDiamondUnit {  // 20 bytes
  uint64_t nEventID1 = 0;
  uint32_t nNum2 = 0;
  uint32_t nLeftTime3 = 0;
  uint32_t nTotalTime4 = 0;
};

struct CTS_GAMECMD_MAKE_DIAMOND_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_MAKE_DIAMOND;
  uint32_t nNum3 = 0;
};

// Followed by nCostItemUnitNum5 ItemUnit that the order has used up.
struct STC_GAMECMD_MAKE_DIAMOND_T {  // 24 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    CANNOT_MAKE = -1,
    LINE_BUSY = -2,
    NUM_CANNOT_0 = -3,
    ITEM_NOT_ENOUGH = -11,
  };
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
  uint64_t nEventID3 = 0;
  uint32_t nTime4 = 0;
  uint32_t nCostItemUnitNum5 = 0;
};

struct CTS_GAMECMD_GET_MAKE_DIAMOND_QUEUE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_MAKE_DIAMOND_QUEUE;
};

// Followed by one TEMakeDiamondUnit.
struct STC_GAMECMD_GET_MAKE_DIAMOND_QUEUE_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_CANCEL_TE_MAKE_DIAMOND_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_TE_MAKE_DIAMOND;
  uint64_t nEventID3 = 0;
};

struct STC_GAMECMD_CANCEL_TE_MAKE_DIAMOND_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_EXIST = -1,
  };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
};

// The diamonds come with the player's record.
struct STC_GAMECMD_TE_MAKE_DIAMOND_T {  // 12 bytes
  uint64_t nEventID1 = 0;
  uint32_t nNum2 = 0;
};

}  // namespace GAMECMD
