// From the login to the city, with the real client and the local server.
#include "server/world/player.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/loading_manager.h"
#include "support/at_login.h"

namespace {

TEST_F(AtLogin, TheCityIsPlayableAtOnce) {
  OpenAndLoad();
  FoundCity();
  const double entered = engine::Now();
  ASSERT_TRUE(Until([] { return !LoadingManager::instance().shown(); })) << log;
  EXPECT_LT(engine::Now() - entered, 2) << log;
  EXPECT_EQ(SceneManager::now_scene, MAIN_CITY);
  EXPECT_FALSE(engine::Find("PopWindow/PopWarnWin")) << hands::TextOf("pop_text");
  EXPECT_FALSE(engine::Find("Setting/RegisterAccountWin")) << "nobody is asked in the first minute";
}

TEST_F(AtLogin, TheCityIsStillThereAfterTheServerWasAway) {
  OpenAndLoad();
  FoundCity();
  const auto playable = [] { return !LoadingManager::instance().shown(); };
  ASSERT_TRUE(Until(playable)) << log;
  const std::string name = CommonData::player_online_info.CharName;
  NorthGate().Get<server::Player>().owned.diamonds = 77;
  game.reset();
  ASSERT_TRUE(UntilShown("NetErrWin")) << log;
  StartServer();
  hands::Pass(.5);
  hands::Tap("reconnect_btn");
  EXPECT_TRUE(Until([&] { return playable() && hands::TextOf("DiamondLabel") == "77"; })) << log;
  EXPECT_EQ(CommonData::player_online_info.CharName, name);
  EXPECT_FALSE(engine::Find("PopWindow/PopWarnWin")) << hands::TextOf("pop_text");
}

TEST_F(AtLogin, WhatFollowsTheLoginWaitsForThePlayersRecord) {
  OpenAndLoad();
  FoundCity();
  auto& player = NorthGate().Get<server::Player>();
  player.level = 12;
  player.guide_step = 1000;
  player.guide_quests_done = true;
  NorthGate().Save();
  OpenAndLoad();
  hands::Tap("inner_startbtn");
  ASSERT_TRUE(UntilShown("SceneManager")) << log;
  game.reset();
  hands::Pass(.1);
  StartServer();
  ASSERT_TRUE(Until([] { return CommonData::player_online_info.Level == 12; })) << log;
  ASSERT_TRUE(InGame());
  hands::Pass(.5);
  for (const char* of_newcomers : {"NewbieGuideWin", "guide_quest_bar"})
    EXPECT_FALSE(engine::Find(of_newcomers)) << of_newcomers;
  EXPECT_FALSE(engine::Find("PopWindow/PopWarnWin")) << hands::TextOf("pop_text");
}

}  // namespace
