// The troops that allies have sent to the player's city, already there or still on their way.
#pragma once
#include "march/march_manager.h"
#include "shell/windows/window.h"

class AssistWarnWin : public Window {
 public:
  static constexpr const char* kPath = "March/AssistWarnWin";
  static AssistWarnWin& OpenWindow();
  void InitialData();
  void Refresh() override { InitialData(); }

  Field<List> situation_grid;
  Field<Object> nobody_obj;
  BOOST_DESCRIBE_CLASS(AssistWarnWin, (Window), (situation_grid, nobody_obj), (), ())
};

class AssistWarnItem : public Component {
 public:
  void InitialData(const Running<ReceivedAssistDefender>& assist);
  void InitialAssistSiegeData(const ReceivedAssistDefender& assist);  // selectable for a strike
  void CheckArmyDeploy();

  ReceivedAssistDefender now_assist_data;
  bool assistant_arrival = true;

  Field<Label> assistant_name, force_label, time_label, rescue_label;
  Field<Object> arrival_obj, march_obj, defender_icon, operate_btn;
  Field<engine::CheckBox> select_check;
  BOOST_DESCRIBE_CLASS(AssistWarnItem, (),
                       (CheckArmyDeploy, assistant_name, force_label, time_label, rescue_label,
                        arrival_obj, march_obj, defender_icon, operate_btn, select_check),
                       (), ())

 private:
  void ShowSender(const ReceivedAssistDefender& assist, bool arrived);
  void Countdown(int64_t EndTimeSec);
};
