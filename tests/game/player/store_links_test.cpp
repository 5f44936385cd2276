#include <gmock/gmock.h>

#include <cstdlib>

#include "config/build_variant.h"
#include "config/tables/tables.h"
#include "engine/platform/log.h"
#include "engine/platform/platform.h"
#include "player/player_info_manager.h"

namespace {

using engine::Device;
using ::testing::HasSubstr;

TEST(StoreLinks, LeadToTheStoreOfTheBuild) {
  // Without a browser each address is reported instead.
  const std::string path = std::getenv("PATH");
  setenv("PATH", "/nowhere", 1);
  std::string log;
  engine::SetLog([&log](std::string_view line) { log += line; });
  auto& config = CommonMB::tables.Config_Map;
  const auto before = config;
  config = {{"APPSTORE_PAGE", "https://apple.example/app/id"},
            {"GOOGLE_PLAY_PAGE", "https://play.example/details?id="},
            {"AMAZON_PAGE", "https://amazon.example/product/"},
            {"UPDATE_PAGE", "https://quendirt.example/update?appid="},
            {"APPID", "org.quendirt"},
            {"AMAZONID", "none"}};
  const auto opened = [&](Device device, VERSION_TYPE version) {
    engine::SetRunsOn(device);
    CommonData::VERSION = version;
    log.clear();
    PlayerInfoManager::OpenAppUrl();
    return log;
  };
  EXPECT_THAT(opened(Device::kAndroid, GOOGLE_PLAY), HasSubstr("play.example/details?id=org"));
  EXPECT_THAT(opened(Device::kIphone, VERSION_APPSTORE), HasSubstr("apple.example/app/idorg"));
  EXPECT_EQ(opened(Device::kAndroid, AMAZON_STORE), "");
  config["AMAZONID"] = "B01";
  EXPECT_THAT(opened(Device::kAndroid, AMAZON_STORE), HasSubstr("amazon.example/product/B01"));
  EXPECT_EQ(opened(Device::kOther, GOOGLE_PLAY), "");
  log.clear();
  PlayerInfoManager::OpenAppUrlForJump();
  EXPECT_THAT(log, HasSubstr("update?appid=" + std::to_string(CommonMB::tables.AppID)));

  config = before;
  engine::SetRunsOn(Device::kAndroid);
  CommonData::VERSION = GOOGLE_PLAY;
  engine::SetLog({});
  setenv("PATH", path.c_str(), 1);
}

}  // namespace
