// The market: the building itself, everybody's offers, the guild's requests, and the caravans under
// way. A tab asks the server when it is opened, and shows its page when the reply has come.
#pragma once
#include "city/windows/building_window.h"
#include "shell/parts/pager.h"
#include "trade/resource_choice.h"

class MarketWin : public BuildingWindow {
 public:
  static constexpr const char* kPath = "Market/MarketWin";
  static constexpr int32_t item_num_max = 10;  // rows on a page

  void Created() override;
  void InitialData(const BuildingStateInfo& unit) override;

  void ChangePanel();
  void ChangeTradingPanel();
  void Refresh() override;
  void AskAgain() override;
  void RefreshData();
  void GetResourceDealData();
  void GetAllianceResourceDealData();
  void GetTradingData();
  void ChangeFilter();

  void OpenNewOfferWin();
  void OpenAllianceRequestWin();
  void OpenMarketHelp();
  void ShowCavaranHelp();

  Field<Tab> detail_tab, trade_tab, alliance_tab, caravan_tab;

  Field<Object> trade_obj, no_offers;
  Field<Scroll> trade_panel;
  Field<List> trade_grid;
  Field<ResourceChoice> offering_obj, lookingfor_obj;
  Field<CheckBox> check_my_offer;
  Field<Label> total_capacity_label, caravan_label;
  Field<Pager> page_num;

  Field<Object> alliance_trade_obj;
  Field<Label> no_requests;
  Field<Scroll> alliance_trade_panel;
  Field<List> alliance_trade_grid;
  Field<ResourceChoice> demond_obj;
  Field<CheckBox> check_my_demond;
  Field<Label> alliance_capacity_label, alliance_caravan_label;
  Field<Pager> alliance_page_num;

  Field<Object> caravan_obj, no_caravans;
  Field<List> caravan_grid;

  BOOST_DESCRIBE_CLASS(MarketWin, (BuildingWindow),
                       (ChangePanel, RefreshData, GetResourceDealData, ChangeFilter,
                        OpenNewOfferWin, OpenAllianceRequestWin, OpenMarketHelp, ShowCavaranHelp,
                        detail_tab, trade_tab, alliance_tab, caravan_tab, trade_obj, no_offers,
                        trade_panel, trade_grid, offering_obj, lookingfor_obj, check_my_offer,
                        total_capacity_label, caravan_label, page_num, alliance_trade_obj,
                        no_requests, alliance_trade_panel, alliance_trade_grid, demond_obj,
                        check_my_demond, alliance_capacity_label, alliance_caravan_label,
                        alliance_page_num, caravan_obj, no_caravans, caravan_grid),
                       (), ())

 private:
  void ShowOffers();
  void ShowRequests();
  void ShowCaravans();
};
