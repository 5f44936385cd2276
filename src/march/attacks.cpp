#include "march/attacks.h"

#include "march/soldier_deploy_win.h"
#include "shell/windows/ways.h"

static void StartMarch(uint32_t /*combat_type*/, uint32_t /*x*/, uint32_t /*y*/,
                       uint64_t /*account*/, const std::vector<ArmyDeploy>& /*army*/) {
  // TODO(attacks): by combat type StartPvpMarch (1 to loot, 6 to occupy), StartResMarch (2),
  // CounterSiege(0, 0, army) (10), StartHolyCityMarch (105), StartCrystalMineMarch (106),
  // StartAssistMarch (108), StartRescueMarch (109), StartDragonMarch (130),
  // StartDragonSummonMarch (131); nothing for any other
  SayNotOpenYet();
}

void OpenMarchDeployment(uint32_t combat_type, uint32_t x, uint32_t y, uint64_t account,
                         std::function<void()> started) {
  const auto start = [=](const std::vector<ArmyDeploy>& army) {
    StartMarch(combat_type, x, y, account, army);
    if (started) started();
  };
  SoldierDeployWin::OpenWindow({.combat_type = combat_type, .x = x, .y = y, .start = start});
}
