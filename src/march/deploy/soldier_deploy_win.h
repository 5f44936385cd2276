// The window where the player chooses the troops for a fight. Whoever opens it says what to do with
// them.
//
//   const auto start = [stage](const auto& army) { StartCombat(stage, army); };
//   SoldierDeployWin::OpenWindow({.combat_type = combat_type_elite_challenge, .start = start});
//
// For a target on the world map, call OpenMarchDeployment in march/attacks.h instead.
#pragma once
#include <functional>

#include "march/deploy/soldier_deploy_panel.h"
#include "march/overview/army_window.h"

struct Deployment {
  uint32_t combat_type = 0;  // decides the start button's text and the facts shown
  uint32_t x = 0, y = 0;     // the target on the world map
  // Troops that are already deployed there. The formation starts with them, and they count as free.
  std::vector<ArmyDeploy> standing{};
  // Receives the chosen troops, always at least one; then the window closes. Capture ids by value.
  std::function<void(const std::vector<ArmyDeploy>& army)> start{};
  std::function<void()> show_enemy{};  // if set, a button calls it
};

class SoldierDeployWin : public ArmyWindow {
 public:
  static constexpr const char* kPath = "March/SoldierDeployWin";
  static SoldierDeployWin& OpenWindow(Deployment deployment);
  // For when it is too late for this kind of fight: closes the windows in which the player is
  // choosing troops for it.
  static void CallOff(uint32_t combat_type);

  const Deployment& deployment() const { return deployment_; }
  Formation select_soldier_map;

  void MaxForce();
  void OpenFormationWin() { deploy_panel->position_obj->OpenFormationWin(); }
  void StartBattle();
  void DismissPanel() override;

  Field<Tab> deploy_tab;
  Field<SoldierDeployPanel> deploy_panel;
  Field<Label> march_btn, force_label;
  Field<Sprite> march_btn_icon;
  BOOST_DESCRIBE_CLASS(SoldierDeployWin, (ArmyWindow),
                       (MaxForce, OpenFormationWin, StartBattle, deploy_tab, deploy_panel,
                        march_btn, force_label, march_btn_icon),
                       (), ())

 private:
  void ShowFormation() override;
  void ShowStartButton();
  bool CheckPvp() const;  // whether this fight would end the player's shield

  Deployment deployment_;
};
