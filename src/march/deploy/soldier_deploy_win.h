// The window from which every fight starts. It knows none of them: whoever opens it says what to do
// with the troops.
//
//   const auto start = [stage](const auto& army) { StartCombat(stage, army); };
//   SoldierDeployWin::OpenWindow({.combat_type = combat_type_elite_challenge, .start = start});
//
// For a target on the world map there is OpenMarchDeployment, in march/attacks.h.
#pragma once
#include <functional>

#include "march/deploy/soldier_deploy_panel.h"
#include "march/overview/army_window.h"

struct Deployment {
  uint32_t combat_type = 0;  // chooses the start button's word and what is said of the march
  uint32_t x = 0, y = 0;     // the target on the world map
  // Troops that stand there already. The places begin with them, and they count as free.
  std::vector<ArmyDeploy> standing{};
  // Gets the chosen troops, never none; then the window closes. Hold ids by value.
  std::function<void(const std::vector<ArmyDeploy>& army)> start{};
  std::function<void()> show_enemy{};  // if set, a button leads to it
};

class SoldierDeployWin : public ArmyWindow {
 public:
  static constexpr const char* kPath = "March/SoldierDeployWin";
  static SoldierDeployWin& OpenWindow(Deployment deployment);
  // It is too late for that kind of fight: if he is choosing troops for one, those windows close.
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
  bool CheckPvp() const;  // this fight would end the player's shield

  Deployment deployment_;
};
