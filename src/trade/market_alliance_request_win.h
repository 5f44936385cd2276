// Asks the guild for a resource, and shows how much and how often the market allows.
#pragma once
#include "trade/market_form.h"

class MarketAllianceRequestWin : public MarketForm {
 public:
  static constexpr const char* kPath = "Market/MarketAllianceRequestWin";
  static void OpenWindow() { ::OpenWindow<MarketAllianceRequestWin>().InitialData(); }

  void InitialData();
  void Refresh() override;
  void RequestAllianceTrade();

  Field<Label> now_market_lv_label, now_max_req_label, now_req_num_label;
  Field<Label> next_market_lv_label, next_max_req_label, next_req_num_label;
  Field<Label> req_num_label;
  BOOST_DESCRIBE_CLASS(MarketAllianceRequestWin, (MarketForm),
                       (RequestAllianceTrade, now_market_lv_label, now_max_req_label,
                        now_req_num_label, next_market_lv_label, next_max_req_label,
                        next_req_num_label, req_num_label),
                       (), ())

 private:
  void RrefreshLookingfor() { lookingfor_amount->StartWithin({.most = req_max_num}); }

  uint32_t req_max_num = 0;
};
