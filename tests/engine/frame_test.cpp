// The order of the steps of a frame, and which objects take part in it.
#include "engine/draw/painter.h"
#include "engine/platform/clock.h"
#include "engine/scene/tween.h"
#include "engine/world_test.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class FrameTest : public WorldTest {
 protected:
  class Recorder : public Component {
   public:
    void Created() override { Tell("created"); }
    void Start() override {
      Tell("start");
      if (on_start) on_start();
    }
    void Update() override { Tell("update"); }
    void LateUpdate() override { Tell("late"); }
    void Paused(bool paused) override { Tell(paused ? "paused" : "resumed"); }
    void Destroyed() override { Tell("destroyed"); }
    void Draw(Painter&) override { Tell("draw"); }
    Vec NaturalSize() const override { return {100, 100}; }
    bool Touchable() const override { return true; }
    void Press(const Touch&) override { Tell("press"); }
    ~Recorder() override {
      if (told) told->push_back("freed");
    }

    std::function<void()> on_start;
    std::vector<std::string>* told = nullptr;

   private:
    void Tell(const char* what) {
      if (told) told->push_back(object().name() + " " + what);
    }
  };

  Recorder& Record(Object& object) {
    auto& part = object.Add<Recorder>();
    part.told = &log;
    return part;
  }
  Routine Blink() {
    co_await Wait(0.1);
    log.push_back("routine");
  }
};

TEST_F(FrameTest, StepsComeInOrder) {
  build_layout = [this](const std::string& layout, Object& parent) -> Object& {
    Object& scene = parent.Add("scene");
    log.push_back(layout);
    Record(scene).on_start = [&, this] {
      Recorder& part = *scene.Get<Recorder>();
      part.Run("Blink", Blink());
      BeginFade(scene, 0.5f, 0.1f).on_end = [this](Tween&) { log.push_back("tween"); };
    };
    return scene;
  };
  ReplaceScene("login");
  TouchDown(0, ScreenSize() / 2);
  EXPECT_THAT(log, IsEmpty());
  Frame(0.1);
  log.push_back("-");
  on_message_step = [this] {
    log.push_back("message");
    ReplaceScene("main");
  };
  Frame(0.1);
  log.push_back("-");
  on_message_step = {};
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("scenes/login", "scene start", "scene press", "scene update",
                               "scene late", "scene draw", "-",  //
                               "message", "scene update", "routine", "tween", "scene late",
                               "scene draw", "-",  //
                               "scene destroyed", "scenes/main", "scene start", "scene update",
                               "scene late", "scene draw", "freed"));
}

TEST_F(FrameTest, StartRunsOnceInTheFirstFrameThatShowsIt) {
  Object& window = Canvas().Add("window");
  Object& page = window.Add("page");
  page.Hide();
  Record(page);
  Record(window).on_start = [&] {
    Record(window.Add("row"));  // what Start() creates starts in the same frame
  };
  log.push_back("InitialData");
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("InitialData", "window start", "row start", "window update",
                               "row update", "window late", "row late", "window draw", "row draw"));
  log.clear();
  page.Show();
  window.FindChild("row")->Destroy();
  window.Get<Recorder>()->told = nullptr;
  Frame(0.1);
  page.Hide();
  Frame(0.1);
  page.Show();
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("row destroyed", "page start", "page update", "page late",
                               "page draw", "freed", "page update", "page late", "page draw"));
}

TEST_F(FrameTest, CreationStepsWaitUntilAllIsBuilt) {
  std::vector<bool> found;
  class Finder : public Component {
   public:
    void Created() override { seen->push_back(object().FindChild("last") != nullptr); }
    std::vector<bool>* seen = nullptr;
  };
  {
    const DelayedCreation until_built;
    Object& window = Canvas().Add("window");
    window.Add<Finder>().seen = &found;
    {
      const DelayedCreation panel;
      window.Add("panel");
    }
    EXPECT_THAT(found, IsEmpty());
    window.Add("last");
  }
  EXPECT_THAT(found, ElementsAre(true));
}

TEST_F(FrameTest, KeptObjectsOutliveTheScene) {
  build_layout = [](const std::string& layout, Object& parent) -> Object& {
    Object& scene = parent.Add(layout);
    scene.Add("LoadingManager");
    scene.Add("button");
    return scene;
  };
  on_scene_replaced = [this](const std::string& name) {
    log.push_back(name);
    EXPECT_EQ(Find("scenes/" + name), nullptr);
    EXPECT_EQ(Find("button"), nullptr);
  };
  ReplaceScene("login");
  Frame(0.1);
  Object* loading = Find("LoadingManager");
  loading->Keep();
  AddScene("map");
  Frame(0.1);
  EXPECT_TRUE(Find("scenes/login"));
  EXPECT_TRUE(Find("scenes/map"));
  Root().Add("TcpManager").Keep();
  Root().Add("helper");
  ReplaceScene("main");
  Frame(0.1);
  EXPECT_FALSE(Find("scenes/login"));
  EXPECT_FALSE(Find("helper"));
  EXPECT_TRUE(Find("scenes/main"));
  EXPECT_TRUE(Find("TcpManager"));
  EXPECT_EQ(Find("LoadingManager"), loading);
  EXPECT_THAT(log, ElementsAre("login", "main"));
}

TEST_F(FrameTest, AStillScreenIsNotDrawnAgain) {
  Object& object = Canvas().Add("a");
  auto& part = Record(object);
  Frame(0.1);
  part.told = nullptr;
  struct Still : Component {
    void Draw(Painter&) override { drawn++; }
    int drawn = 0;
  };
  auto& still = object.Add<Still>();
  Frame(0.1);
  Frame(0.1);
  EXPECT_EQ(still.drawn, 1);
  object.SetPosition({1, 0});
  Frame(0.1);
  object.SetPosition({1, 0});
  Frame(0.1);
  EXPECT_EQ(still.drawn, 2);
}

TEST_F(FrameTest, AWindowIsDrawnOnceItsStartHasFilledIt) {
  NewClass("Recorder", typeid(Recorder));
  on_message_step = [this] {
    on_message_step = {};
    Record(Canvas().Add("window"));
    log.push_back("opened");
  };
  Frame(0.1);
  Frame(0.1);
  EXPECT_THAT(log,
              ElementsAre("opened", "window start", "window update", "window late", "window draw"));
  log.clear();
  on_message_step = [this] { Canvas().Add().Add<Recorder>(); };  // something new in every frame
  for (int i = 0; i < 4; i++) Frame(0.1);
  EXPECT_EQ(std::ranges::count(log, "window draw"), 2);
  on_message_step = {};
  Frame(0.1);
  log.clear();
  on_message_step = [] { Find("window")->Add().Add<Recorder>(); };  // like the shots of a battle
  for (int i = 0; i < 4; i++) Frame(0.1);
  EXPECT_EQ(std::ranges::count(log, "window draw"), 4);
}

TEST_F(FrameTest, AFaultEndsOnlyTheStepThatHadIt) {
  Record(Canvas().Add("broken")).on_start = [] { throw std::runtime_error("no such row"); };
  Record(Canvas().Add("sound"));
  on_fault = [this](std::string_view line) { log.emplace_back(line); };
  Frame(0.1);
  EXPECT_THAT(
      log, ElementsAre("broken start", "broken: no such row", "sound start", "broken update",
                       "sound update", "broken late", "sound late", "broken draw", "sound draw"));
  on_fault = {};
  Record(Canvas().Add("broken")).on_start = [] { throw std::runtime_error("seen by the test"); };
  EXPECT_THROW(Frame(0.1), std::runtime_error);
}

TEST_F(FrameTest, TheWallClockCanBeSet) {
  SetWallClock([] { return 1234.75; });
  EXPECT_EQ(UnixNow(), 1234);
  EXPECT_EQ(UnixNowExact(), 1234.75);
  SetWallClock({});
  EXPECT_GT(UnixNow(), 1'700'000'000);
}

TEST_F(FrameTest, ASlowFrameCountsInFullForServers) {
  const double seen = Now(), waited = Elapsed();
  Frame(1);
  EXPECT_DOUBLE_EQ(Now() - seen, 0.25);
  EXPECT_DOUBLE_EQ(Elapsed() - waited, 1);
}

TEST_F(FrameTest, PausingReachesEveryone) {
  Object& hidden = Canvas().Add("hidden");
  hidden.Hide();
  Record(hidden);
  Pause(true);
  Pause(false);
  EXPECT_THAT(log, ElementsAre("hidden paused", "hidden resumed"));
}

}  // namespace
}  // namespace engine
