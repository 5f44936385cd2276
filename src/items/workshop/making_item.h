// An order of the workshop, running or waiting.
#pragma once
#include "items/workshop/workshop_manager.h"

class MakingItem : public Component {
 public:
  void InitialEquipData(const WorkshopOrder& order);
  void InitialGemData(const WorkshopOrder& order);
  void InitialMakeData(const WorkshopOrder& order);  // an order for items, which can't be sped up
  void InitialWaitMakeData(const MakeItemWaitQueueUnit& wait);

  Field<Sprite> props_icon;
  Field<Label> props_name, make_num_label, make_time_label;
  Field<ProgressBar> make_time_slider;
  Field<Button> cancel_btn, speedup_btn;
  BOOST_DESCRIBE_CLASS(MakingItem, (),
                       (props_icon, props_name, make_num_label, make_time_label, make_time_slider,
                        cancel_btn, speedup_btn),
                       (), ())

 private:
  void ShowProduct(const ItemInfo& product, uint32_t num);
  void Countdown(const WorkshopOrder& order);
  void ShowSpeedUp(const WorkshopOrder& order, uint32_t event_type);
};

// The name and picture of what the lines for equipment and diamonds make.
ItemInfo EquipProduct(uint32_t excel_id);
ItemInfo GemProduct();
