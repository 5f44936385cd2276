// The windows of cities, sites and mines; moving the city.
#include "config/switches.h"
#include "config/tables/tables.h"
#include "game/world/on_map.h"
#include "guild/guild_manager.h"
#include "items/items_manager.h"
#include "march/deploy/soldier_deploy_win.h"
#include "player/player_record.h"
#include "protocol/use_item.h"
#include "server/features/guild/hall.h"
#include "server/world/bag.h"
#include "server/world/rewards.h"
#include "server/world/status.h"
#include "world/windows/world_player_info_win.h"

namespace {

using hands::TextOf;

constexpr const char *kCityWin = "WorldMap/WorldPlayerInfoWin",
                     *kSiteWin = "WorldMap/WorldResInfoWin", *kMoveWin = "WorldMap/MoveCityWin";

TEST_F(OnMap, AMarchTakesItsDistanceRoundedUp) {
  EnterGame();
  // A march takes twelve seconds per tile.
  EXPECT_EQ(MarchSeconds({100, 100}, {103, 104}, 0, 0), 60);
  EXPECT_EQ(MarchSeconds({103, 104}, {100, 100}, .5f, .25f), 32);
  EXPECT_EQ(MarchSeconds({0, 0}, {1, 1}, 0, 0), 17);
  EXPECT_EQ(MarchSeconds({399, 399}, {0, 0}, 0, 0), 6772);

  Pretend();
  CommonData::player_online_info.PosX = CommonData::player_online_info.PosY = 0;
  EXPECT_EQ(MarchTimeText(300, 0), "March time [FF0000]1h[-]");
  EXPECT_EQ(MarchTimeText(299, 23, ShortMarch::kWhite), "March time [FFFFFF]59m59s[-]");
  EXPECT_EQ(MarchTimeText(299, 23), "March time 59m59s");
}

TEST_F(OnMap, ACityOffersWhatFitsItsRuler) {
  OpenMap();
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const auto offered = [] {
    std::string all;
    for (const std::string name : {"mail", "favorite", "friend", "detect", "attack", "besiege",
                                   "assist", "rescue", "backcity"})
      if (engine::Find(kCityWin)->FindChild(name + "_btn")->Visible()) all += name + " ";
    return all;
  };
  struct Case {
    TiledCityEntry city;
    std::string offers, name, guild, words;
  };
  const std::string any = "mail favorite friend detect ", guild = player.AllianceName;
  const Case cases[] = {
      {{player.AccountID, player.CharName, guild, 24, 203, 187},
       "backcity ",
       "Marshal Ada (Lv24)",
       guild,
       ""},
      {{7, "Bo", "Wolves", 3},
       any + "attack besiege ",
       "Bo (Lv3)",
       "Wolves",
       "A stranger's city. Scout it before you march."},
      {{.nAccountID = 7, .CharName = "Bo", .Siege = 1},
       any + "attack besiege ",
       "Bo (Lv0)",
       "",
       "This city is under siege."},
      {{7, "Bo", guild},
       any + "assist ",
       "Bo (Lv0)",
       "[00FF00]" + guild + "[-]",
       "A city of your guild."},
      {{.nAccountID = 7, .CharName = "Bo", .GuildName = guild, .Friend = 1},
       any + "assist ",
       "[00FF00]Bo (Lv0)[-]",
       "[00FF00]" + guild + "[-]",
       "A friend's city."},
      {{.nAccountID = 7, .CharName = "Bo", .Siege = 2, .Friend = 1},
       any + "rescue ",
       "[00FF00]Bo (Lv0)[-]",
       "",
       "This city is under siege."},
  };
  for (const Case& each : cases) {  // one window, filled again and again
    auto& window = OpenWindow<WorldPlayerInfoWin>();
    window.InitialData(each.city);
    Settle();
    EXPECT_EQ(offered(), each.offers);
    EXPECT_EQ(window.charname_label->text(), each.name);
    EXPECT_EQ(window.guild_label->text(), each.guild);
    EXPECT_EQ(window.desc_label->text(), each.words);
  }

  Pretend();
  CommonData::player_online_info.AllianceName = "";
  auto& sieges = CommonMB::tables.CmnDefineMBInfo_Map[CMN_DEF::OPEN_SIEGE_CITY].num;
  const float before = std::exchange(sieges, 0);
  OpenWindow<WorldPlayerInfoWin>().InitialData({7, "Bo"});
  sieges = before;
  EXPECT_EQ(offered(), any + "attack ") << "two rulers without a guild are no guild mates";
}

TEST_F(OnMap, ARenamedRulersCityBearsTheNewNameAndGuildMatesStayGuildMates) {
  server::SetGuild(server.game(), server::kPlayerId, server::kIronDawn, guild_position_chief);
  server.game().Get<server::Bag>().items = {{ItemExcelID::MODIFY_CHAR_NAME, 1},
                                            {ItemExcelID::MODIFY_GUILD_NAME, 1}};
  OpenMap();
  ItemsManager::instance().UseModifyNameItem(1, "Kate");
  Settle();
  ItemsManager::instance().UseModifyNameItem(2, "Dusk");
  Settle();
  EXPECT_THAT(Seen(203, 187), testing::EndsWith("Kate"));
  TapTile(207, 187);
  EXPECT_EQ(TextOf("guild_label", kCityWin), "[00FF00]Dusk[-]");
  EXPECT_FALSE(engine::Find("attack_btn"));
}

TEST_F(OnMap, RulersAdmittedToTheGuildOrExpelledChangeSides) {
  const uint64_t stranger = server::TileAt(server.game(), {205, 188}).ruler;
  const uint64_t mate = server::TileAt(server.game(), {207, 187}).ruler;
  server::SetGuild(server.game(), stranger, 0);
  server::OwnHall(server.game()).applicants = {stranger};
  OpenMap();
  GuildManager::instance().AgreeJoinGuild(stranger);
  Settle();
  TapTile(205, 188);
  EXPECT_TRUE(engine::Find("assist_btn"));
  GuildManager::instance().FireFromGuild(mate);
  Settle();
  TapTile(207, 187);
  EXPECT_TRUE(engine::Find("attack_btn"));

  TapTile(203, 187);
  EXPECT_EQ(TextOf("guild_label", kCityWin), "IronDawn");
  server::SetGuild(server.game(), server::kPlayerId, 0);
  Hear(GAMECMD_EXPELED_FROM_GUILD, STC_GAMECMD_EXPELED_FROM_GUILD_T{});
  TapTile(203, 187);
  EXPECT_TRUE(engine::Find("no_guild"));
}

TEST_F(OnMap, EveryMilitaryButtonLeadsToTheDeploymentAimedAtItsTile) {
  server::Hold(server.game(), {200, 189},
               {server::FindRuler(server.game(), "Tomas Reef").id, {}, server.game().Now()});
  OpenMap();
  struct Case {
    int32_t x, y;
    const char* button;
    uint32_t kind;
  };
  for (const auto [x, y, button, kind] : {Case{205, 188, "attack_btn", 1},
                                          {205, 188, "besiege_btn", 6},
                                          {197, 191, "assist_btn", 108},
                                          {200, 189, "rescue_btn", 109},
                                          {202, 188, "attack_btn", 2},
                                          {202, 185, "attack_btn", 106}}) {
    SCOPED_TRACE(kind);
    TapTile(x, y);
    Tap(button);
    EXPECT_FALSE(engine::Find("detect_btn")) << "the tile's window has made way";
    auto* const deployment = engine::FindFirst<SoldierDeployWin>();
    ASSERT_TRUE(deployment);
    EXPECT_EQ(deployment->deployment().combat_type, kind);
    EXPECT_EQ(deployment->deployment().x, static_cast<uint32_t>(x));
    EXPECT_EQ(deployment->deployment().y, static_cast<uint32_t>(y));
    deployment->DismissPanel();
  }
}

TEST_F(OnMap, ASiteYieldsWithBoostsAMineWithoutAndOwnTroopsAreLeftAlone) {
  OpenMap();
  TapTile(202, 188);
  EXPECT_EQ(TextOf("title_label", kSiteWin), "Iron mine Lv.1");
  EXPECT_EQ(TextOf("position_label"), "202,188");
  EXPECT_EQ(TextOf("arrival_time_label"), "March time [FFFFFF]17s[-]");
  const std::string plain = TextOf("production_label");
  EXPECT_THAT(plain, testing::MatchesRegex("Iron [0-9.]+K per hour"));

  server::GiveStatus(server.game(), STATUS_DETAIL_TYPE::COLLECT_ACC, 3600);
  server::GiveStatus(server.game(), STATUS_DETAIL_TYPE::MARCH_ACC, 3600);
  LogInAgain();
  TapTile(202, 188);
  EXPECT_GT(TextOf("production_label"), plain);
  const int32_t seconds = server::MarchSecondsTo(server.game(), {202, 188});
  EXPECT_LT(seconds, 17);
  EXPECT_EQ(TextOf("arrival_time_label"), FormatText("March time [FFFFFF]{0}s[-]", seconds));

  cache().RefreshWorldRes(202, 188, 1);
  server::Give(server.game(), {.exp = 1});  // the open window follows any news
  Settle();
  EXPECT_EQ(TextOf("desc_label"), "Your own troops are gathering here.");
  for (const char* name : {"detect_btn", "attack_btn"}) {
    EXPECT_FALSE(hands::The(name).Get<Button>()->enabled());
    EXPECT_EQ(hands::The(name).Get<Sprite>()->art(), "button_disable");
  }
  Tap(Slot(200, 187).object());  // a site held by a stranger, in the same window
  EXPECT_TRUE(hands::The("attack_btn").Get<Button>()->enabled());

  TapTile(205, 190);
  EXPECT_EQ(TextOf("title_label"), "Crystal mine(Lv 2)");
  EXPECT_EQ(TextOf("production_label"), "Yield 1 per minute");
  EXPECT_EQ(TextOf("capacity_label"), "50");
  SceneManager::instance().BackToMainCity();
  Settle();
  EXPECT_FALSE(engine::Find("WorldMap/WorldCrystalMineInfoWin"));
}

TEST_F(OnMap, TheCityMovesForAnItemOrItsPriceAndStaysThere) {
  server.game().Get<server::Bag>().items[ItemExcelID::LOCATE_MOVE_CITY] = 1;
  server.game().Get<server::Player>().owned.diamonds = 150;
  OpenMap();
  TapTile(203, 188);
  EXPECT_EQ(TextOf("have_num_label"), "On hand 1");
  Tap("use_btn");
  sent.clear();
  Tap("Button1");
  EXPECT_EQ(
      sent.at(0),
      Wire(GAMECMD_USE_ITEM_MOVE).U32({ItemExcelID::LOCATE_MOVE_CITY, 203, 188}).U8({0}).bytes);
  EXPECT_EQ(TextOf("pop_text"), "Your city now stands at (203,188).");
  EXPECT_FALSE(engine::Find(kMoveWin));
  EXPECT_EQ(Seen(203, 187), "");
  EXPECT_THAT(Seen(203, 188), testing::EndsWith("Marshal Ada"));
  hands::Pass(2);

  TapTile(399, 1);
  EXPECT_EQ(TextOf("have_num_label"), "On hand [ff0000]0[-]");
  EXPECT_EQ(TextOf("price_label"), "150");
  Tap("buy_use_btn");
  Tap("Button1");
  EXPECT_EQ(CommonData::player_online_info.Diamond, 0u);
  RestartAfter(60);
  EXPECT_THAT(Seen(399, 1), testing::EndsWith("Marshal Ada"));
}

TEST_F(OnMap, TheMoveWindowLeavesTheMapInReachButNotTheBag) {
  server.game().Get<server::Bag>().items[ItemExcelID::LOCATE_MOVE_CITY] = 1;
  OpenMap();
  TapTile(203, 188);
  const auto& frame = *engine::Find(kMoveWin)->Get<engine::WindowFrame>();
  EXPECT_FALSE(frame.dims);
  ItemsManager::instance().UseItem(PelmCmn::GetItemInfo(ItemExcelID::LOCATE_MOVE_CITY), false);
  EXPECT_TRUE(frame.dims);
  EXPECT_EQ(hands::The("yPosCol").Get<TextField>()->text(), "188");
}

TEST_F(OnMap, FromTheBagThePlaceIsTypedAndTheServerJudgesIt) {
  server.game().Get<server::Bag>().items = {{ItemExcelID::LOCATE_MOVE_CITY, 1}, {4001, 1}};
  EnterGame();
  ItemsManager::instance().UseItem(PelmCmn::GetItemInfo(ItemExcelID::LOCATE_MOVE_CITY), false);
  Settle();
  Tap("use_btn", kMoveWin);
  Tap("Button1");
  EXPECT_TRUE(engine::Find(kMoveWin)) << "no place, no move";
  for (const auto& [x, y] : {std::pair{"202", "188"}, {"205", "188"}, {"400", "7"}}) {
    hands::The("xPosCol").Get<TextField>()->SetText(x);
    hands::The("yPosCol").Get<TextField>()->SetText(y);
    Tap("use_btn", kMoveWin);
    Tap("Button1");
    EXPECT_EQ(TextOf("pop_text"), "Your city cannot be placed here.");
    Tap("Button");
  }
  EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::LOCATE_MOVE_CITY).nNum2, 1u);

  server::Hold(server.game(), {203, 187},
               {server::FindRuler(server.game(), "Tomas Reef").id, {}, server.game().Now()});
  ItemsManager::instance().UseRandomMoveItem(4001);
  Settle();
  EXPECT_EQ(CommonData::player_online_info.PosX, 203u) << "nobody runs from a siege";
  server::Hold(server.game(), {203, 187}, {});
  ItemsManager::instance().UseRandomMoveItem(4001);
  Settle();
  EXPECT_EQ(server::TileAt(server.game(), {203, 187}).stands, server::Stands::kNothing);
  EXPECT_EQ(ItemsManager::instance().GetItem(4001).nNum2, 0u);
}

}  // namespace
