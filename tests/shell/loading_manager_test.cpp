/*
 * Checks the window that covers the screen while replies from the server are awaited. A wait ends
 * when the awaited number is passed to CheckCmdReturn, or by a timeout that opens a warning. The
 * start of the main scene is a special wait: it needs a whole set of replies, and its end, however
 * it comes, calls LoginOver once on the SceneManager object. The tests hand in replies and let
 * time pass themselves, so no server is involved. All of them share the one LoadingManager
 * instance.
 */
#include "shell/windows/loading_manager.h"

#include "config/tips.h"
#include "engine/draw/painter.h"
#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "shell/shell_test.h"
#include "shell/windows/notices.h"

namespace {

using hands::Pass;

// Stands in for the scene manager and counts the calls. LoginOver is described to Boost because no
// code here calls it directly. With requests_more set it calls back into the manager while that is
// still ending a wait.
class LoginOverListener : public Component {
 public:
  void LoginOver() {
    count++;
    if (requests_more) LoadingManager::instance().AddLoadingCmd(26103);
  }
  int count = 0;
  bool requests_more = false;
  BOOST_DESCRIBE_CLASS(LoginOverListener, (), (LoginOver), (), ())
};

class LoadingManagerTest : public ShellTest {
 protected:
  LoadingManagerTest() {
    engine::Register<LoginOverListener>("LoginOverListener");
    GameLogicMsg::start_up_replies = {2003, 2004, 7900};  // any numbers would do
  }

  // The listener is added before the wait begins, so it is there whenever the start ends.
  LoginOverListener& StartMainScene() {
    auto& listener = engine::Canvas().Add("SceneManager").Add<LoginOverListener>();
    loading.LoginAddInitialData();
    return listener;
  }
  void Replies(std::initializer_list<uint32_t> numbers) {
    for (uint32_t number : numbers) loading.CheckCmdReturn(number);
  }
  static std::string Warning() {
    return Open("PopWindow/PopWarnWin") ? hands::TextOf("pop_text") : "";
  }

  LoadingManager& loading = LoadingManager::instance();
};

TEST_F(LoadingManagerTest, WaitsForTheLastReplyAskedFor) {
  loading.AddLoadingCmd(74);
  loading.AddLoadingCmd(76);
  Replies({74, 2002});
  EXPECT_TRUE(loading.shown());
  Replies({76});
  EXPECT_FALSE(loading.shown());
  // Longer than the usual timeout of about 30 seconds, so a countdown left running after the last
  // reply would show up as a warning.
  Pass(40);
  EXPECT_EQ(Warning(), "");
}

TEST_F(LoadingManagerTest, WithoutANumberNoReplyEndsIt) {
  loading.ShowLoading();
  Replies({2002});
  Pass(29.5);
  EXPECT_TRUE(loading.shown());
  Pass(1);
  EXPECT_FALSE(loading.shown());
  EXPECT_EQ(Warning(), PelmCmn::GetWarnErrTipFromMB(MB_TEXT::NET_REQ_TIMEOUT));
}

TEST_F(LoadingManagerTest, ThereIsOneOnly) {
  loading.AddLoadingCmd(1);
  // A second manager does not replace the first: its object goes away and instance() still returns
  // the old one.
  engine::Canvas().Add("another").Add<LoadingManager>();
  EXPECT_FALSE(Open("another"));
  EXPECT_EQ(&LoadingManager::instance(), &loading);
}

TEST_F(LoadingManagerTest, EachShowingRestartsTheTimeout) {
  loading.AddLoadingCmd(1);
  Pass(20);
  loading.AddLoadingCmd(2);
  // That makes 40 seconds since the first request but only 20 since the second, which began the
  // countdown anew.
  Pass(20);
  EXPECT_TRUE(loading.shown());
}

TEST_F(LoadingManagerTest, PurchasesWaitLongerAndSayWhatFailed) {
  // The text for a timeout is kept in a static field that has to be set before the wait. The next
  // ordinary request puts the general text back, or it would report a failed purchase.
  LoadingManager::err = MB_TEXT::RECHARGE_TIMEOUT;
  loading._ShowLoading(50, true);
  Pass(49);
  EXPECT_TRUE(loading.shown());
  Pass(2);
  EXPECT_EQ(Warning(), PelmCmn::GetWarnErrTipFromMB(MB_TEXT::RECHARGE_TIMEOUT));
  loading.AddLoadingCmd(1);
  EXPECT_EQ(LoadingManager::err, MB_TEXT::NET_REQ_TIMEOUT);
}

TEST_F(LoadingManagerTest, TheMainSceneBeginsWhenAllHasCome) {
  auto& login = StartMainScene();
  Replies({2003, 2004});
  EXPECT_TRUE(loading.shown());
  EXPECT_EQ(login.count, 0);
  Replies({7900});
  EXPECT_FALSE(loading.shown());
  EXPECT_EQ(login.count, 1);
  // An ordinary wait after the start must not report the login a second time.
  loading.AddLoadingCmd(1);
  Replies({1});
  EXPECT_EQ(login.count, 1);
}

TEST_F(LoadingManagerTest, AWarningEndsTheStartToo) {
  auto& login = StartMainScene();
  // None of the start's replies has come, yet the warning ends the wait and the login step still
  // runs.
  PelmCmn::ShowWarnWindow("Your mailbox is full.");
  EXPECT_EQ(login.count, 1);
  EXPECT_FALSE(loading.shown());
}

TEST_F(LoadingManagerTest, TheTimeoutEndsWhatTheStepAfterTheLoginAsked) {
  auto& login = StartMainScene();
  login.requests_more = true;  // starts a countdown while the old one is just ending
  Pass(30.5);
  EXPECT_EQ(login.count, 1);
  EXPECT_FALSE(loading.shown());
  EXPECT_NE(Warning(), "");
  // This wait has no number, so only the timeout may end it. If 26103 closed it, the number asked
  // for in LoginOver would have outlived the timeout.
  loading.ShowLoading();
  Replies({26103});
  EXPECT_TRUE(loading.shown()) << "an old number was still awaited";
}

TEST_F(LoadingManagerTest, TakesEveryTouchAndComesBackInTheNextScene) {
  engine::Object& button = engine::Canvas().Add("below");
  button.SetSize({50, 50});
  int taps = 0;
  button.Add<Button>().on_click = [&] { taps++; };
  hands::Frames();
  loading.ShowLoading();
  hands::Tap("below");
  EXPECT_EQ(taps, 0);

  // Gives the next scene an empty object as its layout, so that no layout file is needed; it is
  // reset once the scene has been replaced.
  engine::build_layout = [](auto&, Object& parent) -> Object& { return parent.Add(); };
  engine::ReplaceScene("next");
  hands::Frames();
  engine::build_layout = {};
  EXPECT_FALSE(loading.shown());
  LoadingManager::instance().ShowLoading();
  EXPECT_TRUE(Open("LoadingBg"));
}

TEST_F(LoadingManagerTest, AShortWaitIsNotSeenAndALongOneNeverFlickers) {
  loading.AddLoadingCmd(1);
  const Object& veil = hands::The("LoadingBg");
  // The veil exists from the start of the wait but is still fully transparent after 0.2 seconds,
  // so a quick reply leaves nothing to see.
  Pass(.2);
  EXPECT_EQ(veil.alpha(), 0);
  Replies({1});
  EXPECT_FALSE(veil.shown());

  loading.AddLoadingCmd(2);
  Pass(1);
  Replies({2});
  // The new request comes before any frame has passed since the last reply, so the fade must not
  // begin and the veil stays opaque.
  loading.AddLoadingCmdNoAnim(3);
  hands::Frames(3);
  EXPECT_EQ(veil.alpha(), 1) << "one wait follows the other";
  EXPECT_FALSE(Open("LoadingAnimate"));

  Replies({3});
  hands::Frames(3);
  // After the last reply the veil fades over several frames, and touches already pass through it
  // during that time.
  EXPECT_THAT(veil.alpha(), testing::AllOf(testing::Gt(0), testing::Lt(1)));
  EXPECT_FALSE(engine::TouchedAt(engine::ScreenSize() / 2)) << "play goes on while it fades";
  Pass(.3);
  EXPECT_FALSE(veil.shown());
}

}  // namespace
