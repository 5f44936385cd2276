// The limits of what can be offered and wanted.
#include "engine/scene/desktop.h"
#include "game/trade/at_market.h"

namespace {

struct Amounts : AtMarket {
  // Digits are typed; a number with a decimal point is a place on the slider, from 0 to 1.
  std::string Set(const std::string& chooser, const std::string& input) {
    if (input.find('.') == std::string::npos) {
      Enter(input, chooser, kOffer);
    } else {
      Part("res_slider", chooser, kOffer).Get<Slider>()->Set(std::stof(input));
    }
    return Says("res_input", chooser, kOffer);
  }
};

TEST_F(Amounts, StayWithinStockCaravansAndRates) {
  Visit("trade_tab");
  Pretend();
  const ChangedTable levels(CommonMB::tables.MarketInfo_Map);
  const ChangedTable rates(CommonMB::tables.MarketConfig_Cfg);
  const struct {
    uint32_t stock, capacity, caravans;
    float least, most;
    const char *offer, *want, *offered, *wanted, *rate, *needed;
  } cases[] = {
      {999, 12500, 2, .5, 2, "1.", "1.", "0", "0", "0.0", "2/0"},
      {999, 12500, 2, .5, 2, "500000", "1000", "0", "0", "0.0", "2/0"},
      {100000, 12500, 2, .5, 2, "30000", "", "25K", "0", "0.0", "2/2"},
      {100000, 12500, 2, .5, 2, "24999", "0.5", "24K", "30K", "0.8", "2/2"},
      {100000, 12500, 2, .5, 2, "13000", "1.", "13K", "26K", "0.5", "2/2"},
      {100000, 12500, 1, .5, 2, "1.", "6000", "12K", "6K", "2.0", "1/1"},
      {100000, 12500, 1, .5, 2, "13000", "0", "12.5K", "7K", "1.79", "1/1"},
      {100000, 12500, 1, .5, 2.54f, "10000", "99999", "10K", "25K", "0.4", "1/1"},
      {100000, 12500, 1, 1, 1.5, "10000", "9000", "10K", "10K", "1.0", "1/1"},
      {100000, 12500, 1, 1, 1.5, "10000", "12345", "10K", "12K", "0.83", "1/1"},
      {100000, 12500, 1, .5, 2, "10000", "8000", "10K", "8K", "1.25", "1/1"},
      {100000, 12500, 1, 1, 1, "10000", "3000", "10K", "10K", "1.0", "1/1"},
      // No whole thousand lies between the rates.
      {100000, 12500, 1, 1.2f, 1.3f, "1000", "1.", "1K", "0", "0.0", "1/1"},
      {100000, 12500, 1, 1.2f, 1.3f, "1000", "1000", "1K", "0", "0.0", "1/1"},
      {100000, 0, 2, .5, 2, "5000", "5000", "0", "0", "0.0", "2/0"},
      {7500, 1u << 31, 2, .5, 2, "99999999999", "99999999999", "7K", "14K", "0.5", "2/1"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    player().Iron = each.stock;
    CommonMB::tables.MarketInfo_Map[4].Capacity = each.capacity;
    market().left_caravan_num = each.caravans;
    CommonMB::tables.MarketConfig_Cfg.MinBenefit = each.least;
    CommonMB::tables.MarketConfig_Cfg.MaxBeneift = each.most;
    Tap("new_offer_btn");
    EXPECT_EQ(Set("offering_amount", each.offer), each.offered);
    EXPECT_EQ(Set("lookingfor_amount", each.want), each.wanted);
    EXPECT_EQ(TextOf("benefit_label", kOffer), each.rate);
    EXPECT_EQ(TextOf("caravan_label", kOffer), each.needed);
    Tap("close", kOffer);
  }
}

TEST_F(Amounts, NoAmountIsOfferedThatThePlayerHasNotSeen) {
  Visit("trade_tab");
  Offer("20000", "90000");
  EXPECT_THAT(sent, IsEmpty());
  EXPECT_EQ(Says("res_input", "lookingfor_amount", kOffer), "40K");
  Tap("offer_btn");
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_MARKET_RESOURCE_ADD_DEAL, 1, 20000, 2, 40000}));
}

TEST_F(Amounts, AnotherOfferClearsWhatIsWanted) {
  Visit("trade_tab");
  Tap("new_offer_btn");
  const auto amounts = [] {
    return Says("res_input", "offering_amount", kOffer) + " for " +
           Says("res_input", "lookingfor_amount", kOffer);
  };
  Set("offering_amount", "10000");
  Set("lookingfor_amount", "8000");
  EXPECT_EQ(TextOf("iron_label", kOffer), "90K");
  EXPECT_EQ(TextOf("capacity_label", kOffer), "60K/10K");
  Tap(Part("res_input", "offering_amount", kOffer));
  Choose("Iron", "lookingfor_obj", kOffer);
  EXPECT_EQ(amounts(), "10K for 8K")
      << "neither a tap on the field nor another wanted resource clears them";
  Tap("offer_btn");
  EXPECT_EQ(Told(), Tip(MB_TEXT::TRADE_RES_CANNOT_SAME));

  Set("offering_amount", "11000");
  EXPECT_EQ(amounts(), "11K for 0");
  Tap("offer_btn");
  EXPECT_EQ(Told(), Tip(MB_TEXT::TRADE_RES_CANNOT_NULL));
  Set("lookingfor_amount", "8000");
  Choose("Silicon", "offering_obj", kOffer);
  EXPECT_EQ(amounts(), "0 for 0");
  EXPECT_EQ(TextOf("iron_label", kOffer), "100K");
  EXPECT_EQ(TextOf("capacity_label", kOffer), "5K/0");
  EXPECT_THAT(sent, IsEmpty());
}

TEST_F(Amounts, ASliderGoesOnFromWhatWasBeingWritten) {
  Visit("trade_tab");
  for (const char* written_in : {"offering_amount", "lookingfor_amount"}) {
    Tap("new_offer_btn");
    Set("offering_amount", "10000");
    Write(Part("res_input", written_in, kOffer), "15000");
    hands::Drag(hands::Middle(Part("res_slider", "lookingfor_amount", kOffer)), {100, 0});
    Tap("offer_btn");
    ASSERT_EQ(Told(), "") << written_in;
  }
  EXPECT_EQ(Says("to_res_label", "item00", kMarket), "20K");
  EXPECT_EQ(Says("to_res_label", "item01", kMarket), "30K");
  EXPECT_EQ(player().Iron, 75000);
}

TEST_F(Amounts, EscapeClosesTheListOfResourcesAndThenTheWindow) {
  Visit("trade_tab");
  Tap("new_offer_btn");
  Tap(Part("choice_btn", "offering_obj", kOffer));
  engine::PressEscape();
  Settle();
  EXPECT_FALSE(Shown("options_obj"));
  ASSERT_TRUE(Shown(kOffer));
  engine::PressEscape();
  Settle();
  EXPECT_FALSE(Shown(kOffer));
}

}  // namespace
