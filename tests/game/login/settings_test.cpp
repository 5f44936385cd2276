#include <cstring>

#include "engine/platform/credentials.h"
#include "engine/platform/sound.h"
#include "engine/scene/desktop.h"
#include "login/account/account.h"
#include "login/account/modify_pass_win.h"
#include "login/account/register_account_win.h"
#include "login/relogin_manager.h"
#include "login/settings/redeem_win.h"
#include "login/settings/setting_win.h"
#include "net/game_logic.h"
#include "server/world/player.h"
#include "shell/windows/window.h"
#include "support/at_login.h"

namespace {

using hands::Pass;
using hands::Tap;
using hands::TextOf;
using hands::Type;

// A player in the game who opens its settings.
class Settings : public AtLogin {
 protected:
  Settings() {
    OpenAndLoad();
    FoundCity();
  }
  server::Player& Player() { return NorthGate().Get<server::Player>(); }
};

TEST_F(Settings, TheFirstOpeningKeepsTheVolumesAsTheyAre) {
  engine::Sound("MainSceneMusic").SetVolume(.5f);
  engine::Sound("ClickMusic").SetVolume(.75f);
  SettingWin::OpenWindow();
  Pass(.1);
  EXPECT_EQ(engine::settings::Float("setting_music_vol"), .5f);
  EXPECT_EQ(engine::settings::Float("other_music_vol"), .75f);
  EXPECT_EQ(engine::settings::Int("setting_alert_on"), 1);
}

TEST_F(Settings, AVolumeIsHeardAtOnceAndWrittenOnceWhenLetGo) {
  SettingWin::OpenWindow();
  Pass(.1);
  engine::Find("tabs")->Get<engine::Tabs>()->Select(1);
  Pass(.1);
  const engine::Object& slider = hands::The("bg_music_slider");
  const float before = engine::settings::Float("setting_music_vol");
  engine::TouchDown(0, hands::Middle(slider));
  hands::Frames();
  engine::TouchMove(0, hands::Middle(slider) + engine::Vec{40, 0});
  hands::Frames();
  const float pulled = slider.Get<Slider>()->value();
  EXPECT_GT(pulled, .6f);
  EXPECT_EQ(engine::Sound("MainSceneMusic").volume(), pulled);
  EXPECT_EQ(engine::settings::Float("setting_music_vol"), before);
  engine::TouchUp(0, hands::Middle(slider) + engine::Vec{40, 0});
  hands::Frames();
  EXPECT_EQ(engine::settings::Float("setting_music_vol"), pulled);
}

TEST_F(Settings, AVolumeStillInHandWhenTheWindowClosesIsKept) {
  SettingWin::OpenWindow();
  Pass(.1);
  engine::Find("tabs")->Get<engine::Tabs>()->Select(1);
  Pass(.1);
  const engine::Vec at = hands::Middle(hands::The("bg_music_slider"));
  engine::TouchDown(0, at);
  engine::TouchMove(0, at + engine::Vec{-40, 0});
  hands::Frames();
  engine::PressEscape();
  hands::Frames();
  engine::TouchUp(0, at);
  EXPECT_EQ(engine::settings::Float("setting_music_vol"), engine::Sound("MainSceneMusic").volume());
  EXPECT_LT(engine::Sound("MainSceneMusic").volume(), .5f);
}

TEST_F(Settings, AFormThatIsGivenUpIsNotChecked) {
  for (const auto& [window, field] : std::map<std::string, std::string>{
           {RegisterAccountWin::kPath, "account_mail"}, {ModifyPassWin::kPath, "new_pass"}}) {
    for (const bool by_key : {false, true}) {
      PelmCmn::OpenWindow(window);
      Pass(.1);
      Type(field, "ann", window);
      by_key ? engine::PressEscape() : Tap("close", window);
      Pass(.1);
      EXPECT_FALSE(engine::Find(window));
      EXPECT_EQ(engine::Find("PopWindow/PopWarnWin"), nullptr) << field;
    }
  }
}

TEST_F(Settings, HelpOpensOnTheTopicThatWasAskedFor) {
  SettingWin::OpenHelp(SettingWin::OpenHelpArena);
  SettingWin::OpenHelp(SettingWin::OpenHelpAlliance);
  Pass(.1);
  EXPECT_EQ(TextOf("help_title"), "Guild");
  SettingWin::OpenWindow();
  Pass(.1);
  EXPECT_EQ(TextOf("help_title"), "Guild");  // the open help stays until it is closed
  engine::SendMessage("Setting/SettingWin", "CloseHelpContentPanel");
  SettingWin::OpenWindow();
  Pass(.1);
  EXPECT_EQ(TextOf("help_title"), "Arena");
  engine::Find("tabs")->Get<engine::Tabs>()->Select(0);
  engine::Find("tabs")->Get<engine::Tabs>()->Select(2);
  Pass(.1);
  EXPECT_EQ(TextOf("title_label", "item03"), "Guild");
}

TEST_F(Settings, EscapeLeadsBackToWhereTheHelpWasOpened) {
  SettingWin::OpenHelp(SettingWin::OpenHelpArena);
  Pass(.1);
  Tap("topics_btn");
  Tap("item03");
  engine::PressEscape();
  Pass(.1);
  EXPECT_TRUE(hands::The("help_grid").shown());
  engine::PressEscape();
  SettingWin::OpenHelp(SettingWin::OpenHelpArena);
  Pass(.1);
  engine::PressEscape();
  Pass(.1);
  EXPECT_FALSE(engine::Find(SettingWin::kPath));
}

TEST_F(Settings, TheVipLevelIsHiddenOnceTheServerAgrees) {
  CommonData::player_online_info.ShowVip = 1;
  SettingWin::OpenWindow();
  Pass(.1);
  engine::Find("tabs")->Get<engine::Tabs>()->Select(1);
  Pass(.1);
  Tap("hide_vip_switcher");
  ASSERT_TRUE(Until([] { return CommonData::player_online_info.ShowVip == 0; })) << log;
  EXPECT_FALSE(Player().shows_vip);

  const auto* const hidden = hands::The("hide_vip_switcher").Get<engine::CheckBox>();
  ASSERT_TRUE(hidden->on());
  CommonData::player_online_info.ShowVip = 1;
  hands::The("Setting/SettingWin").Get<SettingWin>()->HideVipRst(Bytes(4, 1));
  EXPECT_FALSE(hidden->on()) << "refused, so the others still see it";
}

TEST_F(Settings, ABoundAddressLogsInFromThenOn) {
  EXPECT_FALSE(Player().bound) << "an account of the device";
  SettingWin::OpenWindow();
  Pass(.1);
  engine::SendMessage("Setting/SettingWin", "RegisterEmail");
  Pass(.1);
  const std::string window = RegisterAccountWin::kPath;
  Type("account_mail", "ann@harbour.example", window);
  Type("new_pass", "no", window);
  Type("confirm_pass", "secret1", window);
  EXPECT_EQ(Warning(), Tip(MB_TEXT::PASS_TOO_SHORT));
  CloseWarning();
  for (const char* field : {"new_pass", "confirm_pass"}) {
    EXPECT_EQ(TextOf(field, window), "") << "nobody saw what was typed under the notice";
    Type(field, "secret1", window);
  }
  engine::SendMessage(window, "RegisterMailAccount");
  // The player goes on typing while waiting.
  hands::The("account_mail", window).Get<engine::TextField>()->SetText("ann@elsewhere");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::REGISTER_MAIL_ACCOUNT_OK));
  CloseWarning();
  EXPECT_EQ(TextOf("mail_account"), "ann@harbour.example");

  PelmCmn::OpenWindow(ModifyPassWin::kPath);
  Pass(.1);
  const auto change = [&](const std::string& old) {
    const std::string form = ModifyPassWin::kPath;
    for (const auto& [field, text] : std::map<std::string, std::string>{
             {"old_pass", old}, {"new_pass", "secret2"}, {"confirm_pass", "secret2"}}) {
      hands::The(field, form).Get<engine::TextField>()->SetText(text);
    }
    engine::SendMessage(form, "ModifyPass");
    const std::string told = Warning();
    CloseWarning();
    return told;
  };
  EXPECT_EQ(change("secret"), Tip(MB_TEXT::OLD_PASS_WRONG));
  EXPECT_EQ(change("secret1"), Tip(MB_TEXT::MODIFY_PASS_OK));
  EXPECT_TRUE(Await([] { return engine::LoadCredential() == PasswordCredential("secret2"); }));

  OpenAndLoad();
  Tap("inner_startbtn");
  EXPECT_TRUE(InGame()) << log;
}

TEST_F(Settings, AnAddressIsKeptThoughItsWindowWasClosed) {
  BindMail("ann@harbour.example", "secret1");
  ASSERT_TRUE(Until([] { return CommonData::player_online_info.BindMail != 0; })) << log;
  OpenAndLoad();
  Tap("inner_startbtn");
  EXPECT_TRUE(InGame()) << log;
}

TEST_F(Settings, AnAddressWhoseReplyWasLostIsTheNewLogin) {
  PelmCmn::OpenWindow(RegisterAccountWin::kPath);
  BindMail("ann@harbour.example", "secret1");
  game->Step();  // the server gets the request, and then the line is cut
  TcpMsger::instance().Clear();
  engine::FindFirst<ReLoginManager>()->StartLogin();
  ASSERT_TRUE(UntilShown("PopWindow/PopWarnWin")) << log;
  EXPECT_EQ(Warning(), Tip(MB_TEXT::REGISTER_MAIL_ACCOUNT_OK));
  EXPECT_FALSE(engine::Find(RegisterAccountWin::kPath));
  EXPECT_TRUE(Await([] { return engine::LoadCredential() == PasswordCredential("secret1"); }));
}

TEST_F(Settings, AGiftCodeBringsItsGiftOnce) {
  const uint32_t before = Player().owned.diamonds;
  const auto redeem = [&](const std::string& code) {
    if (!engine::Find(RedeemWin::kPath)) PelmCmn::OpenWindow(RedeemWin::kPath);
    Pass(.1);
    hands::The("code_input").Get<engine::TextField>()->SetText(code);
    engine::SendMessage(RedeemWin::kPath, "ReqRedeem");
  };
  for (const auto& [code, tip] : std::vector<std::pair<std::string, int32_t>>{
           {"", MB_TEXT::REDEEM_NOT_NULL}, {"WELCOM", MB_TEXT::REDEEM_INVALID}}) {
    redeem(code);
    EXPECT_EQ(Warning(), Tip(tip));
    CloseWarning();
  }
  redeem(" welcome ");
  ASSERT_TRUE(UntilShown("PopWindow/PromptWin")) << log;
  EXPECT_EQ(engine::Find(RedeemWin::kPath), nullptr);
  EXPECT_EQ(Player().owned.diamonds, before + 100);
  redeem("WELCOME");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::REDEEM_HAS_USED));
}

TEST_F(Settings, EachRefusalHasItsTipOrNone) {
  using namespace MB_TEXT;
  const char *redeem = RedeemWin::kPath, *bind = RegisterAccountWin::kPath,
             *change = ModifyPassWin::kPath;
  const struct {
    const char* window;
    uint32_t message;
    int32_t code, tip;
  } cases[] = {{redeem, 1021, -1, REDEEM_INVALID},
               {redeem, 1021, -10, REDEEM_HAS_USED},
               {redeem, 1021, -12, REDEEM_INVALID},
               {redeem, 1021, -20, REDEEM_NUMBER_FULL},
               {redeem, 1021, -21, REDEEM_NUMBER_FULL},
               {redeem, 1021, 7, REDEEM_INVALID},
               {bind, 1002, -20, THE_MAIL_REGISTERED},
               {bind, 1002, -10, 0},
               {bind, 1002, -21, 0},
               {bind, 1002, -10003, BAD_CHAR},
               {change, 1002, -10, OLD_PASS_WRONG},
               {change, 1002, -20, 0}};
  for (const auto& [window, message, code, tip] : cases) {
    SCOPED_TRACE(std::string(window) + " " + std::to_string(code));
    PelmCmn::OpenWindow(window);
    Pass(.1);
    Bytes reply(9, 6);
    std::memcpy(&reply[1], &message, 4);
    std::memcpy(&reply[5], &code, 4);
    GameLogicMsg::DealCmdIn(reply);
    Pass(.5);
    ASSERT_EQ(Shown("PopWindow/PopWarnWin"), tip != 0);
    if (tip != 0) {
      EXPECT_EQ(Warning(), Tip(tip));
      CloseWarning();
    }
    ASSERT_TRUE(Shown(window));
    engine::SendMessage(window, "DismissPanel");
  }
}

TEST_F(Settings, TheOlderPanelsWorkToo) {
  CommonData::player_online_info.ShowVip = 1;
  Object* settings = PelmCmn::GetObjFromPrefab("SettingBakWin");
  settings->Call("RevealPanel");
  Pass(.5);
  Tap("show_vip_On");
  ASSERT_TRUE(Until([] { return CommonData::player_online_info.ShowVip == 0; })) << log;
  EXPECT_FALSE(Player().shows_vip);

  Tap("account_btn");
  Pass(.5);
  const std::string panel = "AccountManageWin";
  Type("account_mail", "ann@harbour.example", panel);
  Type("new_pass", "secret1", panel);
  Type("confirm_pass", "secret1", panel);
  Tap("register_btn");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::REGISTER_MAIL_ACCOUNT_OK));
  EXPECT_EQ(engine::settings::Text("AccountName"), "ann@harbour.example");
  EXPECT_TRUE(Await([] { return engine::LoadCredential() == PasswordCredential("secret1"); }));
  CloseWarning();

  CommonData::player_online_info.BindMail = 1;
  CommonData::AccountBandMac = "another";
  Tap("account_btn");
  Pass(.5);
  Tap("band_btn");
  EXPECT_TRUE(Until([] { return CommonData::AccountBandMac == CommonData::NowOpenUDID; })) << log;
}

// ---- lost connections

TEST_F(Settings, ALostConnectionComesBackByItself) {
  game.reset();
  ASSERT_TRUE(UntilShown("LoadingBg")) << log;
  StartServer();
  ASSERT_TRUE(Until([] { return engine::Find("LoadingBg") == nullptr; })) << log;
  EXPECT_EQ(engine::Find("NetErrWin"), nullptr);
  EXPECT_EQ(TcpMsger::instance().tcpstate, TcpSate::INCLS);
}

TEST_F(Settings, ARefusedReturnLeavesTheChoiceToThePlayer) {
  for (const auto& [result, tip] : std::vector<std::pair<int32_t, int32_t>>{
           {2, MB_TEXT::NO_ACCOUNT}, {4, MB_TEXT::PLAYER_ALREADY_ONLINE}, {12, 0}, {18, 0}}) {
    game.reset();
    ASSERT_TRUE(UntilShown("LoadingBg")) << log;
    StartServer();
    NorthGateDoor().login_result = result;
    if (tip != 0) {
      EXPECT_EQ(Warning(), Tip(tip));
      CloseWarning();
    }
    ASSERT_TRUE(UntilShown("NetErrWin")) << result << log;
    NorthGateDoor().login_result = 0;
    Pass(.5);
    Tap("reconnect_btn");
    ASSERT_TRUE(Until([] {
      return engine::Find("LoadingBg") == nullptr && engine::Find("NetErrWin") == nullptr;
    })) << log;
  }
}

}  // namespace
