// The bytes that go out, and what the client makes of bytes that come in.
#include "game/attacks/at_war.h"
#include "items/use_item_win.h"
#include "protocol/assist.h"
#include "protocol/siege.h"
#include "shell/windows/loading_manager.h"

namespace {

constexpr int64_t kMe = server::kPlayerId, kOther = 77;

class WarMessages : public AtWar {
 protected:
  // The requests that the client sends at once after `message`.
  std::vector<uint32_t> AsksAfter(const Wire& message) {
    sent.clear();
    Hear(message);
    return SentNumbers();
  }
};

TEST_F(WarMessages, SaysWhyAMarchIsRefused) {
  constexpr bool kReloads = true;
  struct Case {
    uint32_t number;
    int32_t code, tip;  // tip 0: only "No troops were sent."
    bool reloads = false;
  };
  const Case cases[] = {{12200, -1, 0, kReloads},  {12200, -2, 303},
                        {12200, -4, 99},           {12200, -5, 232, kReloads},
                        {12200, -6, 287},          {12200, -7, 0, kReloads},
                        {12200, -8, 422},          {12200, -9, 423},
                        {12200, -98, 442},         {12200, -99, 426},
                        {12200, -100, 459},        {12200, -101, 459},
                        {12300, -4, 99},           {12300, -2, 0},
                        {12300, -98, 483},         {12300, -99, 426},
                        {12900, -4, 99},           {12900, -98, 0, kReloads},
                        {12900, -99, 426},         {13000, -4, 99},
                        {13000, -5, 0, kReloads},  {13000, -98, 483},
                        {13000, -99, 426},         {13350, -4, 0, kReloads},
                        {13350, -5, 99},           {13350, -98, 482},
                        {13350, -99, 0, kReloads}, {13400, -4, 99},
                        {13400, -99, 0, kReloads}, {13450, -4, 99},
                        {13450, -5, 0, kReloads},  {13100, -4, 99},
                        {13100, -8, 0, kReloads},  {13100, -20, 382},
                        {13100, -21, 383},         {13100, -99, 426},
                        {13300, -200, 0}};
  OpenMap();
  for (const auto& [number, code, tip, reloads] : cases) {
    SCOPED_TRACE(FormatText("{0} {1}", number, code));
    ASSERT_TRUE(Until([] { return cache().GetCity(205, 188) != nullptr; }));
    marches().now_march_soldier = {{0, 0, 1, 3, 5}};
    LoadingManager::instance().ShowLoading();
    Hear(Wire(number).U32({code, 0}));
    EXPECT_EQ(cache().GetCity(205, 188) == nullptr, reloads);
    Settle();
    EXPECT_EQ(Said(), tip ? PelmCmn::FormatTip(tip) : "No troops were sent.");
    EXPECT_EQ(AtHome(), 3000u);
    Dismiss();
  }
}

TEST_F(WarMessages, LeadsFromALackOfEnergyToItsItems) {
  EnterGame();
  for (const uint32_t number : {12200, 12300, 12900, 13000, 13100, 13350, 13400, 13450}) {
    marches().now_march_soldier = {{0, 0, 1, 3, 5}};
    LoadingManager::instance().ShowLoading();
    Hear(Wire(number).U32({-200, 0}));
    Settle();
    EXPECT_EQ(TextOf("Text1"), PelmCmn::FormatTip(473)) << number;
    Tap(number == 13450 ? "Button1" : "Button2");
  }
  EXPECT_TRUE(engine::Find(UseItemWin::kPath));
  EXPECT_EQ(AtHome(), 3000u);
}

TEST_F(WarMessages, EachPushHasItsOwnNoticeAndRequests) {
  const auto city = [](int result, int64_t attacker, int64_t defender, int64_t owner, int type) {
    return Wire(GAMECMD_COMBAT_RESULT_PVP)
        .U32({5, 0, result, 60, attacker, 0, defender, 0, owner, 0, type});
  };
  const auto site = [](uint32_t number, int result, int64_t attacker) {
    return Wire(number).U32({5, 0, result, 60, attacker, 0, 202, 188});
  };
  const auto event = [](uint32_t number) { return Wire(number).U64({5}); };
  struct Case {
    Wire message;
    int32_t tip;
    std::vector<uint32_t> asks;
  };
  const std::vector<Case> cases{
      {city(1, kMe, kOther, kOther, 1), 440, {12001, 12002, 19001}},
      {city(1, kMe, kOther, kMe, 8), 441, {34502, 12001, 12002, 19001}},
      {city(0, kMe, kOther, kOther, 6), 393, {12001, 12002, 19001}},
      {city(3, kMe, kOther, kOther, 6), 247, {12001, 12002, 19001}},
      {city(1, kOther, kMe, kMe, 1), 0, {2006, 12001, 12002, 19001}},
      {city(2, kOther, kMe, kMe, 6), 0, {2006, 12001, 12002, 19001}},
      {city(1, kOther, kMe, kMe, 6), 0, {34501, 2006, 12001, 12002, 19001}},
      {city(1, kOther, 78, kMe, 5), 0, {34501, 2006, 12001, 12002, 19001}},
      {city(1, kOther, 78, kMe, 7), 0, {13109, 2006, 12001, 12002, 19001}},
      {city(1, kOther, kMe, 78, 4), 0, {13107, 12001, 12002, 19001}},
      {city(1, kOther, kMe, 78, 8), 0, {34502, 12001, 12002, 19001}},
      {city(2, kOther, kMe, 78, 8), 0, {12001, 12002, 19001}},
      {Wire(GAMECMD_MARCH_BACK_PVP).U32({5, 0, kMe, 0}), 245, {}},
      {Wire(GAMECMD_MARCH_BACK_PVP).U32({5, 0, kOther, 0}), 0, {}},
      {site(12302, 1, kMe), 246, {12003, 12002, 19001}},
      {site(12302, 1, kOther), 0, {12003, 12002, 19001}},
      {site(12302, 0, kMe), 393, {12001, 12002, 19001}},
      {site(13002, 1, kMe), 368, {12003, 12002, 19001}},
      {site(13002, 2, kMe), 247, {12001, 12002, 19001}},
      {site(13002, 2, kOther), 0, {12001, 12002, 19001}},
      {Wire(GAMECMD_COMBAT_RESULT_CUP_WAR).U32({5, 0, 1, 60}), 440, {12001, 19001}},
      {Wire(GAMECMD_COMBAT_RESULT_WORLD_BOSS).U32({5, 0, 0, 60}), 393, {12001, 19001}},
      {Wire(GAMECMD_COMBAT_RESULT_CALL_BOSS).U32({5, 0, 2, 60}), 247, {12001, 19001}},
      {event(12301), 245, {}},
      {event(12901), 245, {}},
      {event(13001), 245, {}},
      {event(13101), 245, {}},
      {event(13351), 245, {}},
      {event(13401), 245, {}},
      {event(13451), 245, {}},
      {event(34503), 244, {12001, 12002}},
      {Wire(GAMECMD_CITY_OCCUPY_RECALL_ARMY).U32({0, 5, 0}), 244, {12001, 12002}},
      {Wire(GAMECMD_CITY_OCCUPY_RECALL_ARMY).U32({-1, 5, 0}), 0, {}},
      {Wire(GAMECMD_CITY_OCCUPY_RECALL_ARMY_NOTIFY), 0, {34501}},
      {Wire(GAMECMD_COMBAT_RESULT_COUNTER).U32({1, 9, 0}), 0, {19001}},
      {event(13302), 0, {12002, 19001}},
      {Wire(GAMECMD_COMBAT_NOTIFY_COUNTER_ASSIST), 0, {13107, 19001}},
      {Wire(GAMECMD_COMBAT_RESULT_RESCUE).U32({5, 0, 1, 0}), 440, {12001, 19001}},
      {Wire(GAMECMD_COMBAT_RESULT_RESCUE).U32({5, 0, 2, 0}), 247, {12001, 19001}},
      {Wire(GAMECMD_COMBAT_NOTIFY_RESCUE), 0, {13109}},
      {event(13354), 0, {12002}},
      {event(13355), 0, {34501, 13109}},
      {event(13356), 247, {34502, 12002}},
      {event(13102).U8({1}), 0, {12001}},
      {event(13102).U8({2}), 0, {13107, 12002}},
      {event(13103), 0, {13109}},
      {Wire(GAMECMD_NOTIFY_ASSIST_DEFENDER), 0, {13109}},
      {Wire(GAMECMD_RECALL_ARMY_ASSIST_DEFENDER).U32({0, 5, 0, 1}), 244, {12001, 12002}},
      {Wire(GAMECMD_RECALL_ARMY_ASSIST_DEFENDER).U32({-21, 5, 0, 1}), 0, {}},
      {Wire(GAMECMD_ASSIST_DEFENDER_SET_STATUS).U32({-2, 1, 1}), 427, {}},
      {Wire(GAMECMD_ASSIST_DEFENDER_SET_STATUS).U32({-10, 1, 1}), 0, {}},
      {Wire(GAMECMD_RECALL_ARMY_NOTIFY).U32({5, 0, 108}), 0, {13109}}};
  EnterGame();
  for (const auto& [message, tip, asks] : cases) {
    SCOPED_TRACE(testing::PrintToString(message.bytes));
    EXPECT_EQ(AsksAfter(message), asks);
    EXPECT_EQ(Said(), tip ? PelmCmn::FormatTip(tip) : "");
    Dismiss();
  }
}

TEST_F(WarMessages, ReadsTheListsAndKeepsThemWhenARowIsMissing) {
  EnterGame();
  const auto start = static_cast<int64_t>(now());
  Hear(Wire(GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS)
           .U32({0, 77, 0})
           .Name("Bo")
           .U32({11, 12, 5000})
           .Name("Owls")
           .U32({900}));
  const BesiegedInfo& enemy = marches().Besieged_Info;
  EXPECT_EQ(std::tie(enemy.EnemyID, enemy.EnemyName, enemy.PosX, enemy.PosY, enemy.ArmyForce,
                     enemy.GuildName, enemy.LeaveTime),
            std::tuple(77u, "Bo", 11u, 12u, 5000u, "Owls", start + 900));

  for (const int count : {1, 2}) {
    const auto hear = [&](const Wire& message) {
      if (count == 1) return Hear(message);
      EXPECT_ANY_THROW(Hear(message));  // the dispatcher drops it
    };
    hear(Wire(GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY)
             .U32({0, 60 * count, count, 77, 0})
             .Name("Bo")
             .U32({11, 12, 800, 50, 51, 52, 53, 600, 900}));
    const auto& siege = marches().SiegeMap.at(77);
    EXPECT_EQ(std::tie(marches().siege_time_unit, siege.nPosY5, siege.nLoad6, siege.nIronProduce7,
                       siege.end, siege.nTotalTime12),
              std::tuple(60u, 12u, 800u, 50u, start + 600, 900u));

    hear(Wire(GAMECMD_GET_SENT_ASSIST_DEFENDER).U32({0, count, 77, 0, 4}).Name("Bo").U32({11, 12}));
    EXPECT_EQ(marches().SentAssistMap.at("77-4").nPosY6, 12u);

    hear(Wire(GAMECMD_GET_RECEIVED_ASSIST_DEFENDER)
             .U32({0, count, 77, 0, 4})
             .Name("Bo")
             .U32({5000, 30, 90, 11, 12})
             .U8({1, 2})
             .U64({321}));
    const auto& help = marches().ReceivedAssistList.at(0);
    EXPECT_EQ(std::tie(help.nID2, help.nArmyForce5, help.end, help.nPosY9, help.nStatus10,
                       help.nType11, help.nEventID12),
              std::tuple(4u, 5000u, start + 30, 12u, 1, 2, 321u));
  }
}

TEST_F(WarMessages, SendsTheTargetAndThenTheArmy) {
  EnterGame();
  sent.clear();
  const Troops army{{1, 2, 4, 9, 5}};
  std::vector<Bytes> expected{
      Asked({GAMECMD_START_COMBAT_PVP, 7, 8, 2, 20, 1, 2, 4, 9, 5}),
      Asked({GAMECMD_START_COMBAT_RESCUE, 7, 8, 99, 0, 20, 1, 2, 4, 9, 5}),
      Asked({GAMECMD_START_COMBAT_ASSIST_DEFENDER, 99, 0, 20, 1, 2, 4, 9, 5}),
      Asked({GAMECMD_START_COMBAT_COUNTER, 0, 0, 0, 20, 1, 2, 4, 9, 5})};
  marches().StartPvpMarch(combat_pvp_mode_occupy, 7, 8, army);
  marches().StartRescueMarch(7, 8, 99, army);
  marches().StartAssistMarch(7, 8, 99, army);
  marches().CounterSiege(0, 0, army);
  for (const auto& [number, start] : {std::pair(12300, &MarchManager::StartResMarch),
                                      std::pair(12900, &MarchManager::StartHolyCityMarch),
                                      std::pair(13000, &MarchManager::StartCrystalMineMarch),
                                      std::pair(13400, &MarchManager::StartDragonMarch),
                                      std::pair(13450, &MarchManager::StartDragonSummonMarch)}) {
    (marches().*start)(7, 8, army);
    expected.push_back(Asked({number, 7, 8, 20, 1, 2, 4, 9, 5}));
  }
  EXPECT_EQ(sent, expected);
}

TEST_F(WarMessages, NamesTroopsByTheirRulerAndTheirNumber) {
  EnterGame();
  sent.clear();
  marches().CounterSiege(4, 99, {});
  marches().RecallSiegeArmy(99);
  marches().ReqSiegeArmyInfo(99, true);
  marches().RecallAssistArmy(99, 4);
  marches().ReturnAssistTroops(99, 4);
  marches().ReqAssistArmyInfo(99, 4);
  marches().ReqReceiveAssistArmyInfo(99, 4);
  marches().SetAssistTroops(4, 1);
  const Bytes choice = Wire(GAMECMD_ASSIST_DEFENDER_SET_STATUS).U32({4}).U8({1}).bytes;
  EXPECT_THAT(sent, ElementsAre(Asked({GAMECMD_START_COMBAT_COUNTER, 4, 99, 0, 0}),
                                Asked({GAMECMD_CITY_OCCUPY_RECALL_ARMY, 99, 0}),
                                Asked({GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY, 99, 0}),
                                Asked({GAMECMD_RECALL_ARMY_ASSIST_DEFENDER, 99, 0, 4}),
                                Asked({GAMECMD_RETURN_ARMY_ASSIST_DEFENDER, 99, 0, 4}),
                                Asked({GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY, 99, 0, 4}),
                                Asked({GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY, 99, 0, 4}),
                                choice));
}

}  // namespace
