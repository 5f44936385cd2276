#pragma once

#include "net/bytes.h"

// Soldiers and machines: the stock, the orders of barracks and machine plant, and the wall.
//
// nExcelID is a kind of troops; troops of one kind and level form a stack. Machines are troops of
// kind 4 with a level of 100 or more. nAutoID is the slot of the barracks in the city, nEventID the
// server's id of a running order, nQueueID that of a waiting one. Amounts in replies are what the
// server has charged, and times are seconds from now.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_GET_WALL = 2006,

  GAMECMD_ARMY_BEGIN = 3000,
  GAMECMD_CONSCRIPT_ARMY = 3001,
  GAMECMD_UPGRADE_ARMY = 3002,
  GAMECMD_GET_ARMY = 3003,
  GAMECMD_GET_TRAIN_ARMY_TE = 3004,
  GAMECMD_TRAIN_ARMY_TE = 3005,
  GAMECMD_HEAL_ARMY = 3006,
  GAMECMD_DIRECT_CONSCRIPT_ARMY = 3007,
  GAMECMD_DIRECT_UPGRADE_ARMY = 3008,
  GAMECMD_CANCEL_TE_TRAIN_ARMY = 3009,
  GAMECMD_CANCEL_ARMY_WAIT_QUEUE = 3010,
  GAMECMD_GET_HATCH_ARMY_QUEUE = 3100,
  GAMECMD_HATCH_ARMY = 3101,
  GAMECMD_CANCEL_TE_HATCH_ARMY = 3102,
  GAMECMD_TE_HATCH_ARMY = 3103,
  GAMECMD_HATCH_ARMY_UPGRADE = 3104,
  GAMECMD_ARMY_END = 4000,

  GAMECMD_SHADOW_BEGIN = 19000,
  GAMECMD_UPLOAD_SHADOW = 19001,
  GAMECMD_REFRESH_SHADOW_LIST = 19002,
  GAMECMD_GET_SHADOW_LIST = 19003,
  GAMECMD_SHADOW_END = 20000,
};

// ---- the stock

struct CTS_GAMECMD_GET_ARMY_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ARMY;
};

// Followed by nNum2 ArmyUnit and nHurtNum3 HurtArmyUnit.
struct STC_GAMECMD_GET_ARMY_T {  // 12 bytes
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
  int32_t nHurtNum3 = 0;
};

struct CTS_GAMECMD_HEAL_ARMY_T {  // 18 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_HEAL_ARMY;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nNum5 = 0;
  uint8_t bUseDiamond6 = 0;  // 1: pays with diamonds instead of gold
};

struct STC_GAMECMD_HEAL_ARMY_T {  // 24 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NO_HURT_ARMY = -10, RST_DIAMOND = -11, RST_GOLD = -12 };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint32_t nNum4 = 0;
  uint32_t nDiamond5 = 0;
  uint32_t nGold6 = 0;
};

// Makes the server recalculate how strong the army is.
struct CTS_GAMECMD_UPLOAD_SHADOW_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_UPLOAD_SHADOW;
};

struct STC_GAMECMD_UPLOAD_SHADOW_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ARMY_POS_EMPTY = -1,
    ARMY_POS_TOO_MANY = -2,
    ARMY_POS_ERR = -3,
    ARMY_FORCE_LOW = -4,
  };
  int32_t nRst1 = 0;
  uint32_t nNewForce2 = 0;  // shown on the main screen
  uint32_t nNewTotalForce3 = 0;
};

// ---- orders of the two barracks

struct CTS_GAMECMD_CONSCRIPT_ARMY_T {  // 21 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CONSCRIPT_ARMY;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nNum5 = 0;
  uint32_t nAutoID6 = 0;
};

struct STC_GAMECMD_CONSCRIPT_ARMY_T {  // 52 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ARMY_LEVEL_ERR = -1,
    RST_BARRACK_LEVEL = -2,
    RST_SRC_ARMY_NUM = -3,
    RST_WAIT_QUEUE_FULL = -4,
    RST_RES = -10,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint32_t nNum4 = 0;
  uint64_t nEventID5 = 0;  // 0: the order waits
  uint32_t nQueueID6 = 0;  // the number of a waiting order
  uint32_t nUseTime7 = 0;  // the seconds that a running order takes
  uint32_t nIron8 = 0;
  uint32_t nOil9 = 0;
  uint32_t nSilicon10 = 0;
  uint32_t nGold11 = 0;
  uint32_t nAutoID12 = 0;
};

struct CTS_GAMECMD_UPGRADE_ARMY_T {  // 25 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_UPGRADE_ARMY;
  uint32_t nExcelID3 = 0;
  uint32_t nFromLevel4 = 0;
  uint32_t nToLevel5 = 0;
  uint32_t nNum6 = 0;
  uint32_t nAutoID7 = 0;
};

// The result codes are those of STC_GAMECMD_CONSCRIPT_ARMY_T.
struct STC_GAMECMD_UPGRADE_ARMY_T {  // 56 bytes
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nFromLevel3 = 0;
  uint32_t nToLevel4 = 0;
  uint32_t nNum5 = 0;
  uint64_t nEventID6 = 0;
  uint32_t nQueueID7 = 0;
  uint32_t nUseTime8 = 0;
  uint32_t nIron9 = 0;
  uint32_t nOil10 = 0;
  uint32_t nSilicon11 = 0;
  uint32_t nGold12 = 0;
  uint32_t nAutoID13 = 0;
};

// Trains soldiers at once, for diamonds.
struct CTS_GAMECMD_DIRECT_CONSCRIPT_ARMY_T {  // 21 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DIRECT_CONSCRIPT_ARMY;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nNum5 = 0;
  uint32_t nAutoID6 = 0;
};

struct STC_GAMECMD_DIRECT_CONSCRIPT_ARMY_T {  // 24 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_ARMY_NOT_EXISTS = -1, RST_DIAMOND = -10 };
  int32_t nRst1 = 0;
  uint32_t nDiamond2 = 0;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nNum5 = 0;
  uint32_t nAutoID6 = 0;
};

// Upgrades soldiers by one level at once, for diamonds. nLevel is the level before the upgrade.
struct CTS_GAMECMD_DIRECT_UPGRADE_ARMY_T {  // 21 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DIRECT_UPGRADE_ARMY;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nNum5 = 0;
  uint32_t nAutoID6 = 0;
};

struct STC_GAMECMD_DIRECT_UPGRADE_ARMY_T {  // 24 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ARMY_NOT_EXISTS = -1,
    RST_SRC_AMRY_NOT_ENOUGH = -2,
    RST_DIAMOND = -10,
  };
  int32_t nRst1 = 0;
  uint32_t nDiamond2 = 0;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nNum5 = 0;
  uint32_t nAutoID6 = 0;
};

// ---- the barracks' queues

struct CTS_GAMECMD_GET_TRAIN_ARMY_TE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_TRAIN_ARMY_TE;
};

// A running order. For an upgrade, nLevel is the level that the soldiers will have.
struct ArmyTrainingUnit {  // 36 bytes
  uint64_t nEventID1 = 0;
  uint32_t nType2 = 0;
  uint32_t nLeftTime3 = 0;
  uint32_t nTotalTime4 = 0;
  uint32_t nExcelID5 = 0;
  uint32_t nLevel6 = 0;
  uint32_t nNum7 = 0;
  uint32_t nAutoID8 = 0;
};

// A waiting order.
struct ArmyWaitUnit {  // 24 bytes
  uint32_t nID1 = 0;
  uint32_t nType2 = 0;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nNum5 = 0;
  uint32_t nAutoID6 = 0;
};

// Followed by nTrainingNum2 ArmyTrainingUnit and nWaitNum3 ArmyWaitUnit.
struct STC_GAMECMD_GET_TRAIN_ARMY_TE_T {  // 12 bytes
  int32_t nRst1 = 0;
  int32_t nTrainingNum2 = 0;
  int32_t nWaitNum3 = 0;
};

// Pushed when an order is done: the client's own countdown does not complete it. The "New" fields
// describe the waiting order that now runs, if any.
struct STC_GAMECMD_TRAIN_ARMY_TE_T {  // 56 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint32_t nNum4 = 0;
  uint32_t nNewQueueID5 = 0;
  uint32_t nNewType6 = 0;
  uint32_t nNewExcelID7 = 0;
  uint32_t nNewLevel8 = 0;
  uint32_t nNewNum9 = 0;
  uint64_t nNewEventID10 = 0;
  uint32_t nNewTime11 = 0;
  uint32_t nAutoID12 = 0;
};

struct CTS_GAMECMD_CANCEL_TE_TRAIN_ARMY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_TE_TRAIN_ARMY;
  uint64_t nEventID3 = 0;
};

// Cancelling an upgrade gives the soldiers back.
struct STC_GAMECMD_CANCEL_TE_TRAIN_ARMY_T {  // 64 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NO_EVENT = -1 };
  enum enum_type : uint32_t { tarin_army = 1, upgrade_army = 2 };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  uint32_t nType3 = 0;
  uint32_t nExcelID4 = 0;
  uint32_t nLevel5 = 0;
  uint32_t nNum6 = 0;
  uint64_t nNewEventID7 = 0;
  uint32_t nNewQueueID8 = 0;
  uint32_t nNewType9 = 0;
  uint32_t nNewTime10 = 0;
  uint32_t nNewExcelID11 = 0;
  uint32_t nNewLevel12 = 0;
  uint32_t nNewNum13 = 0;
  uint32_t nAutoID14 = 0;
};

struct CTS_GAMECMD_CANCEL_ARMY_WAIT_QUEUE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_ARMY_WAIT_QUEUE;
  uint32_t nQueueID3 = 0;
  uint32_t nAutoID4 = 0;
};

// The types are those of STC_GAMECMD_CANCEL_TE_TRAIN_ARMY_T.
struct STC_GAMECMD_CANCEL_ARMY_WAIT_QUEUE_T {  // 28 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_EVENT = -1,
  };
  int32_t nRst1 = 0;
  uint32_t nQueueID2 = 0;
  uint32_t nType3 = 0;
  uint32_t nExcelID4 = 0;
  uint32_t nLevel5 = 0;
  uint32_t nNum6 = 0;
  uint32_t nAutoID7 = 0;
};

// ---- the machine plant

struct CTS_GAMECMD_GET_HATCH_ARMY_QUEUE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_HATCH_ARMY_QUEUE;
};

// A running order; the machine plant has no waiting ones. For an upgrade, nLevel is the level that
// the machines will have.
struct TEHatchArmyUnit {  // 28 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint32_t nNum4 = 0;
  uint32_t nLeftTime5 = 0;
  uint32_t nTotalTime6 = 0;
};

// Followed by nUnitNum2 TEHatchArmyUnit.
struct STC_GAMECMD_GET_HATCH_ARMY_QUEUE_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nUnitNum2 = 0;
};

struct CTS_GAMECMD_HATCH_ARMY_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_HATCH_ARMY;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nNum5 = 0;
};

// Followed by nCostItemUnitNum7 ItemUnit: what the order used up.
struct STC_GAMECMD_HATCH_ARMY_T {  // 32 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    CANNOT_HATCH = -1,
    RST_QUEUE_FULL = -2,
    NUM_CANNOT_0 = -3,
    BUILDING_LEVEL_LOW = -4,
    SRC_ARMY_NUM = -5,  // too few machines to upgrade
    RES_NOT_ENOUGH = -10,
    ITEM_NOT_ENOUGH = -11,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint32_t nNum4 = 0;
  uint64_t nEventID5 = 0;
  uint32_t nTime6 = 0;
  int32_t nCostItemUnitNum7 = 0;
};

// The server itself knows which level is upgraded to nToLevel.
struct CTS_GAMECMD_HATCH_ARMY_UPGRADE_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_HATCH_ARMY_UPGRADE;
  uint32_t nExcelID3 = 0;
  uint32_t nToLevel4 = 0;
  uint32_t nNum5 = 0;
};

// Followed by nCostItemUnitNum8 ItemUnit. The result codes are those of STC_GAMECMD_HATCH_ARMY_T.
struct STC_GAMECMD_HATCH_ARMY_UPGRADE_T {  // 36 bytes
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nToLevel3 = 0;
  uint32_t nFromLevel4 = 0;
  uint32_t nNum5 = 0;
  uint64_t nEventID6 = 0;
  uint32_t nTime7 = 0;
  uint32_t nCostItemUnitNum8 = 0;
};

struct CTS_GAMECMD_CANCEL_TE_HATCH_ARMY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_TE_HATCH_ARMY;
  uint64_t nEventID3 = 0;
};

// Cancelling an upgrade gives the machines back.
struct STC_GAMECMD_CANCEL_TE_HATCH_ARMY_T {  // 28 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NOT_EXIST = -1 };
  enum event_type : uint32_t { manufacture = 1, upgrade = 2 };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  uint32_t nType3 = 0;
  uint32_t nExcelID4 = 0;
  uint32_t nFromLevel5 = 0;
  uint32_t nNum6 = 0;
};

// Pushed when an order is done: the client's own countdown does not complete it.
struct STC_GAMECMD_TE_HATCH_ARMY_T {  // 20 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint32_t nNum4 = 0;
};

// ---- formations

// Asks which troops guard the wall.
struct CTS_GAMECMD_GET_WALL_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_WALL;
};

// Followed by nNum4 ArmyDeploy.
struct STC_GAMECMD_GET_WALL_T {  // 10 bytes
  int32_t nRst1 = 0;
  uint8_t bAutoSupply2 = 0;
  uint8_t bAutoUseAssist3 = 0;  // 1: a stronger ally defends instead of the guards
  int32_t nNum4 = 0;
};

}  // namespace GAMECMD
