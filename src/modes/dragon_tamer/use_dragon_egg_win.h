// Hatches eggs from the bag. Each egg costs the number of medals given in its table row.
#pragma once
#include "config/tables/item_tables.h"
#include "shell/windows/window.h"

class UseDragonEggWin : public Window {
 public:
  static constexpr const char* kPath = "Items/UseDragonEggWin";
  void InitialData(const ItemInfo& item_info);
  void Refresh() override;
  void OnSliderChange();
  void InPutEdit();    // leaves the text alone while the player types
  void InPutChange();  // after typing, shows how many eggs will be hatched
  void HatchEgg();

  Field<Sprite> item_icon;
  Field<Label> item_name_label, item_desc_label, medal_title, medal_label, cost_label;
  Field<Slider> num_slider;
  Field<TextField> num_input;
  Field<Button> hatch_btn;
  BOOST_DESCRIBE_CLASS(UseDragonEggWin, (Window),
                       (OnSliderChange, InPutEdit, InPutChange, HatchEgg, item_icon,
                        item_name_label, item_desc_label, medal_title, medal_label, cost_label,
                        num_slider, num_input, hatch_btn),
                       (), ())

 private:
  void Count();  // counts the eggs and medals
  uint32_t Typed() const;
  void ShowCount(uint32_t count);
  void ShowCost(uint32_t count);

  ItemInfo now_item;
  uint32_t price = 0;
  uint32_t max_num = 0;  // what eggs and medals allow
  uint32_t medals_ = 0;
};
