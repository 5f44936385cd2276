// Offers and requests, played against the local server.
#include "game/trade/at_market.h"

namespace {

using Offers = AtMarket;

TEST_F(Offers, OneIsMadeAndTakenBack) {
  Visit("trade_tab");
  EXPECT_EQ(TextOf("total_capacity_label"), "60K/60K");
  Offer("25000", "30000");
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_MARKET_RESOURCE_ADD_DEAL, 1, 25000, 2, 30000}));
  EXPECT_FALSE(Shown(kOffer));
  EXPECT_EQ(player().Iron, 75000);
  EXPECT_EQ(TextOf("caravan_label", kMarket), "1/3");
  EXPECT_EQ(Says("benefit_label", "item00", kMarket), "0.83");
  EXPECT_EQ(Says("time_label", "item00", kMarket), "------");
  EXPECT_EQ(Says("term_label", "item00", kMarket), "30K");
  EXPECT_FALSE(Part("accept_btn", "item00", kMarket).shown());

  const uint64_t id = market().resource_deal_list.at(0).nEventID1;
  sent.clear();
  Tap(Part("cancel_btn", "item00", kMarket));
  EXPECT_EQ(TextOf("Text1"), Tip(MB_TEXT::SURE_CANCEL_MARKET_OFFER));
  EXPECT_THAT(sent, IsEmpty());
  Agree();
  EXPECT_EQ(sent.at(0), Wire(GAMECMD_MARKET_RESOURCE_CANCEL_DEAL).U64({id}).bytes);
  EXPECT_EQ(TextOf("caravan_label", kMarket), "3/3");
  for (int hours = 0; hours < 48; hours += 6)
    Skip(6 * 3600);  // the open market follows each message
  EXPECT_EQ(player().Iron, 100000);
  EXPECT_EQ(player().Oil, 100000);
}

TEST_F(Offers, AFairOneIsTakenAndAGreedyOneComesBackAfterADay) {
  Visit("trade_tab");
  Offer("20000", "20000");
  Offer("40000", "80000");
  EXPECT_EQ(TextOf("total_capacity_label"), "[FFFF00]0/60K[-]");
  EXPECT_EQ(TextOf("caravan_label", kMarket), "[FFFF00]0/3[-]");
  Tap("new_offer_btn");
  EXPECT_EQ(Told(), Tip(MB_TEXT::NOT_ENOUGH_CARAVAN));

  RestartAfter(200);
  Open("caravan_tab");
  EXPECT_THAT(Column("caravan_grid", "res_num_label"), ElementsAre("20K"));
  EXPECT_EQ(player().Oil, 100000);
  RestartAfter(400);
  EXPECT_EQ(player().Oil, 120000);
  EXPECT_EQ(player().Iron, 40000);
  Skip(86400);
  EXPECT_EQ(player().Iron, 80000);
  EXPECT_EQ(player().Oil, 120000);
  Open("trade_tab");
  EXPECT_EQ(TextOf("caravan_label", kMarket), "3/3");
}

TEST_F(Offers, OneIsBoughtAndTheCaravansGoAndReturn) {
  const uint64_t seller = server::Others(server.game()).at(5)->id;
  server::MutableRuler(server.game(), seller).owned = {.oil = 1000, .gold = 50000};
  Post(held().offers, {{0, seller, {kGold, 45000}, {kOil, 30000}}});
  Visit("trade_tab");
  EXPECT_EQ(Says("benefit_label", "item00", kMarket), "1.5");
  EXPECT_EQ(Says("time_label", "item00", kMarket), "8m20s");
  EXPECT_EQ(Says("term_label", "item00", kMarket), "30K/60K");

  Tap("accept_btn", "item00");
  EXPECT_THAT(sent, ElementsAre(Wire(GAMECMD_MARKET_RESOURCE_TRADE).U64({1}).bytes,
                                Asked({GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE}),
                                Asked({GAMECMD_MARKET_RESOURCE_GET_TRADE})));
  EXPECT_EQ(player().Oil, 70000);
  EXPECT_EQ(Says("caravan_label", "from_obj", kMarket), "2");
  EXPECT_EQ(Says("res_num_label", "to_obj", kMarket), "45K");
  LetPass(248);
  EXPECT_NEAR(Part("slider", "from_obj", kMarket).Get<Slider>()->value(), .5, .02);
  EXPECT_EQ(player().Gold, 100000);

  LetPass(300);
  EXPECT_EQ(player().Gold, 145000);
  EXPECT_EQ(server::GetRuler(server.game(), seller).owned,
            (server::Goods{.oil = 31000, .gold = 5000}));
  EXPECT_EQ(Says("state_label", "from_obj", kMarket), "Returning");
  Tap("trade_tab");
  EXPECT_TRUE(Shown("no_offers"));
  EXPECT_EQ(TextOf("caravan_label", kMarket), "1/3");
  LetPass(500);
  Tap("caravan_tab");
  Tap("trade_tab");
  EXPECT_EQ(TextOf("caravan_label", kMarket), "3/3");
  EXPECT_EQ(player().Gold, 145000);
}

TEST_F(Offers, WhatCannotBeCarriedOrPaidIsNotBought) {
  const uint64_t seller = server::Others(server.game()).at(5)->id;
  Post(held().offers, {{0, seller, {kGold, 61000}, {kOil, 61000}},
                       {0, seller, {kGold, 60000}, {kOil, 60000}},
                       {0, seller, {kGold, 8000}, {kSilicon, 8000}}});
  Visit("trade_tab");
  EXPECT_THAT(Column("trade_grid", "term_label"),
              ElementsAre("[FF0000]61K[-]/60K", "60K/60K", "8K/60K"));
  EXPECT_EQ(Part("accept_btn", "item00", kMarket).Get<Sprite>()->art(), "button7_active");
  EXPECT_EQ(Part("accept_btn", "item01", kMarket).Get<Sprite>()->art(), "button7");
  Tap("accept_btn", "item00");
  EXPECT_THAT(sent, IsEmpty());

  Tap("accept_btn", "item02");
  EXPECT_EQ(Told(), "Not enough Silicon.");
  market().TradeResource(1);
  Settle();
  EXPECT_THAT(SentNumbers(),
              ElementsAre(GAMECMD_MARKET_RESOURCE_TRADE, GAMECMD_MARKET_RESOURCE_TRADE));
  EXPECT_TRUE(Shown("trade_obj"));
  EXPECT_EQ(held().offers.deals.size(), 3);
  EXPECT_EQ(player().Oil, 100000);
}

TEST_F(Offers, AreFilteredAndPaged) {
  const auto browse = [](uint32_t offered, uint32_t wanted, uint32_t page, uint32_t own) {
    return Wire(GAMECMD_MARKET_RESOURCE_BROWSE).U32({offered, wanted, page, 10}).U8({own}).bytes;
  };
  Visit("trade_tab");
  for (const char* turn : {"previous_btn", "next_btn", "next_btn", "next_btn"})
    Tap(turn, "page_num");
  EXPECT_THAT(sent, ElementsAre(browse(0, 0, 1, 0), browse(0, 0, 2, 0)));
  EXPECT_EQ(TextOf("page_label", "page_num"), "3/3");
  EXPECT_EQ(Column("trade_grid", "term_label").size(), 4);

  held().offers.deals.resize(20);
  engine::SendMessage(kMarket, "GetResourceDealData");
  Settle();
  EXPECT_EQ(TextOf("page_label", "page_num"), "2/2") << "its page no longer exists";
  EXPECT_EQ(Column("trade_grid", "term_label").size(), 10);

  Choose("Oil", "offering_obj", kMarket);
  EXPECT_EQ(sent.back(), browse(2, 0, 0, 0));
  ASSERT_FALSE(market().resource_deal_list.empty());
  for (const auto& offer : market().resource_deal_list) EXPECT_EQ(offer.nResType4, kOil);
  Choose("Gold", "lookingfor_obj", kMarket);
  Tap("check_my_offer");
  EXPECT_EQ(sent.back(), browse(2, 4, 0, 1));
  EXPECT_TRUE(Shown("no_offers"));

  Tap("detail_tab");
  Tap("trade_tab");
  EXPECT_EQ(sent.back(), browse(0, 0, 0, 1)) << "the switch stays, the filters don't";
}

TEST_F(Offers, TheServerRefusesWhatNoWindowWouldSend) {
  Visit("trade_tab");
  const uint32_t bad[][4] = {{0, 9000, 2, 9000},   {1, 9000, 5, 9000}, {1, 9000, 1, 9000},
                             {1, 9000, 2, 19000},  {1, 9000, 2, 4000}, {1, 0, 2, 0},
                             {1, 61000, 2, 61000}, {3, 6000, 2, 6000}};
  for (const auto& [type, amount, wanted_type, wanted] : bad) {
    market().AddResourceDeal(type, amount, wanted_type, wanted);
    EXPECT_EQ(Told(), Tip(MB_TEXT::MAKE_OFFER_FAILED))
        << type << " " << amount << " " << wanted_type << " " << wanted;
  }
  market().CancelResourceDeal(market().resource_deal_list.at(0).nEventID1);
  Settle();
  EXPECT_EQ(market().ressource_deal_total_num, 24);
  EXPECT_EQ(server.game().Get<server::Player>().owned,
            (server::Goods{100000, 100000, 5000, 100000, 500}));
}

TEST_F(Offers, TheWindowExplainsItself) {
  Visit("trade_tab");
  Tap("caravan_help");
  EXPECT_EQ(Told(), "Market Lv.5 brings more caravans.");
  Tap("help_btn", kMarket);
  EXPECT_TRUE(Shown("Setting/SettingWin"));
}

TEST_F(Offers, AMarketThatIsFinishedShowsItsNewCaravans) {
  server.game().Get<server::City>().buildings[1] = {BuildingSort::CASTLE, 8};
  EnterGame();
  Tap("MarketObj");
  Tap("button_1", kMarket);
  Open("trade_tab");
  EXPECT_EQ(TextOf("total_capacity_label"), "60K/60K");
  Tap("next_btn", "page_num");
  Skip(700);
  EXPECT_EQ(TextOf("total_capacity_label"), "100K/100K");
  EXPECT_EQ(TextOf("page_label", "page_num"), "1/3");
}

struct NewRuler : AtMarket {
  NewRuler() : AtMarket(server::World::kNorthGate) {}
};

TEST_F(NewRuler, FindsSmallOffersButNoGuild) {
  server.game(server::World::kNorthGate).Get<server::Player>().guide_step = 9;  // no guide
  Visit("trade_tab");
  EXPECT_GE(std::ranges::count_if(market().resource_deal_list,
                                  [](const auto& offer) { return offer.nRequireResNum7 <= 10000; }),
            5);
  Tap("alliance_tab");
  EXPECT_EQ(TextOf("pop_text", "PopWindow/PromptWin"), Tip(MB_TEXT::YOU_NEED_JOIN_ALLIANCE));
  hands::Pass(2);
  EXPECT_EQ(TextOf("no_requests"), Tip(MB_TEXT::YOU_NEED_JOIN_ALLIANCE));
  LogInAgain();
  EXPECT_FALSE(Shown("PopWindow/PromptWin")) << "the player hasn't asked again";
  Choose("Oil", "demond_obj", kMarket);
  EXPECT_EQ(TextOf("pop_text", "PopWindow/PromptWin"), Tip(MB_TEXT::YOU_NEED_JOIN_ALLIANCE));
  Tap("new_request_btn");
  EXPECT_EQ(Told(), Tip(MB_TEXT::YOU_NEED_JOIN_ALLIANCE));
}

struct Requests : AtMarket {
  void Ask(const std::string& silicon) {
    Tap("new_request_btn");
    Choose("Silicon", "lookingfor_obj", kRequest);
    Enter(silicon, "lookingfor_amount", kRequest);
    Tap("request_btn");
  }
};

TEST_F(Requests, TheGuildAnswersTwoADay) {
  EnterGame();
  Skip(86400 - static_cast<int64_t>(now()) % 86400);  // so that all of this happens on one day
  Open("alliance_tab");
  Ask("999");
  EXPECT_EQ(Told(), Tip(MB_TEXT::RES_REQUEST_NULL));
  EXPECT_EQ(TextOf("req_num_label"), "2/2");
  EXPECT_EQ(TextOf("next_max_req_label"), "50K");
  Tap("close", kRequest);
  Ask("12345");
  EXPECT_THAT(
      sent, ElementsAre(Asked({GAMECMD_GUILD_MARKET_RESOURCE_ADD_DEAL, 3, 12000}),
                        Wire(GAMECMD_GUILD_MARKET_RESOURCE_BROWSE).U32({0, 0, 10}).U8({0}).bytes));
  Tap("cancel_btn", "item00");
  EXPECT_EQ(TextOf("Text1"), Tip(MB_TEXT::SURE_CANCEL_RES_REQUEST));
  Agree();
  EXPECT_EQ(SentNumbers().at(2), GAMECMD_GUILD_MARKET_RESOURCE_CANCEL_DEAL);

  Ask("99999");
  Skip(100);
  Ask("1000");
  Ask("1000");
  EXPECT_EQ(Told(), Tip(MB_TEXT::RES_REQUEST_FULL));
  EXPECT_EQ(TextOf("req_num_label"), "[FFFF00]0/2[-]");
  Tap("close", kRequest);
  Tap("caravan_tab");
  EXPECT_EQ(Says("name_label", "from_obj", kMarket), player().CharName);
  EXPECT_FALSE(Part("journey_obj", "from_obj", kMarket).shown());
  EXPECT_EQ(Says("res_num_label", "to_obj", kMarket), "40K");

  RestartAfter(86400);
  EXPECT_EQ(player().Silicon, 46000);
  Open("alliance_tab");
  EXPECT_EQ(market().finish_requst_num, 0);
}

TEST_F(Requests, AMemberIsSentWhatTheyAskFor) {
  const uint64_t member = server::Members(server.game(), server::kIronDawn).at(3).id;
  server::Ruler& him = server::MutableRuler(server.game(), member);
  him.name = "[FF0000]Wolfgang of the Far Wall";
  him.owned = {};
  Post(held().requests, {{0, member, {}, {kIron, 21000}}, {0, member, {}, {kGold, 1000}}});
  Visit("alliance_tab");
  Tap("accept_btn", "item00");
  EXPECT_EQ(sent.at(0), Wire(GAMECMD_GUILD_MARKET_RESOURCE_TRADE).U64({1}).bytes);
  EXPECT_EQ(player().Iron, 79000);
  EXPECT_EQ(Says("name_label", "to_obj", kMarket),
            engine::EscapeMarkup("[FF0000]Wolfgang of the Far Wall"));
  EXPECT_EQ(Says("caravan_label", "from_obj", kMarket), "2");
  sent.clear();
  LetPass(600);
  EXPECT_THAT(SentNumbers(), ::testing::Contains(GAMECMD_GUILD_MARKET_RESOURCE_GET_TRADE));
  EXPECT_EQ(server::GetRuler(server.game(), member).owned, server::Goods{.iron = 21000});

  Tap("alliance_tab");
  EXPECT_EQ(TextOf("alliance_caravan_label"), "1/3");
  server::SetGuild(server.game(), member, 0);
  Settle();
  Tap("accept_btn", "item00");
  EXPECT_EQ(Told(), "This is no longer on the market.");
  EXPECT_TRUE(Shown("no_requests"));
  EXPECT_EQ(player().Gold, 100000);
}

TEST_F(Offers, OneThatSomebodyHasTakenIsNeitherTakenBackNorBought) {
  Visit("trade_tab");
  Offer("20000", "20000");
  Skip(61);
  Tap(Part("cancel_btn", "item00", kMarket));
  Agree();
  hands::Pass(5);  // for who reads slowly
  EXPECT_EQ(Told(), "This is no longer on the market.");
  EXPECT_EQ(player().Iron, 80000);

  held().offers.deals.erase(held().offers.deals.begin());
  Tap("accept_btn", "item00");
  EXPECT_EQ(Told(), "This is no longer on the market.");
  EXPECT_EQ(market().ressource_deal_total_num, 23);
}

}  // namespace
