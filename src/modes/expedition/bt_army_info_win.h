// The troops of one team member. Here the player can leave or, as leader, dismiss that member.
#pragma once
#include "march/formation/troop_cells.h"
#include "modes/expedition/bt_manager.h"
#include "shell/windows/window.h"

class BTArmyInfoWin : public Window {
 public:
  static constexpr const char* kPath = "BT/BTArmyInfoWin";
  void InitialData(const std::string& name, uint64_t player_id, uint32_t force,
                   const std::vector<ArmyDeploy>& army_array);
  void Refresh() override;  // closes when that member has gone
  void QuitBT();
  void FireMember() { BTManager::instance().FireMember(now_account_id); }

  Field<TroopCells> position_obj;
  Field<Label> name_label;
  Field<Object> quit_btn, fire_btn;
  BOOST_DESCRIBE_CLASS(BTArmyInfoWin, (Window),
                       (QuitBT, FireMember, position_obj, name_label, quit_btn, fire_btn), (), ())

 private:
  uint64_t now_account_id = 0;
};

// Asks for confirmation, then leaves the expedition, even if it is under way.
void AskToQuitExpedition();
