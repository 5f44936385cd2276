// What players and code do with widgets, and what the widgets report.
#include "engine/widgets/widgets.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/layout/layout.h"
#include "engine/layout/layout_check.h"
#include "engine/platform/log.h"
#include "engine/platform/resources.h"
#include "engine/scene/register.h"
#include "support/data_folder.h"
#include "support/hands.h"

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
  void Began() { told.push_back("began"); }
  void Close() { object().Destroy(); }

  Field<TextField> name;
  Field<Slider> share;
  Field<List> rows;
  Field<Tabs> tabs;
  Field<Label> absent;
  BOOST_DESCRIBE_CLASS(Listener, (),
                       (Clicked, TabChanged, Slid, Edited, Submitted, Ended, Ticked, Tapped, Began,
                        Close, name, share, rows, tabs, absent),
                       (), ())
};

class WidgetsTest : public testing::Test {
 protected:
  WidgetsTest() {
    Register<Listener>("Listener");
    std::filesystem::create_directories(folder_.File("prefab"));
    SetResourceFolder(DataFolder());
    SetLog([this](std::string_view line) { log += line; });
  }
  ~WidgetsTest() override {
    SetLog({});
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
  std::string log;  // names what a test's layout leaves out
  DataFolderForTest folder_;
};

TEST_F(WidgetsTest, TabsShowTheirPageAndReportOnce) {
  auto& window = Show(R"(
      <tabs name="tabs" change="TabChanged" at="0 100">
        <tab name="one" text="One" size="60 24" page="first" on="yes"/>
        <tab name="two" text="Two" size="60 24" page="second"/>
      </tabs>
      <label name="first" text="1"/><label name="second" text="2"/>)");
  EXPECT_TRUE(Find("first"));
  EXPECT_FALSE(Find("second"));
  hands::Tap("two");
  hands::Tap("two");  // this tab is already chosen
  EXPECT_FALSE(Find("first"));
  EXPECT_TRUE(Find("second"));
  window.tabs->Select(0);  // a change by code is reported too
  window.tabs->SelectSilently(1);
  EXPECT_THAT(told, ElementsAre("tab 1", "tab 0"));
  EXPECT_TRUE(Find("second"));
}

TEST_F(WidgetsTest, CheckBoxesReportStateAndTapSeparately) {
  Show(R"(<check name="plain" at="-50 0" size="16" change="Ticked" tap="Tapped"/>
          <check name="decided" at="50 0" size="16" locked="yes" change="Ticked" tap="Tapped"/>)");
  hands::The("plain").Get<CheckBox>()->Set(true);
  hands::Tap("plain");
  hands::Tap("decided");
  EXPECT_FALSE(hands::The("decided").Get<CheckBox>()->on());
  EXPECT_THAT(told, ElementsAre("ticked", "cleared", "tapped", "tapped"));
}

TEST_F(WidgetsTest, SlidersReportRealChangesAtOnce) {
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

TEST_F(WidgetsTest, TheHandlerRunsThoughTheMethodClosedTheWindow) {
  Show(R"(<button name="yes" size="60 24" click="Close"/>)");
  hands::The("yes").Get<Button>()->on_click = [] { told.push_back("confirmed"); };
  hands::Tap("yes");
  EXPECT_FALSE(Find("yes"));
  EXPECT_THAT(told, ElementsAre("confirmed"));
}

TEST_F(WidgetsTest, AButtonDisabledUnderTheFingerDoesNothing) {
  Show(R"(<button name="buy" size="60 24" click="Clicked"/>)");
  Object& buy = hands::The("buy");
  TouchDown(0, hands::Middle(buy));
  hands::Frames();
  buy.Get<Button>()->Enable(false);
  TouchUp(0, hands::Middle(buy));
  hands::Frames();
  EXPECT_TRUE(told.empty());
  EXPECT_EQ(buy.tint(), Color{});
}

TEST_F(WidgetsTest, StackedWindowsCloseAtAnyPace) {
  for (const double pace : {.1, .3, .4}) {
    for (int windows = 0; windows < 3; windows++) Show(R"(<window size="300 200" close="Close"/>)");
    const Vec cross = hands::Middle(hands::The("close"));
    for (int clicks = 0; clicks < 3; clicks++) {
      hands::TapAgainAt(cross);
      hands::Pass(pace);
    }
    EXPECT_FALSE(Find("close")) << pace;
  }
}

TEST_F(WidgetsTest, SmallWidgetsAcceptTapsAFingerWide) {
  Show(R"(<button name="help" at="-50 0" size="14" click="Clicked"/>
          <check name="box" at="50 0" size="14" change="Ticked"/>)");
  for (const float beside : {11.f, 13.f})
    for (const char* name : {"help", "box"})
      hands::TapAt(hands::Middle(hands::The(name)) + Vec{beside, 0});
  EXPECT_THAT(told, ElementsAre("clicked help", "ticked"));
}

TEST_F(WidgetsTest, TheWheelLeavesASliderAlone) {
  Show(R"(<slider name="share" width="104" value="0.5" change="Slid"/>)");
  TurnWheel(hands::Middle(hands::The("share")), {0, 1});
  hands::Frames(5);
  EXPECT_TRUE(told.empty());
}

TEST_F(WidgetsTest, WhatAFieldRefusesErasesNothing) {
  auto& window =
      Show(R"(<field name="name" size="120 20" digits="yes" limit="3" text="250" eager="no"
                                start="Began" edit="Edited"/>)");
  hands::Type("name", "999");  // a tap selects the old number
  hands::Type("name", "7");
  window.name->Press(TextTarget::Key::kSelectAll, false);
  hands::Type("name", "x");
  hands::Type("name", "1234");
  EXPECT_THAT(told, ElementsAre("began", "edited 999", "edited 123"));
}

TEST_F(WidgetsTest, ANumberMayBeWrittenInJapaneseDigits) {
  Show(R"(<field name="name" size="120 20" digits="yes" text="250" eager="no"/>)");
  hands::Type("name", "１０９円");
  EXPECT_EQ(hands::TextOf("name"), "109");
}

TEST_F(WidgetsTest, ATapIntoTheTextLeavesWhatIsComposedInItsPlace) {
  Show(R"(<field name="name" size="120 20" eager="no"/>)");
  hands::Type("name", "안");
  EntryTarget()->Compose("녕");
  hands::TapAt(hands::Middle(hands::The("name")) - Vec{50, 0});
  hands::Type("name", "1");
  EXPECT_EQ(hands::TextOf("name"), "1안녕");
}

TEST_F(WidgetsTest, ADoubleClickSelectsTheWholeNumber) {
  Show(R"(<field name="name" size="120 20" digits="yes" text="250" eager="no"/>)");
  for (const char* number : {"30", "4"}) {  // the second time, the player is already writing
    hands::Frames(60);
    hands::Tap("name");
    hands::TapAgainAt(hands::Middle(hands::The("name")));
    hands::Type("name", number);
    EXPECT_EQ(hands::TextOf("name"), number);
  }
}

TEST_F(WidgetsTest, AMaskedTextIsNeitherCopiedNorWalkedByWords) {
  auto& window = Show(R"(<field name="name" size="120 20" text="open sesame"/>)");
  for (const bool masked : {false, true}) {
    window.name->masked = masked;
    window.name->SetText("open sesame");
    window.name->Press(TextTarget::Key::kEnd, false);
    window.name->Press(TextTarget::Key::kWordLeft, true);
    EXPECT_EQ(window.name->Selected(), masked ? "" : "sesame");
    window.name->Press(TextTarget::Key::kBackspace, false);
    EXPECT_EQ(window.name->text(), masked ? "" : "open ");
  }
}

TEST_F(WidgetsTest, APastedBookIsCutShort) {
  auto& window = Show(R"(<field name="name" size="120 20"/>)");
  hands::Type("name", std::string(1'000'000, 'a'));
  EXPECT_EQ(window.name->text().size(), 4096u);
}

TEST_F(WidgetsTest, AFlickCoastsWithAnyMouseAndAListHeldStillDoesNot) {
  Show(R"(<scroll name="view" size="100 200"><panel height="5000"/></scroll>)");
  Scroll& view = *hands::The("view").Get<Scroll>();
  const auto coasts = [&](int moves_a_frame, double held) {
    view.ToStart();
    Vec at = hands::Middle(view.object());
    TouchDown(0, at);
    TurnWheel(at, {0, -1});  // the finger takes over from it
    for (int frame = 0; frame < 6; frame++) {
      for (int i = 0; i < moves_a_frame; i++) TouchMove(0, at += {0, 16.f / float(moves_a_frame)});
      hands::Frames();
    }
    hands::Pass(held);
    const float let_go = view.offset();
    TouchUp(0, at);
    hands::Frames(120);
    return view.offset() - let_go;
  };
  EXPECT_GT(coasts(1, 0), 60);
  EXPECT_NEAR(coasts(16, 0), coasts(1, 0), 1);
  EXPECT_LT(coasts(1, .6), 1);
}

TEST_F(WidgetsTest, AStripThatFitsLeavesTheDragToTheListAroundIt) {
  Show(R"(<scroll name="view" size="100 50"><column>
            <scroll name="strip" across="yes" size="90 50"><panel name="goods" size="60 40"/></scroll>
            <panel height="200"/>
          </column></scroll>)");
  const Scroll& view = *hands::The("view").Get<Scroll>();
  const Scroll& strip = *hands::The("strip").Get<Scroll>();
  const Vec on_it = hands::Middle(strip.object());
  hands::Drag(on_it, {0, 20}, 3);
  EXPECT_GT(view.offset(), 10);
  hands::The("goods").SetSize({200, 40});
  hands::Frames();
  hands::Drag(on_it, {-20, 0}, 3);
  EXPECT_GT(strip.offset(), 10);
}

TEST_F(WidgetsTest, ARowIsBroughtIntoView) {
  Show(R"(<scroll name="view" size="100 50"><column>
            <panel height="200"/><label name="wanted" text="Here" height="20"/><panel height="200"/>
          </column></scroll>)");
  Scroll& view = *hands::The("view").Get<Scroll>();
  view.Reveal(hands::The("wanted"));
  hands::Pass(1);
  EXPECT_NEAR(view.offset(), 170, .01);  // no farther than needed
}

TEST_F(WidgetsTest, ALabelKnowsItsSizeAtOnceAndWhatAPlayerWroteIsAllText) {
  Show(R"(<label name="line"/>)");
  Label& line = *hands::The("line").Get<Label>();
  const std::string wrote = "[FF0000]Zoe[-]";
  line.SetText(wrote);
  EXPECT_EQ(line.PrintedSize(), TextSize("Zoe", {}));
  line.SetText(EscapeMarkup(wrote));
  EXPECT_EQ(line.PrintedSize(), TextSize(wrote, {.markup = false}));
}

TEST_F(WidgetsTest, AColourTurnsIntoAnother) {
  Show(
      R"(<panel name="lamp"><tween kind="color" from="000000" to="C86400" time="1" ease="linear"/></panel>)");
  hands::The("lamp").Get<Tween>()->PlayForward();
  hands::Pass(.5);
  EXPECT_EQ(hands::The("lamp").tint(), (Color{100, 50, 0}));
}

TEST_F(WidgetsTest, AMoveLeavesTheDepthAlone) {
  Show(R"(<panel name="note" z="-3"><tween from="0 50" to="0 0" play="yes"/></panel>)");
  Object& note = hands::The("note");
  EXPECT_EQ(note.depth(), -3);
  note.SetDepth(-5);
  hands::Pass(1);
  EXPECT_EQ(note.position(), Vec3(0, 0, -5));
}

TEST_F(WidgetsTest, TheCheckOfALayoutFindsWhatIsMissingOrCrowded) {
  auto& window = Show(R"(
      <field name="name" edit="Edit"/><list name="rows"><sprite art="nowhere"/></list>
      <label name="share" text="Share"/><label name="absent" text="Absent"/>
      <check name="box" art_off="" page="more"/>)");
  EXPECT_THAT(
      MissingParts(window.object()),
      testing::UnorderedElementsAre(HasSubstr("nobody knows Edit"), HasSubstr("no picture nowhere"),
                                    HasSubstr("no page more"), HasSubstr("wants tabs"),
                                    HasSubstr("wants another kind of share")));
  EXPECT_THAT(log, HasSubstr("Listener finds no fitting tabs"));
  EXPECT_THAT(log, HasSubstr("Listener finds no fitting share"));
  EXPECT_THAT(CrowdedTexts(window.object()), ElementsAre(HasSubstr("lies over \"Share\"")));
}

TEST_F(WidgetsTest, TheCheckOfALayoutFindsAListThatIsTooLong) {
  auto& window = Show(R"(
      <panel art="panel" size="100 50">
        <list name="rows" top="0"><panel size="90 20"/></list>
      </panel>)");
  auto& rows = *hands::The("rows").Get<List>();
  for (int i = 0; i < 2; i++) rows.AddRow();
  EXPECT_THAT(CrowdedTexts(window.object()), testing::IsEmpty());
  for (int i = 0; i < 3; i++) rows.AddRow();
  EXPECT_THAT(CrowdedTexts(window.object()), ElementsAre(HasSubstr("the rows of \"rows\"")));
}

TEST_F(WidgetsTest, FieldsTakeWhatFitsAndReportOnlyThePlayersEdits) {
  auto& window = Show(R"(
      <field name="name" size="120 20" limit="4" edit="Edited" submit="Submitted" end="Ended"/>
      <field name="count" at="0 -40" size="120 20" digits="yes"/>)");
  window.name->SetText("Zoë");
  EXPECT_TRUE(told.empty());
  hands::Type("name", "äb\n");
  window.name->Press(TextTarget::Key::kBackspace, false);
  window.name->Press(TextTarget::Key::kBackspace, false);
  EXPECT_EQ(window.name->text(), "Zo");
  window.name->Submit();
  hands::Type("count", "1a2 3");
  EXPECT_EQ(hands::TextOf("count"), "123");
  EXPECT_THAT(told, ElementsAre("edited Zoëä", "edited Zoë", "edited Zo", "submitted", "ended"));
}

TEST_F(WidgetsTest, TheCursorMovesByVisibleLines) {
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

TEST_F(WidgetsTest, ALongLineStaysUnderTheMouseThatSelectsInIt) {
  auto& window = Show(R"(<field name="name" size="100 20" font="10"/>)");
  hands::Type("name", "one two three four five six seven eight nine ten");
  hands::Drag(hands::Middle(hands::The("name")), {20, 0});
  EXPECT_THAT(window.name->Selected().size(), testing::AllOf(testing::Gt(2u), testing::Lt(7u)));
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
  TouchUp(0, on_it - Vec{0, 20});
  TouchMove(1, on_it - Vec{0, 40});
  hands::Frames();
  EXPECT_NEAR(view.offset(), 110, 1) << "the other finger goes on";
  TouchUp(1, on_it - Vec{0, 40});
  hands::Frames();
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

TEST_F(WidgetsTest, BrokenLayoutsNameFileAndLine) {
  const std::pair<const char*, const char*> cases[] = {
      {"<panel>\n<label", ":2: "},
      {"<panel>\n\n<labl/></panel>", ":3: <labl> is not a layout element"},
      {"<panel>\n<label txt='a'/></panel>", ":2: txt means nothing in <label>"},
      {"<panel at='1 x'/>", ":1: at has the wrong numbers"},
      {"<panel>\n<panel class='Nobody'/></panel>", ":2: class is unknown: Nobody"},
      {"<label align='top'/>", ":1: align can't be top"},
      {"<panel>\n<label color='pink'/></panel>", ":2: color is not a colour: pink"},
      {"<panel width='nan'/>", ":1: width has the wrong numbers"},
      {"<panel pad='1 2 3'/>", ":1: pad needs one, two or four numbers"},
      {"<panel>\n<use layout='Absent'/></panel>", ":2: layout doesn't exist: Absent"},
      {"<panel>\n<use layout='Broken10'/></panel>", ":2: layout would contain itself"},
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
