#include "engine/platform/settings.h"
#include "game/store/shopper.h"
#include "items/buy_items_win.h"
#include "shell/windows/loading_manager.h"
#include "store/limit_shop_manager.h"

namespace {

using hands::TextOf;
using testing::ElementsAre;

class TimedStore : public Shopper {
 protected:
  static constexpr const char *kWindow = "LimitShop/LimitShopWin", *kDetail = "item_detail_panel";
  TimedStore() { EnterGame(); }

  static LimitShopManager& shop() { return LimitShopManager::instance(); }
  void HearOffers(const std::vector<TimedStoreUnit>& offers) {
    Hear(GAMECMD_GET_TIMED_STORE,
         STC_GAMECMD_GET_TIMED_STORE_T{0, static_cast<int32_t>(offers.size())}, offers);
  }
  static bool CanBuy() { return hands::The("buy_btn", kDetail).Get<Button>()->enabled(); }
};

TEST_F(TimedStore, SellsUpToTheLimitAndHasNewGoodsLater) {
  EXPECT_THAT(sent, testing::Contains(Asked({GAMECMD_GET_TIMED_STORE})));
  EXPECT_TRUE(engine::Find("LimitShopObj")) << "the sign of new goods";
  const std::string first = ArtOf("LimitItemIcon", "");
  hands::Pass(5);
  EXPECT_NE(ArtOf("LimitItemIcon", ""), first);
  Tap("store_plate");
  EXPECT_FALSE(engine::Find("LimitShopObj"));

  const TimedOffer piece = shop().item_list.at(1);
  const uint32_t diamonds = me().Diamond;
  const uint32_t pieces = ItemsManager::instance().GetEquipNum(piece.nExcelID2);
  Tap("item01", kWindow);
  EXPECT_EQ(TextOf("desc_label", kDetail), Tip(MB_TEXT::PROPERTY_TITLE));
  EXPECT_TRUE(engine::Find("Property1"));
  Tap("buy_btn", kDetail);
  EXPECT_EQ(diamonds - me().Diamond, piece.Price8);
  EXPECT_EQ(TextOf("own_label"), std::to_string(pieces + 1));
  EXPECT_EQ(TextOf("buy_label"), "[FF0000]1/1[-]");
  EXPECT_FALSE(CanBuy());

  RestartAfter(1);
  EXPECT_FALSE(engine::Find("LimitShopObj"));
  shop().BuyShopItem(2, piece.nExcelID2, 1);
  Settle();
  EXPECT_EQ(Warning(), Tip(MB_TEXT::REACH_LIMIT_FOR_BUY));
  Dismiss(kWarning);

  Tap("store_plate");
  Tap("item00", kWindow);
  Tap("info_btn", kDetail);
  Tap("close", "Items/ChestInfoWin");
  Skip(static_cast<double>(piece.end) - now());
  hands::Pass(3);
  Settle();
  EXPECT_EQ(shop().item_list.at(1).nBoughtNum5, 0u);
  EXPECT_NEAR(shop().item_list.at(1).end, piece.end + 8 * 3600, 2);
}

TEST_F(TimedStore, SellsMaterialsByTheNumber) {
  Tap("store_plate");
  const TimedOffer offer = shop().item_list.at(2);
  const uint32_t owned = Owned(offer.nExcelID2);
  shop().BuyShopItem(1, offer.nExcelID2, 27);
  Settle();
  Tap("item02", kWindow);
  Tap("buy_btn", kDetail);
  auto& chooser = *engine::Find(BuyEquipMaterialWin::kPath)->Get<BuyEquipMaterialWin>();
  chooser.num_chooser->Set(20);
  chooser.BuyMaterial();
  Settle();
  EXPECT_EQ(Owned(offer.nExcelID2), owned + 30) << "the limit";
  EXPECT_FALSE(engine::Find(BuyEquipMaterialWin::kPath));
}

TEST_F(TimedStore, AsksForNoNumberOfWhatIsNoLongerOffered) {
  Tap("store_plate");
  Tap("item02", kWindow);
  Tap("buy_btn", kDetail);
  EXPECT_TRUE(engine::Find(BuyEquipMaterialWin::kPath));
  HearOffers({});
  EXPECT_FALSE(engine::Find(BuyEquipMaterialWin::kPath));
}

TEST_F(TimedStore, ShowsWhatIsSoldOutAndLeavesWhatIsGone) {
  Tap("store_plate");
  HearOffers({{.nType1 = 1,
               .nExcelID2 = 1001,
               .nMaxNum4 = 20,
               .nBoughtNum5 = 3,
               .nLeftTime7 = 90000,
               .Price8 = 7}});
  EXPECT_EQ(TextOf("num_label", "item00"), "[FF0000]0/20[-]");
  Tap("item00", kWindow);
  EXPECT_EQ(TextOf("buy_label"), Tip(MB_TEXT::UNLIMITED));
  EXPECT_THAT(TextOf("time_label", kDetail), testing::StartsWith("1d"));
  EXPECT_FALSE(CanBuy());

  Hear(GAMECMD_GET_TIMED_STORE, STC_GAMECMD_GET_TIMED_STORE_T{-1, 5});
  EXPECT_THROW(Hear(GAMECMD_GET_TIMED_STORE, STC_GAMECMD_GET_TIMED_STORE_T{0, 5}),
               std::runtime_error);
  EXPECT_EQ(shop().item_list.size(), 1u);
  HearOffers({});
  EXPECT_FALSE(engine::Find(kDetail));
  EXPECT_TRUE(engine::Find("sold_out_icon"));
}

TEST_F(TimedStore, PausesBeforeAskingAgainForAnOfferThatIsOver) {
  const std::vector<TimedStoreUnit> over = {
      {.nType1 = 1, .nExcelID2 = 1001, .nLeftNum3 = 5, .nMaxNum4 = 20, .Price8 = 7}};
  Tap("store_plate");
  HearOffers(over);
  hands::Frames();
  const auto step = std::exchange(engine::on_message_step, {});  // the server is not heard
  sent.clear();
  StopTheClock();
  hands::Tap("item00", kWindow);
  for (int answer = 0; answer < 3; ++answer) {
    EXPECT_EQ(TextOf("time_label", kDetail), "00:00:00");
    EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_GET_TIMED_STORE));
    HearOffers(over);
    hands::Pass(1);
  }
  StartTheClock();
  hands::Pass(4);
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_GET_TIMED_STORE, GAMECMD_GET_TIMED_STORE));
  engine::on_message_step = step;
}

TEST_F(TimedStore, AnnouncesNewGoodsWhileTheGameStaysOpen) {
  Tap("store_plate");
  Dismiss(kWindow);
  engine::settings::SetText("LIMITSHOP", "others");  // the next goods may be the same by chance
  Skip(8 * 3600);
  const auto step = std::exchange(engine::on_message_step, {});  // the reply takes its time
  hands::Pass(61);
  EXPECT_FALSE(LoadingManager::instance().shown()) << "the player hasn't asked for anything";
  engine::on_message_step = step;
  Settle();
  EXPECT_TRUE(engine::Find("LimitShopObj"));
}

TEST_F(TimedStore, CountsOnlyTheGoodsAndTheirOrderAsNews) {
  engine::settings::SetText("LIMITSHOP", "1001*104*");
  const TimedStoreUnit item{.nType1 = 1,
                            .nExcelID2 = 1001,
                            .nLeftNum3 = 5,
                            .nMaxNum4 = 20,
                            .nLeftTime7 = 60,
                            .Price8 = 7},
      piece{.nType1 = 2,
            .nExcelID2 = 104,
            .nLeftNum3 = 1,
            .nMaxNum4 = 1,
            .nLeftTime7 = 60,
            .Price8 = 9};
  for (const auto& [offers, icon] :
       std::vector<std::pair<std::vector<TimedStoreUnit>, std::string>>{
           {{item, piece}, ""},
           {{piece, item}, "equip_awacs_2"},
           {{item}, "item_speed_1"},
           {{}, ""}}) {
    HearOffers(offers);
    EXPECT_EQ(engine::Find("LimitShopObj") ? ArtOf("LimitItemIcon", "") : "", icon);
  }
}

TEST_F(TimedStore, AnswersEachRefusal) {
  sent.clear();
  shop().BuyShopItem(1, 2001, 3);
  Settle();
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_BUY_IN_TIMED_STORE, 1, 2001, 3})));
  const uint32_t diamonds = me().Diamond;
  for (const auto& [code, tip, asks] :
       std::initializer_list<std::tuple<int, int, int>>{{-1, 0, 0},
                                                        {-2, MB_TEXT::LACK_ITEM, 1},
                                                        {-3, MB_TEXT::REACH_LIMIT_FOR_BUY, 0},
                                                        {-20, 0, 0},
                                                        {-10, 0, 0}}) {
    sent.clear();
    Hear(GAMECMD_BUY_IN_TIMED_STORE, STC_GAMECMD_BUY_IN_TIMED_STORE_T{code, 50});
    Settle();
    EXPECT_EQ(Warning(), tip ? Tip(tip) : "") << code;
    EXPECT_EQ(std::ssize(sent), asks) << code;
    EXPECT_EQ(engine::Find(kStore) != nullptr, code == -10) << code;
    Dismiss(kWarning);
  }
  EXPECT_EQ(me().Diamond, diamonds);
}

}  // namespace
