// Selling gold on the gold market, and buying what others offer there.
#pragma once
#include "trade/gold/gold_window.h"

class SellGoldWin : public GoldWindow {
 public:
  static constexpr const char* kPath = "SellGoldWin";

  void Created() override { describe_str = desc_label->text(); }
  void RevealPanel();
  void OnSliderChange();
  void InPutChange();
  void PriceInputChange();
  void SellGold();

  Field<Label> own_gold, sell_max, sell_min, desc_label;
  Field<Slider> num_slider;
  Field<TextField> num_input, price_input;
  BOOST_DESCRIBE_CLASS(SellGoldWin, (GoldWindow),
                       (RevealPanel, OnSliderChange, InPutChange, PriceInputChange, SellGold,
                        own_gold, sell_max, sell_min, desc_label, num_slider, num_input,
                        price_input),
                       (), ())

 private:
  uint32_t RoundToStep(uint32_t gold) const;

  uint32_t max_gold_num = 0;
  int32_t min_gold_num = 0;  // also the step between amounts
  std::string describe_str;
};

class TradeMarketBuyGoldWin : public GoldWindow {
 public:
  static constexpr const char* kPath = "TradeMarketBuyGoldWin";

  void RevealPanel(uint32_t TotalPrice, uint32_t UnitPrice, uint64_t TransactionId);
  void BuyGold();

  Field<Label> unit_price_label, total_price_label, DiamondNum, desc_label;
  BOOST_DESCRIBE_CLASS(TradeMarketBuyGoldWin, (GoldWindow),
                       (BuyGold, unit_price_label, total_price_label, DiamondNum, desc_label), (),
                       ())

 private:
  uint32_t total_price = 0, unit_price = 0, moneytype = 0;
  uint64_t transaction_id = 0;
};
