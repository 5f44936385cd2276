// The rows of the market's two lists: an offer, and a request of the guild.
#pragma once
#include "protocol/market.h"
#include "shell/engine_names.h"

// What both rows end with: the travel time, the load, and a button to accept the deal or, if it is
// the player's own, to take it back.
class DealItem : public Component {
 public:
  Field<Label> time_label, term_label, term_role_label;
  Field<Button> accept_btn, cancel_btn;
  Field<Sprite> price_icon;
  Field<Label> price_label;
  BOOST_DESCRIBE_CLASS(DealItem, (),
                       (time_label, term_label, term_role_label, accept_btn, cancel_btn, price_icon,
                        price_label),
                       (), ())

 protected:
  void ShowTerms(bool own, uint32_t asked_type, uint32_t asked, uint32_t seconds);
};

class ResourceTradeItem : public DealItem {
 public:
  void InitialData(const MarketResourceDeal_Browse& data);
  void AcceptDeal();
  void CancelDeal();
  static void SureCancelDeal(uint64_t id);  // static: the row may be gone by then

  Field<Label> benefit_label, from_res_label, to_res_label, from_role_label, to_role_label;
  Field<Sprite> from_res_icon, to_res_icon;
  BOOST_DESCRIBE_CLASS(ResourceTradeItem, (DealItem),
                       (AcceptDeal, CancelDeal, benefit_label, from_res_label, to_res_label,
                        from_role_label, to_role_label, from_res_icon, to_res_icon),
                       (), ())

 private:
  MarketResourceDeal_Browse now_data;
};

class AllianceResourceTradeItem : public DealItem {
 public:
  void InitialData(const GuildMarketResourceDeal_Browse& data);
  void AcceptDeal();
  void CancelDeal();
  static void SureCancelDeal(uint64_t id);  // static: the row may be gone by then

  Field<Label> name_label, res_label;
  Field<Sprite> res_icon;
  BOOST_DESCRIBE_CLASS(AllianceResourceTradeItem, (DealItem),
                       (AcceptDeal, CancelDeal, name_label, res_label, res_icon), (), ())

 private:
  GuildMarketResourceDeal_Browse now_data;
};
