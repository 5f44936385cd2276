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
  using namespace MB_TEXT;
  constexpr bool kReloads = true;
  struct Case {
    uint32_t number;
    int32_t code, tip;  // tip 0: only "No troops were sent."
    bool reloads = false;
  };
  const Case cases[] = {
      {GAMECMD_START_COMBAT_PVP, -1, 0, kReloads},
      {GAMECMD_START_COMBAT_PVP, -2, TARGET_NOT_EXIST},
      {GAMECMD_START_COMBAT_PVP, -4, MARCH_QUEUE_FULL},
      {GAMECMD_START_COMBAT_PVP, -5, CAN_NOT_ATTACK_PROTECT, kReloads},
      {GAMECMD_START_COMBAT_PVP, -6, CAN_NOT_ATTACK_ALLIANCE},
      {GAMECMD_START_COMBAT_PVP, -7, 0, kReloads},
      {GAMECMD_START_COMBAT_PVP, -8, CITY_BESIEGED_BY_YOU},
      {GAMECMD_START_COMBAT_PVP, -9, CITY_BESIEGED_BY_ALLIANCE},
      {GAMECMD_START_COMBAT_PVP, -98, NOT_ATTACK_BESIEGER},
      {GAMECMD_START_COMBAT_PVP, -99, NOT_MARCH_UNDER_SIEGE},
      {GAMECMD_START_COMBAT_PVP, -100, YOU_CANNOT_ATTACK_ALTS},
      {GAMECMD_START_COMBAT_PVP, -101, YOU_CANNOT_ATTACK_ALTS},
      {GAMECMD_START_COMBAT_WORLDRES, -4, MARCH_QUEUE_FULL},
      {GAMECMD_START_COMBAT_WORLDRES, -2, 0},
      {GAMECMD_START_COMBAT_WORLDRES, -98, CANNOT_ATK_STATION_NODE},
      {GAMECMD_START_COMBAT_WORLDRES, -99, NOT_MARCH_UNDER_SIEGE},
      {GAMECMD_START_COMBAT_CUP_WAR, -4, MARCH_QUEUE_FULL},
      {GAMECMD_START_COMBAT_CUP_WAR, -98, 0, kReloads},
      {GAMECMD_START_COMBAT_CUP_WAR, -99, NOT_MARCH_UNDER_SIEGE},
      {GAMECMD_START_COMBAT_DIAMOND_ORE, -4, MARCH_QUEUE_FULL},
      {GAMECMD_START_COMBAT_DIAMOND_ORE, -5, 0, kReloads},
      {GAMECMD_START_COMBAT_DIAMOND_ORE, -98, CANNOT_ATK_STATION_NODE},
      {GAMECMD_START_COMBAT_DIAMOND_ORE, -99, NOT_MARCH_UNDER_SIEGE},
      {GAMECMD_START_COMBAT_RESCUE, -4, 0, kReloads},
      {GAMECMD_START_COMBAT_RESCUE, -5, MARCH_QUEUE_FULL},
      {GAMECMD_START_COMBAT_RESCUE, -98, CANNOT_RESCUE_BESIEGED},
      {GAMECMD_START_COMBAT_RESCUE, -99, 0, kReloads},
      {GAMECMD_START_COMBAT_WORLD_BOSS, -4, MARCH_QUEUE_FULL},
      {GAMECMD_START_COMBAT_WORLD_BOSS, -99, 0, kReloads},
      {GAMECMD_START_COMBAT_CALL_BOSS, -4, MARCH_QUEUE_FULL},
      {GAMECMD_START_COMBAT_CALL_BOSS, -5, 0, kReloads},
      {GAMECMD_START_COMBAT_ASSIST_DEFENDER, -4, MARCH_QUEUE_FULL},
      {GAMECMD_START_COMBAT_ASSIST_DEFENDER, -8, 0, kReloads},
      {GAMECMD_START_COMBAT_ASSIST_DEFENDER, -20, ASSIST_LIMIT_WITHIN_TIME},
      {GAMECMD_START_COMBAT_ASSIST_DEFENDER, -21, ASSISTED_LIMIT_WITHIN_TIME},
      {GAMECMD_START_COMBAT_ASSIST_DEFENDER, -99, NOT_MARCH_UNDER_SIEGE},
      {GAMECMD_START_COMBAT_COUNTER, -200, 0},
  };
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
  for (const uint32_t number : std::initializer_list<uint32_t>{
           GAMECMD_START_COMBAT_PVP, GAMECMD_START_COMBAT_WORLDRES, GAMECMD_START_COMBAT_CUP_WAR,
           GAMECMD_START_COMBAT_DIAMOND_ORE, GAMECMD_START_COMBAT_ASSIST_DEFENDER,
           GAMECMD_START_COMBAT_RESCUE, GAMECMD_START_COMBAT_WORLD_BOSS,
           GAMECMD_START_COMBAT_CALL_BOSS}) {
    marches().now_march_soldier = {{0, 0, 1, 3, 5}};
    LoadingManager::instance().ShowLoading();
    Hear(Wire(number).U32({-200, 0}));
    Settle();
    EXPECT_EQ(TextOf("Text1"), PelmCmn::FormatTip(MB_TEXT::NOT_ENOUGH_ENERGY)) << number;
    Tap(number == GAMECMD_START_COMBAT_CALL_BOSS ? "Button1" : "Button2");
  }
  EXPECT_TRUE(engine::Find(UseItemWin::kPath));
  EXPECT_EQ(AtHome(), 3000u);
}

TEST_F(WarMessages, EachPushHasItsOwnNoticeAndRequests) {
  using namespace MB_TEXT;
  constexpr int64_t kThird = 78;
  constexpr COMBAT_RST kNoFight = combat_result_none, kWon = combat_result_win,
                       kLost = combat_result_lose;
  // The requests: for lists and the wall, and to upload the army's shadow.
  constexpr uint32_t kMarches = GAMECMD_GET_ATTACK_MARCH_STATUS,
                     kIncoming = GAMECMD_GET_DEFEND_MARCH_STATUS,
                     kGathering = GAMECMD_GET_COLLECT_MARCH_STATUS,
                     kSentHelp = GAMECMD_GET_SENT_ASSIST_DEFENDER,
                     kReceivedHelp = GAMECMD_GET_RECEIVED_ASSIST_DEFENDER,
                     kSieges = GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY,
                     kBesieger = GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS, kWall = GAMECMD_GET_WALL,
                     kShadow = GAMECMD_UPLOAD_SHADOW;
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
      {city(kWon, kMe, kOther, kOther, combat_type_pvp),
       WON_BATTLE_RETURN,
       {kMarches, kIncoming, kShadow}},
      {city(kWon, kMe, kOther, kMe, combat_type_occupy_occupier),
       BESIEGED_OK_LOOT,
       {kSieges, kMarches, kIncoming, kShadow}},
      {city(kNoFight, kMe, kOther, kOther, combat_type_occupy),
       TROOPS_BACK_CITY,
       {kMarches, kIncoming, kShadow}},
      {city(3, kMe, kOther, kOther, combat_type_occupy),
       MARCH_LOSE_RETURN_CITY,
       {kMarches, kIncoming, kShadow}},
      {city(kWon, kOther, kMe, kMe, combat_type_pvp), 0, {kWall, kMarches, kIncoming, kShadow}},
      {city(kLost, kOther, kMe, kMe, combat_type_occupy), 0, {kWall, kMarches, kIncoming, kShadow}},
      {city(kWon, kOther, kMe, kMe, combat_type_occupy),
       0,
       {kBesieger, kWall, kMarches, kIncoming, kShadow}},
      {city(kWon, kOther, kThird, kMe, combat_type_pvp_occupier),
       0,
       {kBesieger, kWall, kMarches, kIncoming, kShadow}},
      {city(kWon, kOther, kThird, kMe, combat_type_occupy_assist_defender),
       0,
       {kReceivedHelp, kWall, kMarches, kIncoming, kShadow}},
      {city(kWon, kOther, kMe, kThird, combat_type_pvp_assist_defender),
       0,
       {kSentHelp, kMarches, kIncoming, kShadow}},
      {city(kWon, kOther, kMe, kThird, combat_type_occupy_occupier),
       0,
       {kSieges, kMarches, kIncoming, kShadow}},
      {city(kLost, kOther, kMe, kThird, combat_type_occupy_occupier),
       0,
       {kMarches, kIncoming, kShadow}},
      {Wire(GAMECMD_MARCH_BACK_PVP).U32({5, 0, kMe, 0}), MARCH_RETURN_CITY, {}},
      {Wire(GAMECMD_MARCH_BACK_PVP).U32({5, 0, kOther, 0}), 0, {}},
      {site(GAMECMD_COMBAT_RESULT_WORLDRES, kWon, kMe),
       MARCH_BEGIN_COLLECT,
       {kGathering, kIncoming, kShadow}},
      {site(GAMECMD_COMBAT_RESULT_WORLDRES, kWon, kOther), 0, {kGathering, kIncoming, kShadow}},
      {site(GAMECMD_COMBAT_RESULT_WORLDRES, kNoFight, kMe),
       TROOPS_BACK_CITY,
       {kMarches, kIncoming, kShadow}},
      {site(GAMECMD_COMBAT_RESULT_DIAMOND_ORE, kWon, kMe),
       START_COLLECT_CRYSTAL,
       {kGathering, kIncoming, kShadow}},
      {site(GAMECMD_COMBAT_RESULT_DIAMOND_ORE, kLost, kMe),
       MARCH_LOSE_RETURN_CITY,
       {kMarches, kIncoming, kShadow}},
      {site(GAMECMD_COMBAT_RESULT_DIAMOND_ORE, kLost, kOther), 0, {kMarches, kIncoming, kShadow}},
      {Wire(GAMECMD_COMBAT_RESULT_CUP_WAR).U32({5, 0, kWon, 60}),
       WON_BATTLE_RETURN,
       {kMarches, kShadow}},
      {Wire(GAMECMD_COMBAT_RESULT_WORLD_BOSS).U32({5, 0, kNoFight, 60}),
       TROOPS_BACK_CITY,
       {kMarches, kShadow}},
      {Wire(GAMECMD_COMBAT_RESULT_CALL_BOSS).U32({5, 0, kLost, 60}),
       MARCH_LOSE_RETURN_CITY,
       {kMarches, kShadow}},
      {event(GAMECMD_MARCH_BACK_WORLDRES), MARCH_RETURN_CITY, {}},
      {event(GAMECMD_MARCH_BACK_CUP_WAR), MARCH_RETURN_CITY, {}},
      {event(GAMECMD_MARCH_BACK_DIAMOND_ORE), MARCH_RETURN_CITY, {}},
      {event(GAMECMD_MARCH_BACK_ASSIST_DEFENDER), MARCH_RETURN_CITY, {}},
      {event(GAMECMD_MARCH_BACK_RESCUE), MARCH_RETURN_CITY, {}},
      {event(GAMECMD_MARCH_BACK_WORLD_BOSS), MARCH_RETURN_CITY, {}},
      {event(GAMECMD_MARCH_BACK_CALL_BOSS), MARCH_RETURN_CITY, {}},
      {event(GAMECMD_CITY_OCCUPY_ARMY_AUTO_RECALL), MARCH_BEGIN_RETURN, {kMarches, kIncoming}},
      {Wire(GAMECMD_CITY_OCCUPY_RECALL_ARMY).U32({0, 5, 0}),
       MARCH_BEGIN_RETURN,
       {kMarches, kIncoming}},
      {Wire(GAMECMD_CITY_OCCUPY_RECALL_ARMY).U32({-1, 5, 0}), 0, {}},
      {Wire(GAMECMD_CITY_OCCUPY_RECALL_ARMY_NOTIFY), 0, {kBesieger}},
      {Wire(GAMECMD_COMBAT_RESULT_COUNTER).U32({1, 9, 0}), 0, {kShadow}},
      {event(GAMECMD_COMBAT_NOTIFY_COUNTER_OCCUPIER), 0, {kIncoming, kShadow}},
      {Wire(GAMECMD_COMBAT_NOTIFY_COUNTER_ASSIST), 0, {kSentHelp, kShadow}},
      {Wire(GAMECMD_COMBAT_RESULT_RESCUE).U32({5, 0, kWon, 0}),
       WON_BATTLE_RETURN,
       {kMarches, kShadow}},
      {Wire(GAMECMD_COMBAT_RESULT_RESCUE).U32({5, 0, kLost, 0}),
       MARCH_LOSE_RETURN_CITY,
       {kMarches, kShadow}},
      {Wire(GAMECMD_COMBAT_NOTIFY_RESCUE), 0, {kReceivedHelp}},
      {event(GAMECMD_COMBAT_NOTIFY_RESCUE_DEFEND), 0, {kIncoming}},
      {event(GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE), 0, {kBesieger, kReceivedHelp}},
      {event(GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE_DEFEND),
       MARCH_LOSE_RETURN_CITY,
       {kSieges, kIncoming}},
      {event(GAMECMD_COMBAT_RESULT_ASSIST_DEFENDER).U8({1}), 0, {kMarches}},
      {event(GAMECMD_COMBAT_RESULT_ASSIST_DEFENDER).U8({2}), 0, {kSentHelp, kIncoming}},
      {event(GAMECMD_COMBAT_ARRIVE_ASSIST_DEFENDER), 0, {kReceivedHelp}},
      {Wire(GAMECMD_NOTIFY_ASSIST_DEFENDER), 0, {kReceivedHelp}},
      {Wire(GAMECMD_RECALL_ARMY_ASSIST_DEFENDER).U32({0, 5, 0, 1}),
       MARCH_BEGIN_RETURN,
       {kMarches, kIncoming}},
      {Wire(GAMECMD_RECALL_ARMY_ASSIST_DEFENDER).U32({-21, 5, 0, 1}), 0, {}},
      {Wire(GAMECMD_ASSIST_DEFENDER_SET_STATUS).U32({-2, 1, 1}), NOT_ACCEPT_ASSIST_UNDER_SIEGE, {}},
      {Wire(GAMECMD_ASSIST_DEFENDER_SET_STATUS).U32({-10, 1, 1}), 0, {}},
      {Wire(GAMECMD_RECALL_ARMY_NOTIFY).U32({5, 0, combat_type_assist_defender}),
       0,
       {kReceivedHelp}},
  };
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
  for (const auto& [number, start] :
       {std::pair(GAMECMD_START_COMBAT_WORLDRES, &MarchManager::StartResMarch),
        std::pair(GAMECMD_START_COMBAT_CUP_WAR, &MarchManager::StartHolyCityMarch),
        std::pair(GAMECMD_START_COMBAT_DIAMOND_ORE, &MarchManager::StartCrystalMineMarch),
        std::pair(GAMECMD_START_COMBAT_WORLD_BOSS, &MarchManager::StartDragonMarch),
        std::pair(GAMECMD_START_COMBAT_CALL_BOSS, &MarchManager::StartDragonSummonMarch)}) {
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
