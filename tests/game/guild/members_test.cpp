// The guild's window, and what each post may do in it.
#include "game/guild/in_guild.h"
#include "items/items_manager.h"
#include "modes/guild_instance/guild_instance_manager.h"
#include "player/player_info_manager.h"
#include "protocol/use_item.h"
#include "server/world/bag.h"

namespace {

using Members = AboutGuilds;

TEST_F(Members, EachTabShowsThePageThatItsLabelNames) {
  Visit();
  EXPECT_EQ(TextOf("leader_label", "hall_obj"), "Vera Holt");
  EXPECT_EQ(TextOf("member_label"), "24/40");
  Tap("member_tab");
  EXPECT_EQ(Column("member_grid", "name_label").front(), "Vera Holt");
  for (int i = 0; i < 3; i++) Tap("next_btn");
  EXPECT_EQ(TextOf("page_label"), "3/3");
  EXPECT_EQ(Column("member_grid", "name_label").size(), 4);

  Tap("guild_list_tab");
  EXPECT_EQ(TextOf("page_label"), "1/2");
  Tap("next_btn");
  sent.clear();
  Tap("event_tab");
  Tap("next_btn");
  EXPECT_EQ(TextOf("page_label"), "2/3");
  Tap("challenge_tab");
  EXPECT_EQ(TextOf("page_label"), "1/1");
  EXPECT_TRUE(Shown("no_event_label"));
  Tap("combat_tab");
  Tap("donate_tab");
  Tap("other_tab");
  const auto events = [](uint8_t kinds, uint8_t page) {
    return Bytes{6, 0x27, 0x27, 0, 0, kinds, 0, 0, 0, page, 0, 0, 0, 10, 0, 0, 0};
  };
  EXPECT_THAT(sent, ElementsAre(events(15, 0), events(15, 1), events(4, 0), events(2, 0),
                                events(1, 0), events(8, 0)));

  Tap("guild_list_tab");
  EXPECT_EQ(TextOf("page_label"), "1/2");
  EXPECT_EQ(Column("guild_list_grid", "rank_label").front(), "1");
  Tap("operate_btn", "guild_list_grid");
  EXPECT_FALSE(hands::The("Guild/GuildCardWin").FindChild("operate_btn")->shown());
}

TEST_F(Members, ThePostDecidesWhatIsOffered) {
  const struct {
    uint32_t post;
    const char* card;
    bool admits, edits, expels, saves;
  } cases[] = {{4, "Lena Brook", false, false, false, false},
               {3, "Lena Brook", true, false, false, false},
               {2, "Lena Brook", true, true, true, false},
               {2, "Captain Brandt", true, true, false, false},
               {1, "Captain Brandt", true, true, true, true},
               {1, "Marshal Ada", true, true, false, false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(std::to_string(each.post) + " " + each.card);
    if (game().Get<server::Player>().post != each.post) Hold(each.post);
    Visit();
    EXPECT_EQ(Shown("apply_btn"), each.admits);
    EXPECT_EQ(Shown("modify_intro_btn"), each.edits);
    OpenMember(each.card);
    EXPECT_EQ(hands::The("fire_btn").Get<Button>()->enabled(), each.expels);
    EXPECT_EQ(Shown("save_btn"), each.saves);
    Tap("chief_tab");
    EXPECT_EQ(hands::The("chief_tab").Get<CheckBox>()->on(), each.post == 1);
  }
  Visit();
  Tap("guild_list_tab");
  Tap("operate_btn", "guild_list_grid");
  EXPECT_FALSE(Shown("mail_btn")) << "the player leads this guild";
}

TEST_F(Members, AnEldersCardNamesThePost) {
  Visit();
  for (const auto& [name, elder] : {std::pair{"Old Marek", true}, {"Lena Brook", false}}) {
    OpenMember(name);
    EXPECT_EQ(Shown("elder_label"), elder) << name;
    Tap("close", kMember);
  }
}

TEST_F(Members, ANewNameOfTheGuildIsShownAndLogged) {
  Hold(guild_position_chief);
  server::PutItems(game(), std::vector<ItemUnit>{{ItemExcelID::MODIFY_GUILD_NAME, 1}});
  EnterGame();
  ItemsManager::instance().UseModifyNameItem(CTS_GAMECMD_CHANGE_NAME_T::type_guild_name, "Dusk");
  Told();
  Tap("guild_dock");
  EXPECT_EQ(TextOf("guild_name_label", "hall_obj"), "Dusk");
  Tap("event_tab");
  EXPECT_EQ(Column("event_grid", "content_label").at(0), "The guild is called Dusk now.");
}

TEST_F(Members, TheServerChecksRightsItself) {
  Hold(guild_position_member);
  Visit();
  const server::Ruler lena = server::FindRuler(game(), "Lena Brook");
  const server::Hall before = server::OwnHall(game());
  guild().FireFromGuild(lena.id);
  guild().SetPost(lena.id, 2);
  guild().AbdicateChief(lena.name);
  guild().AgreeJoinGuild(before.applicants.at(0));
  guild().RefuseJoinGuild(before.applicants.at(1));
  guild().SaveGuildIntro("Mine");
  guild().DeleteComment(before.board.at(0).id);
  guild().SureDismissGuild();
  Settle();
  EXPECT_EQ(server::ToJson(server::OwnHall(game())), server::ToJson(before));
}

TEST_F(Members, TheChiefGivesPostsAndHandsOver) {
  Hold(guild_position_chief);
  Visit();
  for (const char* name : {"Lena Brook", "Θεόδωρος"}) {
    OpenMember(name);
    Tap("deputy_tab");
    Tap("save_btn");
    EXPECT_EQ(Question(), Tip(MB_TEXT::SURE_SET_GUILD_POST));
    Agree();
  }
  EXPECT_EQ(Told(), Tip(MB_TEXT::GUILD_POST_IS_FULL)) << "a guild of level 5 has two deputies";
  EXPECT_EQ(server::FindRuler(game(), "Lena Brook").post, 2);
  sent.clear();
  Tap("member_tab", kMember);
  Tap("save_btn");
  Agree();
  EXPECT_THAT(sent, IsEmpty()) << "the member has that post already";
  EXPECT_FALSE(Shown(kMember));

  OpenMember("Maximiliana von Hohenwaldenburgh");
  Tap("chief_tab");
  Tap("save_btn");
  EXPECT_EQ(Question(), Tip(MB_TEXT::SURE_ABDICATE_CHIEF));
  Agree();
  EXPECT_FALSE(Shown(kHall));
  Tap("guild_dock");
  EXPECT_EQ(TextOf("leader_label", "hall_obj"), "Maximiliana von Hohenwaldenburgh");
  EXPECT_FALSE(Shown("apply_btn"));
}

TEST_F(Members, ExpellingTheLastOfAPageTurnsBack) {
  Hold(guild_position_chief);
  for (const char* name : {"Lena Brook", "Θεόδωρος", "Old Marek"})
    server::SetGuild(game(), server::FindRuler(game(), name).id, 0);
  Visit();
  Tap("member_tab");
  Tap("next_btn");
  Tap("next_btn");
  Tap("item00", "member_grid");
  Tap("fire_btn");
  EXPECT_EQ(Question(), Tip(MB_TEXT::SURE_FIRE_MEMBER));
  Agree();
  EXPECT_EQ(TextOf("page_label"), "2/2");
  EXPECT_EQ(Column("member_grid", "name_label").size(), 10);
  EXPECT_EQ(guild().my_guild_info.nMemberNum10, 20);
}

TEST_F(Members, ADeputyWhoExpelsThreeIsExpelledToo) {
  Visit();
  for (const char* name : {"Lena Brook", "Θεόδωρος", "Old Marek"}) {
    ASSERT_TRUE(Shown(kHall));
    guild().FireFromGuild(server::FindRuler(game(), name).id);
    Settle();
    Skip(10);
  }
  EXPECT_FALSE(Shown(kHall));
  EXPECT_EQ(player().AllianceName, "");
}

TEST_F(Members, AnExpulsionShutsTheHallAndLeavesTheOtherWindowsWithoutEffect) {
  Visit();
  for (const char* name : {"Lena Brook", "Θεόδωρος", "Old Marek"}) {
    guild().FireFromGuild(server::FindRuler(game(), name).id);
    Settle();
  }
  for (const char* tile : {"instance_btn", "comment_btn", "apply_btn", "donate_btn"}) {
    hands::The(tile, kHall).Get<Button>()->Tap();
    Settle();
  }
  Tap("tech_donate_btn", "Tech00");
  Skip(10);
  ASSERT_EQ(player().AllianceID, 0);
  EXPECT_FALSE(Shown(kHall));

  onlooker.Allow("sub_msg-1");  // the fault that a refused donation causes
  const auto owned = [&] { return std::pair(player().Diamond, player().Gold); };
  const auto before = owned();
  EXPECT_EQ(TextOf("aim_label"), Tip(MB_TEXT::YOU_NOT_IN_GUILD));
  for (const char* button : {"donate_btn", "diamond_donate_btn"}) Tap(button, "Res04");
  Tap("back_btn");
  EXPECT_EQ(TextOf("guild_name_label"), Tip(MB_TEXT::YOU_NOT_IN_GUILD));
  Tap("close", "Guild/GuildDonateWin");
  Tap("agree_btn", "Apply0");
  Tap("close", "Guild/GuildApplyWin");
  EXPECT_FALSE(Shown("del_icon"));
  Tap("close", "Guild/GuildCommentWin");
  GuildInstanceManager::instance().AddChallengeTry();
  GuildInstanceManager::instance().GetReward(3);
  Settle();
  EXPECT_EQ(owned(), before);
  Tap("close", "Guild/GuildInstanceScene");
  Tap("guild_dock");
  EXPECT_TRUE(Shown("Guild/GuildCreateWin"));
}

TEST_F(Members, TheIntroductionIsCountedInUtf16) {
  Visit();
  Tap("modify_intro_btn");
  EXPECT_THAT(TextOf("content_input"), HasSubstr("We rise early"));
  std::string longest;
  for (int i = 0; i < 1022; i++) longest += "é";
  for (const auto& [text, tip] : {std::pair{std::string(), MB_TEXT::CONTENT_IS_NULL},
                                  {longest + "x😀", MB_TEXT::CONTENT_TOO_LONG}}) {
    Write("content_input", text);
    Tap("save_btn");
    EXPECT_EQ(Told(), Tip(tip));
  }
  EXPECT_THAT(sent, IsEmpty());
  Write("content_input", longest + "😀");
  Tap("save_btn");
  EXPECT_EQ(sent.at(0).size(), 9 + 2048);
  EXPECT_EQ(TextOf("intro_label"), longest + "😀");
  EXPECT_EQ(server::GetGuild(game(), server::kIronDawn).intro, longest + "😀");
}

TEST_F(Members, APlayersCardLeadsToTheirGuild) {
  EnterGame();
  PlayerInfoManager::instance().OpenPlayerCardWin(server::FindRuler(game(), "钢铁将军").id, true);
  Settle();
  Tap("guild_info_btn");
  EXPECT_EQ(TextOf("guild_name_label", "Guild/GuildCardWin"), "铁血联盟");
}

TEST_F(Members, AreListedByPostThenGiftsThenAbsence) {
  Visit();
  Tap("member_tab");
  const auto member = [](const char* name, uint32_t post, uint32_t given, uint32_t away) {
    return GuildMemberUnit{7, name, post, given, 1, away, 0};
  };
  Hear(GAMECMD_GET_GUILD_MEMBER, STC_GAMECMD_GET_GUILD_MEMBER_T{0, 9},
       std::vector{member("i", 4, 99, 2592001), member("h", 4, 0, 2592000), member("d", 4, 5, 0),
                   member("g", 4, 0, 604801), member("f", 4, 70, 604800), member("e", 4, 50, 86401),
                   member("c", 4, 9, 86400), member("a", 1, 0, 1u << 31), member("b", 2, 0, 0)});
  Settle();
  EXPECT_THAT(Column("member_grid", "name_label"),
              ElementsAre("a", "b", "c", "d", "e", "f", "g", "h", "i"));
  EXPECT_THAT(Column("member_grid", "login_label"),
              ElementsAre(Tip(MB_TEXT::HOURS_24), Tip(MB_TEXT::HOURS_24), Tip(MB_TEXT::HOURS_24),
                          Tip(MB_TEXT::HOURS_24), "1d ago", "7d ago", Tip(MB_TEXT::ONE_WEEK_AGO),
                          Tip(MB_TEXT::ONE_WEEK_AGO), Tip(MB_TEXT::ONE_MONTH_AGO)));
}

TEST_F(Members, ThePlayersOwnMailToTheGuildOffersAReply) {
  Hold(guild_position_chief);
  Visit();
  Tap("guild_mail_btn");
  hands::Type("content_input", "Hello all");
  Tap("send_btn");
  Tap("close", kHall);
  Tap("mail_dock");
  Tap("item00", "personal_msg_grid");
  EXPECT_TRUE(Shown("delete_obj") && Shown("reply_obj") && Shown("add_friend_obj"));
}

}  // namespace
