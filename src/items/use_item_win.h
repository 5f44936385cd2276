#pragma once

#include "shell/windows/window.h"

// Offers the one item that helps here: from the bag or, if there are too few, for diamonds.
class UseItemWin : public Window {
 public:
  static constexpr const char* kPath = "Items/UseItemWin";
  void InitialEnergyData();
  void InitialComData();  // for the next level of command
  void InitialVPData();   // new tries for the campaign
  void InitialBTData();   // new tries for expeditions
  void Refresh() override;
  void UseItem() { Use(false); }
  void BuyUseItem();

  Field<Sprite> item_icon;
  Field<Label> item_name_label, item_desc_label, have_num_label, need_num_label, diamond_num_label;
  Field<Object> use_btn, buy_use_btn;
  BOOST_DESCRIBE_CLASS(UseItemWin, (Window),
                       (UseItem, BuyUseItem, item_icon, item_name_label, item_desc_label,
                        have_num_label, need_num_label, diamond_num_label, use_btn, buy_use_btn),
                       (), ())

 private:
  void Offer(uint32_t item, int32_t title);
  uint32_t Needed() const;
  void Use(bool buy);

  uint32_t reset_type = 0;  // the item on offer
  uint32_t item_price = 0;  // the price of the missing items
};
