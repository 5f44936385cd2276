// Small components for layouts, which have no screen of their own.
#include "engine/platform/clock.h"
#include "engine/scene/register.h"
#include "shell/format/local_text.h"
#include "shell/parts/guide_arrow.h"
#include "shell/scene/remind_manager.h"
#include "shell/shell_test.h"
#include "shell/windows/tip_dialog.h"
#include "support/data_folder.h"

namespace {

using hands::Pass;
using hands::Tap;
using hands::TextOf;

class ToldCounter : public Component {
 public:
  void Told() { count++; }
  int count = 0;
  BOOST_DESCRIBE_CLASS(ToldCounter, (), (Told), (), ())
};

class SmallPartsTest : public ShellTest {
 protected:
  SmallPartsTest() { engine::Register<ToldCounter>("ToldCounter"); }
};

TEST_F(SmallPartsTest, LocalTextsEndAtTheirFirstZero) {
  const DataFolderForTest folder;
  EXPECT_EQ(PelmCmn::ReadText("notes.txt"), "");
  PelmCmn::WriteText("notes.txt", "a longer text");
  PelmCmn::WriteText("notes.txt", "caf\xc3\xa9");
  EXPECT_EQ(PelmCmn::ReadText("notes.txt"), "caf\xc3\xa9");
  PelmCmn::WriteText("notes.txt", std::string("ab\0cd", 5));
  EXPECT_EQ(PelmCmn::ReadText("notes.txt"), "ab");
  EXPECT_THROW(PelmCmn::WriteText("missing/notes.txt", ""), std::runtime_error);
  std::filesystem::create_directory(folder.File("folder.txt"));
  EXPECT_THROW(PelmCmn::ReadText("folder.txt"), std::runtime_error) << "it is there, unreadable";
}

TEST_F(SmallPartsTest, ACheckBoxShowsItsTargetAndNotifiesIt) {
  engine::Object& target = engine::Canvas().Add("target");
  auto& counter = target.Add<ToldCounter>();
  engine::Object& row = engine::Canvas().Add("box");
  auto& box = row.Add<CheckBox>();
  box.change = "OnActivate";
  auto& control = row.Add<MyCheckboxControlledObject>();
  control.target = control.EventReceiver = target;
  control.FunctionName = "Told";
  hands::Frames();
  EXPECT_FALSE(target.shown()) << "the box is off from the start";
  box.Set(true);
  EXPECT_TRUE(target.shown());
  box.Set(false);
  EXPECT_EQ(counter.count, 1);
  control.inverse = true;
  box.Set(true);
  EXPECT_FALSE(target.shown());
  box.Set(false);
  EXPECT_TRUE(target.shown());
  EXPECT_EQ(counter.count, 2);
}

TEST_F(SmallPartsTest, AnArrowPointsForAWhile) {
  double now = 1000;
  engine::SetWallClock([&] { return now; });
  auto& arrow = engine::Canvas().Add("arrow").Add<SelectHeroTipArrow>();
  arrow.RoadNoActive = true;
  for (int i = 0; i < 3; i++) {
    EXPECT_TRUE(Open("arrow")) << i;
    Pass(1);
    now++;
  }
  Pass(.2);
  EXPECT_FALSE(Open("arrow"));
  engine::SetWallClock({});
}

TEST_F(SmallPartsTest, RemindersTakeTheirPlacesInOrder) {
  engine::Object& strip = engine::Canvas().Add("RemindManager");
  for (const char* name : {"remind1", "remind2", "remind3", "remind4"})
    strip.Add(name).Add<Sprite>();
  auto& manager = strip.Add<RemindManager>();
  hands::Frames();
  EXPECT_FALSE(Open("remind1"));
  RemindManager::remind_list = {REMIND_TYPE::ALLIANCE_APPLY, REMIND_TYPE::ANNOUNCE_REMIND};
  manager.RefreshRemindIcon();
  EXPECT_EQ(hands::The("remind1").Get<Sprite>()->art(), "lianmengtishi");
  EXPECT_EQ(hands::The("remind2").Get<Sprite>()->art(), "laba");
  EXPECT_FALSE(Open("remind3"));
  RemindManager::remind_list.clear();
  manager.RefreshRemindIcon();
  EXPECT_FALSE(Open("remind1"));
}

TEST_F(SmallPartsTest, TheTipDialogComesWithAsManyButtonsAsAskedFor) {
  int pressed = 0;
  auto& dialog = PopTipDialog::instance();
  dialog.ShowPopWin(true, true, "Two ways", [&] { pressed++; });
  Pass(.5);
  EXPECT_EQ(TextOf("Text1"), "Two ways");
  Tap("Button1");
  EXPECT_EQ(pressed, 1);
  EXPECT_TRUE(Open("isCollider")) << "only the second one closes it";
  Tap("Button2");
  Pass(.5);
  EXPECT_FALSE(Open("isCollider"));
  dialog.VoidSetText2(false, true, "One way");
  Pass(.5);
  EXPECT_FALSE(Open("Button1"));
  EXPECT_EQ(hands::The("Button2").position().x, 0);
}

}  // namespace
