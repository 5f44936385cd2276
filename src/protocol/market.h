#pragma once

#include "net/bytes.h"

// The market. Resource types are RESOURCE_TYPE, pages count from 0, and a "tool" is a caravan.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_MARKET_BEGIN = 20000,
  GAMECMD_MARKET_EQUIP_ADD_DEAL = 20001,
  GAMECMD_MARKET_EQUIP_GET_DEAL_SELF = 20002,
  GAMECMD_MARKET_EQUIP_GET_DEAL = 20003,
  GAMECMD_MARKET_EQUIP_BUY = 20004,
  GAMECMD_MARKET_EQUIP_CANCEL_DEAL = 20005,
  GAMECMD_MARKET_EQUIP_SYSTEM_CANCEL = 20006,
  GAMECMD_MARKET_RESOURCE_ADD_DEAL = 20100,
  GAMECMD_MARKET_RESOURCE_CANCEL_DEAL = 20101,
  GAMECMD_MARKET_RESOURCE_SYSTEM_CANCEL_DEAL = 20102,
  GAMECMD_MARKET_RESOURCE_TRADE = 20103,
  GAMECMD_MARKET_RESOURCE_TRADE_NOTIFY = 20104,
  GAMECMD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY = 20105,
  GAMECMD_MARKET_RESOURCE_BROWSE = 20106,
  GAMECMD_MARKET_RESOURCE_GET_DEAL = 20107,
  GAMECMD_MARKET_RESOURCE_GET_TRADE = 20108,
  GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL = 20200,
  GAMECMD_GUILD_MARKET_RESOURCE_CANCEL_DEAL = 20201,
  GAMECMD_GUILD_MARKET_RESOURCE_SYSTEM_CANCEL_DEAL = 20202,
  GAMECMD_GUILD_MARKET_RESOURCE_TRADE = 20203,
  GAMECMD_GUILD_MARKET_RESOURCE_TRADE_NOTIFY = 20204,
  GAMECMD_GUILD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY = 20205,
  GAMECMD_GUILD_MARKET_RESOURCE_BROWSE = 20206,
  GAMECMD_GUILD_MARKET_RESOURCE_GET_DEAL = 20207,
  GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE = 20208,
  GAMECMD_MARKET_END = 21000,
};

// ---- Offers, which anybody may take

struct MarketResourceDeal_Browse {  // 44 bytes
  uint64_t nEventID1 = 0;
  uint64_t nAccountID2 = 0;
  uint32_t nToolNum3 = 0;
  uint32_t nResType4 = 0;
  uint32_t nResNum5 = 0;
  uint32_t nRequireResType6 = 0;
  uint32_t nRequireResNum7 = 0;
  float fBenefit8 = 0;       // units offered for each unit wanted
  uint32_t nTradeTime9 = 0;  // how long the journey takes, in seconds
};

struct MarketResourceDeal_Self {  // 32 bytes
  uint64_t nEventID1 = 0;
  uint32_t nToolNum2 = 0;
  uint32_t nResType3 = 0;
  uint32_t nResNum4 = 0;
  uint32_t nRequireResType5 = 0;
  uint32_t nRequireResNum6 = 0;
  uint32_t nLeftTime7 = 0;
};

// One of the two legs of a trade. "Obj" is the other party.
struct MarketResourceTrade {  // 68 bytes
  enum march_enum : uint32_t { GO = 1, BACK = 2 };
  uint64_t nEventID1 = 0;
  uint64_t nTransactionID2 = 0;  // the same in both legs
  uint64_t nAccountID3 = 0;      // whose caravans these are
  uint32_t nMarchType4 = 0;
  uint32_t nToolNum5 = 0;
  uint32_t nResType6 = 0;
  uint32_t nResNum7 = 0;
  uint32_t nLeftTime8 = 0;
  uint32_t nTotalTime9 = 0;
  uint32_t nHeadID10 = 0;
  uint32_t nObjHeadID11 = 0;
  uint32_t nObjResType12 = 0;
  uint32_t nObjResNum13 = 0;
  uint32_t nObjToolNum14 = 0;
};

struct CTS_GAMECMD_MARKET_RESOURCE_ADD_DEAL_T {  // 21 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_MARKET_RESOURCE_ADD_DEAL;
  uint32_t nResType3 = 0;
  uint32_t nResNum4 = 0;
  uint32_t nRequireResType5 = 0;
  uint32_t nRequireResNum6 = 0;
};

struct STC_GAMECMD_MARKET_RESOURCE_ADD_DEAL_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RES_TYPE_ERR = -1,
    REQUIRE_RES_TYPE_ERR = -2,
    BENEFIT_ERR = -3,
    TOOL_NOT_ENOUGH = -4,
    RES_SAME_TYPE = -5,
    DEL_RES_FAIL = -10,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_MARKET_RESOURCE_CANCEL_DEAL_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_MARKET_RESOURCE_CANCEL_DEAL;
  uint64_t nEventID3 = 0;
};

struct STC_GAMECMD_MARKET_RESOURCE_CANCEL_DEAL_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0, DEAL_NOT_EXISTS = -1 };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
};

struct CTS_GAMECMD_MARKET_RESOURCE_TRADE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_MARKET_RESOURCE_TRADE;
  uint64_t nEventID3 = 0;
};

struct STC_GAMECMD_MARKET_RESOURCE_TRADE_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    DEAL_NOT_EXISTS = -1,
    TOOL_NOT_ENOUGH = -2,
    SELF_TRADE = -3,
    RES_NOT_ENOUGH = -10,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_MARKET_RESOURCE_BROWSE_T {  // 22 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_MARKET_RESOURCE_BROWSE;
  uint32_t nOfferResType3 = 0;    // 0: any
  uint32_t nRequireResType4 = 0;  // 0: any
  uint32_t nPage5 = 0;
  uint32_t nPageSize6 = 0;
  uint8_t bSelf7 = 0;  // 1: only the player's own offers
};

// Followed by nNum4 MarketResourceDeal_Browse.
struct STC_GAMECMD_MARKET_RESOURCE_BROWSE_T {  // 16 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nLeftToolNum2 = 0;
  uint32_t nTotalNum3 = 0;  // the number of offers on all pages
  int32_t nNum4 = 0;
};

struct CTS_GAMECMD_MARKET_RESOURCE_GET_TRADE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_MARKET_RESOURCE_GET_TRADE;
};

// Followed by nNum2 MarketResourceTrade.
struct STC_GAMECMD_MARKET_RESOURCE_GET_TRADE_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

// Pushes. In this order: nobody took the offer in time, somebody took it (the client ignores both),
// a journey of caravans has ended.
struct STC_GAMECMD_MARKET_RESOURCE_SYSTEM_CANCEL_DEAL_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

struct STC_GAMECMD_MARKET_RESOURCE_TRADE_NOTIFY_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

struct STC_GAMECMD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY_T {  // 12 bytes
  uint64_t nEventID1 = 0;
  uint32_t nMarchType2 = 0;
};

// Never sent: browsing with bSelf lists the same deals.
struct CTS_GAMECMD_MARKET_RESOURCE_GET_DEAL_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_MARKET_RESOURCE_GET_DEAL;
};

struct STC_GAMECMD_MARKET_RESOURCE_GET_DEAL_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nTotalNum2 = 0;
  uint32_t nNum3 = 0;
};

// ---- Requests to the guild

struct GuildMarketResourceDeal_Browse {  // 60 bytes
  uint64_t nEventID1 = 0;
  uint64_t nCharID2 = 0;
  uint32_t nRequireResType3 = 0;
  uint32_t nRequireResNum4 = 0;
  uint32_t nTradeTime5 = 0;
  Text<32> szName7{};
};

// A journey of the giver's caravans. "Obj" is the member who asked.
struct GuildMarketResourceTrade {  // 88 bytes
  uint64_t nEventID1 = 0;
  uint64_t nTransactionID2 = 0;
  uint64_t nCharID3 = 0;     // the giver
  uint32_t nMarchType4 = 0;  // a MarketResourceTrade::march_enum
  uint32_t nToolNum5 = 0;
  uint32_t nResType6 = 0;
  uint32_t nResNum7 = 0;
  uint32_t nLeftTime8 = 0;
  uint32_t nTotalTime9 = 0;
  uint32_t nHeadID10 = 0;
  uint32_t nObjHeadID11 = 0;
  Text<32> Objname13{};
};

struct CTS_GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL;
  uint32_t nRequireResType3 = 0;
  uint32_t nRequireResNum4 = 0;
};

struct STC_GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    TODAY_REQUIRE_FULL = -1,
    REQUIRE_RES_NUM_TOO_MUCH = -2,
    REQUIRE_RES_TYPE_ERR = -3,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_GUILD_MARKET_RESOURCE_CANCEL_DEAL_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GUILD_MARKET_RESOURCE_CANCEL_DEAL;
  uint64_t nEventID3 = 0;
};

struct STC_GAMECMD_GUILD_MARKET_RESOURCE_CANCEL_DEAL_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0, DEAL_NOT_EXISTS = -1 };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
};

struct CTS_GAMECMD_GUILD_MARKET_RESOURCE_TRADE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GUILD_MARKET_RESOURCE_TRADE;
  uint64_t nEventID3 = 0;
};

struct STC_GAMECMD_GUILD_MARKET_RESOURCE_TRADE_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    DEAL_NOT_EXISTS = -1,
    TOOL_NOT_ENOUGH = -2,
    SELF_TRADE = -3,
    NOT_ONE_GUILD = -4,
    RES_NOT_ENOUGH = -10,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_GUILD_MARKET_RESOURCE_BROWSE_T {  // 18 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GUILD_MARKET_RESOURCE_BROWSE;
  uint32_t nRequireResType3 = 0;  // 0: any
  uint32_t nPage4 = 0;
  uint32_t nPageSize5 = 0;
  uint8_t bSelf6 = 0;
};

// Followed by nNum6 GuildMarketResourceDeal_Browse.
struct STC_GAMECMD_GUILD_MARKET_RESOURCE_BROWSE_T {  // 24 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nLeftToolNum2 = 0;
  uint32_t nCurDealNum3 = 0;  // the player's open requests
  uint32_t nTradedNum4 = 0;   // the player's requests answered today
  uint32_t nTotalNum5 = 0;
  uint32_t nNum6 = 0;
};

struct CTS_GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE;
};

// Followed by nNum2 GuildMarketResourceTrade.
struct STC_GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

// Pushes. In this order: nobody answered the request in time, a member answered it (the client
// ignores both), a journey of caravans has ended.
struct STC_GAMECMD_GUILD_MARKET_RESOURCE_SYSTEM_CANCEL_DEAL_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

struct STC_GAMECMD_GUILD_MARKET_RESOURCE_TRADE_NOTIFY_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

struct STC_GAMECMD_GUILD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY_T {  // 12 bytes
  uint64_t nEventID1 = 0;
  uint32_t nMarchType2 = 0;
};

// Never sent: browsing with bSelf lists the same deals.
struct CTS_GAMECMD_GUILD_MARKET_RESOURCE_GET_DEAL_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GUILD_MARKET_RESOURCE_GET_DEAL;
};

struct STC_GAMECMD_GUILD_MARKET_RESOURCE_GET_DEAL_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nTotalNum2 = 0;
  uint32_t nNum3 = 0;
};

}  // namespace GAMECMD
