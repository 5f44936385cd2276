#pragma once

#include "net/bytes.h"

// The commander's skills.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_SKILL_BEGIN = 16000,
  GAMECMD_GET_SKILL = 16001,
  GAMECMD_UPGRADE_SKILL = 16002,
  GAMECMD_RESET_SKILL = 16003,
  GAMECMD_SKILL_END = 17000,
};

constexpr uint32_t kCommandSkill = 100;  // raises how many soldiers a position holds

struct SkillUnit {  // 8 bytes
  uint32_t nExcelID1 = 0;
  uint32_t nLevel2 = 0;
};

struct CTS_GAMECMD_GET_SKILL_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_SKILL;
};

// Followed by nNum2 SkillUnit.
struct STC_GAMECMD_GET_SKILL_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_UPGRADE_SKILL_T {  // 10 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_UPGRADE_SKILL;
  uint32_t nExcelID3 = 0;
  uint8_t bUseDiamond4 = 0;  // 1: diamonds pay for missing items
};

// Followed by nNum6 ItemUnit that were used up.
struct STC_GAMECMD_UPGRADE_SKILL_T {  // 21 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_SKILL_TOP = -1,
    RST_NO_ITEM = -2,
    RST_CHAR_LEVEL_LOW = -3,
    RST_LACK_DIAMOND = -20,
    RST_LACK_ITEM = -21,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint8_t bUseDiamond4 = 0;
  uint32_t nDiamond5 = 0;
  uint32_t nNum6 = 0;
};

struct CTS_GAMECMD_RESET_SKILL_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RESET_SKILL;
};

// Followed by nNum3 ItemUnit that are given back.
struct STC_GAMECMD_RESET_SKILL_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0, DIAMOND_NOT_ENOUGH = -10, ADD_ITEM_FAIL = -11 };
  int32_t nRst1 = 0;
  uint32_t nDiamond2 = 0;
  int32_t nNum3 = 0;
};

}  // namespace GAMECMD
