#pragma once

#include "net/bytes.h"
#include "protocol/game_msg.h"

// What the player keeps in his bag, and what his orders use up of it.
inline namespace GAMECMD {

constexpr uint32_t kTakesTimeOff = 3;  // the UseType of the items that speed work up

struct ItemUnit {  // 8 bytes
  uint32_t nExcelID1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_GET_ITEM_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ITEM;
};

// Followed by nNum2 ItemUnit.
struct STC_GAMECMD_GET_ITEM_T {  // 8 bytes
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

// Followed by nNum1 ItemUnit that the player has won.
struct STC_GAMECMD_NEW_ITEM_T {  // 4 bytes
  uint32_t nNum1 = 0;
};

}  // namespace GAMECMD
