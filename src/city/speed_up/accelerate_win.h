// The window that speeds up any timed work of the game:
//   OpenWindow<AccelerateWin>().InitialData(end, total, event, te_type_research);
#pragma once
#include <set>

#include "config/tables/item_tables.h"
#include "protocol/units.h"
#include "shell/windows/window.h"

class AccelerateWin : public Window {
 public:
  static constexpr const char* kPath = "AccelerateWin/AccelerateWin";
  void InitialData(int64_t end_time, uint32_t total_time, uint64_t event_id, uint32_t event_type);
  void Refresh() override;
  void InstantAcc();
  void UseItem(uint32_t excel_id, bool buy);

  void InstantAccRst();

  Field<List> acc_grid;
  Field<Label> time_label, instant_diamond_label;
  Field<ProgressBar> time_slider;
  Field<Button> instant_btn;
  BOOST_DESCRIBE_CLASS(AccelerateWin, (Window),
                       (InstantAcc, acc_grid, time_label, instant_diamond_label, time_slider,
                        instant_btn),
                       (), ())

 private:
  void ShowItems();
  void ShowTime(int32_t left);
  bool TimeIsUp() const;

  int64_t now_end_time = 0;
  uint32_t now_total_time = 0;
  uint64_t now_event_id = 0;
  uint32_t now_event_type = 0;
  std::set<uint32_t> had_;  // items that the player has, or had while the window was open
};

// A row for an item that takes time off: one that the player has, or one for sale.
class AccItem : public Component {
 public:
  void InitialHaveItem(const ItemUnit& item_unit);
  void InitialNotHaveItem(const ItemInfo& item_info);
  void AccUseItem();
  void BuyAccUseItem();

  Field<Sprite> item_icon;
  Field<Label> item_name_label, desc_label, have_label, price_label;
  Field<Button> use_btn;
  Field<Object> diamond_obj, buy_use_btn;
  BOOST_DESCRIBE_CLASS(AccItem, (),
                       (AccUseItem, BuyAccUseItem, item_icon, item_name_label, desc_label,
                        have_label, price_label, diamond_obj, use_btn, buy_use_btn),
                       (), ())

 private:
  void Show(const ItemInfo& item, bool for_sale);

  uint32_t excel_id = 0;
};
