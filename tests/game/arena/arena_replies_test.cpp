// Replies and requests that client and server do not send each other in ordinary play.
#include "game/arena/in_arena.h"

namespace {

Bytes LadderRow(int64_t rank, const std::string& name) {
  return Wire().U32({rank, 77, 1}).Name(name).U32({31, 2, 1500}).bytes;
}

// Rank 7, 3 of 9 tries left, 2 bought, 65 of 600 seconds to wait, double points.
Wire Standing(int64_t opponents, uint8_t event_open) {
  return Wire(GAMECMD_GET_ARENA_INFO)
      .U32({0, 7, 9, 3, 2, 65, 600})
      .U8({event_open})
      .U32({2, opponents});
}

TEST_F(InArena, TheStandingIsReadByteForByteAndKeptWhenTheNextOneIsCutShort) {
  StandAt(100);
  EnterArena();
  const std::string longest(32, 'W');
  Hear(Standing(2, 1).Add(LadderRow(5, longest)).Add(LadderRow(6, "Ada")));
  Settle();
  EXPECT_THAT(RowsOf("challenge_grid"),
              ElementsAre("5|" + longest + "|Lv.|31|Attack", "6|Ada|Lv.|31|Attack"));
  EXPECT_EQ(arena().arena_list[1].nAccountID2, 0x10000004Du);
  EXPECT_EQ(TextOf("my_rank_label"), "7");
  EXPECT_EQ(TextOf("my_point_label"), "80 points per hour");
  EXPECT_THAT(TextOf("cd_label"), testing::MatchesRegex("CD: 1m[45]s \\(3\\)"));
  EXPECT_EQ(arena().challenge_cd, 600u);
  EXPECT_EQ(arena().buy_challenge_times, 2u);

  EXPECT_ANY_THROW(Hear(Standing(2, 0).Add(LadderRow(1, "Alone"))));
  EXPECT_EQ(arena().arena_list.size(), 2u);
  EXPECT_EQ(arena().event_open, 1);

  arena().AccCDRst(60);
  EXPECT_NEAR(arena().challenge_left_time, 4, 1);

  Hear(Standing(0, 0));
  Settle();
  EXPECT_EQ(hands::The("challenge_obj").Child<Label>("my_point_label")->text(), "");
  Tap("rank_tab");
  Hear(Wire(GAMECMD_GET_ARENA_LIST).U32({0, 1, 1}).Add(LadderRow(4, "Ada")));
  EXPECT_THAT(RowsOf("rank_grid"), ElementsAre("4|Ada|31|1.5K|--"));
}

TEST_F(InArena, APlayerWithADefenceIsNeverToldToSetOne) {
  StandAt(100);
  EnterArena();
  Tap("rank_tab");
  arena().upload_troops = false;  // as if the first reply had never come
  Tap("challenge_tab");
  EXPECT_EQ(TextOf("my_rank_label"), "100");

  // This opens the defence tab, whose reply has the defence.
  Hear(GAMECMD_GET_ARENA_INFO, -1, Bytes(33));
  Settle();
  EXPECT_TRUE(engine::Find("mirror_obj"));
  Tap("challenge_tab");
  EXPECT_EQ(TextOf("my_rank_label"), "100");
  EXPECT_FALSE(engine::Find("pop_text"));
}

TEST_F(InArena, TheDefenceShowsOnlyTroopsThatHaveAPlace) {
  StandAt(100);
  EnterArena();
  Tap("deploy_tab");
  Hear(Wire(GAMECMD_GET_ARENA_ARMY_DEPLOY)
           .U32({0, 3, /**/ 1, 2, 1, 4, 70, /**/ 0, 0, 0, 0, 9, /**/ 0, 3, 1, 4, 5}));
  EXPECT_THAT(Places("mirror_obj"), ElementsAre(testing::StartsWith("5: 70 ")));
  Hear(Wire(GAMECMD_GET_ARENA_ARMY_DEPLOY).U32({-1, 0}));
  EXPECT_THAT(Places("mirror_obj"), IsEmpty());
}

TEST_F(InArena, OnlyTwoRefusalsSayAnythingAndNoneChangesAnything) {
  StandAt(100);
  EnterArena();
  Tap("deploy_tab");
  Tap("deploy_btn");
  const uint32_t diamonds = CommonData::player_online_info.Diamond;
  sent.clear();
  for (const int32_t code : {-1, -2, -4}) Hear(GAMECMD_UPLOAD_ARENA, code);
  for (const int32_t code : {-1, -2, -11}) Hear(Wire(GAMECMD_BUY_ARENA_FIGHT).U32({code, 10}));
  Settle();
  EXPECT_FALSE(engine::Find("pop_text"));
  EXPECT_THAT(sent, IsEmpty());
  Hear(GAMECMD_UPLOAD_ARENA, -3);
  Settle();
  EXPECT_EQ(Told(), "Choose your troops first.");
  EXPECT_TRUE(engine::Find("save_btn"));
  Hear(Wire(GAMECMD_BUY_ARENA_FIGHT).U32({-10, 10}));
  Settle();
  EXPECT_THAT(Told(), testing::HasSubstr("diamonds"));
  EXPECT_EQ(CommonData::player_online_info.Diamond, diamonds);
}

TEST_F(InArena, TheLogTakesRowsOfAnyLengthButOnlyWholeReplies) {
  StandAt(100);
  EnterArena();
  Tap("log_btn");
  const Wire list = Wire(GAMECMD_GET_ARENA_COMBAT_LOG_ALL).U32({0, 2});
  const Bytes first = Wire().U32({1, 0, 4}).U8({'O', 'n', 0, 'e'}).U32({3}).U8({1, 2, 3}).bytes;
  const Bytes second = Wire().U32({2, 0}).Counted("Two").U32({0}).bytes;
  Hear(Wire(list).Add(first).Add(second));
  EXPECT_ANY_THROW(Hear(Wire(list).Add(second).Add(Bytes(first.begin(), first.end() - 1))));
  Hear(Wire(GAMECMD_GET_ARENA_COMBAT_LOG_ALL).U32({-1, 0}));
  Settle();
  EXPECT_EQ(TextOf("content_label", "Log00"), "On");
  EXPECT_EQ(TextOf("content_label", "Log01"), "Two");
  Tap("play_btn", "Log00");
  EXPECT_EQ(Told(), "This battle cannot be shown.");
}

TEST_F(InArena, ARefusalOrAFightThatDoesNotAddUpEndsTheWaitingAndIsNoDefeat) {
  EnterGame();
  sent.clear();
  LoadingManager::instance().ShowLoading();
  Hear(GAMECMD_START_COMBAT_ARENA, -3);
  EXPECT_FALSE(Waiting());
  LoadingManager::instance().ShowLoading();
  EXPECT_ANY_THROW(Hear(GAMECMD_COMBAT_RESULT_ARENA, 400, Bytes(399, 1)));
  EXPECT_FALSE(Waiting());
  LoadingManager::instance().ShowLoading();
  Hear(GAMECMD_COMBAT_RESULT_ARENA, 400, Bytes(400, 1));
  EXPECT_FALSE(Waiting());
  Settle();
  EXPECT_EQ(Told(), "This battle cannot be shown.");
  EXPECT_FALSE(engine::Find(kLost));
  EXPECT_THAT(sent, IsEmpty());
}

TEST_F(InArena, TheServerRefusesWhatTheWindowWouldNotAsk) {
  const auto challenge = [&](uint64_t opponent) {
    arena().ChallengeTarget(opponent);
    Settle();
    return game().Get<server::Arena>().log.size();
  };
  StandAt(100, 1);
  EnterArena();
  const uint64_t offered = arena().arena_list.at(0).nAccountID2;
  EXPECT_EQ(challenge(server::ArenaLadder(game()).front()), 0u);
  server::ArenaTries(game()).left = 0;
  EXPECT_EQ(challenge(offered), 0u);
  server::ArenaTries(game()).left = 2;
  EXPECT_EQ(challenge(offered), 1u);
  EXPECT_EQ(challenge(offered), 1u);  // refused: the cooldown runs

  const uint32_t diamonds = player().owned.diamonds;
  arena().BuyChallengeTime();  // refused: a try is left
  arena().UploadMirrorData({{0, 0, 4, 5, 100}});
  Settle();
  EXPECT_EQ(player().owned.diamonds, diamonds);
  EXPECT_EQ(game().Get<server::Arena>().defence.at(0).nNum5, 1u);
}

}  // namespace
