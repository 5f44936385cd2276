#include "trade/market_alliance_request_win.h"

#include "city/building_manager.h"
#include "config/count_text.h"
#include "config/tips.h"
#include "shell/windows/notices.h"
#include "trade/market_manager.h"

void MarketAllianceRequestWin::InitialData() {
  lookingfor_obj->on_select = [this] { RrefreshLookingfor(); };
  lookingfor_obj->StartWith(RESOURCE_TYPE::IRON);
  Refresh();
  RrefreshLookingfor();
}

void MarketAllianceRequestWin::Refresh() {
  const MarketManager& market = MarketManager::instance();
  const MarketInfo& now = market.now_market_info;
  const MarketInfo& next = PelmCmn::GetMarketInfo(BuildingManager::MarketLevel + 1);
  const auto show = [](const MarketInfo& info, Label& level, Label& largest, Label& daily) {
    level.SetText(std::to_string(info.Level));
    largest.SetText(PelmCmn::GetNumStr(info.AllianceTradeCapacity));
    daily.SetText(PelmCmn::GetNumStr(info.AllianceTradeNum));
  };
  show(now, *now_market_lv_label, *now_max_req_label, *now_req_num_label);
  show(next.Level != 0 ? next : now, *next_market_lv_label, *next_max_req_label,
       *next_req_num_label);

  const uint32_t total = now.AllianceTradeNum;
  const uint32_t left = total - std::min(market.finish_requst_num, total);
  req_num_label->SetText(FormatText(left > 0 ? "{0}/{1}" : "[FFFF00]{0}/{1}[-]", left, total));
  ShowStocks();
  req_max_num = now.AllianceTradeCapacity;
  lookingfor_amount->SetRange({.most = req_max_num});
}

// Leaves it to the server whether a request is left for today: its day may have changed meanwhile.
void MarketAllianceRequestWin::RequestAllianceTrade() {
  if (lookingfor_amount->unseen()) return;
  const uint32_t req_res_num = lookingfor_amount->amount();
  if (req_res_num == 0) {
    return WarnWithTip(MB_TEXT::RES_REQUEST_NULL);
  }
  MarketManager::instance().RequestAllianceTrade(lookingfor_obj->type(), req_res_num);
}
