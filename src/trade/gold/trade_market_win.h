// The gold market's list: a page of everybody's offers, or the player's own.
#pragma once
#include "protocol/gold_market.h"
#include "trade/gold/gold_window.h"

class TradeMarketWin : public GoldWindow {
 public:
  static constexpr const char* kPath = "TradeMarketWin";
  static constexpr int32_t item_num_max = 10;
  static int32_t GetPageNum(int32_t num);

  void RevealPanel();
  void Update() override;
  void InitialPanelData();

  void GetTradeData();
  void GetMyTradeData();
  void NextPage();
  void PrevPage();
  void OpenSellGoldWin();

  Field<Scroll> trade_panel;
  Field<List> trade_grid;
  Field<Object> empty_label;
  Field<Label> page_num;
  Field<Button> previous_btn, next_btn;
  BOOST_DESCRIBE_CLASS(TradeMarketWin, (GoldWindow),
                       (RevealPanel, GetTradeData, GetMyTradeData, NextPage, PrevPage,
                        OpenSellGoldWin, trade_panel, trade_grid, empty_label, page_num,
                        previous_btn, next_btn),
                       (), ())

 private:
  int32_t now_page_num = 1;
  bool refresh = false;  // the next frame asks for the page
};

class SellGoldItem : public Component {
 public:
  void InitialData(const GoldMarketDeal_T& unit);
  void RevokeTrade();
  void OpenBuyGoldWin();

  Field<Label> gold_label, unit_price_label, total_price_name;
  Field<Object> gold_icon, unit_price_icon, total_price_icon, buy_btn, revoke_btn;
  BOOST_DESCRIBE_CLASS(SellGoldItem, (),
                       (InitialData, RevokeTrade, OpenBuyGoldWin, gold_label, unit_price_label,
                        total_price_name, gold_icon, unit_price_icon, total_price_icon, buy_btn,
                        revoke_btn),
                       (), ())

 private:
  GoldMarketDeal_T now_unit;
};
