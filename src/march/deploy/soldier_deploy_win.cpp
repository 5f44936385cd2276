#include "march/deploy/soldier_deploy_win.h"

#include "config/combat_rules.h"
#include "config/tips.h"
#include "march/formation/army_formation_win.h"
#include "march/formation/select_soldier_win.h"
#include "player/status/kingdom_status_manager.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"

SoldierDeployWin& SoldierDeployWin::OpenWindow(Deployment deployment) {
  auto& window = ::OpenWindow<SoldierDeployWin>();
  window.select_soldier_map = DeployToFormation(deployment.standing);
  deployment.standing = SoldierManager::ArmyUnitToDeploy(window.select_soldier_map);
  window.deployment_ = std::move(deployment);
  window.deploy_panel->position_obj->on_change = [&window] { window.InitialData(); };
  window.deploy_tab->SetSilently(true);
  window.ShowStartButton();
  window.InitialData();
  if (window.deployment_.combat_type == combat_type_victor_path) {
    NewbieQuestManager::GuideMarchMaxForce();
  }
  return window;
}

void SoldierDeployWin::ShowStartButton() {
  const auto show = [this](const char* icon, const std::string& word) {
    march_btn_icon->SetArt(icon);
    march_btn->SetText(word);
  };
  switch (deployment_.combat_type) {
    case combat_type_occupy:
      return show("i_march", PelmCmn::FormatTip(MB_TEXT::BESIEGE_TITLE));
    case combat_type_rescue:
      return show("i_march", PelmCmn::FormatTip(MB_TEXT::RESCUE_TITLE));
    case combat_type_assist_defender:
      return show("i_march", PelmCmn::FormatTip(MB_TEXT::ASSIST_TITLE));
    case combat_type_bt_deploy:
    case combat_type_alliance_crystal_deploy:
      return show("i_soldiers", PelmCmn::FormatTip(MB_TEXT::DEPLOY_TITLE));
    case combat_type_counter:
    case combat_type_victor_path:
    case combat_type_world_conquest:
    case combat_type_elite_challenge:
    case combat_type_global_mine:
      return show("i_attack", "Attack");
  }
  show("i_march", "March");
}

void SoldierDeployWin::ShowFormation() {
  deploy_panel->InitialData(deployment_, select_soldier_map);
  uint64_t force = 0;
  for (const auto& [place, unit] : select_soldier_map) {
    force += PelmCmn::CalcBaseForce(unit.nExcelID1, unit.nLevel2, unit.nNum3);
  }
  force_label->SetText(std::to_string(force));
}

void SoldierDeployWin::MaxForce() {
  const uint32_t type = deployment_.combat_type;
  if (type == combat_type_bt_deploy || type == combat_type_alliance_crystal_deploy) {
    const SoldierManager& army = SoldierManager::instance();
    select_soldier_map = type == combat_type_bt_deploy
                             ? army.MaxForceBTDefense(deployment_.standing)
                             : army.MaxForceAllianceCrystal(deployment_.standing);
    InitialData();
  } else {
    deploy_panel->position_obj->MaxForce();
  }
  if (select_soldier_map.empty()) {
    PelmCmn::ShowPromptWindow(false, PelmCmn::FormatTip(MB_TEXT::NOT_ENOUGH_SOLDIER_DEPLOY));
  }
  if (type == combat_type_victor_path) NewbieQuestManager::GuideMarchStart();
}

bool SoldierDeployWin::CheckPvp() const {
  const uint32_t type = deployment_.combat_type;
  return type == combat_type_pvp || type == combat_type_occupy || type == combat_type_rescue;
}

void SoldierDeployWin::StartBattle() {
  const std::vector<ArmyDeploy> army = SoldierManager::ArmyUnitToDeploy(select_soldier_map);
  if (army.empty()) return WarnWithTip(MB_TEXT::NO_ARMY_SELECT);

  const auto SureStartBattle = [army, start = deployment_.start, window = Ref<Window>(*this)] {
    if (start) start(army);
    if (window) window->DismissPanel();
  };
  if (CheckPvp() && KingdomStatusManager::instance().GetProtectStatus() > 0) {
    return PopConfirmWin::instance().ShowPopWin(
        PelmCmn::FormatTip(MB_TEXT::SURE_MARCH_REMOVE_SHIELD), SureStartBattle);
  }
  SureStartBattle();
}

void SoldierDeployWin::CallOff(uint32_t combat_type) {
  const auto* window = engine::FindFirst<SoldierDeployWin>();
  if (!window || window->deployment_.combat_type != combat_type) return;
  Dismiss<SelectSoldierWin, ArmyFormationWin, SoldierDeployWin>();
}

void SoldierDeployWin::DismissPanel() {
  Window::DismissPanel();
  NewbieQuestManager::HideUIPromptArrow();
}
