// Warnings, notices and questions, as the player sees and answers them.
#include "config/tips.h"
#include "engine/draw/painter.h"
#include "shell/shell_test.h"
#include "shell/windows/app_dialogs.h"
#include "shell/windows/banners.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"

namespace {

using hands::Pass;
using hands::Tap;
using hands::TextOf;

class PopUpTest : public ShellTest {
 protected:
  std::vector<std::string> done;
  std::function<void()> Do(const std::string& what) {
    return [this, what] { done.push_back(what); };
  }
};

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(PopUpTest, ALaterWarningReplacesTheFirst) {
  PelmCmn::ShowWarnWindowCallback("One", Do("one"));
  PelmCmn::ShowWarnWindowCallback("Two", Do("two"));
  Pass(.3);
  EXPECT_EQ(TextOf("pop_text"), "Two");
  Tap("Button");
  Tap("Button", "");  // the warning is still fading out
  Pass(.3);
  EXPECT_THAT(done, ElementsAre("two"));
  EXPECT_FALSE(Open("PopWindow/PopWarnWin"));

  PelmCmn::ShowWarnWindowCallback("Three", Do("three"));
  PelmCmn::ShowWarnWindow("Four");
  Pass(.3);
  Tap("Button");
  EXPECT_THAT(done, ElementsAre("two", "three"))
      << "a plain warning leaves the callback of the one before";
  Pass(.3);
  PelmCmn::ShowWarnWindow("Five");
  Pass(.3);
  Tap("Button");
  EXPECT_EQ(done.size(), 2u) << "a plain warning brings no callback itself";
}

TEST_F(PopUpTest, NoticesCloseByThemselvesOrWaitForATap) {
  const std::string prompt = "PopWindow/PromptWin";
  PelmCmn::ShowPromptWindow(true, "One");
  Pass(.5);
  PelmCmn::ShowPromptWindow(true, "Two");
  Pass(.8);
  EXPECT_TRUE(Open(prompt)) << "a second counts from the last notice";
  EXPECT_FALSE(engine::TouchedAt(hands::Middle(hands::The("pop_text")))) << "play goes on below";
  Pass(.3);
  EXPECT_FALSE(Open(prompt));

  PelmCmn::ShowPromptWindow(true, "Three");
  PelmCmn::ShowPromptWindow(false, "Four");
  Pass(5);
  EXPECT_TRUE(Open(prompt));
  hands::TapAt({20, 20});
  EXPECT_FALSE(Open(prompt));
}

TEST_F(PopUpTest, QuestionsActOnlyWhenThePlayerAgrees) {
  auto& ask = PopConfirmWin::instance();
  ask.ShowPopWin("Sell it?", Do("sell"));
  Pass(.3);
  Tap("Button2");
  EXPECT_THAT(done, IsEmpty());

  PopConfirmWin::instance().ShowConfirmWin("Lost.", Do("leave"));
  Pass(.3);
  EXPECT_FALSE(Open("Button2"));
  PopConfirmWin::instance().ShowPopWin("Sell it?", [this] {
    done.push_back("sell");
    PopConfirmWin::instance().ShowPopWin("All of it?", Do("all"));
  });
  Pass(.3);
  EXPECT_TRUE(Open("Button2"));
  Tap("Button1");
  Pass(.3);
  EXPECT_EQ(TextOf("Text1"), "All of it?") << "an answer may ask the next question";
  Tap("Button1");
  Pass(.3);
  EXPECT_THAT(done, ElementsAre("sell", "all"));
  EXPECT_FALSE(Open(PopConfirmWin::kPath));
}

TEST_F(PopUpTest, OpenQuestionsOutliveTheScene) {
  PopConfirmWin::instance().ShowPopWin("Sell it?", Do("sell"));
  engine::build_layout = [](auto&, Object& parent) -> Object& { return parent.Add(); };
  engine::ReplaceScene("next");
  Pass(.3);
  engine::build_layout = {};
  Tap("Button1");
  EXPECT_THAT(done, ElementsAre("sell"));
}

TEST_F(PopUpTest, ANewLevelClosesTheNoticeAndStaysTwoSeconds) {
  PelmCmn::ShowPromptWindow(false, "Tap me");
  PelmCmn::ShowLevelUpWindow(11);
  EXPECT_FALSE(Open("PopWindow/PromptWin"));
  Pass(1.5);
  PelmCmn::ShowLevelUpWindow(12);
  EXPECT_EQ(TextOf("pop_title"), "Level 12");
  Pass(1.8);
  EXPECT_TRUE(Open("PopWindow/LevelUpWin"));
  Pass(.4);
  EXPECT_FALSE(Open("PopWindow/LevelUpWin"));
}

TEST_F(PopUpTest, ALostConnectionAwaitsNoReply) {
  auto& loading = LoadingManager::instance();
  loading.AddLoadingCmd(7);
  PelmCmn::ShowNetErrWindow();
  EXPECT_FALSE(loading.shown());
  loading.ShowLoading();
  loading.CheckCmdReturn(7);
  EXPECT_TRUE(loading.shown());
}

TEST_F(PopUpTest, OnlyListedCodesWarn) {
  ShowTip(-3, {{-20, 1}, {-10, 2}});
  EXPECT_FALSE(Open("PopWindow/PopWarnWin"));
  ShowTip(-10, {{-20, 1}, {-10, 2}});
  EXPECT_EQ(TextOf("pop_text"), PelmCmn::GetWarnErrTipFromMB(MB_TEXT::NET_REQ_TIMEOUT));
}

TEST_F(PopUpTest, NothingIsShownBeforeAQuestionIsAsked) {
  PopConfirmWin::instance();
  Pass(.3);
  EXPECT_EQ(hands::The(PopConfirmWin::kPath).alpha(), 0);
  EXPECT_FALSE(engine::TouchedAt(engine::ScreenSize() / 2));
}

TEST_F(PopUpTest, AWindowClosedWhileItOpensStaysClosed) {
  PelmCmn::ShowWarnWindow("Quick");
  const Ref<Object> window = hands::The(PopWarnWin::kPath);
  hands::Frames(2);
  window->Call("DismissPanel");
  hands::Frames();
  EXPECT_TRUE(window) << "it fades first";
  Pass(.3);
  EXPECT_FALSE(window);
}

// The update server may send any text.
TEST_F(PopUpTest, ALongTextScrollsAndLeavesTheButtonInReach) {
  std::string text;
  for (int i = 0; i < 200; i++) text += "Back soon. ";
  PelmCmn::ShowWarnWindowCallback(text, Do("ok"));
  Pass(.3);
  const Scroll& words = *hands::The("pop_text").Above<Scroll>();
  EXPECT_GT(words.Room(), 0);
  EXPECT_GT(hands::Middle(hands::The("Button")).y, 20);

  PelmCmn::ShowWarnWindowCallback("Back soon.", Do("ok"));
  Pass(.3);
  EXPECT_EQ(words.Room(), 0);
  EXPECT_LT(words.object().size().y, 15) << "one line";
  Tap("Button");
  EXPECT_THAT(done, ElementsAre("ok"));
}

TEST_F(PopUpTest, TheEndOfABattleShowsBrieflyAndLeavesTheWaitAlone) {
  LoadingManager::instance().ShowLoading();
  for (const auto& [won, banner] :
       {std::pair(true, "PopWindow/YouWonWin"), std::pair(false, "PopWindow/YouLostWin")}) {
    PelmCmn::ShowBattleResultWin(won);
    Pass(1);
    PelmCmn::ShowBattleResultWin(won);
    Pass(1.3);
    EXPECT_TRUE(Open(banner));
    Pass(.4);
    EXPECT_FALSE(Open(banner));
  }
  EXPECT_TRUE(LoadingManager::instance().shown());
}

}  // namespace
