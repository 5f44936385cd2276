// What happens as soon as the game is playable.
#include <ctime>

#include "config/build_variant.h"
#include "config/player_facts.h"
#include "config/switches.h"
#include "config/tiers.h"
#include "engine/platform/clock.h"
#include "engine/platform/settings.h"
#include "shell/scene/scene_hooks.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/prefab_name.h"
#include "shell/windows/window.h"

static int DayOfYear() {  // of the player's own calendar, from 1
  const std::time_t now = engine::UnixNow();
  std::tm day{};
  localtime_r(&now, &day);
  return day.tm_yday + 1;
}

void SceneManager::LoginOver() {
  scene_hooks.CheckResStatus();
  LocateMe();
  scene_hooks.CheckNewbie();
  scene_hooks.ReqRecentChat();
  scene_hooks.GetGuideQuest();
  scene_hooks.GetShopData();
  scene_hooks.UploadArmyShadow();
  scene_hooks.CheckPrompt();
  if (scene_hooks.WhetherFinishNewbieGuide()) CheckEvent();
  scene_hooks.GetDevelopment();
  AskForMail();
}

// Once a day the player sees what is on.
void SceneManager::CheckEvent() {
  const int today = DayOfYear();
  if (engine::settings::Int("EventCheckTime") == today) return;
  engine::settings::SetInt("EventCheckTime", today);
  if (PelmCmn::GetCmnDefNum(CMN_DEF::SHOW_EVENT_WIN) == 0) return;
  const auto total = static_cast<int32_t>(scene_hooks.TotalDiamond());
  if (PelmCmn::GetTotalBuyInfo(total).TotalGems < 1)  // every reward for buying is reached
    scene_hooks.GetEventStatus();
  else if (scene_hooks.PurchaseEventOpen())
    PelmCmn::OpenWindow(PrefabName::EventWin);
}

// Who has something to lose should be able to log in on another device.
void SceneManager::AskForMail() {
  const auto version = CommonData::VERSION;
  const bool store =
      version == VERSION_APPSTORE || version == GOOGLE_PLAY || version == AMAZON_STORE;
  if (!store || check_register || scene_hooks.BindMail()) return;
  if (scene_hooks.TotalDiamond() == 0 && player_facts.level() < 10) return;
  check_register = true;
  PelmCmn::OpenWindow(PrefabName::RegisterAccountWin);
}
