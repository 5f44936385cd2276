// What becomes of the answers to a login, a new account and a new character.
#include "login/account/account.h"
#include "shell/scene/scene_hooks.h"
#include "support/at_login.h"

namespace {

using Login = TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T;
using Character = TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST_T;
using Account = TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T;

class LoginAnswers : public AtLogin {
 protected:
  LoginAnswers() {
    OpenAndLoad();
    // Some tips are formatted, which leaves one brace of two.
    for (auto& [number, text] : CommonMB::tables.Warn_Err_Tips_Map)
      text = "{{" + std::to_string(number) + "}}";
  }

  // Returns what the player, who waits for the answer, is told.
  template <class Answer>
  std::string Told(const Answer& answer) {
    LoadingManager::instance().ShowLoading();
    LogicDeal::DealCmdIn_Logic(DataConvert::StructToByte(answer));
    hands::Pass(.5);
    if (LoadingManager::instance().shown()) return "still waits";
    if (!Shown("PopWindow/PopWarnWin")) return "";
    const std::string told = Warning();
    CloseWarning();
    return told;
  }
};

TEST_F(LoginAnswers, SayWhatIsWrong) {
  const std::map<int32_t, std::string> login = {{0, "{{12}}"}, {2, "{{6}}"},   {3, "{{7}}"},
                                                {4, "{{8}}"},  {5, "{{8}}"},   {6, "{{12}}"},
                                                {8, "{{12}}"}, {14, "{{12}}"}, {255, "{{12}}"}};
  for (const auto& [result, told] : login) EXPECT_EQ(Told(Login{.nRst2 = result}), told) << result;

  const std::map<int32_t, std::string> character = {
      {-1, "{{4}}"}, {0, "still waits"}, {1, "{5}"},   {2, "{{4}}"}, {5, "{5}"},
      {6, "{236}"},  {7, "{236}"},       {8, "{113}"}, {9, "{{4}}"}};
  for (const auto& [result, told] : character)
    EXPECT_EQ(Told(Character{.nRst2 = result}), told) << result;

  const std::map<int32_t, std::string> account = {
      {1, "{{3}}"}, {5, "{{239}}"}, {7, "{{3}}"}, {10, "{{443}}"}, {11, "{{3}}"}};
  for (const auto& [result, told] : account)
    EXPECT_EQ(Told(Account{.nRst2 = result}), told) << result;
}

TEST_F(LoginAnswers, LeadOn) {
  for (uint8_t unknown : {0, 7, 32, 255}) LogicDeal::DealCmdIn_Logic(Bytes{unknown, 1, 2});
  EXPECT_FALSE(Shown("create_char_panel"));
  EXPECT_EQ(Told(Account{.nRst2 = 0, .szAccount4 = "ann"}), "");
  EXPECT_EQ(CommonData::player_online_info.AccountName, "ann");
  EXPECT_EQ(engine::settings::Text("AccountName"), "ann");
  EXPECT_TRUE(Shown("create_char_panel"));

  engine::SendMessage("LoginManager", "DismissCreateCharPanel");
  hands::Pass(.5);
  ASSERT_FALSE(Shown("create_char_panel"));
  EXPECT_EQ(Told(Login{.nRst2 = 12}), "");
  EXPECT_TRUE(Shown("create_char_panel"));

  LogicDeal::DealCmdIn_Logic(DataConvert::StructToByte(Login{.nRst2 = 18, .nRealGroupID9 = 2}));
  EXPECT_EQ(CommonData::select_server.ServerID, 2);
  TcpMsger::instance().Clear();  // that server knows nobody yet
}

TEST_F(LoginAnswers, EnterTheGameAtTheFirstLoginAndResumeItAtTheNext) {
  const auto log_in = [](const char* device, const char* name, const char* credential) {
    LogicDeal::DealCmdIn_Logic(DataConvert::StructToByte(
        Login{.nRst2 = 1, .szDeviceID4 = device, .szAccount6 = name, .szPass8 = credential}));
    const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
    return player.AccountName + ", " + player.AccountPass + ", " + CommonData::AccountBandMac +
           "; saved: " + engine::settings::Text("AccountName") + ", " +
           engine::settings::Text("ServerName");
  };
  EXPECT_EQ(log_in("dev", "ann", "secret"), "ann, secret, dev; saved: ann, North Gate");

  engine::build_layout = [](const std::string& layout, Object& parent) -> Object& {
    EXPECT_EQ(layout, "scenes/mainscene");
    return parent.Add("SceneManager");
  };
  hands::Frames();
  engine::build_layout = {};
  EXPECT_TRUE(engine::Find("TcpManager"));

  int resumed = 0;
  const auto before = std::exchange(scene_hooks.LoggedInAgain, [&] { ++resumed; });
  LoadingManager::instance().ShowLoading();
  EXPECT_EQ(log_in("other", "bob", "new"), "bob, secret, dev; saved: ann, North Gate");
  EXPECT_FALSE(LoadingManager::instance().shown());
  EXPECT_EQ(resumed, 1);
  scene_hooks.LoggedInAgain = before;
  Leave();
  EXPECT_EQ(engine::LoadCredential(), "secret");
}

}  // namespace
