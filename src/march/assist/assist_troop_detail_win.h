// One reinforcement in the player's city. It can be made the city's defender, or sent home.
#pragma once
#include "march/formation/troop_cells.h"
#include "march/march_manager.h"
#include "shell/windows/window.h"

class AssistTroopDetailWin : public Window {
 public:
  static constexpr const char* kPath = "March/AssistTroopDetailWin";
  // Set by whoever asks for the troops.
  static inline ReceivedAssistDefender& now_assist_data = PerLogin<ReceivedAssistDefender>();

  void InitialData(const std::vector<ArmyDeploy>& army_array);
  void Refresh() override;  // closes when the troops are gone
  void SetAssist();
  void CancelAssist();
  void ReturnAssist();

  Field<TroopCells> position_obj;
  Field<Label> assistant_label, force_label;
  Field<Object> accept_btn, cancel_btn;
  BOOST_DESCRIBE_CLASS(AssistTroopDetailWin, (Window),
                       (SetAssist, CancelAssist, ReturnAssist, position_obj, assistant_label,
                        force_label, accept_btn, cancel_btn),
                       (), ())
};
