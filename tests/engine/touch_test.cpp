#include "engine/draw/painter.h"
#include "engine/widgets/button.h"
#include "engine/world_test.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class TouchTest : public WorldTest {
 protected:
  struct Area : Component {
    bool Touchable() const override { return enabled; }
    bool CatchesDrags() const override { return surface; }
    void Press(const Touch& t) override { Tell("press", t.at); }
    void Drag(const Touch& t) override { Tell("drag", t.moved); }
    void Release(const Touch& t) override { Tell("release", t.at); }
    void Tap() override {
      Tell("tap", {});
      if (on_tap) on_tap();
    }
    bool Wheel(Vec steps) override {
      if (scrolls) Tell("wheel", steps);
      return scrolls;
    }
    void Tell(const std::string& what, Vec) { told->push_back(object().name() + " " + what); }

    bool enabled = true, surface = false, scrolls = false;
    std::function<void()> on_tap;
    std::vector<std::string>* told = nullptr;
  };

  Area& Make(Object& parent, const std::string& name, Vec at, Vec size, float depth = 0) {
    Object& object = parent.Add(name);
    object.SetPosition(Vec3{at.x, at.y, depth});
    object.SetSize(size);
    auto& area = object.Add<Area>();
    area.told = &log;
    return area;
  }
  Vec OnScreen(Vec at) { return ScreenSize() / 2 + at; }
  void Press(Vec at) {
    TouchDown(0, OnScreen(at));
    Frame(0.01);
  }
  void Move(Vec at) {
    TouchMove(0, OnScreen(at));
    Frame(0.01);
  }
  void Release(Vec at) {
    TouchUp(0, OnScreen(at));
    Frame(0.01);
  }
  void Tap(Vec at) {  // a new tap, never half of a double click
    CancelTouches();
    Press(at);
    Release(at);
  }
};

TEST_F(TouchTest, TouchesPassThroughUntouchedObjects) {
  Make(Canvas(), "below", {}, {50, 50});
  Object& veil = Canvas().Add();
  Make(veil, "above", {}, {50, 50}, -1);
  veil.untouched = true;
  Tap({});
  EXPECT_THAT(log, ElementsAre("below press", "below release", "below tap"));
}

TEST_F(TouchTest, ATouchBelongsToTheObjectFirstTouchedAndTheSurfaceBelowIt) {
  Area& list = Make(Canvas(), "list", {}, {200, 200});
  list.surface = true;
  Make(list.object(), "row", {}, {100, 20});
  Tap({10, 5});
  EXPECT_THAT(log,
              ElementsAre("row press", "list press", "row release", "list release", "row tap"));
  log.clear();
  Press({10, 5});
  Move({10, 8});  // a finger trembles
  EXPECT_THAT(log, ElementsAre("row press", "list press"));
  Move({10, 150});
  Release({10, 5});
  EXPECT_THAT(log, ElementsAre("row press", "list press", "row drag", "list drag", "row drag",
                               "list drag", "row release", "list release"));
}

TEST_F(TouchTest, AHandMayShakeInASmallWindowToo) {
  OpenScreen({640, 360, false});
  Make(Canvas(), "list", {}, {200, 200}).surface = true;
  Press({});
  Move({0, 8});  // nine pixels
  Release({0, 8});
  CloseScreen();
  EXPECT_THAT(log, ElementsAre("list press", "list release", "list tap"));
}

TEST_F(TouchTest, AClickMaySlipOnAButtonThatNoListMoves) {
  Area& window = Make(Canvas(), "window", {}, {200, 200});
  int clicks = 0;
  window.object().Add("button").Add<Button>().on_click = [&] { clicks++; };
  window.object().FindChild("button")->SetSize({100, 30});
  const auto slip = [&](Vec to) {
    CancelTouches();
    Press({-30, 0});
    Move(to);
    Release(to);
    return std::exchange(clicks, 0);
  };
  EXPECT_EQ(slip({30, 5}), 1);
  EXPECT_EQ(slip({30, 50}), 0) << "it was left";
  window.surface = true;
  EXPECT_EQ(slip({30, 5}), 0) << "a drag";
}

TEST_F(TouchTest, ASliderOnAListMovesAlone) {
  Area& list = Make(Canvas(), "list", {}, {200, 200});
  Area& slider = Make(list.object(), "slider", {}, {100, 20});
  list.surface = slider.surface = true;
  Press({});
  Move({30, 0});
  EXPECT_THAT(log, ElementsAre("slider press", "slider drag"));
}

TEST_F(TouchTest, TheNearestIsTouchedAndAWindowLetsNothingThrough) {
  Area& city = Make(Canvas(), "city", {}, {400, 300});
  Area& window = Make(Canvas(), "window", {}, {200, 200}, -2);
  Area& button = Make(window.object(), "button", {}, {40, 20});
  Make(Canvas(), "late but far", {}, {400, 300}, 1);
  Tap({});
  button.enabled = false;
  Tap({});
  Tap({150, 0});
  window.object().Hide();
  Tap({});
  EXPECT_THAT(log, ElementsAre("button press", "button release", "button tap",  //
                               "window press", "window release", "window tap",  //
                               "city press", "city release", "city tap",        //
                               "city press", "city release", "city tap"));
  city.object().Destroy();
  EXPECT_EQ(TouchedAt(OnScreen({}))->name(), "late but far");
}

TEST_F(TouchTest, WhatIsCutOffOrShrunkToNothingTakesNoTouch) {
  Area& panel = Make(Canvas(), "panel", {}, {100, 100});
  panel.object().clips = true;
  Object& row = Make(panel.object(), "row", {0, 60}, {100, 50}).object();
  EXPECT_EQ(TouchedAt(OnScreen({0, 45})), &row);
  EXPECT_EQ(TouchedAt(OnScreen({0, 55})), nullptr);
  row.SetScale({0, 0});
  EXPECT_EQ(TouchedAt(OnScreen({0, 45})), &panel.object());
  row.SetScale({1, 1});
  row.SetTurn(90);
  EXPECT_EQ(TouchedAt(OnScreen({20, 15})), &row);
  EXPECT_EQ(TouchedAt(OnScreen({30, 45})), &panel.object());
}

TEST_F(TouchTest, WhatIsGoneOrCoveredByNowIsNotTapped) {
  Area& button = Make(Canvas(), "button", {}, {40, 20});
  Press({});
  Object& popup = Make(Canvas(), "pop-up", {}, {200, 200}, -3).object();
  Release({});
  EXPECT_THAT(log, ElementsAre("button press", "button release"));
  popup.Destroy();
  log.clear();
  Press({});
  button.object().Destroy();
  Release({});
  EXPECT_THAT(log, ElementsAre("button press"));
}

TEST_F(TouchTest, WhatIsHiddenWhilePressedIsReleasedButNotTapped) {
  Area& button = Make(Canvas(), "button", {}, {40, 20});
  Press({});
  button.object().Hide();
  Move({0, 30});
  Release({});
  EXPECT_THAT(log, ElementsAre("button press", "button release"));
}

TEST_F(TouchTest, ATapMayDestroyWhatWasTapped) {
  Area& button = Make(Canvas(), "button", {}, {40, 20});
  auto& second = button.object().Add<Area>();
  second.told = &log;
  button.on_tap = [&] { button.object().Destroy(); };
  Tap({});
  EXPECT_THAT(log, ElementsAre("button press", "button press", "button release", "button release",
                               "button tap"));
}

TEST_F(TouchTest, WhatOpensInAFrameIsTouchedAfterItsStart) {
  Area& button = Make(Canvas(), "button", {}, {40, 20});
  button.on_tap = [&] { Make(Canvas(), "window", {}, {200, 200}, -2); };
  Press({});
  log.clear();
  TouchUp(0, OnScreen({}));
  TouchDown(0, OnScreen({}));  // the new window covers the button, but isn't ready yet
  Frame(0.01);
  EXPECT_THAT(log, ElementsAre("button release", "button tap"));
  Release({});
  Tap({});
  EXPECT_EQ(log.back(), "window tap");
}

TEST_F(TouchTest, ADoubleClickTapsOnlyWhatItsFirstPressMet) {
  Area& button = Make(Canvas(), "button", {}, {40, 20});
  button.on_tap = [&] {
    button.object().Destroy();
    Area& list = Make(Canvas(), "list", {}, {200, 200});
    Make(list.object(), "row", {}, {40, 20});
    list.surface = true;
  };
  Tap({});
  log.clear();
  Press({});
  Release({});
  EXPECT_THAT(log, IsEmpty());
  Press({});
  Move({0, 30});  // a drag is meant for the list
  EXPECT_THAT(log, ElementsAre("row press", "list press", "row drag", "list drag"));
}

TEST_F(TouchTest, ACloseButtonThatAppearsUnderThePointerTakesTheNextClick) {
  Area& button = Make(Canvas(), "button", {}, {40, 20});
  button.on_tap = [&] {
    button.object().Destroy();
    Make(Canvas(), "close", {}, {40, 20});
  };
  Tap({});
  for (int half = 0; half < 2; half++) Frame(.17);
  Press({});
  Release({});
  EXPECT_EQ(log.back(), "close tap");
}

TEST_F(TouchTest, AListIsFlungOnAndOnFromTheSamePlace) {
  Area& list = Make(Canvas(), "list", {}, {200, 200});
  Make(list.object(), "row", {}, {100, 20});
  list.surface = true;
  for (int flings = 0; flings < 2; flings++) {
    Press({});
    Move({0, 30});
    EXPECT_EQ(log.back(), "list drag");
    Release({0, 30});
    list.object().DestroyChildren();
    Make(list.object(), "next row", {}, {100, 20});
    log = {""};
  }
}

// "Use" is created anew after each use, and replaced by "Buy" when nothing is left.
TEST_F(TouchTest, QuickClicksGoOnButNotOnWhatThePlayerHasNotSeenYet) {
  Object& row = Canvas().Add("row");
  std::string done;
  double used = 0;
  const std::function<void()> fill = [&] {
    const std::string name = done.size() < 3 ? "use" : "buy";
    row.DestroyChildren();
    Make(row, name, {}, {40, 20}).object().Add<Button>().on_click = [&, name] {
      done += name[0];
      if (name == "use") used = Now();
      fill();
    };
  };
  for (const double pause : {.13, .28}) {
    done.clear();
    fill();
    CancelTouches();
    for (int clicks = 0; clicks < 40 && done.size() < 4; clicks++) {
      Press({});
      Release({});
      for (int half = 0; half < 2; half++) Frame(pause / 2);
    }
    EXPECT_EQ(done, "uuub") << pause;
    EXPECT_GT(Now() - used, 1) << pause;  // the player has had time to read it
  }
}

TEST_F(TouchTest, NeighboursAreClickedQuicklyInTurn) {
  Make(Canvas(), "left", {-10, 0}, {20, 20});
  Make(Canvas(), "right", {10, 0}, {20, 20});
  Tap({-4, 0});
  for (const float x : {4, -4, 4}) {
    Press({x, 0});
    Release({x, 0});
    EXPECT_EQ(log.back(), x < 0 ? "left tap" : "right tap");
  }
}

TEST_F(TouchTest, RapidClicksCountOnceUnlessTheButtonIsQuick) {
  Object& object = Make(Canvas(), "button", {}, {40, 20}).object();
  auto& button = object.Add<Button>();
  int clicks = 0;
  button.on_click = [&] { clicks++; };
  const struct {
    double pause;
    bool quick;
    int wishes;
  } cases[] = {{.25, false, 1}, {.25, true, 3}, {.4, false, 3}};
  for (const auto& [pause, quick, wishes] : cases) {
    button.quick = quick;
    clicks = 0;
    Tap({});
    for (int more = 0; more < 2; more++) {
      for (int half = 0; half < 2; half++) Frame(pause / 2);
      Press({});
      Release({});
    }
    EXPECT_EQ(clicks, wishes) << pause;
  }
}

TEST_F(TouchTest, AFingerHoldsWhatItMayTapAndWhatItHasTakenHoldOf) {
  Area& list = Make(Canvas(), "list", {}, {200, 200});
  Make(list.object(), "row", {}, {40, 20});
  list.surface = true;
  for (const Vec at : {Vec{0, 0}, Vec{60, 0}}) {
    EXPECT_FALSE(HasActiveTouch());
    Press(at);
    EXPECT_TRUE(HasActiveTouch());
    Move(at + Vec{0, 30});
    EXPECT_EQ(HasActiveTouch(), at.x == 60);  // a row that scrolls away won't be tapped
    Release(at + Vec{0, 30});
  }
  EXPECT_FALSE(HasActiveTouch());
}

TEST_F(TouchTest, FingersAreSeenWhileTheyAreDown) {
  TouchDown(0, {10, 10});
  TouchDown(1, {50, 10});
  Frame(0.01);
  TouchMove(1, {60, 10});
  TouchMove(1, {70, 15});
  Frame(0.01);
  ASSERT_EQ(Touches().size(), 2);
  EXPECT_EQ(Touches()[0].moved, Vec{});
  EXPECT_EQ(Touches()[1].at, (Vec{70, 15}));
  EXPECT_EQ(Touches()[1].moved, (Vec{20, 5}));
  TouchUp(0, {10, 10});
  Frame(0.01);
  ASSERT_EQ(Touches().size(), 1);
  EXPECT_EQ(Touches()[0].moved, Vec{});
}

TEST_F(TouchTest, AFingerThatRestsDuringAPinchTapsNothing) {
  Area& city = Make(Canvas(), "city", {}, {300, 300});
  city.surface = true;
  Make(city.object(), "building", {100, 0}, {40, 40});
  Make(Canvas(), "button", {200, 0}, {40, 40});
  for (const auto& [thumb, taps] : {std::pair{Vec{100, 0}, false}, std::pair{Vec{200, 0}, true}}) {
    log.clear();
    TouchDown(0, OnScreen(thumb));
    TouchDown(1, OnScreen({}));
    Frame(0.01);
    TouchMove(1, OnScreen({-50, 0}));
    TouchUp(1, OnScreen({-50, 0}));
    TouchUp(0, OnScreen(thumb));
    Frame(0.01);
    EXPECT_EQ(std::ranges::count(log, "building tap") + std::ranges::count(log, "button tap"),
              taps);
  }
}

TEST_F(TouchTest, TheWheelScrollsTheListUnderItAndPinchesElsewhere) {
  Area& city = Make(Canvas(), "city", {}, {500, 300});
  city.surface = true;
  Make(city.object(), "building", {100, 0}, {40, 40});
  Area& list = Make(Canvas(), "list", {}, {100, 100}, -2);
  list.scrolls = true;
  Make(list.object(), "row", {}, {100, 20});
  TurnWheel(OnScreen({}), {0, 1});
  Frame(0.01);
  EXPECT_THAT(log, ElementsAre("list wheel"));
  EXPECT_THAT(Touches(), IsEmpty());
  list.scrolls = false;
  TurnWheel(OnScreen({}), {0, 1});  // must not pinch the city behind the list
  Frame(0.01);
  EXPECT_THAT(Touches(), IsEmpty());

  for (const float steps : {2.f, -2.f}) {
    log.clear();
    TurnWheel(OnScreen({100, 0}), {0, steps});
    std::vector<float> apart;
    do {
      Frame(0.01);
      if (Touches().size() == 2) apart.push_back(Touches()[1].at.x - Touches()[0].at.x);
    } while (!Touches().empty());
    ASSERT_EQ(apart.size(), 3);
    EXPECT_EQ(apart[1] - apart[0], steps * 15);
    EXPECT_EQ(apart[2] - apart[1], steps * 15);
    EXPECT_THAT(log, ElementsAre("city press", "city press", "city release", "city release"));
  }
  TurnWheel(OnScreen({100, 0}), {0, 9});
  Frame(0.01);
  EXPECT_EQ(Touches().size(), 2);
  Press({100, 0});
  EXPECT_EQ(Touches().size(), 1) << "the player drags, and doesn't wait for the wheel";
}

}  // namespace
}  // namespace engine
