// What every window does by itself: it obeys keys and the mouse, and keeps its texts in place.
#include "engine/scene/desktop.h"

#include "engine/layout/layout.h"
#include "engine/layout/layout_check.h"
#include "engine/scene/inside.h"
#include "engine/widgets/widgets.h"
#include "engine/world_test.h"
#include "support/hands.h"

namespace engine {
namespace {

using hands::Frames;
using hands::Middle;
using hands::The;

struct Veil : Component {
  bool Touchable() const override { return true; }
  Box TouchArea() const override { return {{}, {4000, 4000}}; }
};

class Desktop : public WorldTest {
 protected:
  Desktop() { Open("form", -2); }
  Object& Open(const std::string& name, float depth) {
    Object& form = BuildLayout("tests/support/layouts/Form.xml", Canvas(), name);
    form.SetDepth(depth);
    Note(*form.Child<Button>("close"), name + " closed");
    Note(*form.Child<Button>("ok"), name + " ok");
    Frames(2);
    return form;
  }
  void Note(Button& button, const std::string& line) {
    button.on_click = [this, line] { log.push_back(line); };
  }
  Object& PopUp(std::initializer_list<const char*> buttons) {
    Object& all = Canvas().Add();
    all.SetDepth(-10);
    all.Add<Veil>();
    for (const char* name : buttons) Note(all.Add(name).Add<Button>(), name);
    Frames();
    return all;
  }
  static bool Writes(const char* field, const char* in = "form") {
    return The(field, in).Get<TextField>()->writing();
  }
};

TEST_F(Desktop, EscapeTakesOnlyTheFrontmostWayOut) {
  Object& second = Open("second", -3);
  PressEscape();
  second.Destroy();
  Object& waiting = PopUp({});
  PressEscape();
  waiting.Destroy();
  Object& question = PopUp({"no", "yes"});
  PressEscape();
  question.Child<Button>("no")->escapes = true;
  PressEscape();
  question.Destroy();
  Button& back = *The("ok", "form").Get<Button>();
  back.escapes = true;
  PressEscape();
  back.object().Hide();
  PressEscape();
  EXPECT_THAT(log, testing::ElementsAre("second closed", "no", "form ok", "form closed"));
}

TEST_F(Desktop, EnterClosesNoticesAndAnswersNoQuestion) {
  PressEnter();
  Object& question = PopUp({"no", "yes"});
  PressEnter();
  question.Destroy();
  PopUp({"seen"});
  PressEnter();
  Object& thanks = PopUp({"thanks", "reward"});  // a reward's line lies over the notice
  thanks.Child<Button>("thanks")->click = "DismissPanel";
  thanks.Child<Button>("reward")->escapes = true;
  PressEnter();
  EXPECT_THAT(log, testing::ElementsAre("seen", "thanks"));
}

TEST_F(Desktop, AFormOffersItsFirstFieldEachTimeItComesUp) {
  EXPECT_TRUE(Writes("first"));
  hands::Tap("row");
  PopUp({}).Destroy();
  Frames(2);
  EXPECT_FALSE(Writes("first")) << "the player has left it";
  Object& form = The("form");
  for (const bool shown : {false, true}) {
    form.Show(shown);
    Frames(2);
  }
  EXPECT_TRUE(Writes("first"));
  hands::Tap("letter");
  Frames(2);
  EndEntry(*EntryTarget());
  Object& notice = PopUp({});
  Frames(2);
  notice.Destroy();
  Frames(2);
  EXPECT_TRUE(Writes("letter")) << "the player goes on where a notice interrupted";
  Open("second", -3);
  EXPECT_TRUE(Writes("first", "second"));
}

TEST_F(Desktop, WhatCanBeTappedShowsItUnderTheMouse) {
  for (const auto& [name, shape] : {std::pair{"ok", Pointer::kHand},
                                    {"first", Pointer::kText},
                                    {"row", Pointer::kArrow},
                                    {"close", Pointer::kHand}}) {
    SetMousePosition(Middle(The(name)));
    Frames();
    EXPECT_EQ(PointerShape(), shape) << name;
    EXPECT_EQ(HighlightedObject(), shape == Pointer::kArrow ? nullptr : &The(name)) << name;
  }
  The("ok").Get<Button>()->on_click = {};
  SetMousePosition(Middle(The("ok")));
  Frames();
  EXPECT_EQ(PointerShape(), Pointer::kArrow) << "it does nothing now";
  SetMousePosition(Middle(The("close")));
  Frames();
  const auto picture = ShownVersion();
  SetMousePosition(Middle(The("close")) + Vec{1, 0});
  Frames(3);
  EXPECT_EQ(ShownVersion(), picture) << "nothing is redrawn";
  PopUp({});
  Frames();
  EXPECT_EQ(HighlightedObject(), nullptr);
}

TEST_F(Desktop, AButtonThatThePointerIsDraggedOffIsNoLongerLit) {
  const Vec ok = Middle(The("ok")), beside = ok + Vec{0, 100};
  SetMousePosition(ok);
  Frames();
  TouchDown(0, ok);
  Frames();
  EXPECT_EQ(HighlightedObject(), &The("ok"));
  SetMousePosition(beside);
  TouchMove(0, beside);
  Frames(2);
  EXPECT_EQ(HighlightedObject(), nullptr);
  SetMousePosition(ok);
  TouchMove(0, ok);
  Frames(2);
  EXPECT_EQ(HighlightedObject(), nullptr) << "it wouldn't be tapped there either";
  TouchUp(0, ok);
  Frames(2);
  EXPECT_EQ(HighlightedObject(), &The("ok"));
  EXPECT_THAT(log, testing::IsEmpty());
}

TEST_F(Desktop, AListFollowsKeysAndItsBar) {
  const Scroll& list = *The("list").Get<Scroll>();
  SetMousePosition(Middle(list.object()));
  for (const auto& [page, offset] : {std::pair{Page::kDown, 45.f},
                                     {Page::kLast, 450.f},
                                     {Page::kUp, 405.f},
                                     {Page::kFirst, 0.f}}) {
    TurnPage(page);
    hands::Pass(2);
    EXPECT_FLOAT_EQ(list.offset(), offset);
  }
  const Vec thumb = Middle(list.object().Below<ScrollBar>()->object()) + Vec{0, 22};
  hands::Drag(thumb, {0, -19});  // half of its range
  hands::Pass(1);
  EXPECT_NEAR(list.offset(), 225, 1);
}

TEST_F(Desktop, ALongTextShrinksAndThenIsCutButANumberBesideItIsNot) {
  Label &who = *The("who").Get<Label>(), &on_plate = *The("on_plate").Get<Label>();
  for (const std::string letter : {"W", "Ж", "龍"}) {
    std::string name;
    for (int i = 0; i < 64; i++) name += letter;
    who.SetText("[7DD99C]" + name + "[-]");
    on_plate.SetText(name);
    EXPECT_THAT(CrowdedTexts(The("form")), testing::IsEmpty());
    EXPECT_EQ(CutTexts(The("form")).size(), 2u) << letter;
    EXPECT_GT(TextSize(who.text(), who.Fitted()).x, who.object().size().x - 10);
  }
  on_plate.SetText("Only just too long, it");
  EXPECT_LT(on_plate.Fitted().size, on_plate.look.size);
  EXPECT_EQ(on_plate.Fitted().cut, 0);
}

TEST_F(Desktop, LettersThatTheGamesFontLacksHaveTheirWidthAndBreakAnywhere) {
  EXPECT_NEAR(TextSize("将军你好", {.size = 10}).x, 40, 1);
  const auto lines = TextLines("a 将军你好将军", {.size = 10, .wrap = 50});
  ASSERT_EQ(lines.size(), 2u);
  EXPECT_EQ(lines[0].end, std::string("a 将军你好").size());
}

}  // namespace
}  // namespace engine
