// From no guild into one and out again.
#include "game/guild/in_guild.h"
#include "protocol/army.h"

namespace {

class Joining : public AboutGuilds {
 protected:
  Joining() { HaveNoGuild(); }

  void Found(const std::string& name) {
    Tap("create_tab");
    Write("guild_name_input", name);
    Tap("create_btn");
  }
  void OpenCardOf(const std::string& name) {
    Tap("search_tab");
    Write("search_name_input", name);
    Tap("search_btn");
    Tap("operate_btn", "search_guild_list_grid");
  }
};

TEST_F(Joining, PagesThroughAllGuildsAndSearches) {
  Visit();
  EXPECT_EQ(Column("guild_list_grid", "rank_label").size(), 10);
  Tap("next_btn");
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_GET_GUILD_LIST, 1, 10})));
  EXPECT_THAT(Column("guild_list_grid", "rank_label"), ElementsAre("11", "12"));
  EXPECT_EQ(TextOf("page_label"), "2/2");
  guild().OpenGuildWin();
  Settle();
  EXPECT_EQ(TextOf("page_label"), "1/2") << "opened again while it is open";

  Tap("search_tab");
  EXPECT_EQ(TextOf("search_rst_label"), "");
  Write("search_name_input", "irond");
  Tap("search_btn");
  EXPECT_THAT(Column("search_guild_list_grid", "leader_label"), ElementsAre("Vera Holt"));
  Write("search_name_input", std::string(32, 'x'));
  Tap("search_btn");
  EXPECT_EQ(TextOf("search_rst_label"), Tip(MB_TEXT::NO_FIND_GUILD));
  EXPECT_FALSE(Shown("top_bar_obj"));
  Write("search_name_input", std::string(33, 'x'));
  Tap("search_btn");
  EXPECT_EQ(Told(), Tip(MB_TEXT::GUILD_NAME_TOO_LONG));
}

TEST_F(Joining, AppliesWithdrawsAndIsAdmittedWhileAway) {
  Visit();
  OpenCardOf("Honourable");
  Tap("operate_btn", "Guild/GuildCardWin");
  EXPECT_EQ(TextOf("pop_text", "PopWindow/PromptWin"), Tip(MB_TEXT::APPLY_SUCCESS));
  EXPECT_THAT(Column("search_guild_list_grid", "opereate_label"),
              ElementsAre(Tip(MB_TEXT::APPLY_TITLE)));
  Tap("operate_btn", "search_guild_list_grid");
  EXPECT_EQ(TextOf("operate_label"), Tip(MB_TEXT::CANCEL_APPLY_GUILD));
  Tap("operate_btn", "Guild/GuildCardWin");
  Skip(60);
  EXPECT_EQ(player().AllianceID, 0);

  OpenCardOf("Стальной");
  Tap("operate_btn", "Guild/GuildCardWin");
  RestartAfter(60);
  Tap("guild_dock");
  EXPECT_EQ(TextOf("guild_name_label", "hall_obj"), "СтальнойСоюз");
  EXPECT_EQ(TextOf("member_label"), "16/35");
}

TEST_F(Joining, IsNoticedAfterALostConnectionAndSoIsAnExpulsion) {
  EnterGame();
  GoOffline();
  Hold(guild_position_member);
  LogInAgain();
  EXPECT_EQ(guild().GetGuildTechInfo(1).nLevel2, 2);
  Tap("guild_dock");
  GoOffline();
  HaveNoGuild();
  LogInAgain();
  EXPECT_FALSE(Shown(kHall));
  EXPECT_EQ(guild().GetGuildTechInfo(1).nLevel2, 0);
}

TEST_F(Joining, ANewMemberGetsTheTechnologiesAndStaysADay) {
  Visit();
  OpenCardOf("IronDawn");
  Tap("operate_btn", "Guild/GuildCardWin");
  sent.clear();
  Skip(10);
  EXPECT_THAT(SentNumbers(),
              ElementsAre(GAMECMD_GET_GUILD_TECH, GAMECMD_GET_GUILD_INFO, GAMECMD_UPLOAD_SHADOW));
  EXPECT_EQ(player().AllianceName, "IronDawn");
  EXPECT_EQ(guild().GetGuildTechInfo(1).nLevel2, 2);
  EXPECT_FALSE(Shown("Guild/GuildCreateWin")) << "it would go on saying Applied";
  EXPECT_EQ(TextOf("pop_text", "PopWindow/PromptWin"), "You are in a guild now.");

  for (const bool day_is_over : {false, true}) {
    ComeBackAfter(day_is_over ? 24 * 3600 : 0);
    Tap("guild_dock");
    Tap("event_tab");
    Tap("quit_guild_btn");
    EXPECT_EQ(Question(), Tip(MB_TEXT::SURE_QUIT_GUILD));
    sent.clear();
    Agree();
    EXPECT_EQ(Told(), day_is_over ? "" : Tip(MB_TEXT::GUILD_QUIT_AFTER24HOURS));
    EXPECT_EQ(Shown(kHall), !day_is_over);
  }
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_EXIT_GUILD, GAMECMD_UPLOAD_SHADOW));
  EXPECT_THAT(guild().guild_tech_map, IsEmpty());
}

TEST_F(Joining, SaysWhyAGuildCannotBeFounded) {
  game().Get<server::Player>().owned.gold = 9999;
  server::MutableGuild(game(), server::kIronDawn).name = "Taken";
  Visit();
  const struct {
    std::string name;
    int32_t tip;
    bool asks;
  } cases[] = {{"", MB_TEXT::BAD_CHAR, false},
               {"Two words", MB_TEXT::BAD_CHAR, false},
               {"联盟联盟联盟联盟联盟abc", MB_TEXT::GUILD_NAME_TOO_LONG, false},
               {"联盟联盟联盟联盟联盟ab", MB_TEXT::GOLD_NOT_ENOUGH, true},
               {"Taken", MB_TEXT::GUILD_NAME_DUPLICATE, true}};
  for (const auto& [name, tip, asks] : cases) {
    sent.clear();
    Found(name);
    EXPECT_EQ(Told(), Tip(tip)) << name;
    EXPECT_EQ(sent.size(), asks) << name;
  }
}

TEST_F(Joining, FoundsAGuildTakesApplicantsAndDisbandsIt) {
  Visit();
  const uint32_t gold = player().Gold;
  Found("[FF0000]Wolves");
  EXPECT_THAT(
      SentNumbers(),
      ElementsAre(GAMECMD_CREATE_GUILD, GAMECMD_GET_GUILD_MEMBER, GAMECMD_GET_GUILD_JOIN_EVENT,
                  GAMECMD_GET_GUILD_LIST, GAMECMD_GET_GUILD_INFO, GAMECMD_GET_GUILD_COMMENT_MAX_ID,
                  GAMECMD_IS_GUILD_MEMBER_IN_COMBAT, GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD));
  EXPECT_EQ(player().Gold, gold - 10000);
  EXPECT_FALSE(Shown(kDirectory));
  EXPECT_EQ(TextOf("guild_name_label", "hall_obj"), engine::EscapeMarkup("[FF0000]Wolves"));
  Tap("apply_btn");
  EXPECT_TRUE(Shown("no_apply_label"));
  Tap("close", "Guild/GuildApplyWin");
  Tap("comment_btn");
  EXPECT_TRUE(Shown("no_comment_label"));

  RestartAfter(20);
  Tap("guild_dock");
  EXPECT_TRUE(Shown("apply_prompt_icon"));
  Tap("apply_btn");
  const auto applicants = Column("apply_grid", "name_label");
  ASSERT_EQ(applicants.size(), 3);
  Tap("player", "Apply1");
  EXPECT_THAT(TextOf("char_name_label"), HasSubstr(applicants[1]));
  Tap("close", "CharInfo/PlayerSmpInfoWin");
  Tap("agree_btn", "Apply1");
  Tap("refuse_btn", "Apply0");
  EXPECT_THAT(Column("apply_grid", "name_label"), ElementsAre(applicants[2]));
  Tap("close", "Guild/GuildApplyWin");
  EXPECT_EQ(TextOf("member_label"), "2/20");

  OpenMember(applicants[1]);
  Tap("fire_btn");
  Agree();
  EXPECT_EQ(Told(), Tip(MB_TEXT::GUILD_FIRE_AFTER24HOURS));
  Tap("close", kMember);
  Tap("event_tab");
  EXPECT_THAT(Column("event_grid", "content_label"),
              ElementsAre(applicants[1] + " joined the guild.", HasSubstr("founded the guild")));
  EXPECT_FALSE(Shown("quit_guild_btn"));
  Tap("dismiss_guild_btn");
  EXPECT_EQ(Question(), Tip(MB_TEXT::SURE_DISMISS_GUILD));
  Agree();
  EXPECT_EQ(player().AllianceID, 0);
  EXPECT_EQ(server::FindRuler(game(), applicants[1]).guild, 0);
  EXPECT_EQ(server::Guilds(game()).size(), 12);
}

class Newcomer : public AboutGuilds {
 protected:
  Newcomer() : AboutGuilds(server::World::kNorthGate) {}
};

TEST_F(Newcomer, JoinsOnNorthGateGivesAndGetsAGift) {
  Visit();
  ASSERT_TRUE(Shown(kDirectory));
  const std::string name = Column("guild_list_grid", "guild_name_label").at(0);
  Tap("operate_btn", "guild_list_grid");
  Tap("operate_btn", "Guild/GuildCardWin");
  Skip(10);
  EXPECT_EQ(player().AllianceName, name);

  RestartAfter(0);
  Tap("guild_dock");
  EXPECT_EQ(TextOf("guild_name_label", "hall_obj"), name);
  EXPECT_FALSE(Shown("apply_btn"));
  EXPECT_FALSE(Shown("gift_prompt_icon"));
  const uint32_t iron = player().Iron;
  Tap("donate_btn");
  Tap("guild_level_btn");
  Tap("donate_btn", "Res01");
  EXPECT_EQ(Told(), PelmCmn::FormatTip(MB_TEXT::GUILD_DONATE_OK_NO_MEDAL, 10));
  EXPECT_NEAR(player().Iron, iron - 1000, 10) << "the mine works meanwhile";

  RestartAfter(70);
  Tap("guild_dock");
  Tap("gift_btn");
  Tap("open_btn", "gift_grid");
  EXPECT_EQ(TextOf("got_item_name"), "Gift of the guild*1");
}

}  // namespace
