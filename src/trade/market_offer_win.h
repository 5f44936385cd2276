// A new offer: some of one resource for some of another. The server's reply closes the window.
#pragma once
#include "trade/market_form.h"

class MarketOfferWin : public MarketForm {
 public:
  static constexpr const char* kPath = "Market/MarketOfferWin";
  static void OpenWindow() { ::OpenWindow<MarketOfferWin>().InitialData(); }

  void Created() override;
  void InitialData();
  void Refresh() override;
  void ReqMakeOffer();

  Field<ResourceChoice> offering_obj;
  Field<AmountChooser> offering_amount;
  Field<Label> benefit_label, caravan_label, capacity_label;
  Field<Sprite> price_icon;
  Field<Label> price_label;
  BOOST_DESCRIBE_CLASS(MarketOfferWin, (MarketForm),
                       (ReqMakeOffer, offering_obj, offering_amount, benefit_label, caravan_label,
                        capacity_label, price_icon, price_label),
                       (), ())

 private:
  void SelectOffering();
  void RereshMaxResNum();
  void RefreshTopRes();
  void RrefreshLookingforMaxMin(uint32_t max_num);
  void RefreshBenefit();
  uint32_t from_res_num() const { return offering_amount->amount(); }
  uint32_t to_res_num() const { return lookingfor_amount->amount(); }

  MarketInfo now_info;
  uint32_t offering_max_num = 0;
};
