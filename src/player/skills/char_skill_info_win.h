// What a skill brings, and what its next level takes.
#pragma once
#include "config/tables/research_tables.h"
#include "shell/windows/pop_up.h"

class CharSkillInfoWin : public PopUp {
 public:
  static constexpr const char* kPath = "CharInfo/CharSkillInfoWin";
  static CharSkillInfoWin& OpenWindow();
  void InitialData(const SkillDesc& skill_desc);

  Field<Sprite> tech_icon;
  Field<Label> tech_name, effect_label, next_effect_label, char_need_label, medal_need_label;
  Field<Object> next_level, top_level_obj;  // one of them is shown
  BOOST_DESCRIBE_CLASS(CharSkillInfoWin, (PopUp),
                       (tech_icon, tech_name, effect_label, next_effect_label, char_need_label,
                        medal_need_label, next_level, top_level_obj),
                       (), ())
};

int32_t SkillPercent(uint32_t skill, uint32_t level);  // the bonus at that level
