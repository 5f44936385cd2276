// The order of a frame, and the life of what takes part in it.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/register.h"
#include "engine/world.h"

namespace engine {
namespace {

using testing::ElementsAre;

std::vector<std::string> steps;

class Recorder : public Component {
 public:
  void Created() override { steps.push_back(object().name() + " created"); }
  void Start() override { steps.push_back(object().name() + " start"); }
  void Update() override { steps.push_back(object().name() + " update"); }
  void LateUpdate() override { steps.push_back(object().name() + " late"); }
  void Destroyed() override { steps.push_back(object().name() + " destroyed"); }
  void Draw(Painter&) override { steps.push_back(object().name() + " draw"); }
};

class FrameTest : public testing::Test {
 protected:
  FrameTest() { steps.clear(); }
  ~FrameTest() override {
    ClearWorld();
    on_message_step = {};
  }
};

TEST_F(FrameTest, StepsComeInOrder) {
  on_message_step = [] { steps.push_back("message"); };
  Canvas().Add("a").Add<Recorder>();
  steps.push_back("opened");
  Frame(0.1);
  EXPECT_THAT(steps, ElementsAre("a created", "opened", "a start", "message", "a update", "a late",
                                 "a draw"));
}

}  // namespace
}  // namespace engine
