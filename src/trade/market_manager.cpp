#include "trade/market_manager.h"

#include "city/building_manager.h"
#include "config/tips.h"
#include "net/request.h"
#include "player/player_record.h"
#include "shell/windows/notices.h"
#include "trade/market_alliance_request_win.h"
#include "trade/market_offer_win.h"
#include "trade/market_win.h"

namespace {

void TellMarketWin(void (MarketWin::*method)()) {
  if (auto* window = engine::FindFirst<MarketWin>()) (window->*method)();
}

// Tells the player if the deal no longer exists. Otherwise it would seem that it was taken back or
// accepted, and that resources were lost.
template <class Reply>
bool SayIfGone(Body body) {
  const bool gone = DataConvert::ByteToStruct<Reply>(body).nRst1 == Reply::DEAL_NOT_EXISTS;
  if (gone) PelmCmn::ShowWarnWindow("This is no longer on the market.");
  return gone;
}

}  // namespace

void MarketManager::SetFreeCaravans(uint32_t free) {
  now_market_info = PelmCmn::GetMarketInfo(BuildingManager::MarketLevel);
  left_caravan_num = free;
}

// ---- offers

void MarketManager::GetTradeResourceData(uint32_t from_type, uint32_t to_type, uint32_t page,
                                         uint32_t page_num, uint8_t my_offer) {
  Ask(CTS_GAMECMD_MARKET_RESOURCE_BROWSE_T{.nOfferResType3 = from_type,
                                           .nRequireResType4 = to_type,
                                           .nPage5 = deal_page.Ask(page),
                                           .nPageSize6 = page_num,
                                           .bSelf7 = my_offer});
}

void MarketManager::GetTradeResourceDataRst(Body body) {
  using Reply = STC_GAMECMD_MARKET_RESOURCE_BROWSE_T;
  auto [head, offers] = DataConvert::DecodeRows<Reply, MarketResourceDeal_Browse>(body);
  if (head.nRst1 != Reply::RST_OK) return;
  SetFreeCaravans(head.nLeftToolNum2);
  ressource_deal_total_num = head.nTotalNum3;
  resource_deal_list = std::move(offers);
  deal_page.Confirm(ressource_deal_total_num);
}

void MarketManager::AddResourceDeal(uint32_t from_res_type, uint32_t from_res_num,
                                    uint32_t to_res_type, uint32_t to_res_num) {
  Request(CTS_GAMECMD_MARKET_RESOURCE_ADD_DEAL_T{.nResType3 = from_res_type,
                                                 .nResNum4 = from_res_num,
                                                 .nRequireResType5 = to_res_type,
                                                 .nRequireResNum6 = to_res_num});
}

void MarketManager::AddResourceDealRst(Body body) {
  using Reply = STC_GAMECMD_MARKET_RESOURCE_ADD_DEAL_T;
  const bool made = DataConvert::ByteToStruct<Reply>(body).nRst1 == Reply::RST_OK;
  if (made) TellMarketWin(&MarketWin::GetResourceDealData);
  Dismiss<MarketOfferWin>();
  if (!made) WarnWithTip(MB_TEXT::MAKE_OFFER_FAILED);
}

void MarketManager::CancelResourceDeal(uint64_t event_id) {
  Request(CTS_GAMECMD_MARKET_RESOURCE_CANCEL_DEAL_T{.nEventID3 = event_id});
}

// The list is out of date in any case: the offer was taken back, or somebody else was quicker.
void MarketManager::CancelResourceDealRst(Body body) {
  SayIfGone<STC_GAMECMD_MARKET_RESOURCE_CANCEL_DEAL_T>(body);
  TellMarketWin(&MarketWin::GetResourceDealData);
}

void MarketManager::TradeResource(uint64_t event_id) {
  Request(CTS_GAMECMD_MARKET_RESOURCE_TRADE_T{.nEventID3 = event_id});
}

void MarketManager::TradeResourceRst(Body body) {
  using Reply = STC_GAMECMD_MARKET_RESOURCE_TRADE_T;
  if (SayIfGone<Reply>(body)) return TellMarketWin(&MarketWin::GetResourceDealData);
  if (DataConvert::ByteToStruct<Reply>(body).nRst1 != Reply::RST_OK) return;
  TellMarketWin(&MarketWin::ChangeTradingPanel);
}

void MarketManager::GetResourceTradingData() { Ask(CTS_GAMECMD_MARKET_RESOURCE_GET_TRADE_T{}); }

void MarketManager::GetResourceTradingDataRst(Body body) {
  using Reply = STC_GAMECMD_MARKET_RESOURCE_GET_TRADE_T;
  const auto [head, legs] = DataConvert::DecodeRows<Reply, MarketResourceTrade>(body);
  if (head.nRst1 != Reply::RST_OK) return;
  resource_trading_map.clear();
  for (const auto& leg : legs) ConvertTradingData(leg, resource_trading_map[leg.nTransactionID2]);
}

// If none was free, they would count as busy for as long as a list stays open. Otherwise the player
// may be about to accept a deal, and a new list could put another one under the finger.
void MarketManager::CaravansCome(Body) {
  if (left_caravan_num == 0) TellMarketWin(&MarketWin::AskAgain);
}

// Each leg names the loads of both sides, but only its own journey.
void MarketManager::ConvertTradingData(const MarketResourceTrade& leg, ResourceTradingData& data) {
  auto own_load = std::tie(data.FromToolNum, data.FromResType, data.FromResNum, data.FromHeadID);
  auto their_load = std::tie(data.ToToolNum, data.ToResType, data.ToResNum, data.ToHeadID);
  auto own_journey = std::tie(data.FromEventID, data.FromAccountID, data.FromMarchType,
                              data.FromEndTime, data.FromTotalTime);
  auto their_journey = std::tie(data.ToEventID, data.ToAccountID, data.ToMarchType, data.ToEndTime,
                                data.ToTotalTime);

  const bool own = leg.nAccountID3 == CommonData::player_online_info.AccountID;
  data.TransactionID = leg.nTransactionID2;
  (own ? own_journey : their_journey) = std::tuple(leg.nEventID1, leg.nAccountID3, leg.nMarchType4,
                                                   EndAfter(leg.nLeftTime8), leg.nTotalTime9);
  (own ? own_load : their_load) =
      std::tuple(leg.nToolNum5, leg.nResType6, leg.nResNum7, leg.nHeadID10);
  (own ? their_load : own_load) =
      std::tuple(leg.nObjToolNum14, leg.nObjResType12, leg.nObjResNum13, leg.nObjHeadID11);
}

// ---- the guild's requests

void MarketManager::GetAllianceTradeResourceData(uint32_t req_type, uint32_t page,
                                                 uint32_t page_num, uint8_t my_offer) {
  Ask(CTS_GAMECMD_GUILD_MARKET_RESOURCE_BROWSE_T{.nRequireResType3 = req_type,
                                                 .nPage4 = alliance_deal_page.Ask(page),
                                                 .nPageSize5 = page_num,
                                                 .bSelf6 = my_offer});
}

void MarketManager::GetAllianceTradeResourceDataRst(Body body) {
  using Reply = STC_GAMECMD_GUILD_MARKET_RESOURCE_BROWSE_T;
  auto [head, requests] = DataConvert::DecodeRows<Reply, GuildMarketResourceDeal_Browse>(body);
  if (head.nRst1 != Reply::RST_OK) return;
  SetFreeCaravans(head.nLeftToolNum2);
  alliance_deal_total_num = head.nTotalNum5;
  finish_requst_num =
      head.nCurDealNum3 + std::min(head.nTradedNum4, UINT32_MAX - head.nCurDealNum3);
  guild_resource_deal_list = std::move(requests);
  alliance_deal_page.Confirm(alliance_deal_total_num);
}

void MarketManager::RequestAllianceTrade(uint32_t res_type, uint32_t res_num) {
  Request(CTS_GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL_T{.nRequireResType3 = res_type,
                                                       .nRequireResNum4 = res_num});
}

void MarketManager::RequestAllianceTradeRst(Body body) {
  using Reply = STC_GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL_T;
  const int32_t result = DataConvert::ByteToStruct<Reply>(body).nRst1;
  if (result == Reply::TODAY_REQUIRE_FULL) {
    return WarnWithTip(MB_TEXT::RES_REQUEST_FULL);
  }
  const bool made = result == Reply::RST_OK;
  if (made) TellMarketWin(&MarketWin::GetAllianceResourceDealData);
  Dismiss<MarketAllianceRequestWin>();
  if (!made) WarnWithTip(MB_TEXT::MAKE_OFFER_FAILED);
}

void MarketManager::CancelAllianceTrade(uint64_t event_id) {
  Request(CTS_GAMECMD_GUILD_MARKET_RESOURCE_CANCEL_DEAL_T{.nEventID3 = event_id});
}

void MarketManager::CancelAllianceTradeRst(Body body) {
  SayIfGone<STC_GAMECMD_GUILD_MARKET_RESOURCE_CANCEL_DEAL_T>(body);
  TellMarketWin(&MarketWin::GetAllianceResourceDealData);
}

void MarketManager::TradeAllianceResRequest(uint64_t event_id) {
  Request(CTS_GAMECMD_GUILD_MARKET_RESOURCE_TRADE_T{.nEventID3 = event_id});
}

void MarketManager::TradeAllianceResRequestRst(Body body) {
  using Reply = STC_GAMECMD_GUILD_MARKET_RESOURCE_TRADE_T;
  SayIfGone<Reply>(body);
  const bool sent = DataConvert::ByteToStruct<Reply>(body).nRst1 == Reply::RST_OK;
  TellMarketWin(sent ? &MarketWin::ChangeTradingPanel : &MarketWin::GetAllianceResourceDealData);
}

void MarketManager::GetAllianceResourceTradingData() {
  Ask(CTS_GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE_T{});
}

void MarketManager::GetAllianceResourceTradingDataRst(Body body) {
  using Reply = STC_GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE_T;
  const auto [head, journeys] = DataConvert::DecodeRows<Reply, GuildMarketResourceTrade>(body);
  if (head.nRst1 != Reply::RST_OK) return;
  alliance_resource_trading_list.clear();
  for (const auto& journey : journeys) {
    alliance_resource_trading_list.push_back({journey, EndAfter(journey.nLeftTime8)});
  }
}
