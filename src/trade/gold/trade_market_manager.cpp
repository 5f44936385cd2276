#include "trade/gold/trade_market_manager.h"

#include "net/request.h"
#include "trade/gold/trade_market_win.h"

void TradeMarketManager::ReqTradeList(uint32_t page_num, uint32_t page_size) {
  Ask(CTS_GAMECMD_GET_GOLD_DEAL_T{.nPage3 = page_num, .nPageSize4 = page_size});
}

void TradeMarketManager::ReqSelfTradeList() { Ask(CTS_GAMECMD_GET_SELF_GOLD_DEAL_T{}); }

void TradeMarketManager::ReqSellGold(uint32_t gold_num, uint32_t price) {
  Request(CTS_GAMECMD_OPERATE_ADD_GOLD_DEAL_T{.nGold3 = gold_num, .nPrice4 = price});
}

void TradeMarketManager::ReqBuyGoldSale(uint64_t transaction_id, uint32_t money_type) {
  Request(CTS_GAMECMD_OPERATE_BUY_GOLD_IN_MARKET_T{.nTransactionID3 = transaction_id,
                                                   .nMoneyType4 = money_type});
}

void TradeMarketManager::ReqRevokeGoldSale(uint64_t transaction_id) {
  Request(CTS_GAMECMD_OPERATE_CANCEL_GOLD_DEAL_T{.nTransactionID3 = transaction_id});
}

void TradeMarketManager::ReqTradeListRst(Body body) {
  using Reply = STC_GAMECMD_GET_GOLD_DEAL_T;
  auto [head, offers] = DataConvert::DecodeRows<Reply, GoldMarketDeal_T>(body);
  if (head.nRst1 != Reply::RST_OK) return;
  TakeList(std::move(offers), head.nTotalNum3);
}

// The player's own offers are a single page, however many there are.
void TradeMarketManager::ReqSelfTradeListRst(Body body) {
  using Reply = STC_GAMECMD_GET_SELF_GOLD_DEAL_T;
  auto [head, offers] = DataConvert::DecodeRows<Reply, GoldMarketDeal_T>(body);
  if (head.nRst1 == Reply::RST_OK) TakeList(std::move(offers), 1);
}

void TradeMarketManager::TakeList(std::vector<GoldMarketDeal_T> offers, uint32_t total) {
  TradeDataList = std::move(offers);
  total_num = total;
  if (auto* window = engine::FindFirst<TradeMarketWin>()) window->InitialPanelData();
}
