// The carrier with its four slots, and what their equipment adds to all troops.
#pragma once
#include "items/equipment/operate_equip_panel.h"
#include "shell/windows/window.h"

// One slot.
class HeroEquipItem : public Component {
 public:
  void InitialData(uint32_t slot, bool chosen);  // the slot is 1 to 4
  void OpenMyEquipInfo();

  Field<Sprite> icon;
  Field<Label> name_label;
  Field<Object> prompt_icon;  // shown if the piece can be improved
  Field<Object> max_icon;
  BOOST_DESCRIBE_CLASS(HeroEquipItem, (),
                       (OpenMyEquipInfo, icon, name_label, prompt_icon, max_icon), (), ())

 private:
  uint32_t slot_id = 0;
};

class AircraftCarrierWin : public Window {
 public:
  static constexpr const char* kPath = "AircraftCarrier/AircraftCarrierWin";
  static void OpenWindow();

  // Called after a piece was equipped or fused. Returns to the totals, but not if fusing has been
  // offered since they were last shown: then the player may want to go on.
  void InitialData();
  void Refresh() override;
  void OpenSlot(uint32_t slot);
  void CloseEquipPanel();
  void OpenHelpWin();
  void DismissPanel() override;

  Field<HeroEquipItem> equip_plane, equip_radar, equip_fire_control, equip_reactor;
  Field<Object> property_panel;  // the totals of all slots
  Field<Label> atk_label, def_label, crit_label, resist_label, avoid_label, accurate_label;
  Field<OperateEquipPanel> operate_equip_panel;  // shown instead of the totals
  BOOST_DESCRIBE_CLASS(AircraftCarrierWin, (Window),
                       (InitialData, CloseEquipPanel, OpenHelpWin, equip_plane, equip_radar,
                        equip_fire_control, equip_reactor, property_panel, atk_label, def_label,
                        crit_label, resist_label, avoid_label, accurate_label, operate_equip_panel),
                       (), ())

 private:
  void ShowSlot(uint32_t slot);  // 0: the totals
  void InitialEquipAdd();

  uint32_t open_slot_ = 0;
  bool open_synth_equip_panel = false;
};
