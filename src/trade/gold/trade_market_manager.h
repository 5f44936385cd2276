// The older market, on which gold was sold for diamonds. Nothing opens its windows, and no reply is
// handed to it.
#pragma once
#include <vector>

#include "protocol/gold_market.h"
#include "shell/manager.h"

class TradeMarketManager : public Manager<TradeMarketManager> {
 public:
  static void ReqTradeList(uint32_t page_num, uint32_t page_size);
  static void ReqSelfTradeList();
  void ReqSellGold(uint32_t gold_num, uint32_t price);
  void ReqBuyGoldSale(uint64_t transaction_id, uint32_t money_type);
  void ReqRevokeGoldSale(uint64_t transaction_id);

  void ReqTradeListRst(Body body);      // given
  void ReqSelfTradeListRst(Body body);  // given
  // Whether these three worked, the client learns only from the next list.
  void ReqSellGoldRst(Body) {}        // given
  void ReqBuyGoldSaleRst(Body) {}     // given
  void ReqRevokeGoldSaleRst(Body) {}  // given

  const std::vector<GoldMarketDeal_T>& GetTradeList() const { return TradeDataList; }
  uint32_t total_num = 0;  // on all pages

  BOOST_DESCRIBE_CLASS(TradeMarketManager, (), (), (), ())

 private:
  void TakeList(std::vector<GoldMarketDeal_T> offers, uint32_t total);

  std::vector<GoldMarketDeal_T> TradeDataList;
};
