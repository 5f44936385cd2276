#pragma once

#include <string_view>

#include "net/bytes.h"
#include "protocol/account.h"

// Buying diamonds, the timed store, and diamonds for free.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_RECHARGE_DIAMOND = 2,

  GAMECMD_STORE_BILL = 1014,
  GAMECMD_LOG_RECHARGE_TRY = 1016,
  GAMECMD_UPLOAD_FACEBOOK_ACCOUNT = 1020,
  GAMECMD_STORE_RECEIPT = 1025,

  GAMECMD_STORE_BEGIN = 22000,
  GAMECMD_GET_TIMED_STORE = 22001,
  GAMECMD_BUY_IN_TIMED_STORE = 22002,
  GAMECMD_STORE_END = 23000,

  GAMECMD_FREE_DIAMOND_BEGIN = 23000,
  GAMECMD_GET_FREE_DIAMOND_STATUS = 23001,
  GAMECMD_FETCH_FREE_DIAMOND = 23002,
  GAMECMD_FREE_DIAMOND_END = 24000,
};

// ---- packs of diamonds

// The product id of a pack is one of these, followed by its number of diamonds.
inline constexpr std::string_view IAP_Signature = "com.VellmarchHD.diamonds.";
inline constexpr std::string_view IAP_Signature_Android = "com.Quillhaven.diamonds.";

struct CTS_GAMECMD_LOG_RECHARGE_TRY_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_LOG_RECHARGE_TRY;
  uint32_t nDiamond3 = 0;
};

struct CTS_GAMECMD_STORE_BILL_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_STORE_BILL;
  uint32_t nClientTime3 = 0;
  int32_t nBillLen4 = 0;
  Bytes szBill5{};  // order, product, package and token, separated by spaces
};

struct CTS_GAMECMD_STORE_RECEIPT_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_STORE_RECEIPT;
  uint32_t nClientTime3 = 0;
  int32_t nBillLen4 = 0;
  Bytes szBill5{};
};

// The client ignores it: only the push below counts.
struct STC_GAMECMD_STORE_BILL_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0, ADD_BILL_ERR = -1 };
  int32_t nRst1 = 0;
};

struct STC_GAMECMD_RECHARGE_DIAMOND_T {  // 24 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_ADD_FAIL = -10 };
  int32_t nRst1 = 0;
  uint32_t nAddedDiamond2 = 0;  // identifies the pack
  uint32_t nGiftDiamond3 = 0;
  uint32_t nVip4 = 0;  // the VIP level afterwards
  uint32_t nAddedVipPoint5 = 0;
  int32_t nReceiptLength6 = 0;
  Bytes szReceipt7{};
};

// From the older generation of messages: another store needs a serial number for each purchase.
struct CTS_GAMECMD_GET_PAY_SERIAL_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_GET_PAY_SERIAL;
};

struct STC_GAMECMD_GET_PAY_SERIAL_T {  // 40 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_DB_ERR = -200, RST_SQL_ERR = -201 };
  int32_t nRst1 = 0;
  Text<36> szPaySerial3{};
};

// ---- the timed store

struct TimedStoreUnit {  // 33 bytes
  enum enum_type : uint32_t { ts_type_item = 1, ts_type_equip = 2 };
  uint32_t nType1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLeftNum3 = 0;  // what is left of the stock, which all players share
  uint32_t nMaxNum4 = 0;
  uint32_t nBoughtNum5 = 0;  // how many this player has bought
  uint32_t nLimitNum6 = 0;   // how many each player may buy; 0: no limit
  uint32_t nLeftTime7 = 0;
  uint32_t Price8 = 0;  // diamonds for one
  uint8_t Flag9 = 0;    // 1: the main screen advertises the offer
};

struct CTS_GAMECMD_GET_TIMED_STORE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_TIMED_STORE;
};

// Followed by nNum2 TimedStoreUnit.
struct STC_GAMECMD_GET_TIMED_STORE_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

struct CTS_GAMECMD_BUY_IN_TIMED_STORE_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BUY_IN_TIMED_STORE;
  uint32_t nType3 = 0;
  uint32_t nExcelID4 = 0;
  uint32_t nNum5 = 0;
};

// The goods arrive in a push.
struct STC_GAMECMD_BUY_IN_TIMED_STORE_T {  // 20 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    NOT_IN_STORE = -1,
    LEFT_NUM_NOT_ENOUGH = -2,
    REACH_BUY_LIMIT = -3,
    DIAMOND_NOT_ENOUGH = -10,
    ADD_ITEM_ERR = -20,
    ADD_EQUIP_ERR = -21,
    TYPE_ERR = -100,
  };
  int32_t nRst1 = 0;
  uint32_t nDiamond2 = 0;  // what the goods cost
  uint32_t nType3 = 0;
  uint32_t nExcelID4 = 0;
  uint32_t nNum5 = 0;
};

// ---- diamonds for what is done outside the game

namespace FreeGemType {
enum : uint32_t {
  FBSHARE = 1,
  RATE = 2,
  ADCOLONY = 3,  // videos
  FLURRY = 4,    // videos
  TAPJOY = 5,    // the offer wall
  TAPJOY_WEB = 6,
  FBLOGIN = 7,
  VUNGLE = 8,
};
}  // namespace FreeGemType

struct FreeDiamondStatus {  // 10 bytes
  uint32_t nExcelID1 = 0;   // a FreeGemType
  uint8_t bOnOff2 = 0;
  uint32_t nDiamond3 = 0;
  uint8_t CanFetch4 = 0;
};

struct CTS_GAMECMD_GET_FREE_DIAMOND_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_FREE_DIAMOND_STATUS;
};

// Followed by nNum2 FreeDiamondStatus.
struct STC_GAMECMD_GET_FREE_DIAMOND_STATUS_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

struct CTS_GAMECMD_FETCH_FREE_DIAMOND_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FETCH_FREE_DIAMOND;
  uint32_t nExcelID3 = 0;
};

struct STC_GAMECMD_FETCH_FREE_DIAMOND_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_EXISTS = -1,
    RST_AWARD_OFF = -2,
    RST_FETCHED = -10,
    RST_NOT_IN_TIME = -20,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nDiamond3 = 0;
};

struct CTS_GAMECMD_UPLOAD_FACEBOOK_ACCOUNT_T {  // 134 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_UPLOAD_FACEBOOK_ACCOUNT;
  Text<129> szFacebookAccount4{};
};

}  // namespace GAMECMD
