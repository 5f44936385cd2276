// Who occupies the player's city, and whose troops can strike back.
#pragma once
#include "march/assist/assist_warn_win.h"

class BesiegedWarnWin : public Window {
 public:
  static constexpr const char* kPath = "March/BesiegedWarnWin";
  static BesiegedWarnWin& OpenWindow();
  void InitialData();
  void Refresh() override { InitialData(); }
  void CheckArmyDetail();
  void BeatBack();
  void ShoweAssistantWin();
  void LocatePlayer();

  Field<Label> name_label, force_label, coords_label, debuff_label, help_label;
  Field<Object> assistant_btn, detail_btn, couter_btn;
  BOOST_DESCRIBE_CLASS(BesiegedWarnWin, (Window),
                       (CheckArmyDetail, BeatBack, ShoweAssistantWin, LocatePlayer, name_label,
                        force_label, coords_label, debuff_label, help_label, assistant_btn,
                        detail_btn, couter_btn),
                       (), ())
};

class AssistCounterSiegeWin : public Window {
 public:
  static constexpr const char* kPath = "March/AssistCounterSiegeWin";
  static AssistCounterSiegeWin& OpenWindow();
  void InitialData();
  void Refresh() override { InitialData(); }
  void Choose(Object& box);  // one ally at a time
  void CounterSiege();

  Field<List> situation_grid;
  Field<Object> nobody_obj;
  Field<Button> counter_btn;
  BOOST_DESCRIBE_CLASS(AssistCounterSiegeWin, (Window),
                       (Choose, CounterSiege, situation_grid, nobody_obj, counter_btn), (), ())

 private:
  uint32_t chosen_ = 0;  // the reinforcement's id; it outlives the rows
};
