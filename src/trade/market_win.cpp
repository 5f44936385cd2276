#include "trade/market_win.h"

#include "city/building_manager.h"
#include "config/tiers.h"
#include "config/tips.h"
#include "login/settings/setting_win.h"
#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/parts/rows.h"
#include "shell/windows/notices.h"
#include "trade/caravan_item.h"
#include "trade/deal_items.h"
#include "trade/market_alliance_request_win.h"
#include "trade/market_offer_win.h"

namespace {

bool HasGuild() { return CommonData::player_online_info.AllianceID != 0; }

void ShowFreeCaravans(Label& capacity, Label& caravans) {
  const MarketManager& market = MarketManager::instance();
  const MarketInfo& info = market.now_market_info;
  const auto form = [](uint32_t left) { return left > 0 ? "{0}/{1}" : "[FFFF00]{0}/{1}[-]"; };
  capacity.SetText(FormatText(form(market.FreeCapacity()),
                              PelmCmn::GetNumStr(market.FreeCapacity()),
                              PelmCmn::GetNumStr(LoadOf(info.CaravanNum, info))));
  caravans.SetText(
      FormatText(form(market.left_caravan_num), market.left_caravan_num, info.CaravanNum));
}

}  // namespace

void MarketWin::Created() {
  offering_obj->on_select = lookingfor_obj->on_select =
      demond_obj->on_select = [this] { ChangeFilter(); };
  page_num->on_turn = alliance_page_num->on_turn = [this](int32_t) { AskAgain(); };
}

void MarketWin::InitialData(const BuildingStateInfo& unit) {
  BuildingWindow::InitialData(unit);
  if (!detail_tab->on()) ChangePanel();
}

void MarketWin::Refresh() {
  if (detail_tab->on()) return BuildingWindow::Refresh();
  const auto* plot = BuildingManager::instance().FindBuilding(now_unit.ExcelID, now_unit.AutoID);
  if (plot && plot->state.Level != now_unit.Level) {
    BuildingWindow::InitialData(plot->state);
    return ChangePanel();  // the market has more caravans now; their number comes with a page
  }
  RefreshData();
}

void MarketWin::ChangePanel() {
  if (detail_tab->on()) {
    building_info_panel->InitialBuildingData(now_unit);
  } else if (trade_tab->on()) {
    offering_obj->StartWith(RESOURCE_TYPE::ALL);
    lookingfor_obj->StartWith(RESOURCE_TYPE::ALL);
    trade_obj->Hide();
    ChangeFilter();
  } else if (alliance_tab->on()) {
    demond_obj->StartWith(RESOURCE_TYPE::ALL);
    alliance_trade_obj->Hide();
    ChangeFilter();
  } else {
    caravan_obj->Hide();
    GetTradingData();
  }
  caravan_grid->Clear();  // otherwise their countdowns would go on asking behind another tab
}

void MarketWin::ChangeTradingPanel() {
  caravan_tab->SetSilently(true);
  ChangePanel();
}

// ---- asking

void MarketWin::ChangeFilter() {
  if (alliance_tab->on() && !HasGuild()) PromptWithTip(MB_TEXT::YOU_NEED_JOIN_ALLIANCE);
  for (auto* pager : {&page_num, &alliance_page_num}) (*pager)->ToStart();
  for (auto* panel : {&trade_panel, &alliance_trade_panel}) (*panel)->ToStart();
  AskAgain();
}

void MarketWin::AskAgain() {
  if (trade_tab->on()) GetResourceDealData();
  if (alliance_tab->on()) GetAllianceResourceDealData();
  if (caravan_tab->on()) GetTradingData();
}

void MarketWin::GetResourceDealData() {
  MarketManager::instance().GetTradeResourceData(offering_obj->type(), lookingfor_obj->type(),
                                                 page_num->page(), item_num_max,
                                                 check_my_offer->on());
}

void MarketWin::GetAllianceResourceDealData() {
  MarketManager::instance().GetAllianceTradeResourceData(
      demond_obj->type(), alliance_page_num->page(), item_num_max, check_my_demond->on());
}

void MarketWin::GetTradingData() {
  MarketManager::instance().GetAllianceResourceTradingData();
  MarketManager::instance().GetResourceTradingData();
}

// ---- showing

void MarketWin::RefreshData() {
  if (trade_tab->on()) {
    ShowOffers();
  } else if (alliance_tab->on()) {
    ShowRequests();
  } else if (caravan_tab->on()) {
    ShowCaravans();
  }
}

void MarketWin::ShowOffers() {
  const MarketManager& market = MarketManager::instance();
  ShowFreeCaravans(*total_capacity_label, *caravan_label);
  trade_obj->Show();
  FillRows<ResourceTradeItem>(*trade_grid, market.resource_deal_list);
  if (page_num->Show(market.deal_page, PagesOf(market.ressource_deal_total_num)))
    trade_panel->ToStart();
  no_offers->Show(market.resource_deal_list.empty());
}

void MarketWin::ShowRequests() {
  const MarketManager& market = MarketManager::instance();
  ShowFreeCaravans(*alliance_capacity_label, *alliance_caravan_label);
  alliance_trade_obj->Show();
  FillRows<AllianceResourceTradeItem>(*alliance_trade_grid, market.guild_resource_deal_list);
  if (alliance_page_num->Show(market.alliance_deal_page, PagesOf(market.alliance_deal_total_num)))
    alliance_trade_panel->ToStart();
  no_requests->SetText(HasGuild() ? "There is no such request in your guild."
                                  : PelmCmn::GetWarnErrTipFromMB(MB_TEXT::YOU_NEED_JOIN_ALLIANCE));
  no_requests->object().Show(market.guild_resource_deal_list.empty());
}

void MarketWin::ShowCaravans() {
  const MarketManager& market = MarketManager::instance();
  caravan_grid->Clear();
  caravan_obj->Show();
  for (const auto& journey : market.alliance_resource_trading_list) {
    if (journey.nMarchType4 != 0) {
      NextRow<CaravanItem>(*caravan_grid).InitialAllianceTradeData(journey);
    }
  }
  for (const auto& [transaction, trade] : market.resource_trading_map) {
    if (trade.FromMarchType != 0) NextRow<CaravanItem>(*caravan_grid).InitialTradeData(trade);
  }
  no_caravans->Show(caravan_grid->object().children().empty());
}

// ---- buttons

void MarketWin::OpenNewOfferWin() {
  if (MarketManager::instance().left_caravan_num != 0) return MarketOfferWin::OpenWindow();
  WarnWithTip(MB_TEXT::NOT_ENOUGH_CARAVAN);
}

void MarketWin::OpenAllianceRequestWin() {
  if (HasGuild()) return MarketAllianceRequestWin::OpenWindow();
  WarnWithTip(MB_TEXT::YOU_NEED_JOIN_ALLIANCE);
}

void MarketWin::OpenMarketHelp() { SettingWin::OpenHelp(SettingWin::OpenMarket); }

void MarketWin::ShowCavaranHelp() {
  const uint32_t level = PelmCmn::GetNextMarketLevelForCaravan(
      now_unit.Level, MarketManager::instance().now_market_info.CaravanNum);
  PelmCmn::ShowWarnWindow(level != 0 ? PelmCmn::FormatTip(MB_TEXT::CARAVAN_NEXT_MARKET_LEVEL, level)
                                     : "No market has more caravans than yours.");
}
