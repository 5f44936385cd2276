// The bag: the player's items, the shop that sells more, and the loose equipment.
#pragma once
#include "items/equipment/equip_panel.h"
#include "items/item_shelf.h"
#include "shell/windows/window.h"

class ItemsWin : public Window {
 public:
  static constexpr const char* kPath = "Items/ItemsWin";
  static void OpenWindow();
  static void ShowMaterialPanel();  // opens the shop at its materials

  void ChangeTab();    // shows the open page from its start
  void InitialData();  // call when the stock has changed
  void Refresh() override { InitialData(); }
  void Start() override;

  Field<CheckBox> props_tab, shop_tab;
  Field<Tabs> item_tab;  // the categories, by their number, of both bag and shop
  Field<MyPropsPanel> props_panel;
  Field<ShopPanel> shop_panel;
  Field<EquipPanel> equip_panel;
  BOOST_DESCRIBE_CLASS(ItemsWin, (Window),
                       (ChangeTab, InitialData, props_tab, shop_tab, item_tab, props_panel,
                        shop_panel, equip_panel),
                       (), ())

 private:
  ItemShelf* OpenShelf();  // null on the equipment page
};
