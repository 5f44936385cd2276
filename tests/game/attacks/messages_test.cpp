// The bytes that go out, and what the client makes of bytes that come in.
#include "at_war.h"
#include "net/game_logic.h"
#include "shell/windows/loading_manager.h"

namespace {

constexpr int64_t kMe = server::kPlayerId, kOther = 77;

class WarMessages : public AtWar {
 protected:
  // What the client asks at once.
  std::vector<uint32_t> HearBytes(uint32_t number, const Bytes& body) {
    Pretend();
    sent.clear();
    Bytes message = Words32({number}, {6});
    message.insert(message.end(), body.begin(), body.end());
    GameLogicMsg::DealCmdIn(message);
    return SentNumbers();
  }
  static Bytes Name(Bytes bytes, std::string name) {
    name.resize(32);
    bytes.insert(bytes.end(), name.begin(), name.end());
    return bytes;
  }
};

TEST_F(WarMessages, SaysWhyAMarchIsRefused) {
  constexpr bool kReloads = true;
  struct Case {
    uint32_t number;
    int32_t code, tip;  // tip 0: nothing is said
    bool reloads = false;
  };
  const Case cases[] = {{12200, -1, 0, kReloads},
                        {12200, -2, 303},
                        {12200, -4, 99},
                        {12200, -5, 232, kReloads},
                        {12200, -6, 287},
                        {12200, -7, 0, kReloads},
                        {12200, -8, 422},
                        {12200, -9, 423},
                        {12200, -98, 442},
                        {12200, -99, 426},
                        {12200, -100, 459},
                        {12200, -101, 459},
                        {12300, -2, 0},
                        {12300, -4, 99},
                        {12300, -98, 483},
                        {12300, -99, 426},
                        {12900, -4, 99},
                        {12900, -98, 0, kReloads},
                        {12900, -99, 426},
                        {13000, -4, 99},
                        {13000, -5, 0, kReloads},
                        {13000, -98, 483},
                        {13000, -99, 426},
                        {13350, -4, 0, kReloads},
                        {13350, -5, 99},
                        {13350, -98, 482},
                        {13350, -99, 0, kReloads},
                        {13400, -4, 99},
                        {13400, -99, 0, kReloads},
                        {13450, -4, 99},
                        {13450, -5, 0, kReloads},
                        {13100, -4, 99},
                        {13100, -8, 0, kReloads},
                        {13100, -20, 382},
                        {13100, -21, 383},
                        {13100, -99, 426},
                        {13300, -200, 0}};
  OpenMap();
  for (const auto& [number, code, tip, reloads] : cases) {
    SCOPED_TRACE(FormatText("{0} {1}", number, code));
    ASSERT_TRUE(Until([] { return cache().GetCity(205, 188) != nullptr; }));
    marches().now_march_soldier = {{0, 0, 1, 3, 5}};
    LoadingManager::instance().ShowLoading();
    HearBytes(number, Words32({code, 0}));
    EXPECT_EQ(cache().GetCity(205, 188) == nullptr, reloads);
    Settle();
    EXPECT_EQ(Said(), tip ? PelmCmn::FormatTip(tip) : "");
    EXPECT_EQ(AtHome(), 3000u);
    Dismiss();
  }
}

TEST_F(WarMessages, LeadsFromALackOfEnergyToItsItems) {
  EnterGame();
  for (const uint32_t number : {12200, 12300, 12900, 13000, 13100, 13350, 13400, 13450}) {
    marches().now_march_soldier = {{0, 0, 1, 3, 5}};
    LoadingManager::instance().ShowLoading();
    HearBytes(number, Words32({-200, 0}));
    Settle();
    EXPECT_EQ(TextOf("Text1"), PelmCmn::FormatTip(473)) << number;
    Tap(number == 13450 ? "Button1" : "Button2");
  }
  EXPECT_TRUE(engine::Find(PrefabName::UseItemWin));
  EXPECT_EQ(AtHome(), 3000u);
}

TEST_F(WarMessages, EachPushSaysAndAsksItsOwn) {
  const auto city = [](int result, int64_t attacker, int64_t defender, int64_t owner, int type) {
    return Words32({5, 0, result, 60, attacker, 0, defender, 0, owner, 0, type});
  };
  const auto site = [](int result, int64_t attacker) {
    return Words32({5, 0, result, 60, attacker, 0, 202, 188});
  };
  const Bytes event = Words32({5, 0});
  struct Case {
    uint32_t number;
    Bytes body;
    int32_t tip;
    std::vector<uint32_t> asks;
  };
  const std::vector<Case> cases{
      {12202, city(1, kMe, kOther, kOther, 1), 440, {12001, 12002, 19001}},
      {12202, city(1, kMe, kOther, kMe, 8), 441, {34502, 12001, 12002, 19001}},
      {12202, city(0, kMe, kOther, kOther, 6), 393, {12001, 12002, 19001}},
      {12202, city(3, kMe, kOther, kOther, 6), 247, {12001, 12002, 19001}},
      {12202, city(1, kOther, kMe, kMe, 1), 0, {2006, 12001, 12002, 19001}},
      {12202, city(2, kOther, kMe, kMe, 6), 0, {2006, 12001, 12002, 19001}},
      {12202, city(1, kOther, kMe, kMe, 6), 0, {34501, 2006, 12001, 12002, 19001}},
      {12202, city(1, kOther, 78, kMe, 5), 0, {34501, 2006, 12001, 12002, 19001}},
      {12202, city(1, kOther, 78, kMe, 7), 0, {13109, 2006, 12001, 12002, 19001}},
      {12202, city(1, kOther, kMe, 78, 4), 0, {13107, 12001, 12002, 19001}},
      {12202, city(1, kOther, kMe, 78, 8), 0, {34502, 12001, 12002, 19001}},
      {12202, city(2, kOther, kMe, 78, 8), 0, {12001, 12002, 19001}},
      {12201, Words32({5, 0, kMe, 0}), 245, {}},
      {12201, Words32({5, 0, kOther, 0}), 0, {}},
      {12302, site(1, kMe), 246, {12003, 12002, 19001}},
      {12302, site(1, kOther), 0, {12003, 12002, 19001}},
      {12302, site(0, kMe), 393, {12001, 12002, 19001}},
      {13002, site(1, kMe), 368, {12003, 12002, 19001}},
      {13002, site(2, kMe), 247, {12001, 12002, 19001}},
      {13002, site(2, kOther), 0, {12001, 12002, 19001}},
      {12902, Words32({5, 0, 1, 60}), 440, {12001, 19001}},
      {13402, Words32({5, 0, 0, 60}), 393, {12001, 19001}},
      {13452, Words32({5, 0, 2, 60}), 247, {12001, 19001}},
      {12301, event, 245, {}},
      {12901, event, 245, {}},
      {13001, event, 245, {}},
      {13101, event, 245, {}},
      {13351, event, 245, {}},
      {13401, event, 245, {}},
      {13451, event, 245, {}},
      {34503, event, 244, {12001, 12002}},
      {34504, Words32({0, 5, 0}), 244, {12001, 12002}},
      {34504, Words32({-1, 5, 0}), 0, {}},
      {34506, {}, 0, {34501}},
      {13301, Words32({1, 9, 0}), 0, {19001}},
      {13302, event, 0, {12002, 19001}},
      {13303, {}, 0, {13107, 19001}},
      {13352, Words32({5, 0, 1, 0}), 440, {12001, 19001}},
      {13352, Words32({5, 0, 2, 0}), 0, {12001, 19001}},
      {13353, {}, 0, {13109}},
      {13354, event, 0, {12002}},
      {13355, event, 0, {34501, 13109}},
      {13356, event, 247, {34502, 12002}},
      {13102, {5, 0, 0, 0, 0, 0, 0, 0, 1}, 0, {12001}},
      {13102, {5, 0, 0, 0, 0, 0, 0, 0, 2}, 0, {13107, 12002}},
      {13103, event, 0, {13109}},
      {13111, {}, 0, {13109}},
      {13104, Words32({0, 5, 0, 1}), 244, {12001, 12002}},
      {13104, Words32({-21, 5, 0, 1}), 0, {}},
      {13106, Words32({-2, 1, 1}), 427, {}},
      {13106, Words32({-10, 1, 1}), 0, {}},
      {12013, Words32({5, 0, 108}), 0, {13109}}};
  EnterGame();
  for (const auto& [number, body, tip, asks] : cases) {
    SCOPED_TRACE(FormatText("{0} ", number).append(testing::PrintToString(body)));
    EXPECT_EQ(HearBytes(number, body), asks);
    EXPECT_EQ(Said(), tip ? PelmCmn::FormatTip(tip) : "");
    Dismiss();
  }
}

TEST_F(WarMessages, ReadsTheListsAndKeepsThemWhenARowIsMissing) {
  EnterGame();
  const auto start = static_cast<int64_t>(now());
  HearBytes(34501,
            Words32({900}, Name(Words32({11, 12, 5000}, Name(Words32({0, 77, 0}), "Bo")), "Owls")));
  const BesiegedInfo& enemy = marches().Besieged_Info;
  EXPECT_EQ(std::tie(enemy.EnemyID, enemy.EnemyName, enemy.PosX, enemy.PosY, enemy.ArmyForce,
                     enemy.GuildName, enemy.LeaveTime),
            std::tuple(77u, "Bo", 11u, 12u, 5000u, "Owls", start + 900));

  for (const int count : {1, 2}) {
    const auto hear = [&](uint32_t number, const Bytes& body) {
      if (count == 1) return void(HearBytes(number, body));
      EXPECT_ANY_THROW(HearBytes(number, body));  // the dispatcher drops it
    };
    hear(34502, Words32({11, 12, 800, 50, 51, 52, 53, 600, 900},
                        Name(Words32({0, 60 * count, count, 77, 0}), "Bo")));
    const auto& siege = marches().SiegeMap.at(77);
    EXPECT_EQ(std::tie(marches().siege_time_unit, siege.nPosY5, siege.nLoad6, siege.nIronProduce7,
                       siege.end, siege.nTotalTime12),
              std::tuple(60u, 12u, 800u, 50u, start + 600, 900u));

    hear(13107, Words32({11, 12}, Name(Words32({0, count, 77, 0, 4}), "Bo")));
    EXPECT_EQ(marches().SentAssistMap.at("77-4").nPosY6, 12u);

    Bytes row = Words32({5000, 30, 90, 11, 12}, Name(Words32({0, count, 77, 0, 4}), "Bo"));
    row.insert(row.end(), {1, 2});
    hear(13109, Words32({321, 0}, row));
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
  std::vector<Bytes> expected{Words32({12200, 7, 8, 2, 20, 1, 2, 4, 9, 5}, {6}),
                              Words32({13350, 7, 8, 99, 0, 20, 1, 2, 4, 9, 5}, {6}),
                              Words32({13100, 99, 0, 20, 1, 2, 4, 9, 5}, {6}),
                              Words32({13300, 0, 0, 0, 20, 1, 2, 4, 9, 5}, {6})};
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
    expected.push_back(Words32({number, 7, 8, 20, 1, 2, 4, 9, 5}, {6}));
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
  Bytes choice = Words32({13106, 4}, {6});
  choice.push_back(1);
  EXPECT_THAT(sent, ElementsAre(Words32({13300, 4, 99, 0, 0}, {6}), Words32({34504, 99, 0}, {6}),
                                Words32({34505, 99, 0}, {6}), Words32({13104, 99, 0, 4}, {6}),
                                Words32({13105, 99, 0, 4}, {6}), Words32({13108, 99, 0, 4}, {6}),
                                Words32({13110, 99, 0, 4}, {6}), choice));
}

}  // namespace
