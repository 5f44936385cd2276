// Research in the university, played against the local server and with made-up replies.
#include <gmock/gmock.h>

#include "city/building_manager.h"
#include "city/research/technology_manager.h"
#include "city/speed_up/accelerate_manager.h"
#include "city/speed_up/accelerate_win.h"
#include "player/player_record.h"
#include "protocol/army.h"
#include "server/features/city/city.h"
#include "server/features/city/research.h"
#include "server/world/bag.h"
#include "server/world/player.h"
#include "shell/windows/question.h"
#include "support/playing.h"

namespace {

using CommonData::player_online_info;
using hands::TextOf;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Key;

constexpr const char* kUniversity = "Technology/UniversityWin";

class University : public Playing {
 protected:
  server::Player& player() { return server.game().Get<server::Player>(); }
  std::map<uint32_t, uint32_t>& levels() { return server.game().Get<server::Research>().levels; }
  static TechnologyManager& research() { return TechnologyManager::instance(); }
  static Object& Bubble() { return *engine::Find("UniversityObj")->FindChild("produce_obj"); }
  static bool Usable(const char* button) {
    return hands::The(button, "research_panel").Get<Button>()->enabled();
  }

  void OpenList() {
    Tap("more_dock");
    Tap("research_dock");
  }
  void Order(const char* row) {
    Tap(row, kUniversity);
    Tap("button_1", "research_panel");
  }
  void Agree() {
    Tap("Button1", PopConfirmWin::kPath);
    hands::Pass(1.5);  // until the prompt is gone
  }
};

TEST_F(University, TheSecondResearchWaitsAndIsPromoted) {
  EnterGame();
  const uint32_t iron = player_online_info.Iron;
  OpenList();
  Tap("item00", kUniversity);
  EXPECT_EQ(TextOf("tech_name", "research_panel"), "Steel making Lv0");
  EXPECT_EQ(TextOf("tech_desc", "research_panel"), "Next: Your city makes 5% more iron.");
  EXPECT_EQ(TextOf("time_label", "research_panel"), "14s");  // 20 seconds, but 35% faster
  EXPECT_FALSE(research().CheckIronTech());
  sent.clear();
  Tap("button_1", "research_panel");
  EXPECT_THAT(sent, Contains(Asked({GAMECMD_RESEARCH, 1})));
  EXPECT_TRUE(research().CheckIronTech());
  EXPECT_EQ(research().ResearchingTechMap.begin()->second.nTotalTime5, 14u);
  Order("item01");
  EXPECT_EQ(player_online_info.Iron, iron - 600);
  EXPECT_EQ(TextOf("tech_name", "item00"), "Steel making, level 0 to 1");
  EXPECT_EQ(TextOf("tech_desc", "item01"), "Your city makes 5% more oil.");
  EXPECT_EQ(TextOf("research_time_label", "item01"), "Waiting");

  sent.clear();
  Skip(14);
  EXPECT_THAT(SentNumbers(), Contains(GAMECMD_UPLOAD_SHADOW));
  EXPECT_EQ(TextOf("tech_name", "item00"), "Deep drilling, level 0 to 1");
  EXPECT_EQ(TextOf("tech_name", "item01"), "Steel making Lv1");
  EXPECT_THAT(research().ResearchWaitTechMap, IsEmpty());
  EXPECT_EQ(Bubble().Child<Sprite>("Icon")->art(), "tech_oil");

  RestartAfter(20);
  EXPECT_EQ(research().GetTopTech(2).nLevel2, 1u);
  EXPECT_FALSE(Bubble().shown());
}

TEST_F(University, IronComesAsTheTextPromised) {
  EnterGame();
  OpenList();
  Tap("item00", kUniversity);
  const uint32_t diamonds = player_online_info.Diamond;
  for (int level = 1; level <= 2; ++level) {
    Tap("button_2", "research_panel");
    Agree();
  }
  EXPECT_THAT(sent, Contains(Asked({GAMECMD_DIRECT_RESEARCH, 1})));
  EXPECT_EQ(TextOf("diamond_label", kUniversity), std::to_string(diamonds - 3 - 12));
  EXPECT_EQ(TextOf("tech_desc", "research_panel"), "Next: Your city makes 15% more iron.");

  const uint32_t before = player_online_info.Iron;
  Skip(60);
  const double plain = BuildingManager::instance().CalResProduction(100) / 60.;
  // A boost adds 50%, and the technology 10%.
  EXPECT_NEAR(player_online_info.Iron - before, plain * 1.5 * 1.1, 1);
}

TEST_F(University, StopsWithdrawsAndSpeedsUp) {
  levels() = {{1, 2}, {2, 2}};
  player().vip = 2;  // lets two technologies wait for their turn
  server.game().Get<server::Bag>().items = {};
  EnterGame();
  OpenList();
  for (const char* row : {"item00", "item01", "item02"}) Order(row);
  Order("item03");
  EXPECT_THAT(TextOf("pop_text"), testing::StartsWith("The research queue is full."));
  RestartAfter(1);
  OpenList();

  const uint32_t iron = player_online_info.Iron;
  Tap("cancel_btn", "item02");
  Agree();
  EXPECT_THAT(sent, Contains(Asked({GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE, 2})));
  EXPECT_EQ(player_online_info.Iron, iron + 380);
  Tap("cancel_btn", "item00");
  Agree();
  EXPECT_THAT(sent, Contains(Wire(GAMECMD_CANCEL_TE_RESEARCH).U64({1}).bytes));
  EXPECT_EQ(TextOf("tech_name", "item00"), "Deep drilling, level 2 to 3");
  EXPECT_EQ(research().GetTopTech(1).nLevel2, 2u);

  const auto [event, running] = *research().ResearchingTechMap.begin();
  AccelerateManager::instance().owners.at(4).sped_up(event, 60);
  EXPECT_EQ(research().ResearchingTechMap.at(event).end, running.end - 60);
  Tap("speed_up_btn", "item00");
  AccelerateManager::instance().InstantAcc(event, 4);
  Settle();
  EXPECT_EQ(research().GetTopTech(2).nLevel2, 3u);
}

TEST_F(University, AnItemThatCoversTheRestEndsItAndStartsTheNext) {
  server.game().Get<server::Bag>().items = {{1001, 1}};
  EnterGame();
  OpenList();
  Order("item00");
  Order("item01");
  Tap("speed_up_btn", "item00");
  Tap("use_btn", AccelerateWin::kPath);
  hands::Pass(1.5);
  EXPECT_EQ(research().GetTopTech(1).nLevel2, 1u);
  EXPECT_EQ(TextOf("tech_name", "item00"), "Deep drilling, level 0 to 1");
  EXPECT_EQ(engine::Find(AccelerateWin::kPath), nullptr);
}

TEST_F(University, AsksNothingAboutResearchThatHasEnded) {
  EnterGame();
  OpenList();
  Order("item00");
  Order("item01");
  Tap("cancel_btn", "item00");
  Skip(14);
  hands::Pass(1.5);
  EXPECT_EQ(engine::Find(PopConfirmWin::kPath), nullptr);
  EXPECT_EQ(TextOf("tech_name", "item00"), "Deep drilling, level 0 to 1");
}

TEST_F(University, DoesNotOfferAgainWhatItHasBegunUnheard) {
  EnterGame();
  OpenList();
  Tap("item00", kUniversity);
  Hear(GAMECMD_GET_RESEARCH_TE, STC_GAMECMD_GET_RESEARCH_TE_T{.nResearchingNum2 = 1},
       std::vector<ResearchTimeEvent>{{1, 1, 1, 10, 10}});
  EXPECT_FALSE(engine::Find("research_panel"));
  EXPECT_EQ(TextOf("tech_name", "item00"), "Steel making, level 0 to 1");
}

TEST_F(University, ListsWhatIsReadyFirstAndSaysWhatIsMissing) {
  server.game().Get<server::City>().buildings[2].level = 2;
  levels() = {{1, 5}, {2, 1}};
  player().owned.gold = 149;  // one too little for all that level 2 unlocks
  EnterGame();
  Tap("UniversityObj");
  Tap("research_tab");
  Tap("tech_tab");
  EXPECT_EQ(TextOf("tech_desc", "item00"), "Your city makes 25% more iron.");
  EXPECT_EQ(TextOf("tech_desc", "item01"), "Next: Your city makes 10% more oil.");
  EXPECT_EQ(TextOf("unlock_label", "item04"), "Needs university Lv.3");
  const struct {
    const char* row;
    bool at_once;
  } cases[] = {{"item00", false}, {"item01", false}, {"item02", true}};
  for (const auto& [row, at_once] : cases) {
    EXPECT_EQ(hands::The("tech_status_bg", row).Get<Sprite>()->art(), "tech_no") << row;
    Tap(row, kUniversity);
    EXPECT_FALSE(Usable("button_1")) << row;
    EXPECT_EQ(Usable("button_2"), at_once) << row;
    EXPECT_FALSE(engine::Find("develop_point_obj") && TextOf("develop_point_label") == "+0") << row;
    Tap("back_btn");
  }
  Tap("item02", kUniversity);
  Skip(60);  // the mints have made the missing gold
  EXPECT_TRUE(Usable("button_1"));
  Tap("back_btn");
  EXPECT_EQ(TextOf("tech_name", "item00"), "Clean rooms Lv0");
  EXPECT_EQ(TextOf("tech_name", "item02"), "Tank shells Lv0");
  EXPECT_EQ(TextOf("tech_name", "item04"), "Steel making Lv5");
}

TEST_F(University, RatesDependOnTheKindOfEffect) {
  levels() = {{1, 1}, {2, 2}, {4, 3}, {5, 1}, {6, 1}, {7, 1}, {100, 1}, {103, 1}};
  EnterGame();
  const std::pair<uint32_t, float> cases[] = {{100, .05f}, {101, .1f}, {102, 0},  {200, .15f},
                                              {5, .08f},   {6, .04f},  {7, .06f}, {8, 0},
                                              {1, 0},      {103, 0}};
  for (const auto& [id, rate] : cases) EXPECT_FLOAT_EQ(research().GetTechAddRate(id), rate) << id;
  EXPECT_FLOAT_EQ(PelmCmn::GetTechEffect(6), .04f);
}

TEST_F(University, TakesOddRepliesCalmly) {
  EnterGame();
  const std::vector<ResearchTimeEvent> running{
      {.nEventID1 = 7, .nExcelID2 = 3, .nLevel3 = 1, .nLeftTime4 = 50, .nTotalTime5 = 60}};
  const std::vector<ResearchWaitUnit> waiting{{8, 1, 1}};
  const STC_GAMECMD_GET_RESEARCH_TE_T both{0, 1, 1};
  Hear(GAMECMD_GET_RESEARCH_TE, both, running, waiting);
  EXPECT_TRUE(research().CheckIronTech());
  EXPECT_THROW(Hear(GAMECMD_GET_RESEARCH_TE, both, running), std::runtime_error);
  EXPECT_THROW(Hear(GAMECMD_GET_RESEARCH_TE, STC_GAMECMD_GET_RESEARCH_TE_T{}, running),
               std::runtime_error);
  EXPECT_FALSE(research().CheckIronTech()) << "what was known is out of date";
  Hear(GAMECMD_GET_RESEARCH_TE, both, running, waiting);
  Hear(GAMECMD_GET_RESEARCH_TE, STC_GAMECMD_GET_RESEARCH_TE_T{-1});
  Hear(GAMECMD_RESEARCH, STC_GAMECMD_RESEARCH_T{.nRst1 = -20, .nEventID2 = 9});
  Hear(GAMECMD_CANCEL_TE_RESEARCH, STC_GAMECMD_CANCEL_TE_RESEARCH_T{-1, 7});
  Hear(GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE, STC_GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE_T{-1, 8});
  // This one names no place in the queue.
  Hear(GAMECMD_RESEARCH_TE, STC_GAMECMD_RESEARCH_TE_T{.nEventID1 = 99,
                                                      .nExcelID2 = 2,
                                                      .nLevel3 = 4,
                                                      .nNewEventID4 = 11,
                                                      .nNewTime6 = 30,
                                                      .nNewExcelID7 = 1,
                                                      .nNewLevel8 = 1});
  EXPECT_EQ(research().GetTopTech(2).nLevel2, 4u);
  EXPECT_THAT(research().ResearchingTechMap, ElementsAre(Key(7)));
  EXPECT_THAT(research().ResearchWaitTechMap, ElementsAre(Key(8)));

  Hear(GAMECMD_RESEARCH,
       STC_GAMECMD_RESEARCH_T{.nQueueID3 = 9, .nExcelID4 = 4, .nGold10 = 4'000'000'000});
  Hear(GAMECMD_DIRECT_RESEARCH,
       STC_GAMECMD_DIRECT_RESEARCH_T{.nExcelID2 = 5, .nLevel3 = 1, .nDiamond4 = 4'000'000'000});
  EXPECT_EQ(player_online_info.Gold, 0u);
  EXPECT_EQ(player_online_info.Diamond, 0u);
}

}  // namespace
