#include "trade/gold/trade_market_win.h"

#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/parts/buttons.h"
#include "shell/parts/rows.h"
#include "shell/windows/pop_up.h"
#include "trade/gold/gold_deal_wins.h"
#include "trade/gold/trade_market_manager.h"

namespace {

constexpr size_t kMinGoldRows = 6;  // blank rows make up for missing offers

int32_t GoldPages() {
  return TradeMarketWin::GetPageNum(static_cast<int32_t>(TradeMarketManager::instance().total_num));
}

}  // namespace

int32_t TradeMarketWin::GetPageNum(int32_t num) { return PelmCmn::GetPageNum(num, item_num_max); }

void TradeMarketWin::RevealPanel() {
  now_page_num = 1;
  refresh = true;
  tween_position().PlayForward();
}

void TradeMarketWin::Update() {
  if (std::exchange(refresh, false)) GetTradeData();
}

void TradeMarketWin::InitialPanelData() {
  std::vector<GoldMarketDeal_T> offers = TradeMarketManager::instance().GetTradeList();
  empty_label->Show(offers.empty());
  trade_grid->object().Show(!offers.empty());
  offers.resize(std::max(offers.size(), kMinGoldRows));
  trade_panel->object().Show();
  RefillRows<SellGoldItem>(*trade_grid, offers, item_num_max);
  trade_panel->ToStart();
  now_page_num = std::min(now_page_num, GoldPages());
  page_num->SetText(FormatText("{0}/{1}", now_page_num, GoldPages()));
  EnableArrow(*previous_btn, now_page_num > 1);
  EnableArrow(*next_btn, now_page_num < GoldPages());
}

void TradeMarketWin::GetTradeData() {
  trade_panel->object().Hide();
  TradeMarketManager::ReqTradeList(now_page_num - 1, item_num_max);
}

void TradeMarketWin::GetMyTradeData() {
  trade_panel->object().Hide();
  TradeMarketManager::ReqSelfTradeList();
}

void TradeMarketWin::NextPage() {
  if (now_page_num < GoldPages()) ++now_page_num;
  GetTradeData();
}

void TradeMarketWin::PrevPage() {
  if (now_page_num > 1) --now_page_num;
  GetTradeData();
}

void TradeMarketWin::OpenSellGoldWin() { OpenPopUp<SellGoldWin>().RevealPanel(); }

void SellGoldItem::InitialData(const GoldMarketDeal_T& unit) {
  now_unit = unit;
  const bool filled = unit.nTransactionID1 != 0;
  const auto show = [filled](Label& label, Object& icon, uint32_t number) {
    label.SetText(filled ? std::to_string(number) : "");
    icon.Show(filled);
  };
  show(*gold_label, *gold_icon, unit.nGold2);
  show(*unit_price_label, *unit_price_icon, unit.nPrice3);
  show(*total_price_name, *total_price_icon, unit.nTotalPrice4);
  const bool own = unit.nAccountID5 == CommonData::player_online_info.AccountID;
  buy_btn->Show(filled && !own);
  revoke_btn->Show(filled && own);
}

void SellGoldItem::RevokeTrade() {
  TradeMarketManager::instance().ReqRevokeGoldSale(now_unit.nTransactionID1);
}

void SellGoldItem::OpenBuyGoldWin() {
  OpenPopUp<TradeMarketBuyGoldWin>().RevealPanel(now_unit.nTotalPrice4, now_unit.nPrice3,
                                                 now_unit.nTransactionID1);
}
