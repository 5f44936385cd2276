#include "game/arena/in_arena.h"
#include "protocol/city.h"
#include "protocol/player.h"
#include "server/features/guild/hall.h"
#include "server/features/quests/quests.h"
#include "server/features/social/ranks.h"
#include "server/world/bag.h"
#include "server/world/people.h"
#include "shell/windows/notices.h"

namespace {

using testing::EndsWith;
using testing::MatchesRegex;
using testing::SizeIs;
using testing::StartsWith;

TEST_F(InArena, FromNoDefenceToAVictoryABetterRankAndItsReplay) {
  EnterArena();
  EXPECT_THAT(sent,
              ElementsAre(Asked({GAMECMD_GET_ARENA_INFO}), Asked({GAMECMD_GET_ARENA_ARMY_DEPLOY})));
  Tap("challenge_tab");
  EXPECT_EQ(Told(), "Put some troops in place first.");
  Tap("deploy_btn");
  Tap("max_force_obj", kArena);
  sent.clear();
  Tap("save_btn", kArena);
  ASSERT_THAT(SentNumbers(), ElementsAre(GAMECMD_UPLOAD_ARENA, GAMECMD_GET_ARENA_ARMY_DEPLOY));
  EXPECT_THAT(sent[0], SizeIs(129));
  EXPECT_EQ(Told(), "Your arena defence is set.");
  EXPECT_THAT(Places("mirror_obj"), SizeIs(6));

  Tap("challenge_tab");
  const size_t last = server::Rulers(game()).size();
  EXPECT_EQ(TextOf("my_rank_label"), std::to_string(last));
  EXPECT_EQ(TextOf("cd_label"), "Challenges left: 5");
  const ArenaUnit rival = arena().arena_list.at(1);
  const std::string name = server::GetRuler(game(), rival.nAccountID2).name;
  const uint32_t gold = player().owned.gold;
  Challenge(1);
  EXPECT_FALSE(Waiting());
  SkipReplay();
  ASSERT_THAT(SentNumbers(), ElementsAre(GAMECMD_START_COMBAT_ARENA, GAMECMD_GET_ARENA_INFO,
                                         GAMECMD_GET_ARENA_INFO));
  EXPECT_EQ(sent[0], Wire(GAMECMD_START_COMBAT_ARENA).U64({rival.nAccountID2}).bytes);
  EXPECT_THAT(RowsOf("reward_grid"), ElementsAre(StartsWith("EXP+"), StartsWith("Gold*")));
  EXPECT_GE(player().owned.gold, gold + 600);
  Tap("go_on_btn", kWon);
  EXPECT_EQ(TextOf("my_rank_label"), std::to_string(rival.nRank1));
  EXPECT_EQ(server::ArenaRank(game(), rival.nAccountID2), last);
  EXPECT_EQ(Owned(1, 4), 720u);
  EXPECT_EQ(game().Get<server::Chains>().arena_wins, 1u);  // the quest "Win a battle in the arena"

  RestartAfter(60);
  OpenArena();
  EXPECT_EQ(TextOf("my_rank_label"), std::to_string(rival.nRank1));
  EXPECT_THAT(TextOf("cd_label"), MatchesRegex("CD: 8m[0-9]+s \\(4\\)"));
  sent.clear();
  Tap("log_btn");
  EXPECT_EQ(TextOf("content_label", "Log00"),
            FormatText("You beat {0}. You rose to rank {1}.", name, rival.nRank1));
  Tap("play_btn", "Log00");
  SkipReplay();
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_GET_ARENA_COMBAT_LOG_ALL})));
  EXPECT_FALSE(engine::Find(kWon));
}

TEST_F(InArena, ADefeatCostsATryAndNeitherRankNorTroops) {
  StandAt(3, 1);
  EnterArena();
  EXPECT_THAT(RowsOf("challenge_grid"),
              ElementsAre(StartsWith("1|"), StartsWith("2|"), StartsWith("4|"), StartsWith("5|"),
                          StartsWith("6|")));
  EXPECT_EQ(TextOf("my_point_label"), "60 points per hour");
  const uint64_t first = arena().arena_list.at(0).nAccountID2;
  // The rival loses the army at home, but still defends the arena in full.
  server::Weaken(game(), first, server::GetRuler(game(), first).army);
  Challenge(0);
  SkipReplay();
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_START_COMBAT_ARENA, GAMECMD_GET_ARENA_INFO));
  Tap("go_on_btn", kLost);
  EXPECT_EQ(server::ArenaRank(game(), server::kPlayerId), 3u);
  EXPECT_THAT(TextOf("cd_label"), EndsWith(" (4)"));
  EXPECT_EQ(Owned(1, 4), 720u);
  Challenge(1);
  EXPECT_THAT(sent, IsEmpty());
}

TEST_F(InArena, BeatingSomebodyBelowChangesNoRank) {
  StandAt(1);
  auto& ladder = game().Get<server::Arena>().ladder;
  std::swap(ladder[1], ladder.back());
  EnterArena();
  Challenge(0);
  SkipReplay();
  Tap("go_on_btn", kWon);
  EXPECT_EQ(TextOf("my_rank_label"), "1");
}

TEST_F(InArena, AChallengeIsNoWarOfTheGuildAndKillsNobody) {
  StandAt(200);
  EnterArena();
  const auto kills = game().Get<server::Kills>().all;
  Challenge(4);
  SkipReplay();
  ASSERT_TRUE(engine::Find(kWon));
  EXPECT_EQ(game().Get<server::Kills>().all, kills);
  const std::string line = CommonData::player_online_info.CharName + " won a battle";
  for (const auto& entry : server::OwnHall(game()).log) {
    EXPECT_THAT(entry.text, testing::Not(StartsWith(line)));
  }
}

TEST_F(InArena, TheCooldownEndsByWaitingByAnItemAndForDiamonds) {
  StandAt(10, 1);
  game().Get<server::Bag>().items = {{1001, 1}};  // a speed-up of 15 minutes
  EnterArena();
  const auto lose = [&] {
    Challenge(0);
    SkipReplay();
    Tap("go_on_btn", kLost);
    sent.clear();
  };
  lose();
  Skip(500);
  PelmCmn::SendMessage(kArena, "InitialData");  // a redraw must not restart the countdown
  hands::Pass(1);
  EXPECT_THAT(TextOf("cd_label"), MatchesRegex("CD: 1m[0-9]+s \\(4\\)"));
  Skip(100);
  hands::Pass(2);
  Settle();
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_GET_ARENA_INFO));
  EXPECT_EQ(TextOf("cd_label"), "Challenges left: 4");

  lose();
  Tap("cd_obj");
  Tap("use_btn", "acc_grid");
  EXPECT_EQ(TextOf("cd_label"), "Challenges left: 3");

  lose();
  const uint32_t diamonds = player().owned.diamonds;
  Tap("cd_obj");
  Tap("instant_btn");
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_ACCELERATE, server::kPlayerId, 0, 9})));
  EXPECT_EQ(TextOf("cd_label"), "Challenges left: 2");
  EXPECT_LT(player().owned.diamonds, diamonds);
  lose();
}

TEST_F(InArena, WithoutTriesEachNextOneCostsMoreUntilANewDay) {
  StandAt(120, 1);
  server::ArenaTries(game()).left = 0;
  server::ArenaTries(game()).refills = 2;
  player().owned.diamonds = 44;
  EnterArena();
  EXPECT_EQ(TextOf("buy_challenge_label"), "20");
  EXPECT_FALSE(engine::Find("cd_label"));
  EXPECT_EQ(hands::The("challenge_icon").Get<Sprite>()->art(), "attack_btn_black");
  Challenge(0);
  Tap("buy_challenge_btn");
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_BUY_ARENA_FIGHT}), Asked({GAMECMD_GET_ARENA_INFO})));
  EXPECT_EQ(TextOf("cd_label"), "Challenges left: 1");
  EXPECT_EQ(TextOf("diamond_label", kArena), "24");

  Challenge(0);
  SkipReplay();
  Tap("go_on_btn", kLost);
  EXPECT_THAT(TextOf("cd_label"), EndsWith(" (0)"));
  EXPECT_THAT(TextOf("cd_caption"), StartsWith("No challenges left"));
  ComeBackAfter(600);
  OpenArena();
  EXPECT_EQ(TextOf("buy_challenge_label"), "25");
  Tap("buy_challenge_btn");
  EXPECT_EQ(player().owned.diamonds, 24u);
  EXPECT_TRUE(engine::Find(PromptWin::kPath));

  ComeBackAfter(24 * 3600);
  OpenArena();
  EXPECT_EQ(TextOf("cd_label"), "Challenges left: 5");
}

TEST_F(InArena, TheLadderShowsTenRowsAPage) {
  StandAt(13);
  EnterArena();
  sent.clear();
  Tap("rank_tab");
  EXPECT_THAT(RowsOf("rank_grid"), SizeIs(10));
  EXPECT_THAT(RowsOf("rank_grid")[2], EndsWith("|[ffffff]60 points per hour[-]"));
  EXPECT_THAT(RowsOf("rank_grid")[3], EndsWith("|60 points per hour"));
  Tap("previous_btn", kArena);
  Tap("next_btn", kArena);
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_GET_ARENA_LIST, 0, 10}),
                                Asked({GAMECMD_GET_ARENA_LIST, 1, 10})));
  EXPECT_THAT(RowsOf("rank_grid")[2], StartsWith("13|" + CommonData::player_online_info.CharName));

  Tap("next_btn", kArena);
  sent.clear();
  Hear(GAMECMD_GET_ARENA_LIST, STC_GAMECMD_GET_ARENA_LIST_T{0, 15, 0});  // the ladder has shrunk
  Settle();
  EXPECT_EQ(TextOf("page_label", kArena), "2/2");
  EXPECT_THAT(sent, IsEmpty());
  Tap("challenge_tab");
  Tap("rank_tab");
  EXPECT_THAT(TextOf("page_label", kArena), StartsWith("1/"));
}

TEST_F(InArena, ADefenceIsPutTogetherFromNothingAndKeptOnlyWhenSet) {
  StandAt(150);
  EnterArena();
  Tap("deploy_tab");
  const auto before = Places("mirror_obj");
  EXPECT_THAT(before, ElementsAre(StartsWith("1: 360 ")));
  Tap("deploy_btn");
  EXPECT_THAT(Places("position_obj"), IsEmpty());
  sent.clear();
  Tap("save_btn", kArena);
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_UPLOAD_ARENA, 0})));
  EXPECT_EQ(Told(), "Choose your troops first.");
  Tap("max_force_obj", kArena);
  Tap("back_btn", kArena);
  EXPECT_EQ(Places("mirror_obj"), before);
  Tap("deploy_btn");
  Tap("rank_tab");
  Tap("deploy_tab");
  EXPECT_EQ(Places("mirror_obj"), before);

  Tap("deploy_btn");
  Tap("Pos4", "position_obj");
  Tap("ok_btn", "Army/SelectSoldierWin");
  sent.clear();
  Tap("save_btn", kArena);
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_UPLOAD_ARENA, 20, 1, 1, 3, 4, 360}));
  EXPECT_THAT(Places("mirror_obj"), ElementsAre(StartsWith("4: 360 ")));
  EXPECT_EQ(server::ArenaRank(game(), server::kPlayerId), 150u);
}

TEST_F(InArena, StrongestSaysThatThereAreNoTroops) {
  game().Get<server::Army>().troops.clear();
  EnterArena();
  Tap("deploy_btn");
  Tap("max_force_obj", kArena);
  EXPECT_EQ(Told(), Tip(MB_TEXT::NOT_ENOUGH_SOLDIER_DEPLOY));
}

TEST_F(InArena, AWeakDefenceLosesItsPlaceWhileThePlayerIsAway) {
  game().Get<server::Army>().troops = {{1, 1, 1}};
  EnterArena();
  Tap("deploy_btn");
  Tap("max_force_obj", kArena);
  Tap("save_btn", kArena);
  auto& ladder = game().Get<server::Arena>().ladder;
  std::swap(ladder[49], ladder.back());
  RestartAfter(30 * 60);
  OpenArena();
  EXPECT_GT(arena().my_rank, 50u);
  Tap("log_btn");
  EXPECT_THAT(TextOf("content_label", "Log00"),
              EndsWith(FormatText("and won. You fell to rank {0}.", arena().my_rank)));
  Tap("play_btn", "Log00");
  SkipReplay();
  EXPECT_TRUE(engine::Find("Battle/BattleResultLose"));

  RestartAfter(10 * 24 * 3600);
  OpenArena();
  Tap("log_btn");
  EXPECT_THAT(RowsOf("log_grid"), SizeIs(20));
}

TEST_F(InArena, ATapOnAnOpponentShowsTheirCardAndHelpShowsItsTopic) {
  StandAt(60);
  EnterArena();
  Tap("log_btn");
  EXPECT_TRUE(engine::Find("no_log_label"));
  Tap("close", kLog);
  sent.clear();
  Tap(*RowOf("challenge_grid", 4).Child<Object>("name_label"));
  EXPECT_THAT(
      sent,
      ElementsAre(Wire(GAMECMD_GET_PLAYER_CARD).U64({server::ArenaLadder(game())[58]}).bytes));
  EnterArena();
  Tap("help_btn", kArena);
  EXPECT_EQ(TextOf("help_title"), "Arena");
}

class AtNorthGatesArena : public Playing {
 protected:
  AtNorthGatesArena() : Playing(server::World::kNorthGate) {}
  server::Game& game() { return server.game(server::World::kNorthGate); }
  void TryToOpenArena() {
    EnterGame();
    Tap("battles_dock");
    Tap("arena_dock");
  }
};

TEST_F(AtNorthGatesArena, ANewRulerIsLetInAtLevelFiveAndBeatsTheLast) {
  game().Get<server::Player>().level = 4;
  TryToOpenArena();
  EXPECT_EQ(TextOf("pop_text"), "The arena opens at player level 5.");
  EXPECT_FALSE(engine::Find("Arena/ArenaWin"));

  game().Get<server::Player>().level = 5;
  game().Get<server::Army>().troops = {{1, 1, 300}};  // a few hours of training
  TryToOpenArena();
  Tap("deploy_btn");
  Tap("max_force_obj", "Arena/ArenaWin");
  Tap("save_btn", "Arena/ArenaWin");
  hands::Pass(2);
  Tap("challenge_tab");
  const uint32_t last = ArenaManager::instance().my_rank;
  Tap("challenge_btn", "item04");
  Tap("skip_btn");
  hands::Pass(1);
  Settle();
  Tap("go_on_btn", "Arena/ArenaWonWin");
  RestartAfter(0);
  Tap("battles_dock");
  Tap("arena_dock");
  EXPECT_EQ(TextOf("my_rank_label"), std::to_string(last - 1));
}

}  // namespace
