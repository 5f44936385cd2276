#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"

inline namespace CMNCMD {

// Switches and limits that tune the client.
namespace CMN_DEF {
enum : uint32_t {
  NEW_PLAYER_PROTECT = 1,
  MARKET_RESET_TIME = 2,  // seconds one diamond saves; can be fractional, so read its row's `num`
  MARCH_SPEED = 3,        // seconds for a unit of map distance
  EQUIP_SYNTH_TOP_LEVEL = 4,
  WC_NEED_PLAYER_LEVEL = 7,
  CHAT_SEND_LIMIT = 9,
  BATTLE_FORWARD_TIME = 10,
  REVIEW_PLAYER_LEVEL = 11,
  ARENA_PLAYER_LEVEL = 12,
  WATER_PLAYER_LEVEL = 13,
  FREE_GEM = 14,
  OPEN_ADCOLONY = 15,
  OPEN_FLURRY = 16,
  OPEN_TAPJOY = 17,
  OPEN_ADMOB = 18,
  GOLD_SELL_LEVEL = 22,
  GOLD_SELL_MIN = 23,
  SHOW_HOLYGRAIL_POS = 25,
  SHOW_EVENT_WIN = 27,
  LIMIT_SHOP_REFRESH_TIME = 28,
  RECALL_TROOPS_GEM = 31,
  CHANGE_RES_TYPE = 32,
  OPEN_SIEGE_CITY = 38,
  OPEN_SUPERSONIC = 40,
  OPEN_GAME_TAPJOY = 41,
  OPEN_GAME_SUPERSONIC = 42,
  OPEN_NATIVEX = 45,
  OPEN_GAME_NATIVEX = 46,
  OPEN_APPFLYER = 47,
  OPEN_GAME_APPFLYER = 48,
  OPEN_FYBER = 49,
  OPEN_GAME_FYBER = 50,
  OPEN_IPV6 = 55,
  DRAGON_TAMER_RANK = 60,
  RISE_EMPIRE_RANK = 61,
  OPEN_ANDROID_IAP = 62,
  OPEN_VUNGLE = 65,
  TIME_ZONE = 100,  // shown times: 0 unchanged, 1 eight hours earlier, 2 eight hours later
};
}  // namespace CMN_DEF

}  // namespace CMNCMD

struct CmnDefineMBInfo {
  uint32_t ExcelID{};
  float num{};
  std::string explain{};
};

struct CmnDefineFloatMBInfo {
  uint32_t ExcelID{};
  float num{};
};

namespace PelmCmn {

// The value of a switch, truncated toward zero; 0 if the table lacks it.
int32_t GetCmnDefNum(uint32_t key, const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
