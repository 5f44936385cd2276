// From the login to the city, with the real client and the local server.
#include "game/at_login.h"
#include "shell/loading_manager.h"
#include "shell/scene_manager.h"

namespace {

TEST_F(AtLogin, TheCityIsPlayableAtOnce) {
  engine::build_layout = {};
  OpenAndLoad();
  FoundCity();
  const double entered = engine::Now();
  ASSERT_TRUE(Until([] { return !LoadingManager::instance().shown(); })) << log;
  EXPECT_LT(engine::Now() - entered, 2) << log;
  EXPECT_EQ(SceneManager::now_scene, MAIN_CITY);
  EXPECT_FALSE(engine::Find("PopWindow/PopWarnWin")) << hands::Text("pop_text");
}

}  // namespace
