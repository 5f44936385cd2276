#pragma once

#include "net/bytes.h"

// The guild's trials, which the messages call "elite challenge". Stages count from 1.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_START_COMBAT_ELITECHALLENGE = 12500,
  GAMECMD_COMBAT_RESULT_ELITECHALLENGE = 12501,

  GAMECMD_GET_ELITE_CHALLENGE_STATUS = 14200,
  GAMECMD_FETCH_ELITE_CHALLENGE_AWARD = 14201,
  GAMECMD_GET_ELITE_CHALLENGE_STAGE_INFO = 14202,
  GAMECMD_RESET_ELITE_CHALLENGE = 14203,
};

struct EliteChallengeStageStatus {  // 14 bytes
  uint32_t nStage1 = 0;
  uint32_t nTotalForce2 = 0;
  uint32_t nLeftForce3 = 0;
  // Only 1 means yes, for both flags.
  uint8_t bFinished4 = 0;
  uint8_t bFetched5 = 0;
};

struct CTS_GAMECMD_GET_ELITE_CHALLENGE_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ELITE_CHALLENGE_STATUS;
};

// Followed by nStageStatusNum4 EliteChallengeStageStatus: the stages that the map is to show.
struct STC_GAMECMD_GET_ELITE_CHALLENGE_STATUS_T {  // 16 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nLeftNum2 = 0;   // tries left
  uint32_t nResetNum3 = 0;  // tries that can still be bought
  uint32_t nStageStatusNum4 = 0;
};

struct CTS_GAMECMD_FETCH_ELITE_CHALLENGE_AWARD_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FETCH_ELITE_CHALLENGE_AWARD;
  uint32_t nStage3 = 0;
};

struct STC_GAMECMD_FETCH_ELITE_CHALLENGE_AWARD_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nStage2 = 0;
};

struct CTS_GAMECMD_GET_ELITE_CHALLENGE_STAGE_INFO_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ELITE_CHALLENGE_STAGE_INFO;
  uint32_t nStage3 = 0;
};

// Followed by nNumCombatArmyInfo3 CombatArmyUnit that still hold the stage.
struct STC_GAMECMD_GET_ELITE_CHALLENGE_STAGE_INFO_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0, NOT_IN_GUILD = -1 };
  int32_t nRst1 = 0;
  uint32_t nStage2 = 0;
  uint32_t nNumCombatArmyInfo3 = 0;
};

// Buys one more try.
struct CTS_GAMECMD_RESET_ELITE_CHALLENGE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RESET_ELITE_CHALLENGE;
};

struct STC_GAMECMD_RESET_ELITE_CHALLENGE_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, NO_RESET_NUM_LEFT = -1, DIAMOND_NOT_ENOUGH = -10 };
  int32_t nRst1 = 0;
  uint32_t nDiamond2 = 0;
};

struct CTS_GAMECMD_START_COMBAT_ELITECHALLENGE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_ELITECHALLENGE;
  uint32_t nStage3 = 0;
  int32_t nSize4 = 0;
  Bytes nArmyData5{};  // ArmyDeploy rows
};

struct STC_GAMECMD_START_COMBAT_ELITECHALLENGE_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_LEVEL = -1,
    RST_NO_LEFT_NUM = -3,
    RST_NEED_ARMY = -4,
    RST_ERR_POSITION = -5,
    RST_NOT_IN_GUILD = -6,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_ADD_TE_ERR = -11,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
};

// Pushed after START_COMBAT was accepted. Followed by the combat log.
struct STC_GAMECMD_COMBAT_RESULT_ELITECHALLENGE_T {  // 4 bytes
  uint32_t nStage1 = 0;
};

}  // namespace GAMECMD
