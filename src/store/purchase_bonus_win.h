// The bonuses for buying diamonds: for the first purchase, and for each step of the total bought.
// The server grants them; a credited purchase closes these windows.
#pragma once
#include "shell/windows/window.h"

class PurchaseBonusWin : public Window {
 public:
  void Start() override { InitialData(); }
  void Refresh() override { InitialData(); }
  virtual void InitialData() = 0;
  void BuyGems() { OpenRechargeWin(); }

  Field<Label> gem_title_label;
  Field<List> reward_root;
  BOOST_DESCRIBE_CLASS(PurchaseBonusWin, (Window),
                       (InitialData, BuyGems, gem_title_label, reward_root), (), ())

 protected:
  void ShowBonus(Label& gems_label, int32_t gems, Label& items_title, std::string_view items);
};

class FirstBuyWin : public PurchaseBonusWin {
 public:
  static constexpr const char* kPath = "Event/FirstBuyWin";
  static FirstBuyWin& OpenWindow() { return ::OpenWindow<FirstBuyWin>(); }
  void InitialData() override;  // closes the window if diamonds have been bought

  Field<Label> reward_gem_label, gem_desc_label, item_desc_label;
  BOOST_DESCRIBE_CLASS(FirstBuyWin, (PurchaseBonusWin),
                       (reward_gem_label, gem_desc_label, item_desc_label), (), ())
};

class TotalBuyWin : public PurchaseBonusWin {
 public:
  static constexpr const char* kPath = "Event/TotalBuyWin";
  static TotalBuyWin& OpenWindow() { return ::OpenWindow<TotalBuyWin>(); }
  void InitialData() override;  // closes the window if no step is left

  Field<Label> reward_num_label, reward_title_label, need_buy_label, term_desc_label,
      term_title_label;
  Field<Slider> term_bar;
  BOOST_DESCRIBE_CLASS(TotalBuyWin, (PurchaseBonusWin),
                       (reward_num_label, reward_title_label, need_buy_label, term_desc_label,
                        term_title_label, term_bar),
                       (), ())
};
