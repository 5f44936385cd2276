#include "config/build_variant.h"
#include "config/tables/tables.h"
#include "engine/platform/platform.h"
#include "login/build_settings.h"
#include "player/player_info_manager.h"

namespace {

void OpenPage(const std::string& page, const std::string& id) {
  const std::string address = BuildSetting(page);
  if (!address.empty() && !id.empty()) engine::OpenLink(address + id);
}

}  // namespace

void PlayerInfoManager::OpenAppUrl() {
  if (engine::RunsOn() == engine::Device::kIphone) {
    OpenPage("APPSTORE_PAGE", BuildSetting("APPID"));
  } else if (CommonData::VERSION == AMAZON_STORE) {
    OpenPage("AMAZON_PAGE", BuildSetting("AMAZONID"));
  } else if (engine::RunsOn() == engine::Device::kAndroid) {
    OpenPage("GOOGLE_PLAY_PAGE", BuildSetting("APPID"));
  }
}

void PlayerInfoManager::OpenAppUrlForJump() {
  OpenPage("UPDATE_PAGE", std::to_string(CommonMB::tables.AppID));
}
