#include "trade/market_offer_win.h"

#include "city/building_manager.h"
#include "config/count_text.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "shell/format/icons.h"
#include "shell/windows/notices.h"
#include "trade/market_manager.h"

void MarketOfferWin::Created() {
  now_info = PelmCmn::GetMarketInfo(BuildingManager::MarketLevel);
  offering_obj->on_select = [this] { SelectOffering(); };
  offering_amount->on_change = [this] {
    RefreshTopRes();
    RrefreshLookingforMaxMin(from_res_num());
  };
  lookingfor_amount->on_change = [this] { RefreshBenefit(); };
}

void MarketOfferWin::InitialData() {
  offering_obj->StartWith(RESOURCE_TYPE::IRON);
  lookingfor_obj->StartWith(RESOURCE_TYPE::OIL);
  SelectOffering();
}

void MarketOfferWin::Refresh() {
  now_info = PelmCmn::GetMarketInfo(BuildingManager::MarketLevel);
  RereshMaxResNum();
  offering_amount->SetRange({.most = offering_max_num});
  RefreshTopRes();
  RefreshBenefit();
}

void MarketOfferWin::SelectOffering() {
  RereshMaxResNum();
  offering_amount->StartWithin({.most = offering_max_num});
  RefreshTopRes();
  RrefreshLookingforMaxMin(0);
}

void MarketOfferWin::RereshMaxResNum() {
  offering_max_num = std::min(WholeThousands(PelmCmn::GetOwnResNumByType(offering_obj->type())),
                              LoadOf(MarketManager::instance().left_caravan_num, now_info));
}

void MarketOfferWin::RefreshTopRes() {
  ShowStocks(offering_obj->type(), from_res_num());
  price_icon->SetArt(PelmCmn::GetResIconName(offering_obj->type()));
  price_label->SetText(PelmCmn::GetNumStr(from_res_num()));
}

void MarketOfferWin::RrefreshLookingforMaxMin(uint32_t max_num) {
  lookingfor_amount->StartWithin(WantedRange(max_num, CommonMB::tables.MarketConfig_Cfg));
  RefreshBenefit();
}

void MarketOfferWin::RefreshBenefit() {
  benefit_label->SetText(PelmCmn::GetFloatStr(ExchangeRate(from_res_num(), to_res_num()), 1));
  caravan_label->SetText(FormatText("{0}/{1}", MarketManager::instance().left_caravan_num,
                                    CaravansFor(from_res_num(), now_info)));
  capacity_label->SetText(FormatText("{0}/{1}", PelmCmn::GetNumStr(offering_max_num),
                                     PelmCmn::GetNumStr(from_res_num())));
}

void MarketOfferWin::ReqMakeOffer() {
  if (offering_amount->unseen() || lookingfor_amount->unseen()) return;
  if (from_res_num() == 0 || to_res_num() == 0) {
    return WarnWithTip(MB_TEXT::TRADE_RES_CANNOT_NULL);
  }
  if (offering_obj->type() == lookingfor_obj->type()) {
    return WarnWithTip(MB_TEXT::TRADE_RES_CANNOT_SAME);
  }
  MarketManager::instance().AddResourceDeal(offering_obj->type(), from_res_num(),
                                            lookingfor_obj->type(), to_res_num());
}
