// The gold market, which nothing opens and no reply reaches: the tests do both by hand.
#include "game/trade/at_market.h"
#include "shell/windows/pop_up.h"
#include "trade/gold/trade_market_manager.h"
#include "trade/gold/trade_market_win.h"

namespace {

struct GoldMarket : AtMarket {
  GoldMarket() {
    EnterGame();
    sent.clear();
    OpenPopUp<TradeMarketWin>().RevealPanel();
    Settle();
  }
  static TradeMarketManager& gold() { return TradeMarketManager::instance(); }

  // The first offer is the player's own; the one with id n costs 250 n diamonds.
  static Bytes Listing(std::vector<int32_t> head, uint32_t count) {
    std::vector<GoldMarketDeal_T> offers;
    for (uint32_t id = 1; id <= count; ++id) {
      offers.push_back({id, id * 1000, 5, id * 250, id == 1 ? player().AccountID : 42});
    }
    head.push_back(static_cast<int32_t>(count));
    Bytes bytes = DataConvert::StructArrayToByte(head);
    for (const uint8_t byte : DataConvert::StructArrayToByte(offers)) bytes.push_back(byte);
    return bytes;
  }
  std::string Fill(const std::string& field, const std::string& text) {
    Write(hands::The(field), text);
    if (auto* entry = engine::EntryTarget()) entry->Submit();
    return TextOf(field);
  }
};

TEST_F(GoldMarket, ListsPagesAndOwnOffers) {
  EXPECT_THAT(sent, ElementsAre(Asked({73, 0, 10})));
  Hear(73, uint8_t{0}, Listing({0, 0, 11}, 2));
  EXPECT_FALSE(Shown("trade_panel"));

  gold().ReqTradeListRst(Listing({0, 0, 11}, 2));
  gold().ReqTradeListRst(Listing({-200, 0, 0}, 0));
  Settle();
  EXPECT_THAT(Column("trade_grid", "gold_label"), ElementsAre("1000", "2000", "", "", "", ""));
  EXPECT_EQ(TextOf("page_num"), "1/2");
  sent.clear();
  Tap("revoke_btn", "item00");
  for (const char* button : {"next_btn", "next_btn", "mine_btn"}) Tap(button);
  EXPECT_THAT(sent, ElementsAre(Wire(192).U64({1}).bytes, Asked({73, 1, 10}), Asked({73, 1, 10}),
                                Asked({74})));

  gold().ReqSelfTradeListRst(Listing({0}, 12));
  Settle();
  EXPECT_EQ(Column("trade_grid", "gold_label").size(), 10);
  EXPECT_TRUE(Part("gold_icon", "item04", "TradeMarketWin").shown());
  EXPECT_EQ(TextOf("page_num"), "1/1");
  EXPECT_FALSE(Shown("empty_label"));

  gold().ReqSelfTradeListRst(Listing({0}, 0));
  Settle();
  EXPECT_TRUE(Shown("empty_label"));
}

TEST_F(GoldMarket, AnOfferIsBoughtWithEnoughDiamonds) {
  gold().ReqTradeListRst(Listing({0, 0, 3}, 3));
  Settle();
  sent.clear();
  Tap("buy_btn", "item01");
  Tap("buy_btn", "TradeMarketBuyGoldWin");
  EXPECT_THAT(sent, ElementsAre(Wire(191).U64({2}).U32({0}).bytes));
  Tap("close", "TradeMarketBuyGoldWin");
  sent.clear();
  Tap("buy_btn", "item02");
  Tap("buy_btn", "TradeMarketBuyGoldWin");
  EXPECT_EQ(TextOf("pop_text", "PopWindow/PromptWin"), Tip(MB_TEXT::DIAMOND_NOT_ENOUGH));
  EXPECT_THAT(SentNumbers(), ::testing::Not(::testing::Contains(191)));
}

TEST_F(GoldMarket, ASaleStaysWithinItsLimits) {
  const ChangedTable limits(CommonMB::tables.GoldMarketLevel_Map);
  CommonMB::tables.GoldMarketLevel_Map = {{1, {1, 25500}}, {50, {50, 80000}}};
  Tap("sell_btn");
  EXPECT_EQ(TextOf("desc_label"), "At level 50 you can offer up to 80K gold.");
  EXPECT_EQ(TextOf("price_input"), "10");
  for (const auto& [share, amount] : {std::pair{.5f, "12000"}, {1.f, "25000"}}) {
    hands::The("num_slider").Get<Slider>()->Set(share);
    EXPECT_EQ(TextOf("num_input"), amount);
  }
  const char* const cases[][3] = {{"num_input", "999", "0"}, {"num_input", "99999999999", "25000"},
                                  {"num_input", "", "0"},    {"num_input", "30000", "25000"},
                                  {"price_input", "3", "5"}, {"price_input", "12", "10"},
                                  {"price_input", "", "5"},  {"price_input", "7", "7"}};
  for (const auto& [field, typed, taken] : cases) EXPECT_EQ(Fill(field, typed), taken) << typed;
  sent.clear();
  Tap("offer_btn");
  EXPECT_THAT(sent, ElementsAre(Asked({190, 25000, 7})));
}

}  // namespace
