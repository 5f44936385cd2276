// The bag's page of loose equipment, which is what the carrier isn't wearing, and the window with
// the details of one piece.
#pragma once
#include "protocol/units.h"
#include "shell/windows/window.h"

class EquipPanel : public Component {
 public:
  void ChangePanel();  // also scrolls to the start
  void RefreshData();

  Field<Tabs> slot_tab;  // one tab for each slot; the first shows all
  Field<Scroll> equip_scroll;
  Field<List> equip_grid;
  Field<Object> empty_label;
  BOOST_DESCRIBE_CLASS(EquipPanel, (),
                       (ChangePanel, slot_tab, equip_scroll, equip_grid, empty_label), (), ())

 private:
  std::vector<EquipUnit> shown_;
};

class EquipItem : public Component {
 public:
  void InitialData(const EquipUnit& unit);
  void OpenEquipInfoWin();

  Field<Sprite> item_icon;
  Field<Label> title_label, level_label;
  Field<List> property_obj;
  BOOST_DESCRIBE_CLASS(EquipItem, (),
                       (OpenEquipInfoWin, item_icon, title_label, level_label, property_obj), (),
                       ())

 private:
  EquipUnit now_unit;
};

class EquipInfoWin : public Window {
 public:
  static constexpr const char* kPath = "Equip/EquipInfoWin";
  void InitialData(const EquipUnit& unit);
  void Refresh() override;  // closes if the piece is gone
  void SynthEquip();        // leads to the carrier

  Field<Sprite> equip_icon;
  Field<Label> name_label, desc_label, exp_label;
  Field<List> property_obj, star_obj;
  Field<ProgressBar> exp_slider;
  BOOST_DESCRIBE_CLASS(EquipInfoWin, (Window),
                       (SynthEquip, equip_icon, name_label, desc_label, exp_label, property_obj,
                        star_obj, exp_slider),
                       (), ())

 private:
  uint64_t equip_id_ = 0;
};
