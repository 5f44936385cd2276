// The guild's board, log, attacks and gifts.
#include "game/guild/in_guild.h"
#include "guild/windows/guild_comment_win.h"
#include "items/items_manager.h"
#include "server/features/attacks/war.h"
#include "server/world/fight.h"
#include "server/world/marches.h"
#include "server/world/status.h"
#include "social/chat/chat_manager.h"

namespace {

using News = AboutGuilds;
constexpr const char* kBoard = "Guild/GuildCommentWin";

TEST_F(News, AMemberWritesIsAnsweredAndDeletesOnlyTheirOwn) {
  Hold(guild_position_member);
  Visit();
  EXPECT_TRUE(Shown("comment_prompt_icon"));
  Tap("comment_btn");
  Tap("write_btn");
  Tap("send_btn");
  EXPECT_EQ(Told(), Tip(MB_TEXT::CONTENT_IS_NULL));
  sent.clear();
  Write("content_input", "Hé");
  Tap("send_btn");
  EXPECT_THAT(sent, ElementsAre(Bytes{6, 0x2c, 0x27, 0, 0, 3, 0, 0, 0, 'H', 0xc3, 0xa9},
                                Asked({GAMECMD_GET_GUILD_COMMENT, 0, 20})));
  EXPECT_EQ(Column("comment_table", "content").front(), "Hé");
  EXPECT_TRUE(hands::The("item00", kBoard).FindChild("del_icon")->shown());
  EXPECT_FALSE(hands::The("item01", kBoard).FindChild("del_icon")->shown());

  for (const bool answered : {false, true}) {
    RestartAfter(answered ? 10 : 0);
    Tap("guild_dock");
    EXPECT_EQ(Shown("comment_prompt_icon"), answered);
  }
}

TEST_F(News, ABoardReadInAnotherWorldHidesNoComment) {
  Visit();
  Tap("comment_btn");
  Tap("close", kBoard);
  EXPECT_FALSE(Shown("comment_prompt_icon"));
  server::Game& north = server.game(server::World::kNorthGate);
  north.Step(game().Now() + 60);
  const uint32_t id = server::WriteComment(north, server::kIronDawn, server::kPlayerId, "Hello");
  EXPECT_GT(id, guild().comment_max_id);
}

TEST_F(News, APlayerBannedFromMailWritesNothing) {
  server::GiveStatus(game(), STATUS_DETAIL_TYPE::BAN_MAIL, 600);
  Visit();
  Tap("comment_btn");
  Tap("write_btn");
  Write("content_input", "Hello");
  sent.clear();
  Tap("send_btn");
  EXPECT_THAT(sent, IsEmpty());
}

TEST_F(News, DeletingTheLastCommentOfAPageShowsTheOneBefore) {
  const uint64_t author = server::FindRuler(game(), "Maximiliana von Hohenwaldenburgh").id;
  while (server::OwnHall(game()).board.size() < 21)
    server::WriteComment(game(), server::kIronDawn, author, "同心协力 " + std::string(90, 'm'));
  Visit();
  Tap("comment_btn");
  Tap("next_btn", kBoard);
  EXPECT_EQ(TextOf("page_label", kBoard), "2/2");
  Tap("del_icon", "comment_table");
  EXPECT_EQ(Question(), Tip(MB_TEXT::SURE_DELETE_COMMENT));
  Agree();
  EXPECT_EQ(TextOf("page_label", kBoard), "1/1");
  EXPECT_EQ(Column("comment_table", "content").size(), 20);
}

TEST(Board, HasTenPagesAtMost) {
  for (const auto& [comments, pages] : {std::pair{0, 1}, {20, 1}, {21, 2}, {200, 10}, {201, 10}})
    EXPECT_EQ(GuildCommentWin::GetPageNum(comments), pages) << comments;
}

TEST_F(News, AnAttackIsSeenAndThenLogged) {
  const server::Ruler pip = server::FindRuler(game(), "Pip Farthing");
  server::Fight(game(), combat_type_pvp,
                server::PlayerSide(game(), {{0, 0, 1, 3, 200}}, server::Losses::kNone),
                server::RulerSide(game(), pip.id, server::Losses::kNone));
  Visit();
  EXPECT_FALSE(Shown("war_prompt_icon"));
  Skip(50);
  EXPECT_TRUE(Shown("war_prompt_icon"));
  const server::Ruler nia = server::FindRuler(game(), "Nia Sol");
  server::Occupy(game(), nia.id, {pip.id, pip.army, game().Now()});
  Settle();
  EXPECT_THAT(ChatManager::instance().AllianceChatDataList.back().szText,
              HasSubstr(FormatText("({0},{1})", nia.x, nia.y)));
  Tap("war_btn");
  guild().GetAllianceWarSitutation();
  Settle();
  const auto defenders = Column("situation_grid", "defender_label");
  ASSERT_EQ(defenders.size(), 2) << "the second list replaces the first";
  EXPECT_TRUE(Shown("help_label"));
  EXPECT_EQ(hands::The("item00", "situation_grid").Child<Sprite>("icon")->art(), "defense_icon");
  EXPECT_EQ(hands::The("item01", "situation_grid").Child<Sprite>("icon")->art(), "siege_icon");
  Tap("close", "Guild/GuildWarSituationWin");

  Skip(600);
  server::Occupy(game(), server::FindRuler(game(), defenders[0]).id, {});
  Settle();
  EXPECT_TRUE(Shown("war_prompt_icon")) << "the other one is still besieged";
  server::Occupy(game(), nia.id, {});
  Settle();
  EXPECT_FALSE(Shown("war_prompt_icon"));
  for (const bool besieged : {true, false}) {
    server::Occupy(
        game(), server::kPlayerId,
        besieged ? server::Garrison{pip.id, pip.army, game().Now()} : server::Garrison{});
    Settle();
    EXPECT_EQ(Shown("war_prompt_icon"), besieged);
  }
  Tap("war_btn");
  EXPECT_TRUE(Shown("no_situation_label"));
  Tap("close", "Guild/GuildWarSituationWin");
  Tap("event_tab");
  Tap("combat_tab");
  EXPECT_THAT(
      Column("event_grid", "content_label"),
      ElementsAre(HasSubstr(defenders[0]), "Marshal Ada won a battle against Pip Farthing."));
}

TEST_F(News, TheBadgeShowsThereIsNewsBeforeTheHallIsOpened) {
  game().Get<server::GuildLife>().gifts.clear();
  auto& applicants = server::OwnHall(game()).applicants;
  applicants.clear();
  EnterGame();
  EXPECT_FALSE(Shown("guild_badge"));
  applicants = {server::Others(game()).back()->id};
  guild().ShowApplyData(false);
  Settle();
  EXPECT_TRUE(Shown("guild_badge"));
  Tap("guild_dock");
  Tap("apply_btn");
  Tap("refuse_btn", "Apply0");
  EXPECT_FALSE(Shown("guild_badge"));
  server::GiveGuildGift(game(), server::ChiefOf(game(), server::kIronDawn).id);
  Settle();
  EXPECT_TRUE(Shown("guild_badge"));
  RestartAfter(0);
  EXPECT_TRUE(Shown("guild_badge"));
}

TEST_F(News, ApplicantsMarkTheHallOnlyForThoseWhoMayAnswerThem) {
  Hold(guild_position_chief);
  game().Get<server::GuildLife>().gifts.clear();
  EnterGame();
  EXPECT_TRUE(Shown("guild_badge"));
  for (const uint32_t post : {guild_position_member, guild_position_elder, guild_position_chief}) {
    Hear(GAMECMD_NEW_GUILD_POSITION, STC_GAMECMD_NEW_GUILD_POSITION_T{post});
    EXPECT_EQ(Shown("guild_badge"), post != guild_position_member) << post;
  }
  guild().AbdicateChief(server::FindRuler(game(), "Lena Brook").name);
  Settle();
  EXPECT_FALSE(Shown("guild_badge"));
}

TEST_F(News, AMarchOnThePlayerIsAnAttackUnlessItHelps) {
  for (const auto& [name, kind] :
       {std::pair{"Nia Sol", combat_type_assist_defender}, {"Iron Duchess", combat_type_pvp}}) {
    const uint64_t ruler = server::FindRuler(game(), name).id;
    server::SendIncoming(game(), {.combat_type = kind, .ruler = ruler, .seconds = 600});
  }
  Visit();
  EXPECT_TRUE(Shown("war_prompt_icon"));
  Tap("war_btn");
  EXPECT_THAT(Column("situation_grid", "attacker_label"), ElementsAre("Iron Duchess"));
  EXPECT_FALSE(Shown("help_label")) << "nobody but the player is under attack";
  Skip(700);
  EXPECT_FALSE(Shown("war_prompt_icon"));
}

TEST_F(News, AGiftIsOpenedOnceOrRunsOut) {
  server::GiveGuildGift(game(), server::kPlayerId);
  Visit();
  const uint32_t chests = ItemsManager::instance().GetItem(3005).nNum2;
  EXPECT_TRUE(Shown("gift_prompt_icon"));
  Tap("gift_btn");
  Tap("open_btn", "gift_grid");
  EXPECT_EQ(TextOf("got_item_name"), "Gift of the guild*1");
  Tap("got_tween");
  guild().ClaimAllianceGift(guild().gift_list.at(0).nEventID1);
  Settle();
  EXPECT_EQ(ItemsManager::instance().GetItem(3005).nNum2, chests + 1);
  ASSERT_EQ(Column("gift_grid", "time_label").size(), 1);
  EXPECT_THAT(Column("gift_grid", "time_label")[0], HasSubstr("23h59m"));

  sent.clear();
  Skip(24 * 3600);
  hands::Pass(2);
  Settle();
  EXPECT_THAT(SentNumbers(), testing::Contains(GAMECMD_GET_RECHARGE_GUILD_AWARD));
  EXPECT_EQ(TextOf("no_gift_label"), Tip(MB_TEXT::NO_ALLIANCE_GIFT));
  Tap("rule_tab");
  EXPECT_THAT(Column("rule_grid", "gem_num_label"), ElementsAre("600", "1300"));
}

TEST_F(News, WhatAGiftHeldCoversAFullList) {
  for (int i = 0; i < 6; ++i) server::GiveGuildGift(game(), server::kPlayerId);
  Visit();
  Tap("gift_btn");
  Tap("open_btn", "gift_grid");
  EXPECT_EQ(TextOf("got_item_name"), "Gift of the guild*1");
}

TEST_F(News, TheGiftSwitchShowsWhatTheServerHolds) {
  game().Get<server::GuildLife>().gifts.clear();
  Visit();
  Tap("gift_btn");
  const auto on = [] { return hands::The("alliance_gift_check").Get<CheckBox>()->on(); };
  Tap("alliance_gift_check");
  EXPECT_EQ(Question(), Tip(MB_TEXT::SURE_NOT_GIFT_ALLIANCE));
  EXPECT_TRUE(on());
  Agree();
  EXPECT_EQ(sent.back(), Wire(GAMECMD_SET_IS_RECHARGE_GUILD_AWARD).U8({0}).bytes);
  EXPECT_FALSE(on());
  server::GiveGuildGift(game(), server::kPlayerId);
  EXPECT_THAT(game().Get<server::GuildLife>().gifts, IsEmpty());

  hands::The("alliance_gift_check").Get<CheckBox>()->Set(true);  // as it is until the reply
  Hear(GAMECMD_SET_IS_RECHARGE_GUILD_AWARD, STC_GAMECMD_SET_IS_RECHARGE_GUILD_AWARD_T{-1, 1});
  EXPECT_FALSE(on());
}

}  // namespace
