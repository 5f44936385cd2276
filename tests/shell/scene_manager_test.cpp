#include "shell/scene/scene_manager.h"

#include "engine/layout/layout.h"
#include "engine/scene/register.h"
#include "shell/scene/scene_hooks.h"
#include "shell/shell_test.h"

namespace {

class Map : public Component {
 public:
  void GPSSetLocation(MapTile tile) { went_to = tile.PosX * 1000 + tile.PosY; }
  int went_to = 0;
  BOOST_DESCRIBE_CLASS(Map, (), (GPSSetLocation), (), ())
};

class SceneManagerTest : public ShellTest {
 protected:
  SceneManagerTest() {
    engine::Register<Map>("Map");
    farm.SetPosition(engine::Vec{3, 0});
    engine::Canvas().Add("compass").tag = "Global";
    engine::Canvas().Add("menu").tag = "UnGlobal";
    engine::BuildLayout("Main/ViewButton", engine::Canvas(), "SceneManager");
    scene_hooks.LoadWorldMap = [this] { loaded++; };
    hands::Frames();
  }
  ~SceneManagerTest() override {
    scene_hooks.LoadWorldMap = {};
    GlobeMapLocation::byFastLocation = 0;
  }
  engine::Object& AddMap() {
    engine::Object& map = engine::Canvas().Add("_TiledStorgeCacheData");
    map.Add<Map>();
    scenes().SetWorldMap(map);
    return map;
  }
  std::string Button() { return scenes().switch_scene_btn->art(); }
  static bool InSight(const engine::Object& view) { return view.position().xy() == engine::Vec{}; }

  engine::Object& farm = engine::Canvas().Add("farm_scene");
  static SceneManager& scenes() { return SceneManager::instance(); }
  int loaded = 0;
};

TEST_F(SceneManagerTest, StartsInTheCityAndWaitsForTheServer) {
  EXPECT_EQ(SceneManager::now_scene, MAIN_CITY);
  EXPECT_TRUE(LoadingManager::instance().shown());
  EXPECT_FALSE(InSight(farm));
  EXPECT_FALSE(Open("compass"));
  EXPECT_TRUE(Open("menu"));
}

TEST_F(SceneManagerTest, TheButtonLeadsThroughAllViews) {
  engine::Object& map = AddMap();
  LoadingManager::instance().HideLoading();
  const auto press = [] { hands::Tap("switch_scene_btn"); };
  press();
  EXPECT_EQ(Button(), "farm_btn");
  EXPECT_TRUE(InSight(farm));
  press();
  EXPECT_EQ(Button(), "world_btn");
  EXPECT_TRUE(InSight(map));
  EXPECT_TRUE(Open("compass"));
  EXPECT_FALSE(Open("menu"));
  press();
  EXPECT_EQ(Button(), "maincity_btn");
  EXPECT_EQ(SceneManager::now_scene, MAIN_CITY);
  EXPECT_FALSE(InSight(farm));
  EXPECT_FALSE(InSight(map));
  EXPECT_FALSE(Open("compass"));
  EXPECT_TRUE(Open("menu"));
}

TEST_F(SceneManagerTest, TheMapIsLoadedOnceAndOpensWhereItWasAskedFor) {
  LoadingManager::instance().HideLoading();
  scenes().LocateMe();
  scenes().OpenGlobalMapLocation(12, 34);
  hands::Frames();
  EXPECT_EQ(loaded, 1);
  EXPECT_EQ(GlobeMapLocation::byFastLocation, 1);
  EXPECT_EQ(GlobeMapLocation::PosX, 12);
  EXPECT_EQ(GlobeMapLocation::PosY, 34);
  EXPECT_TRUE(LoadingManager::instance().shown());

  engine::Object& map = AddMap();
  EXPECT_FALSE(LoadingManager::instance().shown());
  EXPECT_TRUE(InSight(map)) << "the world view was open already";
  scenes().OpenGlobalMapLocation(5, 6);
  EXPECT_EQ(map.Get<Map>()->went_to, 5006);
}

TEST(SceneManager, IsNotCreatedByAskingForIt) {
  SceneManager::instance();
  EXPECT_FALSE(engine::FindFirst<SceneManager>());
}

}  // namespace
