#pragma once

#include "net/bytes.h"

// The campaign, which the messages call "victor path". Stages and levels count from 1.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_START_COMBAT_VICTORPATH = 12100,
  GAMECMD_COMBAT_RESULT_VICTORPATH = 12101,
  GAMECMD_START_COMBAT_WORLDCONQUEST = 12400,
  GAMECMD_COMBAT_RESULT_WORLDCONQUEST = 12401,

  GAMECMD_GET_VICTOR_PATH_STATUS = 14001,
  GAMECMD_GET_VICTOR_PATH_STAR = 14002,
  GAMECMD_RESET_VICTOR_PATH = 14003,
  GAMECMD_GET_VICTOR_PATH_TOTAL_STAR = 14004,
  GAMECMD_GET_WORLD_CONQUEST_STATUS = 14100,
  GAMECMD_CREATE_WORLD_CONQUEST = 14101,
  GAMECMD_DESTROY_WORLD_CONQUEST = 14102,
  GAMECMD_RESET_WORLD_CONQUEST = 14103,
};

struct VictorPathLevelStar {  // 8 bytes
  uint32_t nLevel1 = 0;
  uint32_t nStar2 = 0;
};

struct VictorPathStageStar {  // 8 bytes
  uint32_t nStage1 = 0;
  uint32_t nStar2 = 0;
};

struct CTS_GAMECMD_GET_VICTOR_PATH_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_VICTOR_PATH_STATUS;
};

struct STC_GAMECMD_GET_VICTOR_PATH_STATUS_T {  // 24 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nLeftNum2 = 0;   // tries left
  uint32_t nResetNum3 = 0;  // resets left
  uint32_t nStage4 = 0;     // the stage of the last level won; 0: none
  uint32_t nLevel5 = 0;
  uint32_t nNum6 = 0;
};

struct CTS_GAMECMD_GET_VICTOR_PATH_STAR_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_VICTOR_PATH_STAR;
  uint32_t nStage3 = 0;
};

// Followed by nNum3 VictorPathLevelStar, one for each level won.
struct STC_GAMECMD_GET_VICTOR_PATH_STAR_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nStage2 = 0;
  int32_t nNum3 = 0;
};

struct CTS_GAMECMD_RESET_VICTOR_PATH_T {  // 6 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RESET_VICTOR_PATH;
  uint8_t bUseDiamond3 = 0;
};

// Followed by nNum4 ItemUnit that the reset used up; none if it was paid for with diamonds.
struct STC_GAMECMD_RESET_VICTOR_PATH_T {  // 13 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    LEFT_NUM_NOT_0 = -1,
    RESET_NUM_0 = -2,
    ITEM_NOT_ENOUGH = -10,
    RESET_FAIL = -11,
  };
  int32_t nRst1 = 0;
  uint8_t bUseDiamond2 = 0;
  uint32_t nDiamond3 = 0;
  uint32_t nNum4 = 0;
};

struct CTS_GAMECMD_GET_VICTOR_PATH_TOTAL_STAR_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_VICTOR_PATH_TOTAL_STAR;
};

struct STC_GAMECMD_GET_VICTOR_PATH_TOTAL_STAR_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nTotalStar2 = 0;
};

struct CTS_GAMECMD_START_COMBAT_VICTORPATH_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_VICTORPATH;
  uint32_t nStage3 = 0;
  uint32_t nLevel4 = 0;
  int32_t nSize5 = 0;
  Bytes nArmyData6{};  // ArmyDeploy rows
};

struct STC_GAMECMD_START_COMBAT_VICTORPATH_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_LEVEL = -1,
    RST_CANNOT_ATTACK = -2,
    RST_NO_LEFT_NUM = -3,
    RST_NEED_ARMY = -4,
    RST_ERR_POSITION = -5,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_ADD_TE_ERR = -11,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
};

// Pushed after START_COMBAT was accepted. Followed by the combat log.
struct STC_GAMECMD_COMBAT_RESULT_VICTORPATH_T {  // 4 bytes
  uint32_t nStar1 = 0;
};

}  // namespace GAMECMD
