// What the client makes of replies that the local server would not send.
#include "game/trade/at_market.h"

namespace {

template <class T>
constexpr int32_t kSize = PelmCmn::GetSizeofSimpleStructure<T>();

TEST(MarketRecords, HaveTheirSizes) {
  EXPECT_THAT((std::vector{kSize<MarketResourceDeal_Browse>, kSize<MarketResourceTrade>,
                           kSize<GuildMarketResourceDeal_Browse>, kSize<GuildMarketResourceTrade>,
                           kSize<STC_GAMECMD_MARKET_RESOURCE_BROWSE_T>,
                           kSize<STC_GAMECMD_GUILD_MARKET_RESOURCE_BROWSE_T>}),
              ElementsAre(44, 68, 60, 88, 16, 24));
}

struct MarketReplies : AtMarket {
  static MarketResourceTrade Leg(uint64_t trade, uint64_t account, uint32_t amount,
                                 uint32_t left = 90) {
    return {trade * 10, trade, account, 1, 2, kIron, amount, left, 100, 1, 3, kGold, 777, 5};
  }
  void HearLegs(const std::vector<MarketResourceTrade>& legs) {
    Hear(GAMECMD_MARKET_RESOURCE_GET_TRADE, std::array{0, static_cast<int32_t>(legs.size())}, legs);
  }
};

TEST_F(MarketReplies, LegsMakeOneTradeInEitherOrder) {
  Visit("caravan_tab");
  const MarketResourceTrade own = Leg(7, player().AccountID, 1000);
  const MarketResourceTrade other{.nEventID1 = 71,
                                  .nTransactionID2 = 7,
                                  .nAccountID3 = 42,
                                  .nMarchType4 = 2,
                                  .nToolNum5 = 5,
                                  .nResType6 = kGold,
                                  .nResNum7 = 777,
                                  .nLeftTime8 = 30,
                                  .nTotalTime9 = 60,
                                  .nHeadID10 = 3,
                                  .nObjHeadID11 = 1,
                                  .nObjResType12 = kIron,
                                  .nObjResNum13 = 1000,
                                  .nObjToolNum14 = 2};
  for (const auto& legs : {std::vector{own, other}, std::vector{other, own}}) {
    HearLegs(legs);
    ASSERT_EQ(market().resource_trading_map.size(), 1);
    const ResourceTradingData& trade = market().resource_trading_map.at(7);
    EXPECT_THAT((std::vector{trade.FromMarchType, trade.FromToolNum, trade.FromResType,
                             trade.FromResNum, trade.FromTotalTime, trade.FromHeadID}),
                ElementsAre(1, 2, kIron, 1000, 100, 1));
    EXPECT_THAT((std::vector{trade.ToMarchType, trade.ToToolNum, trade.ToResType, trade.ToResNum,
                             trade.ToTotalTime, trade.ToHeadID}),
                ElementsAre(2, 5, kGold, 777, 60, 3));
    EXPECT_EQ(trade.FromEndTime - trade.ToEndTime, 60);
    Settle();
  }
}

TEST_F(MarketReplies, TheGuildsCaravansComeFirstAndOnlyMovingOnesAreListed) {
  Visit("caravan_tab");
  const uint64_t me = player().AccountID;
  Hear(GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE, std::array{0, 2},
       std::vector<GuildMarketResourceTrade>{{1, 1, me, 0, 1, kOil, 1000, 50, 100, 1, 2, "Ada"},
                                             {2, 2, me, 2, 1, kOil, 2000, 50, 100, 1, 2, "Ben"}});
  HearLegs({Leg(9, me, 9000), Leg(5, 42, 5000), Leg(3, me, 3000)});
  Settle();
  EXPECT_THAT(Column("caravan_grid", "res_num_label"), ElementsAre("2K", "3K", "9K"));
  Object& partner = Part("to_obj", "item02", kMarket);
  EXPECT_EQ(partner.Child<Label>("res_num_label")->text(), "777");
  EXPECT_FALSE(partner.FindChild("journey_obj")->shown());
}

TEST_F(MarketReplies, AnOverdueCaravanIsRequestedAtOnceButNotAgainAtEachReply) {
  Visit("caravan_tab");
  for (int answer = 0; answer < 2; ++answer) {
    HearLegs({Leg(1, player().AccountID, 1000, 0)});
    EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_MARKET_RESOURCE_GET_TRADE));
    EXPECT_EQ(Says("time_label", "from_obj", kMarket), "");
    EXPECT_EQ(Part("slider", "from_obj", kMarket).Get<Slider>()->value(), 1);
  }
}

TEST_F(MarketReplies, RefusedOrShortListsChangeNothing) {
  Visit("alliance_tab");
  Tap("trade_tab");
  HearLegs({Leg(1, player().AccountID, 1000)});
  for (const uint32_t number :
       {GAMECMD_MARKET_RESOURCE_BROWSE, GAMECMD_MARKET_RESOURCE_GET_TRADE,
        GAMECMD_GUILD_MARKET_RESOURCE_BROWSE, GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE}) {
    Hear(number, std::array{-1, 0, 0, 0, 0, 0});
    EXPECT_THROW(Hear(number, std::array{0, 9, 9, 9, 9, 9}), std::runtime_error);
    Settle();
  }
  EXPECT_EQ(market().left_caravan_num, 3);
  EXPECT_EQ(market().resource_deal_list.size(), 10);
  EXPECT_EQ(market().guild_resource_deal_list.size(), 5);
  EXPECT_EQ(market().resource_trading_map.size(), 1);
}

TEST_F(MarketReplies, CaravansThatComeHomeChangeNoListThatThePlayerCanChooseFrom) {
  Visit("trade_tab");
  for (const uint32_t free : {1, 0}) {
    market().left_caravan_num = free;
    Hear(GAMECMD_MARKET_RESOURCE_TRADE_MARCH_NOTIFY, 0);
    Settle();
    EXPECT_EQ(market().left_caravan_num, free == 0 ? 3 : free);
  }
}

TEST_F(MarketReplies, ARefusalClosesItsForm) {
  Visit("trade_tab");
  Tap("new_offer_btn");
  Hear(GAMECMD_MARKET_RESOURCE_ADD_DEAL, -4);
  EXPECT_EQ(Told(), Tip(MB_TEXT::MAKE_OFFER_FAILED));
  EXPECT_FALSE(Shown(kOffer));
  Tap("alliance_tab");
  Tap("new_request_btn");
  Hear(GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL, -1);
  EXPECT_EQ(Told(), Tip(MB_TEXT::RES_REQUEST_FULL));
  EXPECT_TRUE(Shown(kRequest));
  Hear(GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL, -2);
  EXPECT_EQ(Told(), Tip(MB_TEXT::MAKE_OFFER_FAILED));
  EXPECT_FALSE(Shown(kRequest));
}

}  // namespace
