#include "player/outside_services.h"

#include "config/switches.h"
#include "engine/platform/platform.h"
#include "login/build_settings.h"
#include "player/player_record.h"
#include "store/advertising.h"

namespace {

bool On(uint32_t service) { return PelmCmn::GetCmnDefNum(service) == 1; }

void StartInstallCounter() {
  const std::string app_id = BuildSetting("APPID"), key = BuildSetting("APPSFLYER_KEY");
  const bool phone =
      engine::RunsOn() == engine::Device::kIphone || engine::RunsOn() == engine::Device::kAndroid;
  if (phone && !app_id.empty() && !key.empty()) InstallCounter::Start(app_id, key);
}

}  // namespace

void StartServicesBeforeLogin() {
  if (On(CMN_DEF::OPEN_GAME_APPFLYER)) StartInstallCounter();
  if (On(CMN_DEF::OPEN_GAME_TAPJOY)) OfferWall::Connect();
}

void StartServicesOfPlayer() {
  if (On(CMN_DEF::OPEN_APPFLYER)) StartInstallCounter();
  if (On(CMN_DEF::OPEN_ADCOLONY)) AdColonyManager::InitialAdColony();
  if (On(CMN_DEF::OPEN_TAPJOY)) OfferWall::Connect();
}

void SetInstallUser() {
  if (engine::RunsOn() == engine::Device::kIphone && !BuildSetting("APPSFLYER_KEY").empty()) {
    InstallCounter::SetUser(CommonData::player_online_info.AccountID);
  }
}
