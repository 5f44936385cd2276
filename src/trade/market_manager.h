// The market as the server last described it: a page of offers, a page of the guild's requests, and
// the caravans under way. Nothing is asked for until the market's window needs it.
#pragma once
#include <map>
#include <vector>

#include "config/market_rules.h"
#include "protocol/market.h"
#include "shell/manager.h"
#include "shell/parts/pager.h"
#include "shell/parts/running.h"

// Both legs of a trade. "From" is the player's side, "To" the partner's. Event, account, march type
// and times of a side are 0 while its caravans are not under way.
struct ResourceTradingData {
  uint64_t TransactionID = 0;
  uint64_t FromEventID = 0, FromAccountID = 0;
  uint32_t FromMarchType = 0, FromToolNum = 0, FromResType = 0, FromResNum = 0;
  int64_t FromEndTime = 0;
  uint32_t FromTotalTime = 0, FromHeadID = 0;
  uint64_t ToEventID = 0, ToAccountID = 0;
  uint32_t ToMarchType = 0, ToToolNum = 0, ToResType = 0, ToResNum = 0;
  int64_t ToEndTime = 0;
  uint32_t ToTotalTime = 0, ToHeadID = 0;
};

class MarketManager : public Manager<MarketManager> {
 public:
  // ---- offers
  void GetTradeResourceData(uint32_t from_type, uint32_t to_type, uint32_t page, uint32_t page_num,
                            uint8_t my_offer);
  void AddResourceDeal(uint32_t from_res_type, uint32_t from_res_num, uint32_t to_res_type,
                       uint32_t to_res_num);
  void CancelResourceDeal(uint64_t event_id);
  void TradeResource(uint64_t event_id);
  void GetResourceTradingData();

  void GetTradeResourceDataRst(Body body);
  void AddResourceDealRst(Body body);
  void CancelResourceDealRst(Body body);
  void TradeResourceRst(Body body);
  void GetResourceTradingDataRst(Body body);
  void CaravansCome(Body);
  static void ConvertTradingData(const MarketResourceTrade& leg, ResourceTradingData& data);

  // ---- the guild's requests
  void GetAllianceTradeResourceData(uint32_t req_type, uint32_t page, uint32_t page_num,
                                    uint8_t my_offer);
  void RequestAllianceTrade(uint32_t res_type, uint32_t res_num);
  void CancelAllianceTrade(uint64_t event_id);
  void TradeAllianceResRequest(uint64_t event_id);
  void GetAllianceResourceTradingData();

  void GetAllianceTradeResourceDataRst(Body body);
  void RequestAllianceTradeRst(Body body);
  void CancelAllianceTradeRst(Body body);
  void TradeAllianceResRequestRst(Body body);
  void GetAllianceResourceTradingDataRst(Body body);

  uint32_t FreeCapacity() const { return LoadOf(left_caravan_num, now_market_info); }

  std::vector<MarketResourceDeal_Browse> resource_deal_list;
  std::vector<GuildMarketResourceDeal_Browse> guild_resource_deal_list;
  SentPage deal_page, alliance_deal_page;
  std::map<uint64_t, ResourceTradingData> resource_trading_map;  // by transaction
  std::vector<Running<GuildMarketResourceTrade>> alliance_resource_trading_list;
  uint32_t ressource_deal_total_num = 0, alliance_deal_total_num = 0;  // on all pages
  uint32_t left_caravan_num = 0;
  uint32_t finish_requst_num = 0;  // requests that count against the day's limit
  MarketInfo now_market_info{};

  BOOST_DESCRIBE_CLASS(MarketManager, (), (), (), ())

 private:
  void SetFreeCaravans(uint32_t free);
};
