// Scouting, and the local server's map that it reports on.
#include "config/count_text.h"
#include "game/world/on_map.h"
#include "march/march_manager.h"
#include "player/player_record.h"
#include "server/world/mail.h"
#include "shell/windows/window.h"
#include "world/windows/detect_result_win.h"

namespace {

using hands::TextOf;
using server::Stands;

constexpr const char* kReport = "Battle/DetectResultWin";

class Scouting : public OnMap {
 protected:
  void Scout(int32_t x, int32_t y) {
    PelmCmn::SendMessage(kReport, "DismissPanel");
    TapTile(x, y);
    Tap("detect_btn");
    sent.clear();
    Tap("Button1");
  }
  static std::vector<std::string> Defenders() {
    std::vector<std::string> counts;
    for (int32_t place = 0; place < 6; place++) {
      const TroopCell& cell = CellAt<TroopCell>(*engine::FindFirst<DetectResultWin>(), place);
      counts.push_back(cell.Num->object().Visible() ? cell.Num->text() : "");
    }
    return counts;
  }
  static std::vector<std::string> CountsOf(const std::vector<ArmyDeploy>& troops) {
    std::vector<std::string> counts(6);
    for (const ArmyDeploy& each : troops)
      counts[each.nRow1 * 3 + each.nCol2] = std::to_string(each.nNum5);
    return counts;
  }
  static uint32_t Gold() { return CommonData::player_online_info.Gold; }
  uint64_t IdOf(const char* name) { return server::FindRuler(server.game(), name).id; }
};

TEST_F(Scouting, ScoutingACityCostsByItsLevelShowsItsArmyAndIsFiledAsMail) {
  server.game().Get<server::Player>().owned.gold = 260;  // just enough
  OpenMap();
  const server::Ruler greta = server::FindRuler(server.game(), "Greta Marsh");
  TapTile(201, 186);
  Tap("detect_btn");
  EXPECT_EQ(TextOf("Text1"), "Send scouts for 260 gold?");
  sent.clear();
  Tap("Button1");
  EXPECT_EQ(sent.at(0), Asked({GAMECMD_SCOUT_PLAYER, 201, 186}));
  EXPECT_EQ(Gold(), 0u);
  EXPECT_EQ(TextOf("result_title"), "Greta Marsh[201,186]");
  EXPECT_EQ(TextOf("oil_label", kReport), PelmCmn::GetNumStr(greta.owned.oil));
  EXPECT_EQ(Defenders(), CountsOf(greta.army));
  EXPECT_TRUE(hands::The("attack_btn", kReport).Get<Button>()->enabled());
  EXPECT_LT(hands::Middle(hands::The("Pos0", kReport)).x,
            hands::Middle(hands::The("Pos3", kReport)).x)
      << "they face the player's own troops, whose front is on the right";

  Tap("close", kReport);
  Tap("detect_btn");
  EXPECT_EQ(TextOf("pop_text"), "Not enough gold.");
  Tap("Button");

  const MailUnit& mail = server.game().Get<server::Mailbox>().mails.rbegin()->second.unit;
  EXPECT_EQ(mail.nFlag4, 6);
  EXPECT_FALSE(DetectResultWin::OpenStored(6, Body(mail.szExtData16).first(149)));
  EXPECT_FALSE(engine::Find(kReport));
  ASSERT_TRUE(DetectResultWin::OpenStored(6, mail.szExtData16));
  EXPECT_EQ(Defenders(), CountsOf(greta.army));
}

TEST_F(Scouting, ReportsWhoeverAFightWouldMeet) {
  OpenMap();
  server::Game& game = server.game();
  const std::vector<ArmyDeploy> help{{1, 2, 2, 3, 1500}}, siege{{0, 1, 1, 4, 900}};
  using Report = STC_GAMECMD_SCOUT_PLAYER_T;  // the local server knows no such allies
  Hear(GAMECMD_SCOUT_PLAYER,
       Report{.nPosX3 = 197,
              .nPosY4 = 191,
              .szName7 = Text<32>("Wolfgang Wilhelm Wonnemeyer III"),
              .bAssistDefender17 = Report::defender_type_assist,
              .szObjName19 = Text<32>("Maximiliana von Hohenwaldenburgh"),
              .nNum20 = 1},
       help);
  Settle();
  EXPECT_EQ(
      TextOf("result_title"),
      "Maximiliana von Hohenwaldenburgh[197,191]\n[FF0000]Ally Wolfgang Wilhelm Wonnemeyer III");
  EXPECT_EQ(Defenders(), CountsOf(help));

  server::Hold(game, {197, 191}, {IdOf("Iron Duchess"), siege, game.Now()});
  Scout(197, 191);
  EXPECT_THAT(TextOf("result_title"), testing::HasSubstr("\n[FF0000]Besieger Iron Duchess ("));
  EXPECT_EQ(Defenders(), CountsOf(siege));
  EXPECT_FALSE(hands::The("attack_btn", kReport).Get<Button>()->enabled())
      << "an ally is rescued, not attacked";

  Scout(202, 188);
  EXPECT_EQ(SentNumbers().at(0), GAMECMD_SCOUT_WORLDRES);
  EXPECT_EQ(TextOf("result_title"), "Iron mine Lv.1[202,188]      Held by nobody");
  EXPECT_THAT(TextOf("collect_label"), testing::MatchesRegex("Iron: [0-9.]+ per hour[.]"));
  EXPECT_FALSE(engine::Find("loot_obj"));
  EXPECT_EQ(Defenders(), CountsOf({}));

  server::Hold(game, {202, 188}, {IdOf("Tomas Reef"), siege, game.Now() - 630});
  Scout(202, 188);
  EXPECT_EQ(TextOf("result_title"), "Iron mine Lv.1[202,188]      [FF0000]Held by Tomas Reef");
  EXPECT_THAT(TextOf("collect_label"), testing::EndsWith(" Gathered so far: [FF0000]600[-] Iron"));

  const uint32_t before = Gold();
  Scout(202, 185);
  EXPECT_EQ(SentNumbers().at(0), GAMECMD_SCOUT_DIAMOND_ORE);
  EXPECT_EQ(Gold(), before - 200);
  EXPECT_EQ(TextOf("result_title"), "Crystal mine Lv.1[202,185]      [FF0000]Held by nobody");
  EXPECT_EQ(TextOf("collect_label"), "Yields 1 crystals per minute, holds 20");

  server::Hold(game, {202, 185}, {IdOf("Iron Duchess"), help, game.Now() - 630});
  Scout(202, 185);
  EXPECT_EQ(TextOf("collect_label"),
            "Yields 1 crystals per minute\nMined [FF0000]10[-] crystals, 10 left");

  server::MutableRuler(game, IdOf("Pip Farthing")).shielded = true;
  Scout(205, 188);
  EXPECT_EQ(TextOf("pop_text"), "This city cannot be scouted.");
}

TEST_F(Scouting, OddRepliesHarmNothing) {
  EnterGame();
  const uint32_t gold = Gold();
  using City = STC_GAMECMD_SCOUT_PLAYER_T;
  Hear(GAMECMD_SCOUT_PLAYER, City{.nRst1 = -1, .nGoldCost2 = 5});
  Hear(GAMECMD_SCOUT_WORLDRES, STC_GAMECMD_SCOUT_WORLDRES_T{.nRst1 = -2, .nGoldCost2 = 5});
  EXPECT_THROW(MarchManager::instance().DetectPlayerRst(
                   DataConvert::StructToByte(City{.nGoldCost2 = 5, .nNum20 = 1})),
               BadMessage);
  EXPECT_FALSE(engine::Find(kReport) || engine::Find("PopWindow/PopWarnWin"));
  EXPECT_EQ(Gold(), gold);

  City report{.nGoldCost2 = gold + 1,
              .szGuildName10 = "Wolves",
              .nIron11 = 1234567,
              .OpenHolyGrailWar15 = 1,
              .nHolyGrailNum16 = 1500,
              .szObjName19 = "Bo",
              .nNum20 = 3};
  Hear(GAMECMD_SCOUT_PLAYER, report,
       std::vector<ArmyDeploy>{{2, 0, 1, 1, 7}, {0, 3, 1, 1, 8}, {1, 2, 1, 1, 12345}});
  EXPECT_EQ(Gold(), 0u);
  EXPECT_EQ(TextOf("result_title"), "") << "nobody is named as its defender";
  EXPECT_EQ(Defenders(), (std::vector<std::string>{"", "", "", "", "", "12345"}));
  EXPECT_EQ(TextOf("champion_point_label"), "1.5K");
  EXPECT_EQ(hands::The("loot_root").position().x, -90);

  report.nHolyGrailNum16 = report.nNum20 = 0;
  Hear(GAMECMD_SCOUT_PLAYER, report);
  EXPECT_FALSE(engine::Find("champion_point"));
  EXPECT_EQ(hands::The("loot_root").position().x, 0);
  EXPECT_EQ(Defenders(), CountsOf({}));

  Hear(GAMECMD_SCOUT_DIAMOND_ORE,
       STC_GAMECMD_SCOUT_DIAMOND_ORE_T{.nItemNum6 = 9, .nCapacity7 = 5, .nAccountID8 = 1});
  EXPECT_THAT(TextOf("collect_label"), testing::EndsWith(", 0 left"));
}

TEST_F(Scouting, TheReportWaitsUnderTheDeploymentUntilTheTroopsMarch) {
  OpenMap();
  Scout(202, 188);
  Tap("attack_btn", kReport);
  Tap("close", "March/SoldierDeployWin");
  Tap("attack_btn", kReport);
  Tap("MaxForce");
  Tap("StartBattle");
  EXPECT_FALSE(engine::Find(kReport) || engine::Find("WorldMap/WorldResInfoWin"));
}

TEST_F(OnMap, TheLocalWorldHasEverythingAndOneOfEachKindNearHome) {
  server::Game& game = server.game();
  std::set<std::tuple<Stands, uint32_t, uint32_t>> sorts;
  std::set<std::pair<Stands, uint32_t>> near;
  size_t cities = 0;
  for (const server::Tile& tile : server::TilesIn(game, {0, 0}, {400, 400})) {
    sorts.insert({tile.stands, tile.resource, tile.level});
    cities += tile.stands == Stands::kCity;
    if (server::MarchSecondsTo(game, tile.place) <= 60) near.insert({tile.stands, tile.resource});
  }
  EXPECT_EQ(cities, server::Rulers(game).size());
  EXPECT_EQ(sorts.size(), 1 + 4 * 5 + 4 + 3 + 5u) << "cities, sites, holy cities, mines, dragons";
  EXPECT_EQ(near.size(), 1 + 4 + 1 + 1 + 1u);

  // Troops that have left a place are not back after the next start.
  EXPECT_NE(server::HolderOf(game, {200, 187}).ruler, 0u);
  server::Hold(game, {200, 187}, {});
  EnterGame();
  RestartAfter(60);
  EXPECT_EQ(server::HolderOf(server.game(), {200, 187}).ruler, 0u);
}

}  // namespace
