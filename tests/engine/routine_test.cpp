#include "engine/world_test.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class RoutineTest : public WorldTest {
 protected:
  Routine After(double seconds, std::string text) {
    co_await Wait(seconds);
    log.push_back(text);
  }
  Routine Count(double step, int times) {
    for (int i = 0; i < times; i++) {
      log.push_back(std::to_string(i));
      co_await Wait(step);
    }
    log.push_back("end");
  }
  Component& clock = Canvas().Add("clock").Add<Component>();
};

TEST_F(RoutineTest, FirstSectionRunsInsideTheCall) {
  clock.Run("Count", Count(1, 2));
  EXPECT_THAT(log, ElementsAre("0"));
}

TEST_F(RoutineTest, WaitsCarryTheirRemainder) {
  clock.Run("Count", Count(0.1, 10));
  for (int i = 0; i < 4; i++) Frame(0.25);
  EXPECT_EQ(log.back(), "end");
  EXPECT_EQ(log.size(), 11);
}

TEST_F(RoutineTest, AFrameCountsAQuarterOfASecondAtMost) {
  clock.Run("After", After(0.5, "done"));
  Frame(30);
  EXPECT_THAT(log, IsEmpty());
  Frame(30);
  EXPECT_THAT(log, ElementsAre("done"));
}

TEST_F(RoutineTest, WaitsDueTogetherEndInTheOrderInWhichTheyWereStarted) {
  clock.Run("Count", [](std::vector<std::string>& told) -> Routine {
    for (int i = 0; i < 6; i++) co_await Wait(0.1);
    told.push_back("six short waits");
  }(log));
  clock.Run("After", After(0.6, "first"));
  clock.Run("After", After(0.6, "second"));
  clock.Run("After", After(0.55, "earlier"));
  Frame(0.25);
  Frame(0.2);
  Frame(0.25);
  EXPECT_THAT(log, ElementsAre("earlier", "first", "second", "six short waits"));
}

TEST_F(RoutineTest, AZeroWaitEndsInTheNextFrame) {
  clock.Run("Count", Count(0, 3));
  Frame(0.1);
  Frame(0);
  EXPECT_THAT(log, ElementsAre("0", "1", "2"));
  on_message_step = [this] { clock.Run("After", After(0, "after the message")); };
  Frame(0.1);
  on_message_step = {};
  EXPECT_THAT(log, ElementsAre("0", "1", "2", "end"));
  Frame(0.1);
  EXPECT_EQ(log.back(), "after the message");
}

TEST_F(RoutineTest, AWaitAfterAZeroWaitTakesItsWholeTime) {
  clock.Run("x", [](std::vector<std::string>& told) -> Routine {
    for (int i = 0; i < 10; i++) co_await Wait(0);
    co_await Wait(0.2);
    told.push_back("done");
  }(log));
  for (int i = 0; i < 11; i++) Frame(0.1);
  EXPECT_THAT(log, IsEmpty());
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("done"));
}

TEST_F(RoutineTest, StopEndsAllOfTheNameOnThatComponentOnly) {
  Component& other = Canvas().Add().Add<Component>();
  clock.Run("After", After(0.1, "a"));
  clock.Run("After", After(0.1, "b"));
  clock.Run("Other", After(0.1, "c"));
  other.Run("After", After(0.1, "d"));
  clock.Stop("After");
  clock.Stop("Never started");
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("c", "d"));
}

TEST_F(RoutineTest, OneThatStopsItselfGoesOnToItsNextWait) {
  clock.Run("Countdown", [](Component& self, std::vector<std::string>& told) -> Routine {
    co_await Wait(0.1);
    self.Stop("Countdown");
    self.Run("Countdown", [](std::vector<std::string>& t) -> Routine {
      co_await Wait(0.1);
      t.push_back("new one");
    }(told));
    told.push_back("still here");
    co_await Wait(0.1);
    told.push_back("never");
  }(clock, log));
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("still here"));
  Frame(0.1);
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("still here", "new one"));
}

TEST_F(RoutineTest, HidingStopsNoRoutineButDestroyingDoes) {
  clock.object().Hide();
  clock.Run("After", After(0.1, "hidden"));
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("hidden"));
  clock.Run("x", [](Component& self, std::vector<std::string>& told) -> Routine {
    const std::string local = "its own things are still there";
    self.object().Destroy();
    self.Run("y", [](std::vector<std::string>& t) -> Routine {
      t.push_back("never");
      co_return;
    }(told));
    told.push_back(local);
    co_await Wait(0);
    told.push_back("never");
  }(clock, log));
  Frame(0.1);
  Frame(0.1);
  EXPECT_THAT(log, ElementsAre("hidden", "its own things are still there"));
}

TEST_F(RoutineTest, OneThatIsDueInTheFrameOfItsOwnersEndDoesNotRun) {
  clock.Run("After", After(0.1, "never"));
  on_message_step = [&] { clock.object().Destroy(); };
  Frame(0.1);
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(RoutineTest, OneThatFailsEndsAlone) {
  const auto failing = []() -> Routine {
    co_await Wait(0.1);
    throw std::runtime_error("no such building");
  };
  clock.Run("Countdown", failing());
  clock.Run("After", After(0.1, "the other"));
  on_fault = [this](std::string_view line) { log.emplace_back(line); };
  Frame(0.1);
  Frame(0.1);
  on_fault = {};
  EXPECT_THAT(log, ElementsAre("clock: no such building", "the other"));
  clock.Run("Countdown", failing());
  EXPECT_THROW(Frame(0.1), std::runtime_error);
}

}  // namespace
}  // namespace engine
