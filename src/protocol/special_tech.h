#pragma once

#include "net/bytes.h"

// Special technology, which the messages call magic: the two ships that strike in a battle.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_MAGIC_BEGIN = 34800,
  GAMECMD_GET_MAGIC = 34801,
  GAMECMD_GET_MAGIC_QUEUE = 34802,
  GAMECMD_UPGRADE_MAGIC = 34803,
  GAMECMD_UPGRADE_MAGIC_TE_NOTIFY = 34804,
  GAMECMD_CANCEL_TE_MAGIC = 34805,
  GAMECMD_DIRECT_UPGRADE_MAGIC = 34806,
  GAMECMD_MAGIC_END = 35800,
};

constexpr uint32_t kMissileShip = 1, kArtilleryShip = 2;

struct MagicUnit {  // 8 bytes
  uint32_t nExcelID1 = 0;
  uint32_t nLevel2 = 0;
};

struct MagicTimeEvent {  // 24 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;  // the level after the research
  uint32_t nLeftTime4 = 0;
  uint32_t nTotalTime5 = 0;
};

struct CTS_GAMECMD_GET_MAGIC_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_MAGIC;
};

// Followed by nNum2 MagicUnit.
struct STC_GAMECMD_GET_MAGIC_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

struct CTS_GAMECMD_GET_MAGIC_QUEUE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_MAGIC_QUEUE;
};

// Followed by nResearchingNum2 MagicTimeEvent.
struct STC_GAMECMD_GET_MAGIC_QUEUE_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  int32_t nResearchingNum2 = 0;
};

struct CTS_GAMECMD_UPGRADE_MAGIC_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_UPGRADE_MAGIC;
  uint32_t nExcelID3 = 0;
};

// Followed by nCostItemUnitNum6 ItemUnit that were used up.
struct STC_GAMECMD_UPGRADE_MAGIC_T {  // 28 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_TECH = -1,
    RST_CASTLE_LEVEL = -2,
    RST_ALREADY_RESEARCH = -3,
    RST_TE_QUEUE_FULL = -10,
    RST_RES_NOT_ENOUGH = -20,
  };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  uint32_t nExcelID3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nTime5 = 0;
  int32_t nCostItemUnitNum6 = 0;
};

// Pushed when research is done.
struct STC_UPGRADE_MAGIC_TE_NOTIFY_T {  // 16 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
};

struct CTS_GAMECMD_CANCEL_TE_MAGIC_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_TE_MAGIC;
  uint64_t nEventID3 = 0;
};

// Followed by nItemUnitNum3 ItemUnit that are given back.
struct STC_GAMECMD_CANCEL_TE_MAGIC_T {  // 16 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  int32_t nItemUnitNum3 = 0;
};

struct CTS_GAMECMD_DIRECT_UPGRADE_MAGIC_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DIRECT_UPGRADE_MAGIC;
  uint32_t nExcelID3 = 0;
};

struct STC_GAMECMD_DIRECT_UPGRADE_MAGIC_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_TECH = -1,
    RST_CASTLE_LEVEL = -2,
    RST_ALREADY_RESEARCH = -3,
    DIAMOND_NOT_ENOUGH = -10,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint32_t nDiamond4 = 0;
};

}  // namespace GAMECMD
