// The small parts that many screens are made of.
#include "config/player_facts.h"
#include "config/tips.h"
#include "engine/layout/layout.h"
#include "engine/platform/clock.h"
#include "shell/parts/count_chooser.h"
#include "shell/parts/countdown.h"
#include "shell/parts/label_offset.h"
#include "shell/parts/pager.h"
#include "shell/parts/rewards.h"
#include "shell/parts/spend.h"
#include "shell/parts/stars.h"
#include "shell/shell_test.h"

namespace {

using hands::Tap;
using hands::TextOf;
using testing::ElementsAre;
using testing::IsEmpty;

class PartsTest : public ShellTest {
 protected:
  PartsTest() {
    engine::BuildLayout("tests/support/layouts/Parts.xml", engine::Canvas());
    hands::Frames();
  }
  ~PartsTest() override {
    engine::SetWallClock({});
    player_facts = {};
  }
  template <class T>
  static T& Part(const std::string& name) {
    return *hands::The(name).Get<T>();
  }
};

TEST_F(PartsTest, ACountIsSetWithTheSliderOrTyped) {
  auto& chooser = Part<CountChooser>("chooser");
  std::vector<uint32_t> told;
  chooser.on_change = [&](uint32_t count) { told.push_back(count); };
  chooser.SetRange(1, 120);
  chooser.slider->Set(1);
  EXPECT_EQ(TextOf("field"), "120");

  chooser.field->SetText("");
  hands::Type("field", "3");
  hands::Type("field", "5");
  EXPECT_EQ(chooser.count(), 35u);
  hands::Type("field", "999999");
  EXPECT_EQ(TextOf("field"), "120") << "no more than there are";
  chooser.SetRange(1, 50);
  EXPECT_THAT(told, ElementsAre(1, 120, 3, 35, 120, 50));
  chooser.SetRange(0, 7);
  chooser.slider->Set(.5f);
  EXPECT_EQ(TextOf("field"), "3") << "whole ones only";
  hands::Type("field", "4294967296");
  EXPECT_EQ(TextOf("field"), "0") << "no count is that long";
  hands::Type("field", "5");
  EXPECT_EQ(TextOf("field"), "5") << "typed after the 0";
  chooser.SetRange(0, 0);
  EXPECT_EQ(TextOf("field"), "0");
  EXPECT_EQ(chooser.slider->value(), 0);
}

TEST_F(PartsTest, PagesTurnWithinTheirNumber) {
  auto& pager = Part<Pager>("pager");
  std::vector<int32_t> told;
  pager.on_turn = [&](int32_t page) {
    told.push_back(page);
    pager.Show(page, 3);
  };
  pager.Show(0, 3);
  Tap("previous_btn");
  Tap("next_btn");
  Tap("next_btn");
  Tap("next_btn");
  EXPECT_EQ(TextOf("page_label"), "3/3");
  pager.Show(pager.page(), 2);
  EXPECT_EQ(TextOf("page_label"), "2/2");
  EXPECT_THAT(told, ElementsAre(1, 2));
}

TEST_F(PartsTest, RewardsReplaceThePreviousOnes) {
  auto& rewards = Part<List>("rewards");
  ShowRewards(rewards, {RewardOf(1, 0, 50), RewardOf(4, 1, 1500), {"exp", 7}});
  ShowRewards(rewards, {RewardOf(1, 0, 50), {"exp", 12000}});
  hands::Frames();
  EXPECT_EQ(TextOf("Num", "item00"), "50");
  EXPECT_EQ(TextOf("Num", "item01"), "12K");
  EXPECT_FALSE(engine::Find("item02"));
}

TEST_F(PartsTest, DiamondsAreSpentWhenThePlayerAgreesAndHasThem) {
  uint32_t owned = 100;
  player_facts.diamonds = [&] { return owned; };
  int bought = 0;
  const auto agree = [&](uint32_t price) {
    AskAndSpend("Finish now?", price, [&] { bought++; });
    hands::Pass(.3);
    owned--;  // only what the player has when agreeing counts, not what there was when asked
    Tap("Button1");
    hands::Pass(.3);
  };
  agree(99);
  EXPECT_EQ(bought, 1);
  EXPECT_FALSE(Open("PopWindow/PromptWin"));
  agree(99);
  EXPECT_EQ(bought, 1);
  EXPECT_EQ(TextOf("pop_text"), PelmCmn::GetWarnErrTipFromMB(MB_TEXT::DIAMOND_NOT_ENOUGH));
}

TEST_F(PartsTest, CountdownsFollowTheWallClock) {
  double now = 1000;
  engine::SetWallClock([&] { return now; });
  Component& owner = Part<Pager>("pager");
  std::vector<int32_t> shown;
  int done = 0;
  const auto count = [&](int64_t end) {
    StartCountdown(
        owner, end, [&](int32_t left) { shown.push_back(left); }, [&] { done++; });
  };
  const auto pass = [&](double seconds) {
    now += seconds;
    hands::Pass(1);
  };
  count(2000);
  count(1005);
  pass(1);
  pass(3);  // as if the machine had slept
  EXPECT_THAT(shown, ElementsAre(1000, 5, 4, 1));
  EXPECT_EQ(done, 0);
  pass(1);
  pass(1);
  EXPECT_EQ(done, 1);
  count(900);
  EXPECT_THAT(shown, ElementsAre(1000, 5, 4, 1, 0));
  EXPECT_EQ(done, 2);
  count(5'000'000'000);
  EXPECT_GT(shown.back(), 0) << "an end too far away to count";
}

TEST_F(PartsTest, WhatFollowsALabelIsPlacedAfterItsText) {
  Object& place = engine::Canvas().Add();
  place.SetSize({200, 10});
  place.SetPosition(Vec{100, 0});  // its left end is in the middle of the screen
  auto& label = place.Add<Label>();
  label.SetText("[FF0000]Marshal[-] Ada");
  const Vec printed = engine::TextSize("Marshal Ada", label.look);
  EXPECT_FLOAT_EQ(PelmCmn::GetLabelOffsetX(label), printed.x + 1);
  EXPECT_FLOAT_EQ(PelmCmn::GetLabelOffsetY(label), printed.y / 2 + 1);
}

TEST_F(PartsTest, StarsCountHalves) {
  auto& row = Part<List>("stars");
  const auto shown = [&] {
    std::string all;
    for (auto& star : row.object().children())
      all += star->name() + " " + star->Get<Sprite>()->art() + " " +
             std::to_string(std::lround(star->position().x)) + ";";
    return all;
  };
  PelmCmn::ShowEquipStar(row, 5);
  EXPECT_EQ(shown(), "item00 star_active 0;item01 star_active 10;item02 star_half 20;");
  PelmCmn::ShowCrystalStar(row, 4);
  EXPECT_EQ(shown(), "item00 star_active 0;item01 star_active 9;");
  PelmCmn::ShowEquipStar(row, -1);
  EXPECT_EQ(shown(), "");
}

}  // namespace
