#pragma once

#include <cstdint>

// Two lotteries of nine boxes each.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_LOTTERY_BEGIN = 17000,
  GAMECMD_DRAW_LOTTERY = 17001,
  GAMECMD_GET_LOTTERY_CONTENT = 17002,
  GAMECMD_LOTTERY_END = 18000,
};

namespace DrawType {
enum : uint32_t {
  NORMAL_DRAW = 1,  // costs draw points
  HIGH_DRAW = 2,    // costs diamonds
};
}  // namespace DrawType

enum lottery_type : uint32_t {
  lottery_award_none = 0,
  lottery_award_item = 1,
  lottery_award_equipment = 2,
};

// A prize that can be drawn.
struct LotteryUnit {          // 12 bytes
  uint32_t nChanceType1 = 0;  // tells the prize from the other eight
  uint32_t nAwardType2 = lottery_award_none;
  uint32_t nAwardID3 = 0;
};

struct CTS_GAMECMD_GET_LOTTERY_CONTENT_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_LOTTERY_CONTENT;
  uint32_t nType3 = 0;
};

// Followed by nLotteryUnitNum3 LotteryUnit.
struct STC_GAMECMD_GET_LOTTERY_CONTENT_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0, REFRESH_AWARD_FAIL = -1 };
  int32_t nRst1 = 0;
  uint32_t nType2 = 0;
  uint32_t nLotteryUnitNum3 = 0;
};

struct CTS_GAMECMD_DRAW_LOTTERY_T {  // 10 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DRAW_LOTTERY;
  uint32_t nType3 = 0;
  uint8_t bUseDiamond4 = 0;
};

// Followed by the nCostItemNum8 ItemUnit that the draw cost, unless it was paid for with diamonds.
struct STC_GAMECMD_DRAW_LOTTERY_T {  // 33 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ERR_LOTTERY_TYPE = -1,
    ONLY_DIAMOND = -2,
    DIAMOND_NOT_ENOUGH = -10,
    ITEM_NOT_ENOUGH = -11,
    ADD_ITEM_FAIL = -20,
    ADD_EQUIP_FAIL = -21,
    ERR_AWARD_TYPE = -100,
  };
  int32_t nRst1 = 0;
  uint32_t nAwardChanceType2 = 0;
  uint32_t nAwardType3 = lottery_award_none;
  uint32_t nAwardID4 = 0;
  uint64_t nEquipID5 = 0;  // the id of a new piece of equipment
  uint32_t nDiamond6 = 0;
  uint8_t bUseDiamond7 = 0;
  uint32_t nCostItemNum8 = 0;
};

}  // namespace GAMECMD
