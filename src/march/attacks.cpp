#include "march/attacks.h"

#include <algorithm>

#include "config/tips.h"
#include "march/deploy/soldier_deploy_win.h"
#include "march/march_manager.h"
#include "shell/windows/notices.h"

static void StartMarch(uint32_t combat_type, uint32_t x, uint32_t y, uint64_t account,
                       const std::vector<ArmyDeploy>& army) {
  MarchManager& marches = MarchManager::instance();
  switch (combat_type) {
    case combat_type_pvp:
      return marches.StartPvpMarch(combat_pvp_mode_loot, x, y, army);
    case combat_type_occupy:
      return marches.StartPvpMarch(combat_pvp_mode_occupy, x, y, army);
    case combat_type_worldres:
      return marches.StartResMarch(x, y, army);
    case combat_type_counter:
      return marches.CounterSiege(0, 0, army);
    case combat_type_cup_war:
      return marches.StartHolyCityMarch(x, y, army);
    case combat_type_diamond_ore:
      return marches.StartCrystalMineMarch(x, y, army);
    case combat_type_assist_defender:
      return marches.StartAssistMarch(x, y, account, army);
    case combat_type_rescue:
      return marches.StartRescueMarch(x, y, account, army);
    case combat_type_world_boss:
      return marches.StartDragonMarch(x, y, army);
    case combat_type_call_boss:
      return marches.StartDragonSummonMarch(x, y, army);
  }
  MarchManager::SayNoTroopsSent();  // no march leads to such a fight
}

static bool Occupies(uint32_t x, uint32_t y) {
  return std::ranges::any_of(MarchManager::instance().SiegeMap, [=](const auto& siege) {
    return siege.second.nPosX4 == x && siege.second.nPosY5 == y;
  });
}

void OpenMarchDeployment(uint32_t combat_type, uint32_t x, uint32_t y, uint64_t account,
                         std::function<void()> started) {
  // Reports go on offering a city that the player occupies. But whoever occupies the player's own
  // is struck there, even if the player occupies theirs.
  if (combat_type != combat_type_counter && Occupies(x, y))
    return WarnWithTip(MB_TEXT::CITY_BESIEGED_BY_YOU);
  const auto start = [=](const std::vector<ArmyDeploy>& army) {
    StartMarch(combat_type, x, y, account, army);
    if (started) started();
  };
  SoldierDeployWin::OpenWindow({.combat_type = combat_type, .x = x, .y = y, .start = start});
}
