#include "server/features/modes/campaign.h"

#include "config/tables/item_tables.h"
#include "config/tips.h"
#include "game/campaign/fighting.h"
#include "items/items_manager.h"
#include "modes/campaign/vp_battle_log_win.h"
#include "modes/campaign/vp_manager.h"
#include "server/core/days.h"
#include "server/world/bag.h"
#include "shell/windows/banners.h"

namespace {

class InCampaign : public Fighting {
 protected:
  static constexpr const char *kMap = "VP/VPLaunchWin", *kStage = "VP/VPStageWin",
                              *kReport = "VP/VPBattleLogWin";

  void OpenMapWith(size_t levels_won) {
    game().Get<server::Campaign>().stars.assign(levels_won, 2);
    EnterGame();
    Tap("battles_dock");
    Tap("vp_btn");
  }
  static VPManager& campaign() { return VPManager::instance(); }

  // For each level its stars, or "-" while it is locked.
  static std::string Levels() {
    std::string levels;
    for (int level = 1; level <= 18; ++level) {
      Object& cell = hands::The("Level" + std::to_string(level), kStage);
      char stars = '0';
      for (const char* name : {"Star1", "Star2", "Star3"}) {
        stars += cell.Child<Sprite>(name)->art() == "star_active";
      }
      levels += cell.Child<Object>("lock_icon")->shown() ? '-' : stars;
    }
    return levels;
  }
};

TEST_F(InCampaign, AVictoryWithoutLossesBringsThreeStarsAndOpensTheNextLevel) {
  Muster({{1, 4, 300}});
  OpenMapWith(2);
  const auto chips = [] { return ItemsManager::instance().GetItem(53002).nNum2; };
  const uint32_t chips_before = chips();
  Tap("Stage0", kMap);
  EXPECT_EQ(Levels(), "220---------------");
  Tap("Level4", kStage);
  EXPECT_FALSE(engine::Find(kDeploy)) << "it is locked";
  Tap("Level3", kStage);
  Fight();
  ASSERT_THAT(SentNumbers(),
              ElementsAre(GAMECMD_START_COMBAT_VICTORPATH, GAMECMD_GET_VICTOR_PATH_STAR,
                          GAMECMD_GET_VICTOR_PATH_TOTAL_STAR));
  EXPECT_EQ(Bytes(sent[0].begin(), sent[0].begin() + 17),
            Asked({GAMECMD_START_COMBAT_VICTORPATH, 1, 3, 20}));
  EXPECT_EQ(sent[1], Asked({GAMECMD_GET_VICTOR_PATH_STAR, 1}));
  EXPECT_EQ(ArtOf("Star3", kReport), "bigstar_active");
  EXPECT_EQ(chips(), chips_before + 1) << "for equipment";
  Tap("go_on_btn", kReport);
  EXPECT_EQ(Levels(), "2230--------------");
  EXPECT_EQ(TextOf("total_star_label", kStage), "7/54");
  EXPECT_EQ(TextOf("try_num_label", kStage), "9");
  EXPECT_EQ(TextOf("total_star_label", kMap), "7");

  campaign().RefreshVpStageData();
  PelmCmn::SendMessage(kStage, "DismissPanel");
  Settle();
  EXPECT_EQ(Levels(), "2230--------------") << "a late answer opens the stage again";
}

TEST_F(InCampaign, ADefeatCostsATryAndOpensNothing) {
  Muster({{1, 1, 2}});
  OpenMapWith(18);
  Tap("Stage1", kMap);
  Tap("Level1", kStage);
  Fight();
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_START_COMBAT_VICTORPATH));
  EXPECT_THAT(TextOf("losses_label", "Battle/BattleResultLose"), HasSubstr("Troops lost: 2"));
  EXPECT_EQ(Levels(), "0-----------------");
  EXPECT_EQ(TextOf("try_num_label", kStage), "9");
  EXPECT_EQ(Owned(1, 1), 0u);
  EXPECT_THAT(ReadReport(), HasSubstr("2 lost"));
}

TEST_F(InCampaign, TheLastLevelOpensTheNextStage) {
  OpenMapWith(17);
  Tap("Stage1", kMap);
  EXPECT_FALSE(engine::Find(kStage)) << "it is locked";
  Tap("Stage0", kMap);
  Tap("Level18", kStage);
  Fight();
  Tap("close", kReport);
  Tap("close", kStage);
  EXPECT_FALSE(hands::The("Stage1", kMap).Child<Object>("Lock")->shown());
  Tap("close", kMap);
  sent.clear();
  Tap("battles_dock");
  Tap("vp_btn");
  Tap("Stage1", kMap);
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_GET_VICTOR_PATH_STAR, 2})));
}

TEST_F(InCampaign, TheMapOpensAtTheFurthestStageAndEndsWithTheTwelfth) {
  OpenMapWith(12 * 18);
  EXPECT_TRUE(hands::The("Stage11", kMap).Child<Object>("won")->shown());
  Tap("Stage11", kMap);
  EXPECT_EQ(TextOf("total_star_label", kStage), "36/54");
  EXPECT_EQ(campaign().max_stage, 12u);
}

TEST_F(InCampaign, ALogThatDoesNotAddUpEndsTheWaitingAndIsNoDefeat) {
  OpenMapWith(0);
  Tap("Stage0", kMap);
  LoadingManager::instance().ShowLoading();
  game().Get<server::Campaign>().stars = {3};
  Hear(GAMECMD_START_COMBAT_VICTORPATH, STC_GAMECMD_START_COMBAT_VICTORPATH_T{});
  EXPECT_EQ(campaign().try_num, 9u);
  Hear(GAMECMD_COMBAT_RESULT_VICTORPATH, STC_GAMECMD_COMBAT_RESULT_VICTORPATH_T{3}, Bytes(400, 1));
  Settle();
  EXPECT_FALSE(LoadingManager::instance().shown());
  EXPECT_EQ(Told(), "This battle cannot be shown.");
  EXPECT_FALSE(engine::Find("Battle/BattleResultLose"));
  EXPECT_EQ(Levels(), "30----------------");
}

TEST_F(InCampaign, ANewLevelIsAnnouncedDuringTheReplay) {
  player().exp = 100'000;  // counts towards the level once a point is added
  EnterGame();
  campaign().StartCombat(1, 1, {{0, 0, 1, 4, 100}});
  Settle();
  ASSERT_GT(CommonData::player_online_info.Level, 9u);
  EXPECT_TRUE(engine::Find("skip_btn"));
  EXPECT_EQ(TextOf("pop_title", LevelUpWin::kPath), "Level " + std::to_string(player().level));
}

TEST_F(InCampaign, NewTriesAppearAtMidnightEvenWithAFastClock) {
  const TimeZone there("CET-1");  // where it is midnight an hour before UTC
  constexpr uint32_t kClockAheadSeconds = 300;
  engine::SetWallClock([this] { return now() + kClockAheadSeconds; });
  server::CampaignTries(game()).left = 0;
  OpenMapWith(0);
  Tap("Stage0", kMap);
  EXPECT_EQ(TextOf("try_num_label", kStage), "[FF0000]0[-]");
  const uint32_t midnight = server::NextMidnight(game().Now()) - game().Now();
  // It is midnight by the player's clock first, then by the server's.
  for (const uint32_t seconds : {midnight - kClockAheadSeconds / 2, kClockAheadSeconds}) {
    Skip(seconds);
    hands::Pass(2);
    Settle();
  }
  EXPECT_EQ(TextOf("try_num_label", kStage), "10");
  EXPECT_EQ(TextOf("challenge_num_label", kMap), "10");
}

TEST_F(InCampaign, LossesCostStarsAndTheBestFightCounts) {
  Muster({{1, 1, 500}});
  OpenMapWith(0);
  std::string earned;
  for (const uint32_t tanks : {24, 32, 200, 24}) {
    campaign().StartCombat(1, 1, {{0, 0, 1, 1, tanks}});
    Settle();
    Tap("skip_btn");
    earned += std::to_string(campaign().total_star_num);
  }
  EXPECT_EQ(earned, "1233");
}

TEST_F(InCampaign, AResetIsReadByteForByte) {
  player().owned.diamonds = 100;
  game().Get<server::Bag>().items[ItemExcelID::VP_RESET] = 3;
  EnterGame();
  // The result, one byte for "paid with diamonds", the diamonds, the count of items, the items.
  const auto hear = [&](int32_t result, uint8_t paid, std::initializer_list<int64_t> rest) {
    Hear(Wire(GAMECMD_RESET_VICTOR_PATH).U32({result}).U8({paid}).U32(rest));
    Settle();
  };
  hear(0, 1, {30, 7});
  EXPECT_EQ(CommonData::player_online_info.Diamond, 70u);
  hear(0, 0, {30, 1, 8006, 2});
  EXPECT_EQ(CommonData::player_online_info.Diamond, 70u);
  EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::VP_RESET).nNum2, 1u);
  Told();
  for (const auto& [result, tip] : {std::pair{-1, MB_TEXT::VP_TRYNUM_NOT_ZERO},
                                    {-10, MB_TEXT::NO_ITEM_USE},
                                    {-2, MB_TEXT::VP_RESET_NUM_USEUP}}) {
    hear(result, 0, {0, 0});
    EXPECT_EQ(Told(), PelmCmn::FormatTip(tip, PelmCmn::GetItemInfo(ItemExcelID::VP_RESET).Name))
        << result;
  }
}

TEST_F(InCampaign, TriesComeBackForAnItemForDiamondsAndWithANewDay) {
  game().Get<server::Bag>().items[ItemExcelID::VP_RESET] = 1;
  player().owned.diamonds = 100;
  player().vip = 2;  // allows two resets a day
  OpenMapWith(0);
  Tap("reset_btn", kMap);
  Tap("use_btn");
  EXPECT_EQ(Told(), "You still have tries left. Use them first.");

  Tap("Stage0", kMap);
  for (const char* button : {"use_btn", "buy_use_btn"}) {
    server::CampaignTries(game()).left = 0;
    Tap("Level1", kStage);
    Tap("MaxForce", kDeploy);
    Tap("StartBattle", kDeploy);
    Agree();
    Tap(button);
    EXPECT_EQ(Told(), "You can fight again.");
    EXPECT_FALSE(engine::Find("Items/UseItemWin"));
    EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::VP_RESET).nNum2, 0u);
    EXPECT_EQ(server::CampaignTries(game()).left, 10u);
  }
  EXPECT_EQ(TextOf("diamond_label", kStage), "70");

  server::CampaignTries(game()).left = 0;
  campaign().ResetTryNum(1);
  Settle();
  EXPECT_EQ(server::CampaignTries(game()).left, 0u);
  RestartAfter(24 * 3600);
  EXPECT_EQ(campaign().try_num, 10u);
}

TEST_F(InCampaign, TheServerRefusesWhatIsNotOpenAndKeepsTheTry) {
  OpenMapWith(1);
  const std::vector<ArmyDeploy> fine{{0, 0, 1, 4, 10}}, too_many{{0, 0, 4, 1, 10}};
  for (const auto& [stage, level, army] :
       {std::tuple{1, 3, fine}, {0, 1, fine}, {1, 19, fine}, {1, 1, too_many}, {1, 1, {}}}) {
    campaign().StartCombat(stage, level, army);
    Settle();
    EXPECT_FALSE(LoadingManager::instance().shown());
    EXPECT_EQ(campaign().try_num, 10u) << stage << " " << level;
  }
}

TEST_F(InCampaign, TheStatusSaysWhichStagesAreOpen) {
  EnterGame();
  for (const auto& [stage, level, open] :
       {std::tuple{0u, 0u, 1u}, {3, 18, 4}, {3, 17, 3}, {12, 18, 12}, {99, 1, 12}}) {
    Hear(GAMECMD_GET_VICTOR_PATH_STATUS,
         STC_GAMECMD_GET_VICTOR_PATH_STATUS_T{.nLeftNum2 = 5, .nStage4 = stage, .nLevel5 = level});
    EXPECT_EQ(campaign().max_stage, open);
  }
}

TEST_F(InCampaign, StarsOfAnotherStageOrOfNoLevelAreNotShown) {
  OpenMapWith(0);
  Tap("Stage0", kMap);
  const std::vector<VictorPathLevelStar> rows{{1, 9}, {2, 1}, {5, 2}, {0, 3}, {19, 3}};
  Hear(GAMECMD_GET_VICTOR_PATH_STAR, STC_GAMECMD_GET_VICTOR_PATH_STAR_T{0, 2, 5}, rows);
  EXPECT_EQ(Levels(), "0-----------------");
  Hear(GAMECMD_GET_VICTOR_PATH_STAR, STC_GAMECMD_GET_VICTOR_PATH_STAR_T{0, 1, 5}, rows);
  EXPECT_EQ(Levels(), "31--20------------");
  EXPECT_EQ(TextOf("total_star_label", kStage), "6/54");
  Hear(GAMECMD_GET_VICTOR_PATH_STAR, STC_GAMECMD_GET_VICTOR_PATH_STAR_T{0, 0, 1},
       std::vector{rows[1]});
  EXPECT_EQ(Levels(), "-10---------------") << "not every server names the stage";
}

TEST_F(InCampaign, TheMapIsDraggedBetweenItsEndsWhileItIsInFront) {
  OpenMapWith(0);
  hands::Drag(hands::Middle(hands::The("Stage0")), {100, 0});
  EXPECT_EQ(Map().x(), 0);
  EXPECT_FALSE(engine::Find(kStage));
  Tap("Stage0", kMap);
  hands::Drag({400, 160}, {-300, 0});
  EXPECT_EQ(Map().x(), 0);
  Tap("close", kStage);
  hands::Drag(hands::Middle(hands::The("Stage2")), {-100, 0});  // a locked stage
  EXPECT_LT(Map().x(), -50);
  for (int i = 0; i < 4; ++i) {
    hands::Drag({400, 160}, {-300, 0});
    Settle();
  }
  EXPECT_EQ(Map().x(), -840);

  engine::TurnWheel(engine::ScreenSize() / 2, {0, 1});  // it glides there
  hands::Frames();
  EXPECT_GT(Map().x(), -840);
  EXPECT_LT(Map().x(), -820);
  hands::Frames(60);
  EXPECT_NEAR(Map().x(), -800, .5f);
}

TEST_F(InCampaign, TheShortResultLightsItsStarsAtOnce) {
  EnterGame();
  CombatData battle;
  battle.LootArray = {{1, 0, 500}, {4, 0, 20}};
  OpenWindow<VPBattleResultWin>().InitialByCombatData(battle, 1);
  EXPECT_EQ(ArtOf("Star1", "VP/VPBattleResultWin"), "bigstar_active");
  EXPECT_EQ(ArtOf("Star2", "VP/VPBattleResultWin"), "bigstar_black");
  Settle();
  EXPECT_THAT(TextOf("Reward00"), testing::HasSubstr("500"));
}

}  // namespace
