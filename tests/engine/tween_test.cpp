#include "engine/scene/tween.h"

#include "engine/scene/register.h"
#include "engine/world_test.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class TweenTest : public WorldTest {
 protected:
  std::function<void(Tween&)> Tell(std::string text) {
    return [this, text](Tween&) { log.push_back(text); };
  }
  Object& ship = Canvas().Add("ship");
};

TEST_F(TweenTest, MovesInItsTimeAndReportsItsEndOnce) {
  ship.SetPosition(Vec3{10, 0, -3});
  BeginMove(ship, {30, 0}, 0.4f, Ease::kLinear, Tell("there")).delay = 0.1f;
  Frame(0.1);
  EXPECT_EQ(ship.position(), (Vec3{10, 0, -3}));
  Frame(0.2);
  EXPECT_FLOAT_EQ(ship.position().x, 20);
  EXPECT_THAT(log, IsEmpty());
  Frame(0.2);
  EXPECT_EQ(ship.position(), (Vec3{30, 0, -3}));
  Frame(0.2);
  EXPECT_THAT(log, ElementsAre("there"));
}

TEST_F(TweenTest, ANewOneReplacesTheOldOfItsKind) {
  BeginMove(ship, {30, 0}, 0.2f, Ease::kLinear, Tell("replaced"));
  BeginFade(ship, 0, 0.2f, Ease::kLinear, Tell("faded"));
  Frame(0.1);
  BeginMove(ship, {-15, 0}, 0.2f, Ease::kLinear, Tell("back"));
  Frame(0.1);
  EXPECT_FLOAT_EQ(ship.position().x, 0);
  Frame(0.1);
  EXPECT_EQ(ship.position().x, -15);
  EXPECT_EQ(ship.alpha(), 0);
  EXPECT_THAT(log, ElementsAre("faded", "back"));
}

TEST_F(TweenTest, PlaysOnFromWhereItIs) {
  Tween& tween = TweenOf(ship, Tween::Kind::kPosition);
  tween.to = {10, 0, 0};
  tween.time = 0.2f;
  tween.ease = Ease::kLinear;
  tween.on_end = [&](Tween& t) { log.push_back(t.forward() ? "open" : "closed"); };
  tween.PlayBackward();  // already there
  tween.PlayForward();
  Frame(0.1);
  tween.PlayBackward();
  Frame(0.05);
  EXPECT_FLOAT_EQ(ship.position().x, 2.5f);
  tween.PlayForward();
  Frame(0.15);
  EXPECT_THAT(log, ElementsAre("open"));
  tween.PlayForward();  // at its end already: no second report
  Frame(0.25);
  tween.PlayBackward();
  Frame(0.2);
  EXPECT_THAT(log, ElementsAre("open", "closed"));
}

TEST_F(TweenTest, AMoveOnTheSpotTakesItsTimeAndReportsItsEnd) {
  BeginMove(ship, {}, 0.2f, Ease::kInOut, Tell("end"));
  Frame(0.1);
  EXPECT_THAT(log, IsEmpty());
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("end"));
}

TEST_F(TweenTest, AMoveWithoutTimeIsDoneAtOnce) {
  BeginMove(ship, {7, 8}, 0, Ease::kLinear, Tell("end"));
  EXPECT_EQ(ship.position().xy(), (Vec{7, 8}));
  EXPECT_THAT(log, IsEmpty());
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("end"));
}

TEST_F(TweenTest, TheEndMayBeginTheNextOneOrDestroyTheObject) {
  const Ref<Object> seen = ship;
  BeginMove(ship, {10, 0}, 0.1f, Ease::kLinear, [&](Tween& first) {
    log.push_back("first");
    BeginMove(first.object(), {20, 0}, 0.1f, Ease::kLinear, [&](Tween& second) {
      log.push_back("second");
      second.object().Destroy();
    });
  });
  Frame(0.1);
  EXPECT_EQ(ship.position().x, 10);
  Frame(0.1);
  EXPECT_FALSE(seen);
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("first", "second"));
}

TEST_F(TweenTest, SwitchedOffOrHiddenItStandsStill) {
  Tween& tween = BeginMove(ship, {10, 0}, 0.2f, Ease::kLinear, Tell("end"));
  Frame(0.1);
  ship.Hide();
  Frame(0.25);
  ship.Show();
  EXPECT_FLOAT_EQ(ship.position().x, 5);
  tween.Switch(false);
  Frame(0.25);
  EXPECT_FLOAT_EQ(ship.position().x, 5);
  EXPECT_THAT(log, IsEmpty());
  tween.Switch(true);
  Frame(0.1);
  EXPECT_EQ(ship.position().x, 10);
}

TEST_F(TweenTest, RepeatsUntilToldOtherwise) {
  Tween& pulse = BeginFade(ship, 0, 0.2f, Ease::kLinear, Tell("end"));
  pulse.repeat = Repeat::kPingPong;
  Frame(0.15);
  EXPECT_FLOAT_EQ(ship.alpha(), 0.25f);
  Frame(0.1);
  EXPECT_NEAR(ship.alpha(), 0.25f, 1e-5);
  pulse.repeat = Repeat::kOnce;  // finishes this pass
  Frame(0.2);
  EXPECT_EQ(ship.alpha(), 1);
  EXPECT_THAT(log, ElementsAre("end"));

  Tween& spin = BeginMove(ship, {10, 0}, 0.2f, Ease::kLinear);
  spin.repeat = Repeat::kLoop;
  Frame(0.25);
  EXPECT_NEAR(ship.position().x, 2.5f, 1e-4);
}

class Door : public Component {
 public:
  void Moved(Tween& tween) { moved += tween.object().name() + (tween.forward() ? "+" : "-"); }
  std::string moved;
  BOOST_DESCRIBE_CLASS(Door, (), (Moved), (), ())
};

TEST_F(TweenTest, CallsTheMethodOfItsLayout) {
  Register<Door>("Door");
  auto& door = Canvas().Add("door").Add<Door>();
  Tween& tween = TweenOf(door.object().Add("wing"), Tween::Kind::kScale);
  tween.from = {0, 0, 0};
  tween.to = {1, 1, 0};
  tween.end = "Moved";
  tween.PlayForward();
  Frame(0.25);
  tween.PlayBackward();
  Frame(0.25);
  tween.end_forward_only = true;
  tween.PlayForward();
  Frame(0.25);
  tween.PlayBackward();
  Frame(0.25);
  EXPECT_EQ(door.moved, "wing+wing-wing+");
}

}  // namespace
}  // namespace engine
