#pragma once

#include "net/bytes.h"

// The arena: a ladder on which the players' defences fight each other. Ranks count from 1.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_START_COMBAT_ARENA = 12600,
  GAMECMD_COMBAT_RESULT_ARENA = 12601,

  GAMECMD_ARENA_BEGIN = 21000,
  GAMECMD_UPLOAD_ARENA = 21001,
  GAMECMD_BUY_ARENA_FIGHT = 21002,
  GAMECMD_GET_ARENA_INFO = 21003,
  GAMECMD_GET_ARENA_ARMY_DEPLOY = 21004,
  GAMECMD_GET_ARENA_LIST = 21005,
  GAMECMD_GET_ARENA_COMBAT_LOG_ALL = 21006,
  GAMECMD_DEL_ARENA_COMBAT_LOG = 21007,
  GAMECMD_ARENA_END = 22000,
};

struct ArenaUnit {  // 56 bytes
  uint32_t nRank1 = 0;
  uint64_t nAccountID2 = 0;
  Text<32> szName4{};
  uint32_t nLevel5 = 0;
  uint32_t nHeadID6 = 0;
  uint32_t nTotalArmyForce7 = 0;
};

struct ArenaCombatLog {  // 16 bytes
  uint32_t nID1 = 0;
  uint32_t nTime2 = 0;
  int32_t nTextLen3 = 0;
  Bytes Text4{};
  int32_t nCombatLogSize5 = 0;
  Bytes CombatLog6{};
};

struct CTS_GAMECMD_UPLOAD_ARENA_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_UPLOAD_ARENA;
  int32_t nSize3 = 0;
  Bytes nArmyData4{};  // ArmyDeploy rows
};

struct STC_GAMECMD_UPLOAD_ARENA_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_POS_TOO_MANY = -2,
    RST_ERR_POSITION = -3,
    RST_ARMY_NOT_ENOUGH = -4,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_BUY_ARENA_FIGHT_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BUY_ARENA_FIGHT;
};

struct STC_GAMECMD_BUY_ARENA_FIGHT_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    NOT_UPLOAD = -1,
    FREE_FIGHT_LEFT = -2,
    DIAMOND_NOT_ENOUGH = -10,
    BUY_FAIL = -11,
  };
  int32_t nRst1 = 0;
  uint32_t nDiamond2 = 0;
};

struct CTS_GAMECMD_GET_ARENA_INFO_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ARENA_INFO;
};

// Followed by nNum10 ArenaUnit: the opponents who may be challenged.
struct STC_GAMECMD_GET_ARENA_INFO_T {  // 37 bytes
  enum enum_rst : int32_t { RST_OK = 0, NOT_UPLOAD = -1 };
  int32_t nRst1 = 0;
  uint32_t nRank2 = 0;
  uint32_t nTotalFightTimes3 = 0;
  uint32_t nLeftFightTimes4 = 0;
  uint32_t nBuyFightTimes5 = 0;
  uint32_t nFightLeftTime6 = 0;  // seconds left of the cooldown; 0: none
  uint32_t nFightCD7 = 0;        // seconds that a whole cooldown takes
  uint8_t EventOpen8 = 0;        // 1: ranks win points in the arena's event
  uint32_t Multiple9 = 0;        // multiplies the points won in the event
  uint32_t nNum10 = 0;
};

struct CTS_GAMECMD_GET_ARENA_ARMY_DEPLOY_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ARENA_ARMY_DEPLOY;
};

// Followed by nNum2 ArmyDeploy: the player's defence.
struct STC_GAMECMD_GET_ARENA_ARMY_DEPLOY_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, NOT_UPLOAD = -1 };
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_GET_ARENA_LIST_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ARENA_LIST;
  uint32_t nPage3 = 0;  // from 0
  uint32_t nPageSize4 = 0;
};

// Followed by nNum3 ArenaUnit: the page.
struct STC_GAMECMD_GET_ARENA_LIST_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t TotalNum2 = 0;
  uint32_t nNum3 = 0;
};

struct CTS_GAMECMD_GET_ARENA_COMBAT_LOG_ALL_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ARENA_COMBAT_LOG_ALL;
};

// Followed by nNum2 ArenaCombatLog of different lengths: each includes its text and its log.
struct STC_GAMECMD_GET_ARENA_COMBAT_LOG_ALL_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_START_COMBAT_ARENA_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_ARENA;
  uint64_t nObjID3 = 0;  // the opponent's account
};

struct STC_GAMECMD_START_COMBAT_ARENA_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_UPLOAD = -1,
    RST_NO_LEFT_NUM = -2,
    RST_IN_CD = -3,
    RST_NOT_IN_FIGHT_LIST = -4,
    RST_ADD_TE_ERR = -10,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
};

// Pushed after START_COMBAT was accepted.
struct STC_GAMECMD_COMBAT_RESULT_ARENA_T {  // 4 bytes
  int32_t nCombatLogSize1 = 0;
  Bytes Data2{};
};

}  // namespace GAMECMD
