#include "city/building_manager.h"
#include "city/research/technology_manager.h"
#include "engine/platform/log.h"
#include "engine/platform/notifications.h"
#include "engine/platform/settings.h"
#include "engine/platform/trace.h"
#include "game/store/shopper.h"
#include "login/account/account.h"
#include "login/settings/stored_settings.h"
#include "protocol/store.h"
#include "store/api_base.h"

namespace {

using testing::ElementsAre;

struct NativeSide : API91 {
  int32_t do_cmd(const std::string& cmd, const std::string& param) override {
    commands.push_back(FormatText("{0}:{1}", cmd, param));
    return 0;
  }
  std::vector<std::string> commands;
};

class Bridge : public Shopper {
 protected:
  Bridge() {
    engine::notifications::SetDesktop([this](const auto& note) { shown.push_back(note.text); });
    EnterGame();
    Pretend();
    StartBridge();
  }
  ~Bridge() override {
    engine::Pause(false);
    engine::notifications::SetDesktop({});
    engine::SetTrace({});
  }

  // Creates the bridge, which in play the login scene does. These tests skip that scene.
  void StartBridge() {
    if (bridge) bridge->object().Destroy();
    Object& object = engine::Canvas().Add("91Manager");
    bridge = static_cast<NativeSide*>(
        &object.Attach(std::make_unique<NativeSide>(), engine::FindClass(typeid(API91))));
    hands::Frames();
  }
  static void Build(uint64_t event, uint32_t kind, int64_t seconds) {
    BuildingManager::BuildingTeMap[event] = {{.nType7 = kind}, EndAfter(seconds)};
  }
  std::vector<std::string> ShownWithin(double seconds) {
    Skip(seconds);
    hands::Frames();
    return std::exchange(shown, {});
  }

  NativeSide* bridge = nullptr;
  std::vector<std::string> shown;
};

TEST_F(Bridge, RemindsOfTheFirstWorkThatEndsWhileTheGameIsAway) {
  Build(1, 2, 1200);
  Build(2, 1, 600);
  Build(3, 3, 300);
  TechnologyManager::instance().ResearchingTechMap = {{4, {{}, EndAfter(1800)}},
                                                      {5, {{}, EndAfter(900)}}};
  engine::Pause(true);
  EXPECT_THAT(engine::settings::Text("PlayerNotificationID"),
              testing::MatchesRegex("(,[0-9]+){7}"));
  BuildingManager::BuildingTeMap.clear();
  TechnologyManager::instance().ResearchingTechMap.clear();
  EXPECT_THAT(ShownWithin(590), ElementsAre());
  EXPECT_THAT(ShownWithin(20), ElementsAre(Tip(MB_TEXT::ALERT_MSG_BUILDING_IS_READY)));
  EXPECT_THAT(ShownWithin(300), ElementsAre(Tip(MB_TEXT::ALERT_MSG_TECH_IS_READY)));
  EXPECT_THAT(ShownWithin(3000), ElementsAre());

  engine::Pause(false);
  EXPECT_FALSE(engine::settings::Has("PlayerNotificationID"));
  EXPECT_THAT(ShownWithin(90000), ElementsAre());
}

TEST_F(Bridge, IsSilentWhenSwitchedOffEvenAtTheNextStart) {
  StoreAlert(false);
  engine::Pause(true);
  EXPECT_FALSE(engine::settings::Has("PlayerNotificationID"));
  engine::settings::SetText("PlayerNotificationID", ",,x,99999999999999");
  StartBridge();
  engine::Pause(true);
  EXPECT_FALSE(engine::settings::Has("PlayerNotificationID"));
  StoreAlert(true);
  engine::Pause(true);
  EXPECT_TRUE(engine::settings::Has("PlayerNotificationID"));
}

TEST_F(Bridge, SendsAnIphoneItsRemindersAsCommands) {
  engine::SetRunsOn(engine::Device::kIphone);
  StartBridge();
  Build(1, 1, 0);  // already over, but it hides the later one
  Build(2, 1, 600);
  engine::Pause(true);
  engine::Pause(false);
  BuildingManager::BuildingTeMap.clear();
  const auto alert = [](int seconds, int tip) {
    return FormatText("alert:{0} {1}", seconds, Tip(tip));
  };
  EXPECT_THAT(bridge->commands,
              ElementsAre("alertaction:Play",
                          "registernotification:", alert(86400, MB_TEXT::ALERT_MSG_1DAY_NO_SEE),
                          alert(172800, MB_TEXT::ALERT_MSG_2DAY_NO_SEE),
                          alert(259200, MB_TEXT::ALERT_MSG_7DAY_NO_SEE),
                          alert(604800, MB_TEXT::ALERT_MSG_7DAY_NO_SEE),
                          alert(864000, MB_TEXT::ALERT_MSG_7DAY_NO_SEE), "cancelalert:"));
}

TEST_F(Bridge, TakesCallbacksAndWritesNoSecretDown) {
  std::string written;
  const auto write = [&](std::string_view line) { written.append(line) += '\n'; };
  engine::SetLog(write);
  engine::SetTrace(write);
  bridge->CallbackFromPlugin("Login_OK bob");
  EXPECT_FALSE(bridge->m_bLogin);
  bridge->CallbackFromPlugin("Login_OK bob 7 my secret words");
  EXPECT_EQ(me().AccountName, "bob");
  EXPECT_EQ(me().AccountPass, "my secret words");
  bridge->CallbackFromPlugin("uuid secret-device");
  EXPECT_EQ(CommonData::NowOpenUDID, "secret-device");
  bridge->CallbackFromPlugin("uuid null");
  EXPECT_EQ(CommonData::NowOpenUDID, "");
  bridge->CallbackFromPlugin("Login_ok bob 7 secret");
  engine::SetLog({});
  engine::SetTrace({});
  EXPECT_THAT(written, testing::HasSubstr("unknown rst:Login_ok\n"));
  EXPECT_THAT(written, testing::Not(testing::HasSubstr("secret")));

  sent.clear();
  bridge->CallbackFromPlugin("buy_rst a b");
  bridge->OpenChargeMoneyWin(100);
  ASSERT_THAT(SentNumbers(), ElementsAre(1014, 68));
  EXPECT_EQ(Bytes(sent[0].begin() + 9, sent[0].end()), (Bytes{3, 0, 0, 0, 'a', ' ', 'b'}));
  const std::string serial(36, 's');
  bridge->cbGetPaySerial(DataConvert::StructToByte(STC_GAMECMD_GET_PAY_SERIAL_T{0, serial}));
  bridge->CallbackFromPlugin("Logout_OK");
  EXPECT_THAT(bridge->commands, ElementsAre(FormatText("buy:100 1000001 {0}", serial), "login:"));
}

}  // namespace
