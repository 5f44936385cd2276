// The gifts waiting to be opened, and the packs of diamonds that bring such gifts.
#pragma once
#include "config/tables/store_tables.h"
#include "guild/guild_manager.h"
#include "protocol/units.h"
#include "shell/windows/window.h"

class GuildGiftWin : public Window {
 public:
  static constexpr const char* kPath = "Guild/GuildGiftWin";
  void Start() override;
  void InitialData();  // draws the chosen tab
  void Refresh() override { InitialData(); }
  void AskAgain() override { GuildManager::instance().GetGiftList(false); }
  void ChangePanel() { InitialData(); }
  void ShowGiftResult(const ItemUnit& claim_item_info);
  void RereshGiftUI();  // hides the result

  Field<CheckBox> gift_tab, rule_tab;
  Field<List> gift_grid, rule_grid;
  Field<Label> no_gift_label, desc_label, got_item_name;
  Field<Object> got_item;
  Field<Sprite> got_item_bg;
  Field<Tween> got_tween;
  BOOST_DESCRIBE_CLASS(GuildGiftWin, (Window),
                       (ChangePanel, RereshGiftUI, gift_tab, rule_tab, gift_grid, rule_grid,
                        no_gift_label, desc_label, got_item_name, got_item, got_item_bg, got_tween),
                       (), ())

 private:
  void ShowGifts();
  void ShowRules();
};

class GuildGiftItem : public Component {
 public:
  void InitialData(const GuildGift& data);
  void OpenGift();

  Field<Label> time_label;
  BOOST_DESCRIBE_CLASS(GuildGiftItem, (), (OpenGift, time_label), (), ())

 private:
  GuildGift now_data;
};

class GuildGiftRuleItem : public Component {
 public:
  void InitialData(const RechargeDiamond& info);

  Field<Sprite> box_icon;
  Field<Label> gem_num_label;
  BOOST_DESCRIBE_CLASS(GuildGiftRuleItem, (), (box_icon, gem_num_label), (), ())
};
