// Calls by name, as layouts, confirmations and other windows make them.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/platform/log.h"
#include "engine/scene/register.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Order {
  int count = 0;
};

std::vector<std::string> calls;

class Panel : public Component {
 public:
  void Start() override { calls.push_back("Start"); }
  void Refresh() { calls.push_back("Refresh"); }
  void SetCount(uint32_t count) { calls.push_back("count " + std::to_string(count)); }
  void SetTitle(const std::string& text) { calls.push_back("title " + text); }
  void Place(Order order) { calls.push_back("order " + std::to_string(order.count)); }
  void Choose(Object& button) { calls.push_back("chose " + button.name()); }
  Routine Countdown(int from) {
    for (; from > 0; from--) {
      calls.push_back(std::to_string(from));
      co_await Wait(1);
    }
  }
  Field<Object> title, absent;

  BOOST_DESCRIBE_CLASS(Panel, (),
                       (Refresh, SetCount, SetTitle, Place, Choose, Countdown, title, absent), (),
                       ())
};

class WidePanel : public Panel {
 public:
  void Widen() { calls.push_back("Widen"); }
  Field<Object> wide;
  BOOST_DESCRIBE_CLASS(WidePanel, (Panel), (Widen, wide), (), ())
};

class CallTest : public testing::Test {
 protected:
  CallTest() {
    Register<Panel>("Panel");
    Register<WidePanel>("WidePanel");
    calls.clear();
    SetLog([this](std::string_view line) { log += line; });
  }
  ~CallTest() override {
    ClearWorld();
    SetLog({});
  }
  std::string log;
};

TEST_F(CallTest, ArgumentsAreConvertedWherePossible) {
  Object& window = Canvas().Add("Guild/GuildWin");
  window.Add<Panel>();
  SendMessage("Guild/GuildWin", "Refresh");
  SendMessage("Guild/GuildWin", "Refresh", 5);         // an argument too many
  SendMessage("Guild/GuildWin", "SetCount");           // an argument too few
  SendMessage("Guild/GuildWin", "SetCount", 7);        // another type of number
  SendMessage("Guild/GuildWin", "SetTitle", "Hello");  // a literal
  SendMessage("Guild/GuildWin", "Place", Order{3});
  SendMessage("Guild/GuildWin", "Choose", &window);
  SendMessage("Guild/GuildWin", "Choose");
  SendMessage("Guild/GuildWin", "Start");  // found although the class doesn't describe it
  SendMessage("Guild/GuildWin", "NoSuchMethod");
  SendMessage("GuildWin", "Refresh");  // not found: it isn't the whole name
  EXPECT_THAT(calls, ElementsAre("Refresh", "Refresh", "count 0", "count 7", "title Hello",
                                 "order 3", "chose Guild/GuildWin", "chose ", "Start"));
  EXPECT_EQ(log, "\"Guild/GuildWin\" doesn't know NoSuchMethod");
  SendMessage("Guild/GuildWin", "Place", 3);
  EXPECT_EQ(calls.size(), 9);
  EXPECT_THAT(log, HasSubstr("Panel::Place"));
}

TEST_F(CallTest, InheritedMethodsAndFieldsCount) {
  Object& window = Canvas().Add("window");
  Object& title = window.Add("title");
  Object& wide = window.Add("panel").Add("wide");
  auto& panel = window.Add<WidePanel>();
  panel.BindFields(panel.object());
  EXPECT_EQ(panel.title.get(), &title);
  EXPECT_EQ(panel.wide.get(), &wide);
  EXPECT_FALSE(panel.absent);
  EXPECT_TRUE(panel.Call("Refresh"));
  EXPECT_TRUE(panel.Call("Widen"));
  EXPECT_FALSE(panel.Call("Shrink"));
  EXPECT_THAT(calls, ElementsAre("Refresh", "Widen"));
}

TEST_F(CallTest, RoutinesAreStartedAndStoppedByName) {
  auto& panel = Canvas().Add("window").Add<Panel>();
  SendMessage("window", "Countdown", 9);
  Frame(0.25);
  for (int i = 0; i < 3; i++) Frame(0.25);
  panel.Stop("Countdown");
  for (int i = 0; i < 8; i++) Frame(0.25);
  EXPECT_THAT(calls, ElementsAre("9", "Start", "8"));
  SendMessage("window", "Countdown", std::string("nine"));
  EXPECT_THAT(log, HasSubstr("Panel::Countdown"));
}

TEST_F(CallTest, LayoutsCallTheNearestObjectThatHasTheMethod) {
  Object& window = Canvas().Add("window");
  window.Add<WidePanel>();
  Object& row = window.Add("row");
  row.Add<Panel>();
  Object& button = row.Add("box").Add("button");
  button.CallAbove("SetCount", 1);
  button.CallAbove("Widen");
  button.CallAbove("");
  EXPECT_EQ(log, "");
  button.CallAbove("Shrink");
  EXPECT_THAT(log, HasSubstr("calls Shrink, which nobody knows"));
  EXPECT_THAT(calls, ElementsAre("count 1", "Widen"));
}

TEST_F(CallTest, HiddenAndDestroyedObjectsHearNothing) {
  Object& window = Canvas().Add("window");
  auto& panel = window.Add<Panel>();
  window.Hide();
  SendMessage("window", "Refresh");
  window.Show();
  window.Destroy();
  SendMessage("window", "Refresh");
  EXPECT_FALSE(panel.Call("Refresh"));
  EXPECT_TRUE(calls.empty());
}

}  // namespace
}  // namespace engine
