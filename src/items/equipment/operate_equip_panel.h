// The one thing that can be done with a slot of the carrier: equip the best loose piece, replace a
// worse piece with it, or fuse loose pieces into the one being worn.
#pragma once
#include <vector>

#include "protocol/equipment.h"
#include "protocol/units.h"
#include "shell/engine_names.h"

// A piece with its stars and its bonuses.
class EquipCard : public Component {
 public:
  void InitialData(uint32_t excel_id, uint32_t level);

  Field<Sprite> equip_icon;
  Field<Label> equip_name;
  Field<List> star_obj, property_obj;
  BOOST_DESCRIBE_CLASS(EquipCard, (), (equip_icon, equip_name, star_obj, property_obj), (), ())
};

// A loose piece that can be ticked for fusing.
class SynthEquipItem : public Component {
 public:
  void InitialData(const EquipUnit& equip_unit);
  void SelectEquip();

  EquipUnit now_equip_unit;
  uint32_t synth_exp = 0;  // the experience that fusing it gives

  Field<Sprite> icon;
  Field<Label> equip_name, exp_label;
  Field<CheckBox> select_checkbox;
  Field<List> star_obj;
  BOOST_DESCRIBE_CLASS(SynthEquipItem, (),
                       (SelectEquip, icon, equip_name, exp_label, select_checkbox, star_obj), (),
                       ())
};

class OperateEquipPanel : public Component {
 public:
  enum Offer { NOTHING, EQUIP, REPLACE, FUSE };
  Offer InitialData(const CharEquip& worn);  // ticked pieces stay ticked
  void StartAnew();                          // clears the ticks
  void RefreshExp();                         // adds up what the ticked pieces give

  Field<EquipCard> self_equip_obj, another_equip_obj;
  Field<List> high_equip_obj;  // what the worn piece adds at its next level
  Field<Object> self_level_obj;
  Field<ProgressBar> self_equip_exp_slider;
  Field<Label> self_level_label, self_exp_label, self_equip_upgrade_title, max_level_label;
  Field<Scroll> synth_equip_panel;
  Field<List> synth_equip_grid;
  Field<Label> total_synth_exp_label, no_equip_label;
  Field<Button> operate_btn;
  BOOST_DESCRIBE_CLASS(OperateEquipPanel, (),
                       (self_equip_obj, another_equip_obj, high_equip_obj, self_level_obj,
                        self_equip_exp_slider, self_level_label, self_exp_label,
                        self_equip_upgrade_title, max_level_label, synth_equip_panel,
                        synth_equip_grid, total_synth_exp_label, no_equip_label, operate_btn),
                       (), ())

 private:
  void ListMaterials(const std::vector<EquipUnit>& pieces);
  bool InitialSelfEquip(const CharEquip& worn);  // false if the piece is at its top level
  std::vector<const SynthEquipItem*> Ticked() const;
  void SynthEquip(const CharEquip& worn);
};
