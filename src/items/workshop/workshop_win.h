// The workshop: the building itself, the items and the equipment that it can make, and its orders.
#pragma once
#include "city/windows/building_window.h"
#include "items/workshop/order_panel.h"

class WorkshopWin : public BuildingWindow {
 public:
  static constexpr const char* kPath = "Workshop/WorkshopWin";
  enum Page { DETAIL_TAB, PROPS_TAB, EQUIP_TAB, MAKING_TAB };
  static void OpenAt(Page page);

  void InitialData(const BuildingStateInfo& unit) override;
  void RefreshData();      // redraws the page; orders scroll to the start
  void ShowMakingPanel();  // after an order was accepted

  void ShowOrderPanel(const OrderPanel* shown);  // null shows the tabs again
  void CloseMakePropsWin();

  Field<Tabs> tab_obj;
  Field<Object> pages;  // the tabs and their contents
  Field<List> props_grid, equip_grid, making_grid;
  Field<Scroll> making_panel;
  Field<Object> no_orders_obj;
  Field<MakePropsPanel> make_props_panel;
  Field<MakeEquipPanel> make_equip_panel;
  BOOST_DESCRIBE_CLASS(WorkshopWin, (BuildingWindow),
                       (RefreshData, ShowMakingPanel, CloseMakePropsWin, tab_obj, pages, props_grid,
                        equip_grid, making_grid, making_panel, no_orders_obj, make_props_panel,
                        make_equip_panel),
                       (), ())

 private:
  void ShowPage(Page page);
  void RedrawPage();  // an order that is being put together stays open
  void ListItems();
  void ListEquipment();
  void ListOrders();
};

// A recipe for an item or for diamonds, or all the equipment with the same number of stars.
class PropsItem : public Component {
 public:
  void InitialItemData(const WorkShopItem& item);
  void InitialCrystalData(const WorkShopCrystalItem& crystal);
  void InitialEquipData(uint32_t star, const std::vector<EquipMakeInfo>& recipes);
  void OpenOrderPanel();

  Field<Sprite> props_icon;
  Field<Label> props_name, props_desc, props_num, equip_desc;
  Field<List> star_obj;
  BOOST_DESCRIBE_CLASS(PropsItem, (),
                       (OpenOrderPanel, props_icon, props_name, props_desc, props_num, equip_desc,
                        star_obj),
                       (), ())

 private:
  void ShowProduct(const ItemInfo& product, uint32_t owned);

  WorkShopItem now_item_info;
  WorkShopCrystalItem now_crystal_info;
  std::vector<EquipMakeInfo> now_equip_list;
};
