#include "player/outside_services.h"

#include "config/switches.h"
#include "engine/platform/platform.h"
#include "login/build_settings.h"
#include "player/player_hooks.h"
#include "player/player_record.h"

namespace {

bool On(uint32_t service) { return PelmCmn::GetCmnDefNum(service) == 1; }

void StartInstallCounter() {
  const std::string app_id = BuildSetting("APPID"), key = BuildSetting("APPSFLYER_KEY");
  const bool phone =
      engine::RunsOn() == engine::Device::kIphone || engine::RunsOn() == engine::Device::kAndroid;
  if (phone && !app_id.empty() && !key.empty()) player_hooks.StartInstallCounter(app_id, key);
}

}  // namespace

void StartServicesBeforeLogin() {
  if (On(CMN_DEF::OPEN_GAME_APPFLYER)) StartInstallCounter();
  if (On(CMN_DEF::OPEN_GAME_TAPJOY)) player_hooks.StartOfferWall();
}

void StartServicesOfPlayer() {
  if (On(CMN_DEF::OPEN_APPFLYER)) StartInstallCounter();
  if (On(CMN_DEF::OPEN_ADCOLONY)) player_hooks.StartVideoRewards();
  if (On(CMN_DEF::OPEN_TAPJOY)) player_hooks.StartOfferWall();
}

void NameInstallAfterPlayer() {
  if (engine::RunsOn() == engine::Device::kIphone && !BuildSetting("APPSFLYER_KEY").empty()) {
    player_hooks.NameInstall(CommonData::player_online_info.AccountID);
  }
}
