// The steps that make the game playable, and what shows itself to the player at the start.
#include "config/tables/tables.h"
#include "engine/platform/clock.h"
#include "shell/scene/scene_hooks.h"
#include "shell/scene/scene_manager.h"
#include "shell/shell_test.h"
#include "support/data_folder.h"

namespace {

using testing::ElementsAre;

class LoginOverTest : public ShellTest {
 protected:
  LoginOverTest() {
    LoadTable("cmndef", PlainTables("resources/MB/Update"));
    CommonMB::tables.CmnDefineMBInfo_Map[CMN_DEF::SHOW_EVENT_WIN].num = 1;
    const auto tell = [this](const char* step) { return [this, step] { steps.push_back(step); }; };
    scene_hooks = {};
    scene_hooks.CheckResStatus = tell("resources");
    scene_hooks.CheckNewbie = tell("guide");
    scene_hooks.ReqRecentChat = tell("chat");
    scene_hooks.GetGuideQuest = tell("quest");
    scene_hooks.GetShopData = tell("store");
    scene_hooks.UploadArmyShadow = tell("shadow");
    scene_hooks.CheckPrompt = tell("expedition");
    scene_hooks.GetEventStatus = tell("events");
    scene_hooks.GetDevelopment = tell("development");
    scene_hooks.WhetherFinishNewbieGuide = [this] { return guide_finished; };
    engine::build_layout = [this](auto& layout, Object& parent) -> Object& {
      steps.push_back(layout);
      return parent.Add();
    };
    engine::SetWallClock([this] { return now; });
  }
  ~LoginOverTest() override {
    scene_hooks = {};
    engine::build_layout = {};
    engine::SetWallClock({});
  }
  std::vector<std::string> Login() {
    steps.clear();
    engine::Canvas().Add("SceneManager").Add<SceneManager>().LoginOver();
    return steps;
  }

  DataFolderForTest folder_;
  std::vector<std::string> steps;
  bool guide_finished = true;
  double now = 1'000'000;
};

TEST_F(LoginOverTest, TheStepsHaveTheirOrder) {
  guide_finished = false;
  EXPECT_THAT(Login(), ElementsAre("resources", "guide", "chat", "quest", "store", "shadow",
                                   "expedition", "development"));
}

TEST_F(LoginOverTest, EventsShowOnceADay) {
  const auto shown = [&] { return std::ranges::count(Login(), "events"); };
  CommonMB::tables.TotalBuyReward_Map.clear();  // nothing is left to reach by buying
  EXPECT_EQ(shown(), 1);
  now += 3600;
  EXPECT_EQ(shown(), 0);
  now += 24 * 3600;
  CommonMB::tables.CmnDefineMBInfo_Map[CMN_DEF::SHOW_EVENT_WIN].num = 0;
  EXPECT_EQ(shown(), 0);
  CommonMB::tables.CmnDefineMBInfo_Map[CMN_DEF::SHOW_EVENT_WIN].num = 1;
  EXPECT_EQ(shown(), 0) << "a day without events counts too";
}

}  // namespace
