// The timed store's window: all offers, or one of them. LimitShopManager opens it.
#pragma once
#include "config/tables/item_tables.h"
#include "shell/windows/window.h"
#include "store/limit_shop_manager.h"

class LimitShopItem : public Component {
 public:
  void InitialData(const TimedOffer& item_data);
  void OpenItemDetailPanel();

  Field<Sprite> item_icon;
  Field<Label> name_label, num_label, price_label;
  BOOST_DESCRIBE_CLASS(LimitShopItem, (),
                       (OpenItemDetailPanel, item_icon, name_label, num_label, price_label), (), ())

 private:
  TimedOffer now_data;
};

class LimitItemDetailPanel : public Component {
 public:
  void InitialData(const TimedOffer& item_data);
  void BuyItem();
  void ShowChestDetail();

  Field<Label> name_label, desc_label, buy_label, total_label, own_label, price_label, time_label;
  Field<Sprite> item_icon;
  Field<Button> buy_btn;
  Field<Object> info_btn;
  Field<List> equip_property_obj;
  BOOST_DESCRIBE_CLASS(LimitItemDetailPanel, (),
                       (BuyItem, ShowChestDetail, name_label, desc_label, buy_label, total_label,
                        own_label, price_label, time_label, item_icon, buy_btn, info_btn,
                        equip_property_obj),
                       (), ())

 private:
  void ShowGoods();

  TimedOffer now_data;
  ItemInfo now_info;  // all zeros for equipment
};

class LimitShopWin : public Window {
 public:
  static constexpr const char* kPath = "LimitShop/LimitShopWin";
  void Start() override;
  void AskAgain() override { LimitShopManager::instance().GetShopData(); }
  void InitialData(bool reset);  // `reset`: scrolls the list to its start
  void Refresh() override { InitialData(false); }
  void RevealItemDetailPanel(const TimedOffer& item_data);
  void CloseItemDetailPanel();
  void OpenHelpWin();

  Field<Object> shop_obj, sold_out_icon, light1, light2;
  Field<List> shop_grid;
  Field<Scroll> shop_panel;
  Field<Label> limit_shop_desc;
  Field<LimitItemDetailPanel> item_detail_panel;
  BOOST_DESCRIBE_CLASS(LimitShopWin, (Window),
                       (CloseItemDetailPanel, OpenHelpWin, shop_obj, sold_out_icon, light1, light2,
                        shop_grid, shop_panel, limit_shop_desc, item_detail_panel),
                       (), ())

 private:
  Routine PlayLightAnim();
  static void MoveLightAnim(Object& light);

  uint32_t chosen_ = 0;  // the goods whose offer is shown; 0: the list is shown
};
