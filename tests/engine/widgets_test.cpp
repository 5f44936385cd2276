// What players and code do with widgets, and what is reported when.
#include "engine/widgets.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/layout.h"
#include "engine/platform_folder.h"
#include "engine/register.h"
#include "engine/resources.h"
#include "hands.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

std::vector<std::string> told;

class Listener : public Component {
 public:
  void Clicked(Object& button) { told.push_back("clicked " + button.name()); }
  void TabChanged(int index) { told.push_back("tab " + std::to_string(index)); }
  void Slid(float value) { told.push_back("slid " + std::to_string(std::lround(value * 100))); }
  void Edited() { told.push_back("edited " + name->text()); }
  void Submitted() { told.push_back("submitted"); }
  void Ended() { told.push_back("ended"); }
  void Ticked(bool on) { told.push_back(on ? "ticked" : "cleared"); }
  void Tapped() { told.push_back("tapped"); }

  Field<TextField> name;
  Field<Slider> share;
  Field<List> rows;
  Field<Tabs> tabs;
  Field<Label> absent;
  BOOST_DESCRIBE_CLASS(Listener, (),
                       (Clicked, TabChanged, Slid, Edited, Submitted, Ended, Ticked, Tapped, name,
                        share, rows, tabs, absent),
                       (), ())
};

class WidgetsTest : public testing::Test {
 protected:
  WidgetsTest() {
    Register<Listener>("Listener");
    std::filesystem::create_directories(folder_.File("prefab"));
    SetResourceFolder(DataFolder());
  }
  ~WidgetsTest() override {
    ClearWorld();
    SetResourceFolder("resources");
  }
  void Write(const std::string& name, const std::string& xml) {
    std::ofstream(folder_.File("prefab/" + name + ".xml")) << xml;
  }
  Listener& Show(const std::string& inside) {
    static int number = 0;
    const std::string name = "Win" + std::to_string(number++);
    Write(name, "<panel class=\"Listener\" size=\"400 300\">" + inside + "</panel>");
    Object& window = BuildLayout(name, Canvas(), name);
    hands::Frames();
    told.clear();
    return *window.Get<Listener>();
  }
  DataFolderForTest folder_;
};

TEST_F(WidgetsTest, TabsShowTheirPageAndTellOnce) {
  auto& window = Show(R"(
      <tabs name="tabs" change="TabChanged" at="0 100">
        <tab name="one" text="One" size="60 24" page="first" on="yes"/>
        <tab name="two" text="Two" size="60 24" page="second"/>
      </tabs>
      <label name="first" text="1"/><label name="second" text="2"/>)");
  EXPECT_TRUE(Find("first"));
  EXPECT_FALSE(Find("second"));
  hands::Tap("two");
  hands::Tap("two");  // already on
  EXPECT_FALSE(Find("first"));
  EXPECT_TRUE(Find("second"));
  window.tabs->Select(0);  // code counts as a change
  window.tabs->SelectSilently(1);
  EXPECT_THAT(told, ElementsAre("tab 1", "tab 0"));
  EXPECT_TRUE(Find("second"));
}

TEST_F(WidgetsTest, CheckBoxesTellStateAndTapApart) {
  Show(R"(<check name="plain" at="-50 0" size="16" change="Ticked" tap="Tapped"/>
          <check name="decided" at="50 0" size="16" locked="yes" change="Ticked" tap="Tapped"/>)");
  hands::The("plain").Get<CheckBox>()->Set(true);
  hands::Tap("plain");
  hands::Tap("decided");
  EXPECT_FALSE(hands::The("decided").Get<CheckBox>()->on());
  EXPECT_THAT(told, ElementsAre("ticked", "cleared", "tapped", "tapped"));
}

TEST_F(WidgetsTest, SlidersTellRealChangesAtOnce) {
  auto& window = Show(R"(<slider name="share" width="104" change="Slid"/>)");
  window.share->Set(.5f);
  EXPECT_THAT(told, ElementsAre("slid 50"));
  window.share->Set(.5f);
  window.share->SetSilently(.25f);
  window.share->Set(std::nanf(""));
  window.share->Set(7);
  hands::Drag(hands::Middle(hands::The("share")), {25, 0}, 1);
  EXPECT_THAT(told, ElementsAre("slid 50", "slid 0", "slid 100", "slid 50", "slid 75"));
}

TEST_F(WidgetsTest, ButtonsCallTheLayoutsMethodThenTheHandler) {
  Show(R"(<button name="go" text="Go" size="60 24" click="Clicked"/>)");
  Button& go = *hands::The("go").Get<Button>();
  go.on_click = [&] {
    told.push_back("first handler");
    go.on_click = [] { told.push_back("second handler"); };
  };
  hands::Tap("go");
  hands::Tap("go");
  go.Enable(false);
  hands::Tap("go");
  EXPECT_THAT(told, ElementsAre("clicked go", "first handler", "clicked go", "second handler"));
}

TEST_F(WidgetsTest, FieldsTakeWhatFitsAndTellOnlyThePlayersEdits) {
  auto& window = Show(R"(
      <field name="name" size="120 20" limit="4" edit="Edited" submit="Submitted" end="Ended"/>
      <field name="count" at="0 -40" size="120 20" digits="yes"/>)");
  window.name->SetText("Zoë");
  EXPECT_TRUE(told.empty());
  hands::Type("name", "äb\n");
  window.name->Press(TextTarget::Key::kErase, false);
  window.name->Press(TextTarget::Key::kErase, false);
  EXPECT_EQ(window.name->text(), "Zo");
  window.name->Submit();
  hands::Type("count", "1a2 3");
  EXPECT_EQ(hands::Text("count"), "123");
  EXPECT_THAT(told, ElementsAre("edited Zoëä", "edited Zoë", "edited Zo", "submitted", "ended"));
}

TEST_F(WidgetsTest, TheCursorMovesOverTheLinesThatAreSeen) {
  auto& window = Show(R"(<field name="name" size="100 60" font="10" lines="yes"/>)");
  using Key = TextTarget::Key;
  struct {
    std::vector<Key> keys;
    const char* written;
  } cases[] = {
      {{}, "wwwwwww1 wwwwwww2 wwwwwww3\nwww|"},
      {{Key::kUp}, "wwwwwww1 wwwwwww2 www|wwww3\nwww"},
      {{Key::kUp, Key::kUp, Key::kEnd}, "wwwwwww1 wwwwwww2| wwwwwww3\nwww"},
      {{Key::kUp, Key::kUp, Key::kHome}, "wwwwwww1 |wwwwwww2 wwwwwww3\nwww"},
      {{Key::kUp, Key::kUp, Key::kUp, Key::kUp}, "|wwwwwww1 wwwwwww2 wwwwwww3\nwww"},
      {{Key::kSelectAll, Key::kHome, Key::kUp, Key::kEnd, Key::kDown},
       "wwwwwww1 wwwwwww2 wwwwwww3\nwww|"},
  };
  for (auto& c : cases) {
    window.name->SetText("wwwwwww1 wwwwwww2 wwwwwww3\nwww");
    hands::Type("name", "");
    for (Key key : c.keys) window.name->Press(key, false);
    hands::Type("name", "|");
    EXPECT_EQ(window.name->text(), c.written);
  }
  const Vec line{0, -10 * kLineHeight}, start = hands::Middle(hands::The("name")) + Vec{-44, 18};
  window.name->SetText("wwwwwww1 wwwwwww2 wwwwwww3\nwww");
  hands::Frames();
  hands::Drag(start + line, line + Vec{100, 0});
  EXPECT_EQ(window.name->Selected(), "wwwwwww2 wwwwwww3");
}

TEST_F(WidgetsTest, WritingEndsWhenThePlayerTurnsElsewhere) {
  auto& window = Show(R"(<field name="name" size="100 20" end="Ended"/>
                         <button name="send" at="0 60" size="60 24" click="Clicked"/>)");
  hands::Type("name", "a");
  hands::Tap("send");
  EXPECT_FALSE(window.name->writing());
  hands::Type("name", "b");
  hands::The("name").Hide();
  hands::Frames();
  EXPECT_EQ(EntryTarget(), nullptr);
  EXPECT_THAT(told, ElementsAre("ended", "clicked send", "ended"));
  window.name->object().Show();
  hands::Type("name", "c");
  window.name->object().Destroy();
  EXPECT_EQ(EntryTarget(), nullptr);
}

TEST_F(WidgetsTest, AbsentWidgetsTakeEverythingAndKeepNothing) {
  auto& window = Show("");
  window.absent->SetText("lost");
  EXPECT_EQ(window.absent->text(), "");
  EXPECT_FALSE(window.rows->Row<Listener>("item00").alive());
}

TEST_F(WidgetsTest, ListsScrollAndStayInRangeWhenRowsGo) {
  auto& window = Show(R"(
      <scroll name="view" size="100 50"><list name="rows">
        <panel size="100 20"><label name="title"/></panel>
      </list></scroll>)");
  for (int i = 0; i < 10; i++)
    window.rows->AddRow("item" + std::to_string(i)).Child<Label>("title")->SetText("row");
  hands::Frames();
  Scroll& view = *hands::The("view").Get<Scroll>();
  EXPECT_FLOAT_EQ(view.Room(), 150);
  hands::Drag(hands::Middle(hands::The("view")), {0, 30}, 3);
  EXPECT_GT(view.offset(), 20);
  view.SetValue(1);
  EXPECT_FLOAT_EQ(view.offset(), 150);
  const Vec on_it = hands::Middle(view.object());
  for (int finger : {0, 1}) TouchDown(finger, on_it);
  for (int finger : {0, 1}) TouchMove(finger, on_it - Vec{0, 20});
  hands::Frames();
  EXPECT_FLOAT_EQ(view.offset(), 130);  // two fingers don't move it twice as far
  for (int finger : {0, 1}) TouchUp(finger, on_it - Vec{0, 20});
  view.SetValue(1);
  EXPECT_EQ(TouchedAt(hands::Middle(hands::The("item0"))), nullptr);  // scrolled out of reach
  window.rows->Clear();
  for (int i = 0; i < 3; i++) window.rows->AddRow("item" + std::to_string(i));
  hands::Pass(2);
  EXPECT_FLOAT_EQ(view.offset(), 10);
  EXPECT_EQ(window.rows->object().children().size(), 3u);
}

TEST_F(WidgetsTest, ScenesComeFromTheirLayouts) {
  std::filesystem::create_directories(folder_.File("prefab/scenes"));
  Write("scenes/first", "<panel name=\"harbour\"/>");
  ReplaceScene("first");
  hands::Frames();
  EXPECT_TRUE(Find("harbour"));
  ReplaceScene("second");
  EXPECT_THROW(hands::Frames(), LayoutError);
}

TEST_F(WidgetsTest, HideTheWayToAWindowThatDoesNotExist) {
  Write("Mail", "<window/>");
  Show("<panel name=\"mail\" needs=\"Mail\"/><panel name=\"arena\" needs=\"Arena\"/>");
  EXPECT_TRUE(Find("mail"));
  EXPECT_FALSE(Find("arena"));
}

TEST_F(WidgetsTest, BrokenLayoutsNameFileAndLine) {
  const std::pair<const char*, const char*> cases[] = {
      {"<panel>\n<label", ":2: "},
      {"<panel>\n\n<labl/></panel>", ":3: <labl> is no element"},
      {"<panel>\n<label txt='a'/></panel>", ":2: txt means nothing in <label>"},
      {"<panel at='1 x'/>", ":1: at holds no such numbers"},
      {"<panel>\n<panel class='Nobody'/></panel>", ":2: class is unknown: Nobody"},
      {"<label align='top'/>", ":1: align can't be top"},
  };
  int number = 0;
  for (auto& [xml, message] : cases) {
    const std::string name = "Broken" + std::to_string(number++);
    Write(name, xml);
    try {
      BuildLayout(name, Canvas());
      ADD_FAILURE() << "was built: " << xml;
    } catch (const LayoutError& error) {
      EXPECT_THAT(error.what(), HasSubstr(name + ".xml" + message));
    }
  }
  EXPECT_TRUE(Canvas().children().empty());
  EXPECT_THROW(BuildLayout("Absent", Canvas()), LayoutError);
}

}  // namespace
}  // namespace engine
