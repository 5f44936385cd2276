// What happens as soon as the game is playable.
#include <ctime>

#include "config/switches.h"
#include "engine/platform/clock.h"
#include "engine/platform/settings.h"
#include "shell/scene/scene_hooks.h"
#include "shell/scene/scene_manager.h"

static int DayOfYear() {  // in the player's own time zone, from 1
  const std::time_t now = engine::UnixNow();
  std::tm day{};
  localtime_r(&now, &day);
  return day.tm_yday + 1;
}

void SceneManager::LoginOver() { scene_hooks.LoginOver(); }

bool SceneManager::CheckEvent() {
  const int today = DayOfYear();
  if (engine::settings::Int("EventCheckTime") == today) return false;
  engine::settings::SetInt("EventCheckTime", today);
  return PelmCmn::GetCmnDefNum(CMN_DEF::SHOW_EVENT_WIN) != 0;
}
