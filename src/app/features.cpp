#include "app/features.h"

#include <utility>

#include "army/army_feature.h"
#include "city/city_feature.h"
#include "config/updater.h"
#include "engine/register.h"
#include "items/items_feature.h"
#include "login/login_feature.h"
#include "player/player_feature.h"
#include "shell/shell.h"

// Each feature has one function for this; a registrar of its own would be lost by the linker.
void RegisterFeatures() {
  static bool done = false;
  if (std::exchange(done, true)) return;
  engine::Register<MBAutoUpdate>("MBAutoUpdate");
  RegisterShell();
  AddPlayerFeature();
  AddLoginFeature();
  AddCityFeature();
  AddArmyFeature();
  AddItemsFeature();
}
