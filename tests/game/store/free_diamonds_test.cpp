#include "config/tables/tables.h"
#include "game/store/shopper.h"
#include "store/advertising.h"
#include "store/free_gem_manager.h"
#include "store/free_gem_win.h"

namespace {

using engine::Device;
using testing::ElementsAre;

using FreeDiamonds = Shopper;
constexpr const char* kFreeGems = "FreeGem/FreeGemWin";

TEST_F(FreeDiamonds, AreGivenOnceForARating) {
  EnterGame();
  const uint32_t diamonds = me().Diamond;
  Tap("more_dock");
  sent.clear();
  Tap("FreeGemBtn");
  EXPECT_FALSE(engine::Find("item01"));
  Tap("get_btn", "item00");
  EXPECT_THAT(sent,
              ElementsAre(Bytes{6, 0xD9, 0x59, 0, 0}, Asked({GAMECMD_FETCH_FREE_DIAMOND, 2})));
  EXPECT_EQ(hands::TextOf("pop_text", kPrompt), "You received 20 diamonds.");
  EXPECT_TRUE(hands::The("empty_label", kFreeGems).shown());

  RestartAfter(1);
  FreeGemWin::OpenWindow();
  FreeGemManager::instance().ReqClaimFreeGem(2);
  Settle();
  EXPECT_FALSE(engine::Find("item00"));
  EXPECT_EQ(me().Diamond, diamonds + 20);
}

TEST_F(FreeDiamonds, DependOnDeviceStatusAndSwitches) {
  EnterGame();
  const struct {
    Device device;
    std::vector<uint32_t> switches;
    std::optional<std::pair<uint8_t, uint8_t>> status;  // of every source: is on, can be fetched
    std::string offered;
  } cases[] = {
      {Device::kAndroid, {}, {{1, 1}}, "123458"}, {Device::kIphone, {}, {{1, 1}}, "2348"},
      {Device::kOther, {}, {{1, 1}}, "12345678"}, {Device::kOther, {15, 17}, {{0, 1}}, ""},
      {Device::kOther, {15, 17}, {{1, 0}}, ""},   {Device::kOther, {17}, {}, "56"},
      {Device::kAndroid, {16}, {}, "3"},          {Device::kAndroid, {15, 17}, {}, "35"},
  };
  for (const auto& c : cases) {
    engine::SetRunsOn(c.device);
    for (const uint32_t id : {15, 16, 17})
      CommonMB::tables.CmnDefineMBInfo_Map[id].num = std::ranges::count(c.switches, id) ? 1 : 0;
    std::vector<FreeDiamondStatus> rows;
    for (uint32_t source = 1; c.status && source <= 8; ++source)
      rows.push_back({source, c.status->first, 5, c.status->second});
    Hear(GAMECMD_GET_FREE_DIAMOND_STATUS,
         STC_GAMECMD_GET_FREE_DIAMOND_STATUS_T{0, static_cast<int32_t>(rows.size())}, rows);
    std::string offered;
    for (uint32_t source = 1; source <= 8; ++source)
      if (FreeGemManager::instance().IsOffered(source)) offered += std::to_string(source);
    EXPECT_EQ(offered, c.offered) << &c - cases;
  }
}

TEST_F(FreeDiamonds, NoVideoAndNoOfferIsAvailable) {
  CommonMB::tables.CmnDefineMBInfo_Map[15].num = CommonMB::tables.CmnDefineMBInfo_Map[17].num = 1;
  EnterGame();
  FreeGemWin::OpenWindow();
  Settle();
  Tap("get_btn", "item01");
  EXPECT_EQ(hands::TextOf("pop_text", kPrompt), Tip(MB_TEXT::NO_MORE_ADCOLONY));
  Tap("get_btn", "item02");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::TAPJOY_NO_ADS));

  sent.clear();
  FBManager::UploadFBAccount(std::string(200, 'a'));
  Bytes upload{6, 0xFC, 3, 0, 0};
  upload.resize(134, 'a');
  EXPECT_THAT(sent, ElementsAre(upload));
}

}  // namespace
