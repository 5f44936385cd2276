// Where an order for the workshop is put together: how many, the cost and the time. It is shown in
// place of the window's tabs.
#pragma once
#include <vector>

#include "config/item_contents.h"
#include "shell/parts/cost_row.h"
#include "shell/parts/count_chooser.h"

class OrderPanel : public Component {
 public:
  void ReqMakeProps();
  virtual void Refresh() = 0;  // uses current data; keeps the number if possible

  Field<CountChooser> num_chooser;
  Field<Label> make_time_label;
  Field<Button> make_btn;
  BOOST_DESCRIBE_CLASS(OrderPanel, (), (ReqMakeProps, num_chooser, make_time_label, make_btn), (),
                       ())

 protected:
  // How many the player can pay for; 0 if the table has no price.
  static uint32_t Affordable(uint32_t owned, uint32_t each) { return each ? owned / each : 0; }
  static float WorkshopBonus();
  // Offers up to `most`. If the player can't pay for any, shows what one would cost.
  void Offer(uint32_t most, bool allowed);

  virtual void RefreshResourceUI(uint32_t count) = 0;
  virtual void Order(uint32_t count) = 0;
};

// Orders items, or diamonds made from crystals.
class MakePropsPanel : public OrderPanel {
 public:
  void RevealPanel(const WorkShopItem& recipe);
  void RevealPanel(const WorkShopCrystalItem& recipe);
  void Refresh() override;

  Field<Sprite> props_icon;
  Field<Label> props_name, props_desc, have_props_label;
  Field<CostRow> gold_obj, medal_obj, crystal_obj;
  BOOST_DESCRIBE_CLASS(MakePropsPanel, (OrderPanel),
                       (props_icon, props_name, props_desc, have_props_label, gold_obj, medal_obj,
                        crystal_obj),
                       (), ())

 private:
  void ShowProduct(const ItemInfo& product, uint32_t owned);
  void RefreshResourceUI(uint32_t count) override;
  void Order(uint32_t count) override;
  bool makes_gems() const { return now_info.ExcelID == 0; }

  WorkShopItem now_info;
  WorkShopCrystalItem now_crystal_info;
};

// For all the equipment with the same number of stars.
class MakeEquipPanel : public OrderPanel {
 public:
  void RevealPanel(std::vector<EquipMakeInfo> recipes);
  void SelectEquip(const EquipMakeInfo& recipe);
  void Refresh() override;
  void ShowMaterialHelp();

  Field<List> equip_root, property_obj, material_root;
  Field<CostRow> iron_row, silicon_row, gold_row, medal_row;
  Field<Label> level_limit_label;
  BOOST_DESCRIBE_CLASS(MakeEquipPanel, (OrderPanel),
                       (ShowMaterialHelp, equip_root, property_obj, material_root, iron_row,
                        silicon_row, gold_row, medal_row, level_limit_label),
                       (), ())

 private:
  uint32_t GetMaxMakeNum() const;
  void RefreshResourceUI(uint32_t count) override;
  void Order(uint32_t count) override;

  EquipMakeInfo now_equip_info;
  Materials materials_;
  uint32_t level_of_group_ = 0;  // the workshop level that the first recipe needs
};

// One recipe in MakeEquipPanel.
class MakeEquipItem : public Component {
 public:
  void InitialData(const EquipMakeInfo& recipe);
  void Refresh() { InitialData(now_equip_info); }  // a piece may have been finished
  void Select();

  Field<Sprite> equip_icon;
  Field<Label> name_label, own_label;
  BOOST_DESCRIBE_CLASS(MakeEquipItem, (), (Select, equip_icon, name_label, own_label), (), ())

 private:
  EquipMakeInfo now_equip_info;
};
