#pragma once

#include "net/bytes.h"

// Trade ships: every player has one. The messages call it a wish tree: to water it is to load
// goods, it ripens while at sea, and its reward is fetched. Flags are set only if they are 1.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_GET_WISH_TREE = 8300,
  GAMECMD_GET_OTHER_WISH_TREE = 8301,
  GAMECMD_WATER_WISH_TREE = 8302,
  GAMECMD_FETCH_WISH_TREE = 8303,
  GAMECMD_TE_WISH_TREE = 8304,
  GAMECMD_GET_WISH_TREE_LOG = 8305,
  GAMECMD_WISH_TREE_WAIT_RIPEN = 8306,
};

struct CTS_GAMECMD_GET_WISH_TREE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_WISH_TREE;
};

struct STC_GAMECMD_GET_WISH_TREE_T {  // 14 bytes
  uint8_t bCanWater1 = 0;
  uint8_t bCanFetch2 = 0;
  uint32_t nWateredNum3 = 0;
  uint32_t nRipeLeftTime4 = 0;   // seconds until the ship is back; 0: it isn't at sea
  uint32_t nWaterLeftTime5 = 0;  // seconds until the player may load again
};

struct CTS_GAMECMD_GET_OTHER_WISH_TREE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_OTHER_WISH_TREE;
  uint64_t nObjID3 = 0;
};

struct STC_GAMECMD_GET_OTHER_WISH_TREE_T {  // 50 bytes
  uint64_t nObjID1 = 0;
  uint8_t bCanWater2 = 0;
  uint8_t bRipe3 = 0;
  uint32_t nWateredNum4 = 0;
  uint32_t nRipeLeftTime5 = 0;
  Text<32> szName7{};
};

struct CTS_GAMECMD_WATER_WISH_TREE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_WATER_WISH_TREE;
  uint64_t nObjID3 = 0;  // the ship's owner
};

struct STC_GAMECMD_WATER_WISH_TREE_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ALREADY_RIPE = -1,
    BEGIN_RIPEN = -2,
    WATER_IN_CD = -3,
    ALREADY_WATERED = -4,
  };
  int32_t nRst1 = 0;
  uint64_t nObjID2 = 0;
};

struct CTS_GAMECMD_FETCH_WISH_TREE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FETCH_WISH_TREE;
};

struct STC_GAMECMD_FETCH_WISH_TREE_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, NOT_RIPE = -1 };
  int32_t nRst1 = 0;
  uint32_t nDiamond2 = 0;
};

// Pushed when the player's ship is back. GAMECMD_WISH_TREE_WAIT_RIPEN, which is as empty, tells
// that others have filled the ship and that it leaves.
struct STC_GAMECMD_TE_WISH_TREE_T {};

// Somebody who loaded the player's ship.
struct WishTreeLog {  // 77 bytes
  uint64_t AccountID1 = 0;
  uint32_t nTime2 = 0;
  Text<32> szName4{};
  Text<32> szGuildName6{};
  uint8_t bCanWater7 = 0;  // 1: the player may load their ship in return
};

struct CTS_GAMECMD_GET_WISH_TREE_LOG_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_WISH_TREE_LOG;
};

// Followed by nNum2 WishTreeLog.
struct STC_GAMECMD_GET_WISH_TREE_LOG_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

}  // namespace GAMECMD
