#include "game/store/shopper.h"
#include "shell/windows/shortcuts.h"
#include "store/recharge_win.h"
#include "store/vip_info_win.h"

namespace {

using hands::TextOf;
using Vip = Shopper;

TEST_F(Vip, ShowsTheWayToTheNextLevelAndWhatItBrings) {
  served().vip = 5;
  served().vip_points = 1970;
  EnterGame();
  Tap("vip_label");
  EXPECT_EQ(TextOf("Exp", "VIP10"), "(30K)");
  EXPECT_EQ(TextOf("Exp", "vip_now_exp"), "1970");
  EXPECT_EQ(TextOf("next_level_label"), "30 more points to VIP 6");
  EXPECT_EQ(TextOf("continuous_login_label"), "Day 1");

  Tap("desc_tab");
  EXPECT_EQ(TextOf("mail_cap_label", "item10"), "120");
  std::vector<std::string> raised;
  for (const auto& column : hands::The("vip_desc_obj").children()) {
    for (const char* right : {"march", "research_wait", "train_wait", "make_wait", "build_queue",
                              "reset_vp", "reset_wc", "reset_daily"}) {
      if (column->FindChild(FormatText("{0}_up", right))->shown())
        raised.push_back(FormatText("{0} {1}", column->name(), right));
    }
  }
  EXPECT_THAT(raised,
              testing::AllOf(testing::SizeIs(7), testing::Each(testing::StartsWith("item06")),
                             testing::Not(testing::Contains("item06 march"))));

  Tap("vip_tab");
  Tap("upgrade_btn");
  Tap("buy_btn", "package3");
  Tap("agree_btn");
  EXPECT_EQ(TextOf("level_label", VIPInfoWin::kPath), "You are VIP 6");
}

TEST_F(Vip, WindowAndStoreComeToTheFrontHoweverOftenOneOpensTheOther) {
  EnterGame();
  VIPInfoWin::OpenWindow();
  Settle();
  const Object& vip = hands::The(VIPInfoWin::kPath);
  for (int turn = 0; turn < 6; ++turn) {
    Tap("upgrade_btn", VIPInfoWin::kPath);
    const Object& store = hands::The(RechargeWinApple::kPath);
    ASSERT_LT(store.depth(), vip.depth()) << turn;
    Tap("vip_btn", RechargeWinApple::kPath);
    ASSERT_LT(vip.depth(), store.depth()) << turn;
  }
}

TEST_F(Vip, KeepsTheMarkerOnTheScale) {
  EnterGame();
  Pretend();
  PelmCmn::ShowLackVipWin("The queue is full.");
  for (const auto [level, points, x] : {std::array<uint32_t, 3>{0, 0, 0},
                                        {2, 100, 90},
                                        {2, 0, 54},
                                        {10, 30000, 360},
                                        {10, 31000, 360},
                                        {4000000000, 5, 360}}) {
    me().Vip = level;
    me().VipPoint = points;
    engine::SendMessage(LackVipWin::kPath, "OpenVipIntro");
    Settle();
    EXPECT_NEAR(hands::The("vip_now_exp").position().x, x, .01) << level << " " << points;
  }
}

}  // namespace
