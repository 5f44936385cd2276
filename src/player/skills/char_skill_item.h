// A skill's row in the player's own window.
#pragma once
#include "config/tables/research_tables.h"
#include "shell/engine_names.h"

class CharSkillItem : public Component {
 public:
  void InitialData(const SkillDesc& skill_desc);
  void AddTechPoint();
  void OpenInfoWin();

  Field<Sprite> tech_icon;
  Field<Label> tech_name, effect_label, tech_level_label, need_label, next_label;
  Field<Button> add_btn;
  BOOST_DESCRIBE_CLASS(CharSkillItem, (),
                       (AddTechPoint, OpenInfoWin, tech_icon, tech_name, effect_label,
                        tech_level_label, need_label, next_label, add_btn),
                       (), ())

 private:
  SkillDesc now_skill_desc;
};
