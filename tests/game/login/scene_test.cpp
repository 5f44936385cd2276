#include <filesystem>

#include "config/update/publisher.h"
#include "engine/platform/credentials.h"
#include "engine/scene/desktop.h"
#include "login/account/account.h"
#include "login/account/credential_store.h"
#include "support/at_login.h"
#include "support/mute_bus.h"

namespace {

using hands::Pass;
using hands::Tap;
using hands::TextOf;
using hands::Type;
using ::testing::HasSubstr;
using ::testing::Not;

// Offers a new version of one table; the others stay as they are in the cache.
void ServeOnly(server::UpdateServer& server, const std::string& table, const std::string& text) {
  const PublishedTable served = PublishTable(text);
  const std::string row = "\t" + table + "\t" + table + std::string(6, '\t') + served.checksum;
  server.Serve(table + ".txt", served.bytes);
  server.Serve("index_list.txt", PublishTable(std::string(8, '\t') + "\n" + row).bytes);
  server.Serve("index_list_checksum.txt", served.checksum);
}

// Fills in the panel that creates an account with an e-mail address.
void AskForAccount(const std::string& password, const std::string& again) {
  Tap("inner_account_btn");
  Pass(.5);
  Tap("account_register_btn");
  Pass(.5);
  Type("manual_account", "ann@harbour.example");
  Type("manual_pass", password);
  Type("confirm_manual_pass", again);
  Tap("create_btn");
}

TEST_F(AtLogin, ANewPlayerChoosesNameAndRuler) {
  OpenAndLoad();
  EXPECT_EQ(TextOf("server_name_label"), "North Gate, new");
  EXPECT_EQ(TextOf("version_label"), "v1.0");
  Tap("inner_startbtn");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::MUST_AGREE_TERM));
  CloseWarning();

  hands::Tap(hands::The("term_obj").Below<engine::Label>()->object());
  Tap("inner_startbtn");
  ASSERT_TRUE(UntilShown("create_char_panel")) << log;
  Pass(.5);
  const auto suggested = [] { return hands::The("char_name").Get<engine::TextField>()->text(); };
  const std::string of_a_man = suggested();
  Tap("ruler2");
  EXPECT_EQ(suggested(), of_a_man) << "another name comes only on request";
  const auto try_name = [&](const std::string& name) {
    hands::The("char_name").Get<engine::TextField>()->SetText(name);
    Tap("found_btn");
  };
  for (const auto& [name, tip] : std::vector<std::pair<std::string, int32_t>>{
           {"", MB_TEXT::NAME_IS_NULL},
           {"Ann Bell", MB_TEXT::BAD_CHAR},
           {"Vera.Holt", MB_TEXT::CHAR_NAME_DUPLICATE},
           {"あああああああああああ", MB_TEXT::NAME_TOO_LONG}}) {
    try_name(name);
    EXPECT_EQ(Warning(), Tip(tip)) << name;
    CloseWarning();
  }
  try_name("Ann");
  ASSERT_TRUE(InGame()) << log;
  EXPECT_EQ(NorthGate().Get<server::Account>().character, "Ann");
  EXPECT_EQ(NorthGate().Get<server::Account>().head, 2u);
}

TEST_F(AtLogin, ASecondStartTakesOneTap) {
  OpenAndLoad();
  FoundCity();
  const std::string account = CommonData::player_online_info.AccountName;
  const std::string credential = CommonData::player_online_info.AccountPass;
  OpenAndLoad();
  EXPECT_EQ(engine::Find("inner_account_btn"), nullptr);
  Tap("inner_startbtn");
  ASSERT_TRUE(InGame()) << log;
  EXPECT_EQ(CommonData::player_online_info.AccountName, account);

  // Whoever reads the logs or the settings can't play this city.
  std::string all = log;
  for (const auto& file : std::filesystem::recursive_directory_iterator(engine::DataFolder())) {
    if (file.is_regular_file()) all += engine::ReadFile(file.path()).value_or("");
  }
  ASSERT_THAT(all, HasSubstr(account));
  EXPECT_THAT(all, Not(HasSubstr(credential)));
  EXPECT_THAT(all, Not(HasSubstr(engine::DeviceId())));
}

TEST_F(AtLogin, ADeviceAccountOutlivesItsKeyring) {
  OpenAndLoad();
  FoundCity();
  ReplaceSavedLogin("");
  OpenAndLoad();
  Tap("inner_startbtn");
  EXPECT_TRUE(InGame()) << log;
}

TEST_F(AtLogin, ANewPlayerWaitsForNoKeyring) {
  const MuteBus bus;
  OpenAndLoad();
  EXPECT_TRUE(CredentialStore::Ready());
  FoundCity();
  Leave();
  EXPECT_NE(engine::LoadCredential(), "") << "what the keyring doesn't take goes into the file";
}

TEST_F(AtLogin, ACredentialOfAnEarlierVersionLeavesTheSettings) {
  OpenAndLoad();
  Tap("term_check_box");
  AskForAccount("secret1", "secret1");
  ASSERT_TRUE(UntilShown("create_char_panel")) << log;
  ReplaceSavedLogin("");
  engine::settings::SetText("AccountPass", PasswordCredential("secret1"));
  OpenAndLoad();
  EXPECT_FALSE(engine::settings::Has("AccountPass"));
  Tap("inner_startbtn");
  EXPECT_TRUE(UntilShown("create_char_panel"))
      << "the player had left before choosing a name" << log;
}

TEST_F(AtLogin, WithoutTheRightPasswordThereIsAnotherWay) {
  OpenAndLoad();
  AskForAccount("secret1", "secret2");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::PASS_NOT_SAME));
  CloseWarning();
  hands::The("confirm_manual_pass").Get<engine::TextField>()->SetText("secret1");
  Tap("term_check_box");
  Tap("create_btn");
  ASSERT_TRUE(UntilShown("create_char_panel")) << log;
  Pass(.5);
  Tap("found_btn");
  ASSERT_TRUE(InGame()) << log;

  // As if the password had been changed on another device.
  ReplaceSavedLogin(PasswordCredential("older"));
  OpenAndLoad();
  Tap("inner_startbtn");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::PASS_WRONG));
  CloseWarning();
  Tap("inner_account_btn");
  for (int frame = 0; frame < 30; ++frame) {  // the lower field comes into view first
    hands::Frames(1);
    EXPECT_FALSE(hands::The("account_input_pass").Get<engine::TextField>()->writing());
  }
  EXPECT_TRUE(hands::The("account_input_name").Get<engine::TextField>()->writing());
  Tap("account_login_btn");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::ACCOUNT_EMPUTY));
  Pass(.5);
  CloseWarning();
  EXPECT_TRUE(hands::The("account_input_name").Get<engine::TextField>()->writing());
  Type("account_input_name", "ann@harbour.example");
  Type("account_input_pass", "wrong");
  Tap("account_login_btn");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::PASS_WRONG));
  CloseWarning();
  hands::The("account_input_pass").Get<engine::TextField>()->SetText("secret1");
  Tap("account_login_btn");
  ASSERT_TRUE(InGame()) << log;

  // As if the folder had been copied, or the keyring stayed locked.
  ReplaceSavedLogin("");
  OpenAndLoad();
  Tap("inner_startbtn");
  ASSERT_TRUE(UntilShown("account_panel")) << log;
  Pass(.6);
  EXPECT_FALSE(Shown("PopWindow/PopWarnWin")) << "no password has been typed yet";
  ASSERT_TRUE(hands::The("account_input_pass").Get<engine::TextField>()->writing());
  Type("account_input_pass", "secret1");
  Tap("account_login_btn");
  EXPECT_TRUE(InGame()) << log;
}

TEST_F(AtLogin, TheServersStayOnTheirListUntilItIsOut) {
  OpenAndLoad();
  Tap("server");
  Pass(.5);
  engine::PressEscape();
  hands::Frames(5);
  EXPECT_TRUE(engine::Find("head1"));
  Pass(.5);
  EXPECT_FALSE(engine::Find("server_list_panel"));
}

TEST_F(AtLogin, AMistypedAccountNameFoundsNoCity) {
  OpenAndLoad();
  Tap("inner_account_btn");
  Pass(.6);
  Type("account_input_pass", "mistyped");
  for (const char* name : {"ann@harbour.example", "player7"}) {
    hands::The("account_input_name").Get<engine::TextField>()->SetText(name);
    Tap("account_login_btn");
    EXPECT_EQ(Warning(), Tip(MB_TEXT::NO_ACCOUNT)) << name;
    CloseWarning();
  }
}

TEST_F(AtLogin, AnUntickedBoxMakesNoAccountOfTheWrongKind) {
  OpenAndLoad();
  AskForAccount("secret1", "secret1");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::MUST_AGREE_TERM));
  CloseWarning();
  engine::SendMessage("LoginManager", "OpenTermWin");
  Pass(.5);
  Tap("close", "Setting/TermWin");
  EXPECT_FALSE(Shown("Setting/TermWin")) << "the terms can be read in front of the panel";
  Tap("close", "create_account_panel");
  Pass(.5);
  Tap("close", "account_panel");
  Pass(.5);
  FoundCity();
  EXPECT_THAT(CommonData::player_online_info.AccountName, ::testing::StartsWith("player"));
}

TEST_F(AtLogin, TheServerChosenFromTheListIsPlayedOn) {
  OpenAndLoad();
  Tap("server");
  Pass(.5);
  EXPECT_EQ(TextOf("server_label", "head3"), "Old Harbour, full");
  Tap("head3");
  Pass(.5);
  EXPECT_EQ(TextOf("server_name_label"), "Old Harbour, full");
  Tap("term_check_box");
  Tap("inner_startbtn");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::SERVER_IS_FULL));
  CloseWarning();
  EXPECT_EQ(engine::Find("LoadingBg"), nullptr);  // nothing is waited for

  // The account belongs to another server, which shows only when the player tries to enter.
  game->connection().real_group = 1;
  Tap("server");
  Pass(.5);
  Tap("head2");
  Pass(.5);
  Tap("inner_startbtn");
  ASSERT_TRUE(UntilShown("create_char_panel")) << log;
  Pass(.5);
  Tap("found_btn");
  ASSERT_TRUE(InGame()) << log;
  OpenAndLoad();
  EXPECT_EQ(TextOf("server_name_label"), "Ironhold");
  game->connection().login_result = 18;
  Tap("inner_startbtn");
  ASSERT_TRUE(Until([] { return CommonData::select_server.ServerID == 1; })) << log;
  EXPECT_TRUE(UntilShown("create_char_panel")) << "the player has no ruler there yet" << log;
}

TEST_F(AtLogin, AnAccountThatLivesElsewhereIsSavedOnlyOnceItIsLetIn) {
  OpenAndLoad();
  FoundCity();
  const std::string guest = engine::settings::Text("AccountName");
  OpenAndLoad();
  NorthGateDoor().login_result = 18;  // every server answers "elsewhere"
  Tap("inner_startbtn");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::LOGIN_ERR));
  CloseWarning();
  Tap("inner_account_btn");
  Pass(.6);
  Type("account_input_name", "ann@harbour.example");
  Type("account_input_pass", "mistyped");
  Tap("account_login_btn");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::LOGIN_ERR));
  EXPECT_EQ(engine::settings::Text("AccountName"), guest);
  CloseWarning();
  NorthGateDoor().real_group = 9;  // the list has no such server
  Tap("account_login_btn");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::LOGIN_ERR));
}

TEST_F(AtLogin, ANewAccountIsMadeOnTheServerThatThePlayerIsSentTo) {
  OpenAndLoad();
  static const Bytes elsewhere =
      DataConvert::StructToByte(TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T{.nRst2 = 18, .nRealGroupID9 = 2});
  LogicDeal::intercept = [](Body answer) {
    return CommonData::select_server.ServerID == 2 ? answer : Body(elsewhere);
  };
  Tap("term_check_box");
  Tap("inner_startbtn");
  EXPECT_TRUE(UntilShown("create_char_panel")) << log;
}

TEST_F(AtLogin, AFailedUpdateIsTriedAgain) {
  const std::string address = std::exchange(MBAutoUpdate::server, "http://127.0.0.1:1");
  OpenAndLoad();
  EXPECT_EQ(Warning(), Tip(MB_TEXT::NET_ERR));
  MBAutoUpdate::server = address;
  CloseWarning();
  WaitForTables();
  EXPECT_TRUE(UntilShown("inner_startbtn")) << log;
}

TEST_F(AtLogin, DamagedTablesAreReplaced) {
  OpenAndLoad();
  engine::WriteFile(folder.File("char_level_exp.txt"), "damaged");
  OpenAndLoad();
  EXPECT_TRUE(UntilShown("inner_startbtn")) << log;
}

TEST_F(AtLogin, ATableThatDoesNotLoadIsReportedOnceAndTriedAgain) {
  ServeOnly(*tables, "scout", "Level\tGold\n1\tmuch\n");
  OpenAndLoad();
  EXPECT_EQ(Warning(), Tip(MB_TEXT::LOAD_MB_ERR));
  hands::Frames(10);
  const std::string place = "table scout: line 2, column 1";
  EXPECT_NE(log.find(place), std::string::npos) << log;
  EXPECT_EQ(log.find(place), log.rfind(place));

  for (const auto& [path, bytes] : PublishTables("resources/MB/Update")) tables->Serve(path, bytes);
  CloseWarning();
  WaitForTables();
  EXPECT_TRUE(UntilShown("inner_startbtn")) << log;
}

TEST_F(AtLogin, WaitsForAServerToOpen) {
  const std::string header = "Name\tIP\tPort\tStatus\tPriority\tIsFull\tServerID\tIPv6\n";
  const auto closed = PublishTable(header + "Workshop\t127.0.0.1\t1\t\t10000\t0\t1\t::1\n");
  tables->Serve("server_list.txt", closed.bytes);
  tables->Serve("server_list_checksum.txt", closed.checksum);
  OpenAndLoad();
  EXPECT_THAT(Warning(), testing::StartsWith("No server is open"));

  for (const auto& [path, bytes] : PublishTables("resources/MB/Update")) tables->Serve(path, bytes);
  CloseWarning();
  WaitForTables();
  EXPECT_TRUE(UntilShown("inner_startbtn")) << log;
}

TEST_F(AtLogin, OldClientsAreToldToUpdate) {
  OpenAndLoad();
  const struct {
    const char *version, *notice;
    bool plays;
  } cases[] = {{"0.9", "MaintainWin", false},
               {"1.1", "RenewLittleVersionWin", true},
               {"2.0", "RenewVersionWin", false},
               {"100.0", "RenewAppWin", true}};
  for (const auto& [version, notice, plays] : cases) {
    ServeOnly(*tables, "version", "AppID\tVersion\n1\t" + std::string(version) + "\n");
    OpenAndLoad();
    EXPECT_TRUE(Shown(notice)) << version;
    EXPECT_EQ(Shown("inner_startbtn"), plays) << version;
  }
}

TEST_F(AtLogin, AServerThatIsGoneCanBeTriedAgain) {
  OpenAndLoad();
  game.reset();
  Tap("term_check_box");
  Tap("inner_startbtn");
  ASSERT_TRUE(UntilShown("NetErrWin")) << log;
  StartServer();
  Pass(.5);
  Tap("reconnect_btn");
  EXPECT_TRUE(UntilShown("create_char_panel")) << log;
}

}  // namespace
