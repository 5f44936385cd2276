
#include "city/building_manager.h"
#include "city/windows/castle_info_win.h"
#include "engine/platform/files.h"
#include "engine/scene/desktop.h"
#include "game/store/shopper.h"
#include "guild/guild_manager.h"
#include "protocol/store.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "social/friends/friend_win.h"
#include "store/billing.h"
#include "store/free_gem_manager.h"
#include "store/recharge_manager.h"
#include "store/recharge_win.h"

namespace {

using hands::TextOf;
using testing::ElementsAre;

class Purchase : public Shopper {
 protected:
  using Shopper::Shopper;
  static constexpr const char* kDialogue = "RechargeWin/BillingWin";

  void Buy(const std::string& pack) {
    Tap("buy_btn", pack);
    Tap("agree_btn", kDialogue);
  }
  // The billing service has sold the product, but no server has been told.
  static void SellUnreported(const std::string& product) {
    const auto told = std::exchange(Billing::instance().on_purchase, {});
    Billing::instance().Answer(product, true);
    Billing::instance().on_purchase = told;
  }
  static std::string File() { return engine::DataFolder() + "/purchases-1"; }
  static std::string OnDisk() { return engine::ReadFile(File()).value_or(""); }
};

class FirstPurchase : public Purchase {
 protected:
  FirstPurchase() : Purchase(server::World::kNorthGate) { EnterGame(); }
};

TEST_F(FirstPurchase, RaisesTheVipLevelAndBringsItsBonuses) {
  const uint32_t before = me().Diamond;
  Tap("offer_plate");
  EXPECT_EQ(TextOf("reward_gem_label"), "+100");
  Tap("buy_btn", "Event/FirstBuyWin");
  sent.clear();
  Buy("package1");

  ASSERT_THAT(SentNumbers(), ElementsAre(1016, 1014));
  EXPECT_EQ(sent[0], (Bytes{6, 0xF8, 3, 0, 0, 100, 0, 0, 0}));
  EXPECT_EQ(sent[1][9], sent[1].size() - 13);
  EXPECT_THAT(std::string(sent[1].begin() + 13, sent[1].end()),
              testing::MatchesRegex("[^ ]+ com.Quillhaven.diamonds.100 [^ ]+ [^ ]+"));
  EXPECT_EQ(Warning(), "Thank you! You received 105 diamonds and 10 VIP points.");
  EXPECT_EQ(me().Vip, 1u);
  EXPECT_EQ(me().Diamond - before, 105u + 100 + 20);  // for the first purchase, for the step of 100
  EXPECT_EQ(Owned(ItemExcelID::MEDAL), 20u + 10);
  EXPECT_EQ(TextOf("diamond_label", kStore), std::to_string(me().Diamond));
  EXPECT_FALSE(engine::Find("Event/FirstBuyWin"));
  EXPECT_EQ(OnDisk(), "");

  Tap("Button", kWarning);
  Buy("package1");
  EXPECT_EQ(me().Diamond - before, 225u + 105) << "each bonus comes once";
  Tap("Button", kWarning);
  Tap("close", kStore);
  Tap("offer_plate");
  EXPECT_EQ(TextOf("term_title_label"), "210/500");
  EXPECT_EQ(TextOf("need_buy_label"), "290 more to go");
  EXPECT_EQ(TextOf("Num", "reward_root"), "x30");
}

TEST_F(FirstPurchase, NamesAllBonusesOfOnePackInOneLine) {
  const auto line = [] { return TextOf("pop_text", "reward_prompt_win"); };
  RechargeWinApple::OpenWindow();
  Buy("best_recharge_item");  // the first purchase, and the steps of 100 and 500
  EXPECT_THAT(line(), testing::StartsWith("Reward: Diamonds*200,Medal*60, Busy hands*5, "));
  EXPECT_LT(hands::The("reward_prompt_win").depth(), hands::The(kWarning).depth());

  for (const char* next : {"close_area", kWarning}) {  // Escape closes the line, then the thanks
    EXPECT_TRUE(engine::Find(next));
    engine::PressEscape();
    Settle();
    EXPECT_FALSE(engine::Find(next));
  }
  Buy("best_recharge_item");
  EXPECT_THAT(line(), testing::StartsWith("Reward: Diamonds*300,Medal*80, "));

  PelmCmn::ShowWarnWindow("Something else.");  // takes the place of the thanks, and of their button
  Tap("Button", kWarning);
  EXPECT_FALSE(engine::Find("close_area"));
}

TEST_F(Purchase, IsCreditedOnceWheneverTheGameDies) {
  served().diamonds_bought = 600;  // no purchase reward is near
  EnterGame();
  const uint32_t before = me().Diamond;
  SellUnreported("com.Quillhaven.diamonds.200");
  SellUnreported("com.Quillhaven.diamonds.50");
  const std::string unconsumed = OnDisk();

  RestartAfter(60);
  EXPECT_EQ(me().Diamond - before, 220u + 50);
  EXPECT_EQ(Warning(), "Thank you! You received 50 diamonds and 5 VIP points.");
  EXPECT_EQ(OnDisk(), "");

  engine::WriteFile(File(), unconsumed);  // as if it had died after crediting, before consuming
  RestartAfter(60);
  EXPECT_EQ(me().Diamond - before, 270u);
  EXPECT_EQ(Warning(), "");
  EXPECT_EQ(OnDisk(), "");
}

TEST_F(Purchase, IsReportedAfterALostConnection) {
  EnterGame();
  SellUnreported("com.Quillhaven.diamonds.50");
  LogInAgain();
  EXPECT_EQ(me().TotalDiamond, 50u);
}

TEST_F(Purchase, EndsTheFirstOfferEvenIfItsReplyWasLost) {
  EnterGame();
  Tap("offer_plate");
  GoOffline();
  served().diamonds_bought = 50;
  LogInAgain();
  EXPECT_FALSE(engine::Find("Event/FirstBuyWin"));
}

TEST_F(Purchase, IsWithinReachWhereverDiamondsAreSpent) {
  EnterGame();
  const auto buy_in = [this](const char* window) {
    Settle();
    Tap("diamond_label", window);
    Buy("package0");
    Tap("Button", kWarning);
    Tap("close", kStore);
    EXPECT_EQ(TextOf("diamond_label", window), std::to_string(served().owned.diamonds)) << window;
  };
  FriendWin::OpenWindow();
  buy_in(FriendWin::kPath);
  BuildingManager::instance().CastleObj->OpenBuildingInfoWin();
  buy_in(CastleInfoWin::kPath);
}

TEST_F(Purchase, CanBePonderedAndCancelled) {
  EnterGame();
  RechargeWinApple::OpenWindow();
  Settle();
  sent.clear();
  Tap("buy_btn", "best_recharge_item");
  hands::Pass(55);
  EXPECT_EQ(Warning(), "");
  Tap("cancel_btn", kDialogue);
  EXPECT_THAT(SentNumbers(), testing::Not(testing::Contains(1014)));
  EXPECT_EQ(OnDisk(), "");
}

TEST_F(Purchase, GivesTheGuildAGiftWithALargePack) {
  EnterGame();
  RechargeWinApple::OpenWindow();
  const auto gifts = [this] {
    GuildManager::instance().GetGiftList(false);
    Settle();
    return GuildManager::instance().gift_list.size();
  };
  const size_t before = gifts();
  Buy("package3");
  Tap("Button", kWarning);
  EXPECT_EQ(gifts(), before);
  Buy("package4");
  EXPECT_EQ(gifts(), before + 1);
}

TEST_F(Purchase, SendsNoReceiptToAnotherServer) {
  EnterGame();
  SellUnreported("com.Quillhaven.diamonds.50");
  CommonData::own_server = false;
  sent.clear();
  ComeBackAfter(1);
  RechargeWinApple::OpenWindow();
  Settle();
  Tap("buy_btn", "package0");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::PURCHASE_NOT_READY));
  EXPECT_FALSE(engine::Find(kDialogue));
  EXPECT_THAT(SentNumbers(), testing::Not(testing::Contains(1014)));
  EXPECT_FALSE(FreeGemManager::instance().can_rate);
}

TEST_F(Purchase, StaysOwnedUntilThePushSaysZeroOrMinusTen) {
  EnterGame();
  const uint32_t diamonds = me().Diamond, points = me().VipPoint;
  SellUnreported("com.Quillhaven.diamonds.100");
  RechargeManager::AwaitCredit();
  Hear(GAMECMD_RECHARGE_DIAMOND, STC_GAMECMD_RECHARGE_DIAMOND_T{.nRst1 = -1,
                                                                .nAddedDiamond2 = 100,
                                                                .nGiftDiamond3 = 10,
                                                                .nVip4 = 7,
                                                                .nAddedVipPoint5 = 5});
  EXPECT_NE(OnDisk(), "");
  hands::Pass(49);
  EXPECT_TRUE(LoadingManager::instance().shown());
  hands::Pass(2);
  EXPECT_EQ(Warning(), Tip(MB_TEXT::RECHARGE_TIMEOUT));

  Hear(GAMECMD_RECHARGE_DIAMOND, STC_GAMECMD_RECHARGE_DIAMOND_T{.nRst1 = -10,
                                                                .nAddedDiamond2 = 100,
                                                                .nGiftDiamond3 = 10,
                                                                .nVip4 = 7,
                                                                .nAddedVipPoint5 = 5});
  EXPECT_EQ(OnDisk(), "");
  EXPECT_EQ(me().TotalDiamond, 0u);

  SellUnreported("com.Quillhaven.diamonds.100");
  Hear(GAMECMD_RECHARGE_DIAMOND,
       STC_GAMECMD_RECHARGE_DIAMOND_T{
           .nAddedDiamond2 = 100, .nGiftDiamond3 = 10, .nVip4 = 7, .nAddedVipPoint5 = 5});
  EXPECT_THAT((std::array{me().TotalDiamond, me().Vip, me().VipPoint, me().Diamond}),
              ElementsAre(110, 7, points + 5, diamonds));
}

TEST_F(Purchase, TheServerCreditsNoOtherReceipt) {
  EnterGame();
  for (const char* receipt :
       {"", "a com.Quillhaven.diamonds.50", "a com.Quillhaven.diamonds.51 b c",
        "a com.Quillhaven.diamonds.4294967346 b c"})
    RechargeManager::CheckReceipt(receipt);
  Settle();
  EXPECT_EQ(served().diamonds_bought, 0u);
}

TEST_F(Purchase, ListsThePacksByPriceAndFeaturesTheLargest) {
  CommonMB::tables.RechargeDiamond_Map = {
      {99.99f, {99.99f, 500}}, {.99f, {.99f, 50}}, {5, {5, 1000}}};
  EnterGame();
  RechargeWinApple::OpenWindow();
  Settle();
  EXPECT_EQ(TextOf("price_label", "package0"), "0.99");
  EXPECT_FALSE(engine::Find("package1"));
  EXPECT_EQ(TextOf("price_label", "best_recharge_item"), "5");
  EXPECT_EQ(TextOf("price_label", "package2"), "99.99");
  EXPECT_EQ(ArtOf("diamond_num_icon", "package2"), "recharge_500");
}

TEST_F(Purchase, OffersTheNextStepAndThenOnlyTheStore) {
  served().diamonds_bought = 500;
  EnterGame();
  Tap("offer_plate");
  EXPECT_EQ(TextOf("term_title_label"), "500/2000");
  Tap("close", "Event/TotalBuyWin");
  served().diamonds_bought = 10000;
  EnterGame();
  PelmCmn::OpenWindow("Event/TotalBuyWin");
  Settle();
  EXPECT_FALSE(engine::Find("Event/TotalBuyWin"));
  Tap("offer_plate");
  EXPECT_TRUE(engine::Find(kStore));
}

}  // namespace
