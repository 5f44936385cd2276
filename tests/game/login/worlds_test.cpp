// The two worlds of the server list, and what is left of them after a mishap.
#include "login/account/account.h"
#include "server/features/city/city.h"
#include "server/world/player.h"
#include "support/at_login.h"

namespace {

class Worlds : public AtLogin {
 protected:
  Worlds() {
    onlooker.Allow("local server: cannot read");
    OpenAndLoad();
    FoundCity();
    NorthGate().Get<server::Player>().owned.diamonds = 77;
  }
  void RestartAfter(const std::function<void()>& mishap) {
    Leave();
    game.reset();
    mishap();
    StartServer();
    OpenAndLoad();
  }
  void PlayOn(const std::string& row) {
    hands::Tap("server");
    hands::Pass(.5);
    hands::Tap(row);
    hands::Pass(.5);
    hands::Tap("inner_startbtn");
  }
  void NameRuler(const std::string& name) {
    ASSERT_TRUE(UntilShown("create_char_panel")) << log;
    hands::Pass(.5);
    hands::The("char_name").Get<engine::TextField>()->SetText(name);
    hands::Tap("found_btn");
    ASSERT_TRUE(InGame()) << log;
  }
  uint32_t Diamonds() { return NorthGate().Get<server::Player>().owned.diamonds; }
};

TEST_F(Worlds, BothAreEnteredWithOneAccountAndFoundAgain) {
  OpenAndLoad();
  PlayOn("head2");
  NameRuler("Elder");
  for (const auto& [row, diamonds] : {std::pair("head1", "77"), std::pair("head2", "3460")}) {
    RestartAfter([] {});
    PlayOn(row);
    ASSERT_TRUE(InGame()) << log;
    EXPECT_TRUE(
        Until([&] { return std::to_string(CommonData::player_online_info.Diamond) == diamonds; }));
  }
  EXPECT_EQ(CommonData::player_online_info.CharName, "Elder");
  EXPECT_EQ(server::BuildingLevel(NorthGate(), 1), 1u);
}

TEST_F(Worlds, ADamagedSaveIsReportedAndPlayGoesOn) {
  RestartAfter([&] {
    engine::WriteFile(folder.File("north_gate.json"), "{\"pla");
    engine::WriteFile(folder.File("accounts.json"), "");
  });
  EXPECT_THAT(Warning(), ::testing::HasSubstr("last good save"));
  CloseWarning();
  hands::Tap("inner_startbtn");
  ASSERT_TRUE(InGame()) << log;
  EXPECT_EQ(Diamonds(), 77u);
}

TEST_F(Worlds, WithNoSaveLeftThePlayerIsLedToANewCity) {
  RestartAfter([&] {
    for (const char* file : {"north_gate.json.good", "accounts.json", "accounts.json.good"}) {
      std::filesystem::remove(folder.File(file));
    }
    engine::WriteFile(folder.File("north_gate.json"), "");
  });
  EXPECT_THAT(Warning(), ::testing::HasSubstr("start again"));
  CloseWarning();
  hands::Tap("inner_startbtn");
  NameRuler("Again");
}

// The player's account is known from the settings, the list of accounts and the cities, each of
// which may be lost.
TEST_F(Worlds, PlayLeadsToTheCityWhateverIsLostOfItsAccount) {
  constexpr const char *kDevice = "player10001", *kMail = "ann@harbour.example";
  const struct {
    const char* saved;  // in the settings; null: they are lost
    bool list_is_lost;
    const char* account;
  } cases[] = {{nullptr, false, kDevice}, {"nobody", false, kDevice},    {kDevice, true, kDevice},
               {kMail, true, kMail},      {"pl\xFFyer1", true, kDevice}, {nullptr, true, kDevice}};
  const std::string list = engine::ReadFile(folder.File("accounts.json")).value();
  for (const auto& [saved, list_is_lost, account] : cases) {
    SCOPED_TRACE(std::string(saved ? saved : "no settings") + (list_is_lost ? ", no list" : ""));
    RestartAfter([&] {
      std::filesystem::remove(folder.File("accounts.json.good"));
      engine::WriteFile(folder.File("accounts.json"), list);
      if (list_is_lost) std::filesystem::remove(folder.File("accounts.json"));
      std::filesystem::remove(folder.File("settings"));
      if (saved)
        engine::WriteFile(folder.File("settings"), "AccountName\t" + std::string(saved) + "\n");
    });
    hands::Tap("inner_startbtn");
    ASSERT_TRUE(InGame()) << log;
    EXPECT_EQ(Diamonds(), 77u);
    EXPECT_EQ(CommonData::player_online_info.AccountName, account);
  }
}

TEST_F(Worlds, APlayerWhoseAddressIsLostWithTheAccountCanBindOneAgain) {
  BindMail("ann@harbour.example", "secret1");
  ASSERT_TRUE(Until([] { return CommonData::player_online_info.BindMail != 0; })) << log;
  RestartAfter([&] {
    for (const char* file : {"settings", "accounts.json", "accounts.json.good"})
      std::filesystem::remove(folder.File(file));
  });
  hands::Tap("inner_startbtn");
  ASSERT_TRUE(InGame()) << log;
  EXPECT_EQ(Diamonds(), 77u);
  EXPECT_EQ(CommonData::player_online_info.BindMail, 0) << "there is no password to change";
}

}  // namespace
