#include "server/features/modes/guild_instance.h"

#include "game/campaign/fighting.h"
#include "guild/guild_manager.h"
#include "items/items_manager.h"
#include "modes/guild_instance/guild_instance_manager.h"
#include "server/features/guild/hall.h"
#include "server/world/bag.h"
#include "server/world/people.h"

namespace {

class InTrials : public Fighting {
 protected:
  static constexpr const char *kMap = "Guild/GuildInstanceScene",
                              *kStage = "Guild/GuildInstanceStageWin";

  InTrials() { game().Get<server::Trials>() = {}; }

  void OpenMap() {
    EnterGame();
    Tap("guild_dock");
    Tap("instance_btn");
  }
  static float ForceLeft(const std::string& marker) {
    return hands::The("blood_slider", marker).Get<ProgressBar>()->value();
  }
  void Attack(const std::string& marker) {
    Tap(marker, kMap);
    Tap("attack_btn", kStage);
    Fight();
  }
};

TEST_F(InTrials, AStageIsWornDownInTwoFightsAndLeavesItsChest) {
  Muster({{1, 1, 200}});
  game().Get<server::Bag>().items.erase(ItemExcelID::MEDAL);
  const uint32_t development = server::GetGuild(game(), server::kIronDawn).development;
  OpenMap();
  EXPECT_FALSE(engine::Find("Stage1"));
  Attack("Stage0");
  ASSERT_THAT(SentNumbers(),
              ElementsAre(GAMECMD_START_COMBAT_ELITECHALLENGE, GAMECMD_GET_GUILD_INFO,
                          GAMECMD_GET_ELITE_CHALLENGE_STATUS));
  EXPECT_EQ(Bytes(sent[0].begin(), sent[0].begin() + 13),
            Asked({GAMECMD_START_COMBAT_ELITECHALLENGE, 1, 20}));
  EXPECT_FALSE(engine::Find(kStage));
  EXPECT_TRUE(engine::Find("Battle/BattleResultLose"));
  EXPECT_THAT(ReadReport(), HasSubstr("200 lost"));
  const float left = ForceLeft("Stage0");
  EXPECT_TRUE(left > 0 && left < 1) << left;

  RestartAfter(1);
  Muster({{1, 4, 720}, {2, 4, 720}});
  OpenMap();
  EXPECT_EQ(ForceLeft("Stage0"), left);
  Attack("Stage0");
  EXPECT_EQ(TextOf("guild_dev_label"), "+20 development");
  EXPECT_EQ(server::GetGuild(game(), server::kIronDawn).development, development + 20);
  EXPECT_EQ(server::OwnHall(game()).log.front().kind,
            server::GuildEventKind::guild_event_elite_challenge);
  Tap("go_on_btn");
  EXPECT_EQ(ForceLeft("Stage1"), 1);
  EXPECT_EQ(ArtOf("box_icon", "Stage0"), "draw_box2");

  sent.clear();
  Tap("Stage0", kMap);
  EXPECT_THAT(Told(), testing::MatchesRegex("You won: .+\\*5"));
  EXPECT_EQ(ArtOf("box_icon", "Stage0"), "draw_box2_open");
  Tap("Stage0", kMap);
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_FETCH_ELITE_CHALLENGE_AWARD, 1})));
  for (const uint32_t stage : {1, 2}) GuildInstanceManager::instance().GetReward(stage);
  Settle();
  EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::MEDAL).nNum2, 5u);
}

TEST_F(InTrials, EachGuildHasItsOwnChests) {
  for (const uint64_t guild : {server::kIronDawn, server::kIronDawn + 1, server::kIronDawn}) {
    const bool been_here = game().Get<server::Trials>().guilds[guild].finished != 0;
    game().Get<server::Trials>().guilds[guild].finished = 1;
    server::SetGuild(game(), server::kPlayerId, guild);
    RestartAfter(1);
    OpenMap();
    EXPECT_EQ(ArtOf("box_icon", "Stage0"), been_here ? "draw_box2_open" : "draw_box2");
    Tap("Stage0", kMap);
    EXPECT_EQ(ArtOf("box_icon", "Stage0"), "draw_box2_open");
  }
}

TEST_F(InTrials, AStageFinishedByOthersIsEmptyAndBecomesAChestWhenAttacked) {
  OpenMap();
  game().Get<server::Trials>().guilds[server::kIronDawn].finished = 1;
  Tap("Stage0", kMap);
  EXPECT_FALSE(hands::Shown("soldier_num_label")) << "nobody is left to fight";
  Tap("attack_btn", kStage);
  Tap("MaxForce", kDeploy);
  Tap("StartBattle", kDeploy);
  EXPECT_FALSE(engine::Find(kStage));
  EXPECT_TRUE(hands::The("box_icon", "Stage0").shown());
}

TEST_F(InTrials, AStageWonRaisesTheGuildInTheHallWindowToo) {
  Muster({{1, 4, 5000}, {2, 4, 5000}, {3, 4, 5000}});
  OpenMap();
  const GuildUnit& hall = GuildManager::instance().my_guild_info;
  const uint32_t level = hall.nLevel12, development = hall.nDev7;
  Attack("Stage0");
  EXPECT_TRUE(hall.nLevel12 > level || hall.nDev7 > development);
}

TEST_F(InTrials, AnotherMemberFollowsALostAttack) {
  Muster({{1, 1, 5}});
  OpenMap();
  Attack("Stage0");
  const auto before = game().Get<server::Trials>().guilds[server::kIronDawn];
  Skip(601);
  const auto after = game().Get<server::Trials>().guilds[server::kIronDawn];
  EXPECT_NE(DataConvert::StructArrayToByte(before.left),
            DataConvert::StructArrayToByte(after.left));
}

TEST_F(InTrials, WithoutTriesTheAttackWaitsForOneThatIsBought) {
  server::TrialTries(game()).left = 0;
  server::TrialTries(game()).refills = 4;
  player().owned.diamonds = 120;
  OpenMap();
  Tap("Stage0", kMap);
  EXPECT_EQ(TextOf("soldier_num_label", "Pos1"), "80/80");
  Tap("attack_btn", kStage);
  EXPECT_FALSE(engine::Find(kDeploy));
  GuildInstanceManager::instance().StartCombat(1, {{0, 0, 1, 4, 10}});
  Settle();
  EXPECT_EQ(Told(), "You have no tries left.");

  for (int i = 0; i < 2; ++i) {
    Tap("reset_btn", kStage);
    Agree();
  }
  EXPECT_EQ(Told(), "You cannot buy any more tries today.");
  EXPECT_EQ(CommonData::player_online_info.Diamond, 70u);
  EXPECT_EQ(TextOf("try_num_label", kStage), "Tries left: 1");
  Tap("attack_btn", kStage);
  EXPECT_TRUE(engine::Find(kDeploy));
}

TEST_F(InTrials, ARefusedStartReloadsTheStages) {
  OpenMap();
  sent.clear();
  GuildInstanceManager::instance().StartCombat(2, {{0, 1, 101, 3, 500}});
  Settle();
  EXPECT_THAT(sent,
              ElementsAre(Asked({GAMECMD_START_COMBAT_ELITECHALLENGE, 2, 20, 0, 1, 101, 3, 500}),
                          Asked({GAMECMD_GET_ELITE_CHALLENGE_STATUS})));
  EXPECT_FALSE(LoadingManager::instance().shown());
}

TEST_F(InTrials, AFightThatCannotBeShownStillReloadsTheStages) {
  OpenMap();
  --server::TrialTries(game()).left;
  Hear(GAMECMD_COMBAT_RESULT_ELITECHALLENGE, STC_GAMECMD_COMBAT_RESULT_ELITECHALLENGE_T{1},
       Bytes(400, 1));
  Settle();
  EXPECT_EQ(Told(), "This battle cannot be shown.");
  EXPECT_EQ(TextOf("try_num_label", kMap), "2");
}

TEST_F(InTrials, RowsOfStagesAreFourteenBytesLong) {
  OpenMap();
  Hear(Wire(GAMECMD_GET_ELITE_CHALLENGE_STATUS)
           .U32({0, 7, 1, 2, 1, 9, 0})
           .U8({1, 0})
           .U32({2, 1000, 250})
           .U8({0, 0}));
  EXPECT_EQ(TextOf("try_num_label", kMap), "7");
  EXPECT_EQ(ArtOf("box_icon", "Stage0"), "draw_box2");
  EXPECT_EQ(ForceLeft("Stage1"), .25);
}

TEST_F(InTrials, MarkersShowWhatTheirRowsSay) {
  OpenMap();
  Hear(GAMECMD_GET_ELITE_CHALLENGE_STATUS,
       STC_GAMECMD_GET_ELITE_CHALLENGE_STATUS_T{.nLeftNum2 = 3, .nStageStatusNum4 = 6},
       std::vector<EliteChallengeStageStatus>{
           {0}, {99}, {5, 120, 30}, {6, 0, 7, 2}, {7, 9, 0, 1, 2}, {8, 9, 9}});
  Settle();
  EXPECT_EQ(ForceLeft("Stage4"), .25);
  EXPECT_EQ(ForceLeft("Stage5"), 1);
  EXPECT_EQ(ArtOf("box_icon", "Stage6"), "draw_box2");
  EXPECT_EQ(ArtOf("stage_icon", "Stage7"), "sc3");
  EXPECT_TRUE(engine::Find("Stage0"));
  EXPECT_FALSE(engine::Find("Stage1"));
}

TEST_F(InTrials, TheMapSaysThatAllAreWon) {
  game().Get<server::Trials>().guilds[server::kIronDawn].finished = 9;
  OpenMap();
  EXPECT_FALSE(engine::Find("all_won_obj"));
  game().Get<server::Trials>().guilds[server::kIronDawn].finished = 10;
  GuildInstanceManager::instance().GetInstanceInfo(false);
  Settle();
  EXPECT_TRUE(engine::Find("all_won_obj"));
  EXPECT_FALSE(engine::Find("try_num_label"));
}

}  // namespace
