/*
 * Lays out the requests and replies for listing, offering, buying and cancelling gold deals. A
 * request starts with the byte 6 and its own command number, while a reply body starts with its
 * result code and does not say which command it answers. The transaction id ties the messages
 * together: a listed row carries it, and buying or cancelling names a deal by it. Field order and
 * width form the message layout, so the byte counts beside the structs are plain sums without
 * padding.
 */
#pragma once

#include "protocol/account.h"

// The gold market, which uses the older generation of messages.
inline namespace CTSCMD {

// The size is 1 + 4 + 4 + 4 = 13; ordinary alignment would add three bytes after nCmd1 and give
// 16.
struct CTS_GAMECMD_GET_GOLD_DEAL_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_GET_GOLD_DEAL;
  uint32_t nPage3 = 0;  // from 0
  uint32_t nPageSize4 = 0;
};

struct CTS_GAMECMD_GET_SELF_GOLD_DEAL_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_GET_SELF_GOLD_DEAL;
};

struct CTS_GAMECMD_OPERATE_ADD_GOLD_DEAL_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_OPERATE_ADD_GOLD_DEAL;
  uint32_t nGold3 = 0;
  uint32_t nPrice4 = 0;  // the price per unit of gold
};

struct CTS_GAMECMD_OPERATE_BUY_GOLD_IN_MARKET_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_OPERATE_BUY_GOLD_IN_MARKET;
  uint64_t nTransactionID3 = 0;
  uint32_t nMoneyType4 = 0;
};

struct CTS_GAMECMD_OPERATE_CANCEL_GOLD_DEAL_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_OPERATE_CANCEL_GOLD_DEAL;
  uint64_t nTransactionID3 = 0;
};

}  // namespace CTSCMD

inline namespace STCCMD {

struct GoldMarketDeal_T {        // 28 bytes
  uint64_t nTransactionID1 = 0;  // 0: the row holds no offer
  uint32_t nGold2 = 0;
  uint32_t nPrice3 = 0;
  uint32_t nTotalPrice4 = 0;
  uint64_t nAccountID5 = 0;
};

// Followed by nNum4 GoldMarketDeal_T.
struct STC_GAMECMD_GET_GOLD_DEAL_T {  // 16 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_DB_ERR = -200, RST_SQL_ERR = -201 };
  int32_t nRst1 = 0;
  uint32_t nPage2 = 0;
  // Separate from nNum4, which alone says how many rows follow here.
  uint32_t nTotalNum3 = 0;
  // With 10 rows the message takes 16 + 10 * 28 = 296 bytes.
  uint32_t nNum4 = 0;
};

// Followed by nNum2 GoldMarketDeal_T.
struct STC_GAMECMD_GET_SELF_GOLD_DEAL_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_DB_ERR = -200, RST_SQL_ERR = -201 };
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct STC_GAMECMD_OPERATE_ADD_GOLD_DEAL_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_TOO_MANY = -1,
    RST_LEVEL_LOW = -2,
    RST_GOLD_NOT_ENOUGH = -3,
    RST_ADD_DEAL_ERR = -4,
    RST_GOLD_0 = -10,
    RST_DB_EXE_ERR = -100,
    RST_SELECT_INTO = -101,
    RST_VALUE_OVERFLOW = -102,
    RST_DEADLOCK = -103,
    RST_DB_ERR = -200,
    RST_SQL_ERR = -201,
  };
  int32_t nRst1 = 0;
  uint32_t nGold2 = 0;
  uint64_t nTransactionID3 = 0;
};

struct STC_GAMECMD_OPERATE_BUY_GOLD_IN_MARKET_T {  // 16 bytes
  // Codes are local to each reply: -1 here is a missing deal, but RST_TOO_MANY when adding one.
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_DEAL_NOT_EXISTS = -1,
    RST_CANNOT_BUY_SELF = -2,
    RST_LEVEL_TOO_LOW = -3,
    RST_DEAL_DEL_ERR = -4,
    RST_DEL_MONEY_ERR = -5,
    RST_ADD_BUYER_MAIL_ERR = -6,
    RST_ADD_SELLER_MAIL_ERR = -7,
    RST_DIAMOND_NOT_ENOUGH = -10,
    RST_CRYSTAL_NOT_ENOUGH = -11,
    RST_MONEY_TYPE_ERR = -20,
    RST_DB_EXE_ERR = -100,
    RST_SELECT_INTO = -101,
    RST_VALUE_OVERFLOW = -102,
    RST_DEADLOCK = -103,
    RST_DB_ERR = -200,
    RST_SQL_ERR = -201,
  };
  int32_t nRst1 = 0;
  uint32_t nMoneyType2 = 0;
  uint32_t nTotalPrice3 = 0;
  uint32_t nGold4 = 0;
};

struct STC_GAMECMD_OPERATE_CANCEL_GOLD_DEAL_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_DEAL_NOT_EXISTS = -1,
    RST_CANCEL_INTERVAL = -2,
    RST_ADD_GOLD_FAIL = -3,
    RST_DB_ERR = -200,
    RST_SQL_ERR = -201,
  };
  int32_t nRst1 = 0;
  uint32_t nGold2 = 0;
};

}  // namespace STCCMD
