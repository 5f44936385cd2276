#include "config/guild_rules.h"
#include "config/labels.h"
#include "game/guild/in_guild.h"
#include "protocol/army.h"
#include "server/world/fight.h"

namespace {

class Donations : public AboutGuilds {
 protected:
  void OpenDonations() {
    Visit();
    Tap("donate_btn");
    sent.clear();
  }
  static bool Offers(const std::string& button, const std::string& row) {
    return hands::The(button, row).Get<Button>()->enabled();
  }
  float AttackInAFight() {
    return server::PlayerSide(game(), {{0, 0, 1, 1, 10}}, server::Losses::kNone).army.at(0).fAtk5;
  }
};

TEST_F(Donations, RaiseATechnologyThatCountsInAFight) {
  OpenDonations();
  const float attack = AttackInAFight();
  const uint32_t oil = player().Oil;
  EXPECT_EQ(TextOf("tech_dev_label", "Tech00"), "2990/3000");
  Tap("tech_intro_btn", "Tech00");
  EXPECT_EQ(TextOf("dev_need_label"), "10 more development needed");
  hands::TapAt({20, 20});
  Settle();
  Tap("tech_donate_btn", "Tech00");
  Tap("donate_btn", "Res02");
  EXPECT_THAT(sent, ElementsAre(Bytes{6, 0x26, 0x27, 0, 0, 2, 0, 0, 0, 1, 0, 0, 0, 0},
                                Asked({GAMECMD_UPLOAD_SHADOW})));
  EXPECT_EQ(Told(), PelmCmn::FormatTip(MB_TEXT::GUILD_DONATE_OK_NO_MEDAL, 10));
  EXPECT_EQ(player().Oil, oil - 1000);
  EXPECT_GT(AttackInAFight(), attack);

  Tap("donate_btn", "Res02");
  EXPECT_EQ(Told(), Tip(MB_TEXT::GUILD_TECH_LIMIT_LEVEL))
      << "the next level needs a guild of a higher level";
  EXPECT_EQ(player().Oil, oil - 1000);
  Tap("back_btn");
  EXPECT_EQ(TextOf("tech_label", "Tech00"), "Attack Lv.3");

  Tap("close", "Guild/GuildDonateWin");
  Tap("member_tab", kHall);
  const auto names = Column("member_grid", "name_label");
  const auto own = std::ranges::find(names, player().CharName) - names.begin();
  EXPECT_EQ(Column("member_grid", "dev_label").at(own), "10");
}

TEST_F(Donations, TakeTheirStepsDayByDayAndEarnAPost) {
  Hold(guild_position_member);
  server::OwnHall(game());
  server::MutableGuild(game(), server::kIronDawn).development = 21900;
  game().Get<server::Player>().owned.iron = 1000;
  game().Get<server::Player>().owned.silicon = 999;
  OpenDonations();
  const uint32_t diamonds = player().Diamond, medals = PelmCmn::GetMedalNum();
  Tap("rules_btn");
  EXPECT_THAT(TextOf("desc_label", "Guild/DonationIntroWin"),
              HasSubstr("1: +10 development\nDonation 2: +15 development, medals +1\n"));
  hands::TapAt({20, 20});
  Settle();
  Tap("guild_level_btn");
  EXPECT_TRUE(Offers("donate_btn", "Res01"));
  EXPECT_FALSE(Offers("donate_btn", "Res03"));
  EXPECT_EQ(TextOf("need_label", "Res03"), "[FF0000]999[-]/1K");

  std::string thanks;
  for (int step = 0; step < 5; step++) {
    Tap("diamond_donate_btn", "Res03");
    thanks = Told();
  }
  EXPECT_EQ(sent.at(0), Wire(GAMECMD_GUILD_DONATE).U32({3}).U8({1}).bytes);
  EXPECT_EQ(thanks, PelmCmn::FormatTip(MB_TEXT::GUILD_DONATE_OK, 50, 5));
  EXPECT_EQ(player().Diamond, diamonds - 37);
  EXPECT_EQ(PelmCmn::GetMedalNum(), medals + 11);
  EXPECT_EQ(TextOf("need_label", "Res03"), Tip(MB_TEXT::GUILD_DONATE_FULL));
  EXPECT_FALSE(Offers("diamond_donate_btn", "Res03"));
  Tap("back_btn");
  EXPECT_EQ(TextOf("guild_name_label", "Guild/GuildDonateWin"), "IronDawn Lv.6");
  EXPECT_EQ(TextOf("guild_exp_label"), "25/45000");
  Tap("close", "Guild/GuildDonateWin");
  Skip(10);
  EXPECT_TRUE(Shown("apply_btn")) << "the chief made the player a deputy";

  for (const uint32_t times : {5, 0}) {
    RestartAfter(times == 0 ? 24 * 3600 : 0);
    EXPECT_EQ(guild().guild_donation_map.at(3).nTimes2, times);
  }
}

TEST_F(Donations, ATapThatClosesTheThanksGivesNothing) {
  OpenDonations();
  Tap("guild_level_btn");
  const engine::Vec donate = hands::Middle(hands::The("donate_btn", "Res01"));
  hands::TapAt(donate);
  HearAll();
  hands::TapAgainAt(donate);
  Settle();
  EXPECT_TRUE(Shown("pop_text")) << "nobody has read it";
  hands::TapAt(donate);
  Settle();
  EXPECT_FALSE(Shown("pop_text"));
  EXPECT_EQ(std::ranges::count(SentNumbers(), GAMECMD_GUILD_DONATE), 1);
}

TEST_F(Donations, EndAtTheTopLevel) {
  server::MutableGuild(game(), server::kIronDawn).level = 10;
  server::OwnHall(game()).techs[1] = {5, 7};
  OpenDonations();
  Tap("guild_intro_btn");
  EXPECT_EQ(TextOf("dev_need_label"), "Highest level");
  hands::TapAt({20, 20});
  Settle();
  EXPECT_EQ(TextOf("tech_dev_label", "Tech00"), "Highest level");
  Tap("guild_level_btn");
  Tap("donate_btn", "Res01");
  EXPECT_EQ(Told(), Tip(MB_TEXT::ALLIANCE_TOP_LEVEL));
  Tap("back_btn");
  Tap("tech_donate_btn", "Tech00");
  Tap("donate_btn", "Res01");
  EXPECT_EQ(Told(), Tip(MB_TEXT::GUILD_TECH_LIMIT_LEVEL));
}

TEST_F(Donations, TechnologiesThatDoNotFitTheirReplyAreIgnored) {
  EnterGame();
  const auto hear = [&](uint32_t techs, size_t bytes) {
    Hear(GAMECMD_GET_GUILD_TECH,
         STC_GAMECMD_GET_GUILD_TECH_T{
             .nGuildLevel2 = 8, .nGuildDev3 = 77, .nGuildTechUnitNum4 = techs},
         Bytes(bytes));
    return guild().guild_tech_map.size();
  };
  EXPECT_EQ(hear(1, 13), 6);
  EXPECT_EQ(hear(0x40000001, 12), 6) << "12 bytes only where 32 bits wrap";
  EXPECT_EQ(guild().my_guild_info.nLevel12, 8);
  EXPECT_EQ(hear(0, 0), 0);
}

TEST(Medals, AreTheNumberAfterTheOnlyStar) {
  for (const auto& [text, medals] : {std::pair{"8000*5", 5},
                                     {"", 0},
                                     {"8000", 0},
                                     {"8000*5*1", 0},
                                     {"8000*x", 0},
                                     {"8000*99999999999", 0}})
    EXPECT_EQ(MedalsOf({.RewardItem = text}), medals) << text;
}

}  // namespace
