// The player's own window: the commander's attributes and skills.
#pragma once
#include "shell/login_state.h"
#include "shell/windows/window.h"

class CharInfoWin : public Window {
 public:
  static constexpr const char* kPath = "CharInfo/CharInfoWin";

  // Set this before opening to start with the skills.
  static inline bool& show_skill_panel = PerLogin<bool>();

  static CharInfoWin& OpenWindow();
  void Start() override;
  void DismissPanel() override;

  void InitialData();
  void Refresh() override { InitialData(); }
  void ChangePanel();

  void AddCom();
  void AddExp();
  void AddEnergy();
  void OpenComIntroWin();
  void ResetTech();

  Field<Tab> property_tab, tech_tab;
  Field<Label> char_name, level_label;
  Field<Label> com_label, com_level_label;
  Field<Label> atk_label, def_label, accurate_label, resist_label, crit_label, avoid_label;
  Field<ProgressBar> exp_slider, energy_slider;
  Field<Label> exp_label, energy_label;
  Field<Sprite> char_bg;
  Field<Scroll> tech_scroll;
  Field<List> tech_panel;
  Field<Label> diamond_label, medal_label, reset_skill_diamond_label;
  Field<Button> reset_btn;

  BOOST_DESCRIBE_CLASS(CharInfoWin, (Window),
                       (ChangePanel, AddCom, AddExp, AddEnergy, OpenComIntroWin, ResetTech,
                        property_tab, tech_tab, char_name, level_label, com_label, com_level_label,
                        atk_label, def_label, accurate_label, resist_label, crit_label, avoid_label,
                        exp_slider, energy_slider, exp_label, energy_label, char_bg, tech_scroll,
                        tech_panel, diamond_label, medal_label, reset_skill_diamond_label,
                        reset_btn),
                       (), ())

 private:
  void InitialProperties();
  void InitialEquipAdd();
  void InitialSkills();
  void RefreshEnergy();
};
