#include "game/store/shopper.h"
#include "protocol/enums.h"
#include "store/draw_manager.h"

namespace {

using hands::TextOf;
using testing::ElementsAre;

class Lottery : public Shopper {
 protected:
  static constexpr const char* kWindow = "Draw/DrawInfoWin";

  void OpenWith(uint32_t points, uint32_t diamonds) {
    server.game().Get<server::Bag>().items[ItemExcelID::DRAW_POINT] = points;
    served().owned.diamonds = diamonds;
    EnterGame();
    sent.clear();
    Tap("lottery_plate");
  }
  void Shuffle() {
    Tap("draw_btn", kWindow);
    hands::Pass(2);
    Settle();
  }
  static std::vector<std::string> Pictures() {
    std::vector<std::string> all;
    for (int box = 0; box < 9; ++box) all.push_back(ArtOf("bg", FormatText("item{0:D2}", box)));
    return all;
  }
};

TEST_F(Lottery, ShufflesOpensOneBoxAndShowsTheRest) {
  OpenWith(20, 0);
  EXPECT_THAT(sent, ElementsAre(Bytes{6, 0x6A, 0x42, 0, 0, 1, 0, 0, 0},
                                Asked({GAMECMD_GET_LOTTERY_CONTENT, 2})));
  const auto prizes = Pictures();
  sent.clear();
  Tap("item02", kWindow);
  hands::Tap("draw_btn", kWindow);
  hands::Pass(1);
  hands::Tap("item04", kWindow);
  EXPECT_THAT(sent, ElementsAre()) << "no box opens before it has come to rest";
  hands::Pass(1);
  Settle();
  EXPECT_THAT(Pictures(), testing::Each("draw_box1"));
  EXPECT_TRUE(engine::Find("font_prompt"));
  EXPECT_EQ(hands::The("item08").position().x, 90);
  EXPECT_EQ(hands::The("item08").position().y, -110);

  Tap("item02", kWindow);
  Tap("item05", kWindow);
  Tap("item02", kWindow);
  EXPECT_THAT(sent, ElementsAre(Wire(GAMECMD_DRAW_LOTTERY).U32({1}).U8({0}).bytes));
  EXPECT_EQ(TextOf("point_label"), "10");
  auto shown = Pictures();
  EXPECT_EQ(std::exchange(shown[2], ArtOf("got_item_bg", kWindow)), "draw_box1_open");
  EXPECT_THAT(shown, testing::UnorderedElementsAreArray(prizes));

  Tap("again_btn");
  EXPECT_NE(Pictures(), prizes);
  Shuffle();  // the 10 points left are exactly the price
  Tap("item00", kWindow);
  Tap("again_btn");
  Tap("draw_btn");
  EXPECT_EQ(Warning(), Tip(MB_TEXT::DRAW_POINT_NOT_ENOUGH));
}

TEST_F(Lottery, TakesDiamondsInTheOtherTab) {
  OpenWith(1, 39);
  Tap("spend_draw_tab");
  EXPECT_EQ(TextOf("spend_draw_desc"), "One draw costs 20 diamonds.");
  Shuffle();
  sent.clear();
  Tap("item04", kWindow);
  EXPECT_THAT(sent, ElementsAre(Wire(GAMECMD_DRAW_LOTTERY).U32({2}).U8({1}).bytes));
  EXPECT_EQ(TextOf("diamond_label", kWindow), "19");
  EXPECT_EQ(Pictures()[4], "draw_box2_open");

  Tap("free_draw_tab");
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_DRAW_LOTTERY, GAMECMD_GET_LOTTERY_CONTENT,
                                         GAMECMD_GET_LOTTERY_CONTENT))
      << "the prizes have changed";
  Tap("spend_draw_tab");
  Tap("draw_btn");
  EXPECT_TRUE(engine::Find(kStore));
}

// At the end the fixture compares bag and diamonds with the server's.
TEST_F(Lottery, BooksEveryKindOfPrizeWithoutTheWindow) {
  OpenWith(1000, 2000);
  Tap("close", kWindow);
  const size_t pieces = ItemsManager::instance().EquipMap.size();
  for (int draw = 0; draw < 200; ++draw) DrawManager::instance().ReqDraw(1 + draw % 2);
  Settle();
  EXPECT_EQ(me().Diamond, 0u);
  EXPECT_EQ(Owned(ItemExcelID::DRAW_POINT), 0u);
  EXPECT_GT(ItemsManager::instance().EquipMap.size(), pieces);
  for (const auto& [id, item] : ItemsManager::instance().ItemMap)
    EXPECT_EQ(PelmCmn::GetItemInfo(id).ExcelID, id);

  DrawManager::instance().ReqDraw(1);
  Settle();
  EXPECT_EQ(Warning(), Tip(MB_TEXT::DRAW_POINT_NOT_ENOUGH));
  DrawManager::instance().ReqDraw(2);
  Settle();
  EXPECT_TRUE(engine::Find(kStore));
}

TEST_F(Lottery, BelievesOnlyCompleteReplies) {
  using Content = STC_GAMECMD_GET_LOTTERY_CONTENT_T;
  using Draw = STC_GAMECMD_DRAW_LOTTERY_T;
  OpenWith(30, 100);
  Hear(GAMECMD_GET_LOTTERY_CONTENT, Content{0, 1, 12},
       std::vector<LotteryUnit>(12, {1, lottery_award_item, 1001}));
  Hear(GAMECMD_GET_LOTTERY_CONTENT, Content{-1, 1, 9});
  Hear(GAMECMD_GET_LOTTERY_CONTENT, Content{0, 3, 0});
  EXPECT_THAT(Pictures(), testing::Each("item_speed_1"));
  Hear(GAMECMD_GET_LOTTERY_CONTENT, Content{0, 1, 1},
       std::vector<LotteryUnit>{{1, lottery_award_equipment, 104}});
  EXPECT_EQ(Pictures()[0], "equip_awacs_2");
  EXPECT_EQ(Pictures()[8], "transparent");

  EXPECT_THROW(Hear(GAMECMD_DRAW_LOTTERY,
                    Draw{.nAwardChanceType2 = 1,
                         .nAwardType3 = lottery_award_item,
                         .nAwardID4 = ItemExcelID::DRAW_POINT,
                         .nDiamond6 = 7,
                         .nCostItemNum8 = 2},
                    std::vector<ItemUnit>{{ItemExcelID::DRAW_POINT, 4}}),
               std::runtime_error);
  EXPECT_EQ(Owned(ItemExcelID::DRAW_POINT), 30u);
  Hear(GAMECMD_DRAW_LOTTERY,
       Draw{.nAwardChanceType2 = 1,
            .nAwardType3 = lottery_award_item,
            .nAwardID4 = ItemExcelID::DRAW_POINT,
            .nDiamond6 = 7,
            .bUseDiamond7 = 2,
            .nCostItemNum8 = 1},
       std::vector<ItemUnit>{{ItemExcelID::DRAW_POINT, 4}});
  EXPECT_EQ(TextOf("point_label"), "27");
  EXPECT_EQ(me().Diamond, 100u);
  // A draw paid with diamonds: no rows are read.
  Hear(GAMECMD_DRAW_LOTTERY, Draw{.nAwardChanceType2 = 1,
                                  .nAwardID4 = ItemExcelID::DRAW_POINT,
                                  .nDiamond6 = 7,
                                  .bUseDiamond7 = 1,
                                  .nCostItemNum8 = 99});
  EXPECT_EQ(Owned(ItemExcelID::DRAW_POINT), 27u);
  EXPECT_EQ(me().Diamond, 93u);
}

}  // namespace
