// The windows of sieges and reinforcements: full, empty and with the longest names.
#include "game/attacks/at_war.h"
#include "march/deploy/soldier_deploy_win.h"
#include "march/overview/march_detail_win.h"
#include "march/siege/besieged_warn_win.h"
#include "march/siege/siege_detail_win.h"
#include "protocol/assist.h"
#include "protocol/siege.h"
#include "shell/format/format.h"

namespace {

constexpr const char* kLongName = "Wolfram Wilhelm von Mammendorf";

class WarWindows : public AtWar {
 protected:
  static ReceivedAssistDefender Help(uint32_t id, uint8_t type, uint32_t left, uint8_t status) {
    return {77, id, kLongName, 1'234'567, left, 90'000, 399, 398, status, type, 5};
  }
  void HearOfHelp(const std::vector<ReceivedAssistDefender>& rows) {
    Hear(GAMECMD_GET_RECEIVED_ASSIST_DEFENDER,
         STC_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_T{0, static_cast<uint32_t>(rows.size())}, rows);
    Settle();
  }
  static Troops SixTroops() {
    Troops army;
    for (uint32_t i = 0; i < 6; ++i) army.push_back({i / 3, i % 3, i % 4 + 1, 4, 123'456});
    return army;
  }
  static bool Shows(const std::string& row, const std::string& part) {
    return hands::The(row).Child<Object>(part)->Visible();
  }
};

TEST_F(WarWindows, TheListTellsWhoIsThereWhoComesAndWhoRescues) {
  EnterGame();
  AssistWarnWin::OpenWindow();
  Settle();
  EXPECT_TRUE(engine::Find("nobody_obj"));
  HearOfHelp({Help(1, 1, 0, 1), Help(2, 1, 0, 0), Help(0, 1, 89'000, 0), Help(3, 2, 600, 1)});
  EXPECT_FALSE(engine::Find("nobody_obj"));
  for (const auto& [row, there, defends] : {std::tuple("item00", true, true),
                                            {"item01", true, false},
                                            {"item02", false, false},
                                            {"item03", false, false}}) {
    EXPECT_EQ(Shows(row, "force_label"), there) << row;
    EXPECT_EQ(Shows(row, "time_label"), !there) << row;
    EXPECT_EQ(Shows(row, "defender_icon"), defends) << row;
  }
  EXPECT_EQ(TextOf("rescue_label", "item03"), PelmCmn::FormatTip(MB_TEXT::RESCUE_TITLE));
  sent.clear();
  Tap("operate_btn", "item03");
  Tap("operate_btn", "item00");
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH,
                                         GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY));
  Hear(GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY,
       STC_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY_T{0, 6}, SixTroops());
  Settle();
  EXPECT_TRUE(engine::Find("cancel_btn"));
  EXPECT_FALSE(engine::Find("accept_btn"));
}

TEST_F(WarWindows, AnOverdueRowAsksAgainAtOnce) {
  EnterGame();
  AssistWarnWin::OpenWindow();
  Settle();
  sent.clear();
  HearOfHelp({Help(0, 1, 0, 0)});
  EXPECT_THAT(SentNumbers(), ElementsAre(GAMECMD_GET_RECEIVED_ASSIST_DEFENDER));
}

TEST_F(WarWindows, TheTickedReinforcementStrikes) {
  EnterGame();
  Hear(GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS,
       STC_GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS_T{.nOccupierID2 = 77,
                                                     .szName4 = kLongName,
                                                     .nPosX5 = 399,
                                                     .nPosY6 = 398,
                                                     .nArmyForce7 = 1'234'567,
                                                     .szGuildName9 = kLongName,
                                                     .LeftTime10 = 900});
  Tap("siege_warn_icon");
  EXPECT_EQ(TextOf("name_label", BesiegedWarnWin::kPath), FormatText("{0} ({0})", kLongName));
  EXPECT_FALSE(engine::Find("assistant_btn"));
  const std::vector help{Help(0, 1, 500, 0), Help(3, 2, 500, 0), Help(1, 1, 0, 0),
                         Help(2, 1, 0, 0)};
  HearOfHelp(help);
  Tap("assistant_btn");
  EXPECT_FALSE(engine::Find("item02"));
  sent.clear();
  Tap("select_check", "item01");
  HearOfHelp(help);  // each arrival brings the list anew
  Tap("counter_btn");
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_START_COMBAT_COUNTER, 2, 77, 0, 0})));
  HearOfHelp({});
  EXPECT_TRUE(engine::Find("nobody_obj"));
}

TEST_F(WarWindows, TheBesiegedWindowShowsTheOccupiersAndClosesWhenTheyLeave) {
  EnterGame();
  BeOccupied();
  Tap("siege_warn_icon");
  EXPECT_EQ(TextOf("debuff_label"), PelmCmn::FormatTip(MB_TEXT::RES_DECREASE_UNDER_SIEGE, 30));
  Tap("detail_btn");
  EXPECT_EQ(TextOf("Num", "Pos0"), "10");
  EXPECT_FALSE(engine::Find("recall_btn"));
  PelmCmn::SendMessage(MarchDetailWin::kPath, "DismissPanel");
  Tap("couter_btn");
  ASSERT_TRUE(engine::Find(SoldierDeployWin::kPath));
  Skip(600);
  EXPECT_FALSE(engine::Find(SoldierDeployWin::kPath)) << "there is nobody left to strike at";
  EXPECT_FALSE(engine::Find(BesiegedWarnWin::kPath));
}

TEST_F(WarWindows, TheDetailsOfAMarchCloseWithIt) {
  EnterGame();
  marches().StartAssistMarch(207, 187, Mate().id, {{0, 0, 1, 3, 300}});
  Settle();
  TapInOverview("detail_btn");
  ASSERT_TRUE(engine::Find("recall_btn"));
  Walk();
  EXPECT_FALSE(engine::Find(MarchDetailWin::kPath))
      << "the recall has a price, and would do nothing";
}

TEST_F(WarWindows, AnOccupationYieldsByItsTimeUnitAndNothingWithoutOne) {
  EnterGame();
  for (const auto& [unit, amount] : {std::pair(60u, 2'400'000u), {0u, 0u}}) {
    const SelfOccupy siege{.nCharID1 = 77,
                           .szName3 = kLongName,
                           .nPosX4 = 399,
                           .nPosY5 = 398,
                           .nLoad6 = 99'000'000,
                           .nIronProduce7 = 20'000,
                           .nOilProduce8 = 1,
                           .nSiliconProduce9 = 1,
                           .nGoldProduce10 = 1,
                           .nLeftTime11 = 7200,
                           .nTotalTime12 = 14'400};
    Hear(GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY, STC_GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY_T{0, unit, 1},
         std::vector{siege});
    SiegeDetailWin::siege_data = marches().SiegeMap.at(77);
    marches().self_siege_deploy = true;
    Hear(GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY, STC_GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY_T{0, 0, 6},
         SixTroops());
    Settle();
    EXPECT_EQ(TextOf("oil_label", SiegeDetailWin::kPath), PelmCmn::GetNumStr(amount));
  }
}

}  // namespace
