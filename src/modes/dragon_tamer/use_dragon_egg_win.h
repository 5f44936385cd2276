// Hatches eggs from the bag. Each costs medals, as many as its row in the table says.
#pragma once
#include "config/tables/item_tables.h"
#include "shell/windows/window.h"

class UseDragonEggWin : public Window {
 public:
  static constexpr const char* kPath = "Items/UseDragonEggWin";
  void InitialData(const ItemInfo& item_info);
  void Refresh() override;
  void OnSliderChange();
  void InPutEdit();    // while he writes, the field is his
  void InPutChange();  // then it shows how many it will be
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
  void Count();  // what he has
  uint32_t Typed() const;
  void ShowCount(uint32_t count);
  void ShowCost(uint32_t count);

  ItemInfo now_item;
  uint32_t price = 0;
  uint32_t max_num = 0;  // what eggs and medals allow
  uint32_t medals_ = 0;
};
