// Replies and requests that the two sides do not send each other by themselves.
#include "game/arena/in_arena.h"

namespace {

struct Code {
  int32_t value = 0;
};

Bytes LadderRowBytes(int64_t rank, const std::string& name) {
  Bytes row = Words32({rank, 77, 1});
  row.insert(row.end(), name.begin(), name.end());
  row.resize(44);
  return Words32({31, 2, 1500}, row);
}

// Rank 7, 3 of 9 tries left, 2 bought, 65 of 600 seconds to wait, double points.
Bytes StandingBytes(int64_t opponents, uint8_t event_open) {
  Bytes bytes = Words32({7, 9, 3, 2, 65, 600});
  bytes.push_back(event_open);
  return Words32({2, opponents}, bytes);
}

Bytes Joined(std::initializer_list<Bytes> parts) {
  Bytes all;
  for (const Bytes& part : parts) all.insert(all.end(), part.begin(), part.end());
  return all;
}

TEST_F(InArena, TheStandingIsReadByteForByteAndKeptWhenTheNextIsCutShort) {
  StandAt(100);
  EnterArena();
  const std::string longest(32, 'W');
  Hear(21003, Code{0}, StandingBytes(2, 1), LadderRowBytes(5, longest), LadderRowBytes(6, "Ada"));
  Settle();
  EXPECT_THAT(RowsOf("challenge_grid"),
              ElementsAre("5|" + longest + "|Lv.|31|Attack", "6|Ada|Lv.|31|Attack"));
  EXPECT_EQ(arena().arena_list[1].nAccountID2, 0x10000004Du);
  EXPECT_EQ(TextOf("my_rank_label"), "7");
  EXPECT_EQ(TextOf("my_point_label"), "80 points");
  EXPECT_THAT(TextOf("cd_label"), testing::MatchesRegex("CD: 1m[45]s \\(3\\)"));
  EXPECT_EQ(arena().challenge_cd, 600u);
  EXPECT_EQ(arena().buy_challenge_times, 2u);

  EXPECT_ANY_THROW(Hear(21003, Code{0}, StandingBytes(2, 0), LadderRowBytes(1, "Alone")));
  EXPECT_EQ(arena().arena_list.size(), 2u);
  EXPECT_EQ(arena().event_open, 1);

  arena().AccCDRst(60);
  EXPECT_NEAR(arena().challenge_left_time, 4, 1);

  Hear(21003, Code{0}, StandingBytes(0, 0));
  Settle();
  EXPECT_EQ(hands::The("challenge_obj").Child<Label>("my_point_label")->text(), "");
  Tap("rank_tab");
  Hear(21005, Code{0}, Words32({1, 1}), LadderRowBytes(4, "Ada"));
  EXPECT_THAT(RowsOf("rank_grid"), ElementsAre("4|Ada|31|1.5K|--"));
}

TEST_F(InArena, APlayerWithADefenceIsNeverToldToSetOne) {
  StandAt(100);
  EnterArena();
  Tap("rank_tab");
  arena().upload_troops = false;  // as when the first reply never came
  Tap("challenge_tab");
  EXPECT_EQ(TextOf("my_rank_label"), "100");

  Hear(21003, Code{-1}, Bytes(33));  // leads to the defence tab, whose reply knows better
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
  Hear(21004, Code{0}, Words32({3}), Words32({1, 2, 1, 4, 70}), Words32({0, 0, 0, 0, 9}),
       Words32({0, 3, 1, 4, 5}));
  EXPECT_THAT(Places("mirror_obj"), ElementsAre(testing::StartsWith("5: 70 ")));
  Hear(21004, Code{-1}, Words32({0}));
  EXPECT_THAT(Places("mirror_obj"), IsEmpty());
}

TEST_F(InArena, OnlyTwoRefusalsSayAnythingAndNoneChangesAnything) {
  StandAt(100);
  EnterArena();
  Tap("deploy_tab");
  Tap("deploy_btn");
  const uint32_t diamonds = CommonData::player_online_info.Diamond;
  sent.clear();
  for (const int32_t code : {-1, -2, -4}) Hear(21001, Code{code});
  for (const int32_t code : {-1, -2, -11}) Hear(21002, Code{code}, Words32({10}));
  Settle();
  EXPECT_FALSE(engine::Find("pop_text"));
  EXPECT_THAT(sent, IsEmpty());
  Hear(21001, Code{-3});
  Settle();
  EXPECT_EQ(Told(), "Choose your troops first.");
  EXPECT_TRUE(engine::Find("save_btn"));
  Hear(21002, Code{-10}, Words32({10}));
  Settle();
  EXPECT_THAT(Told(), testing::HasSubstr("diamonds"));
  EXPECT_EQ(CommonData::player_online_info.Diamond, diamonds);
}

TEST_F(InArena, TheLogTakesRowsOfAnyLengthButOnlyWholeReplies) {
  StandAt(100);
  EnterArena();
  Tap("log_btn");
  const Bytes first = Joined({Words32({1, 0, 4}), {'O', 'n', 0, 'e'}, Words32({3}), {1, 2, 3}});
  const Bytes second = Joined({Words32({2, 0, 3}), {'T', 'w', 'o'}, Words32({0})});
  Hear(21006, Code{0}, Words32({2}), first, second);
  EXPECT_ANY_THROW(
      Hear(21006, Code{0}, Words32({2}), second, Bytes(first.begin(), first.end() - 1)));
  Hear(21006, Code{-1}, Words32({0}));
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
  Hear(12600, Code{-3});
  EXPECT_FALSE(Waiting());
  LoadingManager::instance().ShowLoading();
  EXPECT_ANY_THROW(Hear(12601, Code{400}, Bytes(399, 1)));
  EXPECT_FALSE(Waiting());
  LoadingManager::instance().ShowLoading();
  Hear(12601, Code{400}, Bytes(400, 1));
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
  EXPECT_EQ(challenge(offered), 1u);  // the cooldown runs

  const uint32_t diamonds = player().owned.diamonds;
  arena().BuyChallengeTime();  // with a try left
  arena().UploadMirrorData({{0, 0, 4, 5, 100}});
  Settle();
  EXPECT_EQ(player().owned.diamonds, diamonds);
  EXPECT_EQ(game().Get<server::Arena>().defence.at(0).nNum5, 1u);
}

}  // namespace
