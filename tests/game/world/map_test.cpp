// The map on the screen: where it looks, how it moves, what it draws.
#include "engine/draw/painter.h"
#include "game/world/on_map.h"
#include "items/items_manager.h"
#include "player/player_record.h"
#include "protocol/world.h"
#include "server/world/bag.h"
#include "support/tablet.h"
#include "world/map_taps.h"
#include "world/tile_cache.h"

namespace {

using hands::TextOf;

// Every slot is one tile from its neighbours, and together they cover the screen.
void ExpectOneLand(const TiledStorge& grid) {
  const TiledStorgeSlot& first = grid.SlotAt(0, 0);
  const Vec corner = hands::Middle(first.object());
  for (int32_t row = 0; row < 12; row++)
    for (int32_t column = 0; column < 15; column++) {
      const TiledStorgeSlot& slot = grid.SlotAt(column, row);
      const int32_t x = first.mapX() + column, y = first.mapY() + row;
      ASSERT_TRUE(slot.mapX() == x && slot.mapY() == y && IsOnMap(x, y)) << x << "," << y;
      const Vec off = hands::Middle(slot.object()) - corner - Vec{column * 60.f, row * -60.f};
      ASSERT_LT(off.Length(), .01f);
      ASSERT_EQ(slot.tile_bg->art(), "Tiled/" + std::to_string(x % 10 + y % 10 * 10));
    }
  const Vec screen = engine::ScreenSize();
  EXPECT_LE(corner.x - 30, 0);
  EXPECT_GE(corner.x + 870, screen.x);
  EXPECT_GE(corner.y + 30, screen.y);
  EXPECT_LE(corner.y - 690, 0);
}

TEST_F(OnMap, TheViewButtonLeadsToTheOwnCityAmongItsNeighbours) {
  OpenMap();
  EXPECT_EQ(SceneManager::now_scene, WORLD_MAP);
  EXPECT_EQ(TextOf("text1"), "( 203,187 )");
  EXPECT_LT((hands::Middle(hands::The("Indicator")) - engine::ScreenSize() / 2).Length(), 1);
  EXPECT_EQ(Seen(205, 188), "cityCard/0 name_bg Pip Farthing");
  EXPECT_EQ(Seen(202, 188), "IronMine cityCamp/0 1");
  EXPECT_EQ(Seen(202, 185), "crystalmine cityCamp/0 1");
  EXPECT_EQ(Seen(205, 185), "holycity1");
  EXPECT_EQ(Seen(206, 186), "dragon_world");
  EXPECT_EQ(Seen(203, 188), "");
  EXPECT_EQ(TextOf("WorldEnergyLabel"), std::to_string(CommonData::player_online_info.Energy));

  Tap(Slot(203, 187).object());
  EXPECT_FALSE(engine::Find("arrival_time_label")) << "nobody marches on their own city";
  Tap("backcity_btn");
  EXPECT_EQ(SceneManager::now_scene, MAIN_CITY);
  EXPECT_FALSE(engine::Find("search_btn"));
}

TEST_F(OnMap, ATapOnTheMainScreenDoesNotReachTheTileBehindIt) {
  OpenMap();
  for (const char* name : {"CurCoordXY", "WorldTime"}) {
    Tap(name);
    EXPECT_EQ(TextOf("text1"), "( 203,187 )") << name;
  }
}

TEST_F(OnMap, ATileIsPutInTheMiddleAsFarAsTheEdgesAllow) {
  OpenMap();
  struct Case {
    int32_t x, y, left, top;
  };
  for (const auto [x, y, left, top] : {Case{0, 0, 0, 0},
                                       {399, 0, 385, 0},
                                       {0, 399, 0, 388},
                                       {399, 399, 385, 388},
                                       {393, 395, 385, 388},
                                       {100, 50, 93, 44}}) {
    SCOPED_TRACE(testing::Message() << x << "," << y);
    GoTo(x, y);
    ExpectOneLand(grid());
    EXPECT_EQ(grid().SlotAt(0, 0).mapX(), left);
    EXPECT_EQ(grid().SlotAt(0, 0).mapY(), top);
    EXPECT_EQ(hands::The("Indicator").parent(), &Slot(x, y).object());
    EXPECT_TRUE((Box{engine::ScreenSize() / 2, engine::ScreenSize()}.Has(
        hands::Middle(Slot(x, y).object()))));
  }
}

TEST_F(OnMap, ATileMovesOutFromUnderItsWindow) {
  OpenMap();
  Tap(Slot(206, 188).object());
  hands::Pass(1);
  const auto right = [](const Object& object) { return object.Bounds(engine::Canvas()).right(); };
  const float window = hands::The("WorldMap/MoveCityWin").Bounds(engine::Canvas()).left();
  EXPECT_LT(right(Slot(206, 188).object()), window);
  const float before = right(Slot(201, 188).object());
  Tap(Slot(201, 188).object());
  hands::Pass(1);
  EXPECT_EQ(right(Slot(201, 188).object()), before) << "the window doesn't cover it";
  const Tablet tablet;
  hands::Pass(1);
  const Object& narrow = hands::The("WorldMap/MoveCityWin");
  EXPECT_LT(right(Slot(201, 188).object()), narrow.Bounds(engine::Canvas()).left());
}

TEST_F(OnMap, ADoubleClickOpensNoOtherTileThatSlidesUnderIt) {
  OpenMap();
  Tap(Slot(201, 188).object());
  const float edge =
      engine::ScreenSize().x / 2 + ShownTileWindow()->Bounds(engine::Canvas()).left();
  const Vec at{edge - 15, hands::Middle(Slot(206, 188).object()).y};
  const Object* const tile = engine::TouchedAt(at);
  hands::TapAt(at);
  const int32_t& chosen = TiledStorgeCacheData::instance().mapFocusX;
  const int32_t meant = chosen;
  hands::Pass(.3);
  EXPECT_NE(engine::TouchedAt(at), tile);
  hands::TapAgainAt(at);
  hands::Pass(1);
  EXPECT_EQ(chosen, meant);
}

TEST_F(OnMap, ItFollowsTheFingerGlidesOnAndAsksOnlyOnceItRests) {
  OpenMap();
  const Vec before = hands::Middle(Slot(203, 187).object());
  engine::TouchDown(0, {300, 200});
  hands::Frames();
  for (int step = 1; step <= 40; step++) {  // less than a unit each time
    engine::TouchMove(0, {300 - static_cast<float>(step) * .75f, 200});
    hands::Frames();
  }
  EXPECT_NEAR(hands::Middle(Slot(203, 187).object()).x, before.x - 30, .01f);
  hands::Frames(60);  // a finger that rests doesn't fling the map
  engine::TouchUp(0, {270, 200});
  hands::Frames(30);
  EXPECT_NEAR(hands::Middle(Slot(203, 187).object()).x, before.x - 30, .01f);
  EXPECT_FALSE(engine::Find("WorldMap/MoveCityWin")) << "a drag is no tap";

  sent.clear();
  hands::Drag({450, 110}, {-360, 150}, 3);
  const int32_t let_go = grid().SlotAt(0, 0).mapX();
  for (int frame = 0; frame < 25; frame++) {
    hands::Frames();
    ExpectOneLand(grid());
  }
  EXPECT_GT(grid().SlotAt(0, 0).mapX(), let_go + 5);
  EXPECT_FALSE(engine::Find("Indicator")) << "its slot shows another tile now";
  EXPECT_TRUE(sent.empty());
  EXPECT_TRUE(Until([&] { return !sent.empty(); }));
  Settle();
}

TEST_F(OnMap, LetGoItKeepsTheFingersSpeed) {
  OpenMap();
  const auto place = [] { return hands::Middle(Slot(203, 187).object()).x; };
  hands::Drag({200, 150}, {160, 0}, 20);
  const float before = place();
  hands::Frames();
  EXPECT_NEAR(place() - before, 8, 3);
}

TEST_F(OnMap, OfTwoFingersOneDragsItAndNoneOpensATile) {
  OpenMap();
  const Vec city = hands::Middle(Slot(203, 187).object()), beside = city + Vec{-90, 0};
  engine::TouchDown(0, city);
  engine::TouchDown(1, beside);
  hands::Frames();
  engine::TouchMove(1, beside + Vec{-20, 0});
  hands::Frames();
  engine::TouchUp(1, beside + Vec{-20, 0});
  hands::Frames(60);
  const Vec rests = hands::Middle(Slot(203, 187).object());
  engine::TouchMove(0, city + Vec{10, 0});  // this finger now holds the map
  hands::Frames();
  engine::TouchMove(0, city + Vec{40, 0});
  hands::Frames();
  EXPECT_NEAR(hands::Middle(Slot(203, 187).object()).x, rests.x + 30, 1);
  engine::TouchUp(0, city + Vec{40, 0});
  Settle();
  EXPECT_FALSE(engine::Find("WorldMap/WorldPlayerInfoWin"));
}

TEST_F(OnMap, FlingsReachEveryEdgeAndNeverShowWhatLiesBeyond) {
  OpenMap();
  GoTo(370, 30);
  for (int fling = 0; fling < 5; fling++) {
    hands::Drag({400, 260}, {-300, -170}, 2);
    for (int frame = 0; frame < 12; frame++, hands::Frames()) ExpectOneLand(grid());
  }
  hands::Frames(60);
  EXPECT_LT(hands::Middle(Slot(399, 0).object()).x, engine::ScreenSize().x);
  EXPECT_LT(hands::Middle(Slot(399, 0).object()).y, engine::ScreenSize().y);

  GoTo(30, 370);
  for (int fling = 0; fling < 5; fling++) {
    hands::Drag({120, 100}, {300, 170}, 2);
    for (int frame = 0; frame < 12; frame++, hands::Frames()) ExpectOneLand(grid());
  }
  hands::Frames(60);
  EXPECT_GT(hands::Middle(Slot(0, 399).object()).x, 0);
  EXPECT_GT(hands::Middle(Slot(0, 399).object()).y, 0);
}

TEST_F(OnMap, JumpsBetweenFlingsNeitherMissTheirTileNorLeaveTheMapStuck) {
  OpenMap();
  for (int32_t x = 40; x < 360; x += 40) {
    GoTo(x, x);
    EXPECT_LT((hands::Middle(Slot(x, x).object()) - engine::ScreenSize() / 2).Length(), 1) << x;
    hands::Drag({450, 100}, {-260, 210}, 2);
    hands::Frames(60);
    EXPECT_GT(grid().SlotAt(0, 0).mapX(), x);
    EXPECT_GT(grid().SlotAt(0, 0).mapY(), x);
  }
}

TEST_F(OnMap, ItFollowsTheFingerOnVeryWideScreensToo) {
  OpenMap();
  engine::ResizeScreen(3440, 1440);
  hands::Frames();
  for (const int32_t tiles : {10, -10}) {
    GoTo(200, 200);
    const auto way = static_cast<float>(tiles) * -60;
    engine::TouchDown(0, {384 - way / 2, 200});
    for (int step = 1; step <= 20; step++) {
      hands::Frames();
      engine::TouchMove(0, {384 - way / 2 + way * static_cast<float>(step) / 20, 200});
    }
    hands::Frames();
    EXPECT_NEAR(hands::Middle(Slot(200 + tiles, 200).object()).x, engine::ScreenSize().x / 2, 1);
    ExpectOneLand(grid());
    engine::TouchUp(0, {384 + way / 2, 200});
    hands::Frames(60);
  }
  engine::ResizeScreen(1280, 720);
}

TEST_F(OnMap, SlotsShowShieldsFiresAndOwnTroopsAndNothingOfATileBefore) {
  server::Game& game = server.game();
  server::MutableRuler(game, server::FindRuler(game, "Greta Marsh").id).shielded = true;
  server::Hold(game, {205, 188}, {server::FindRuler(game, "Tomas Reef").id, {}, game.Now()});
  server::PutLandmark(game, {{203, 189}, server::Stands::kSummonedDragon});
  server::PutLandmark(game, {{204, 187}, static_cast<server::Stands>(9)});
  OpenMap();
  EXPECT_EQ(Seen(201, 186), "cityCard/0 cityProtect name_bg Greta Marsh");
  EXPECT_EQ(Seen(205, 188), "cityCard/0 city_fire name_bg Pip Farthing");
  EXPECT_EQ(Seen(203, 189), "ruins");
  EXPECT_EQ(Seen(200, 187), "IronMine cityCamp/0 4") << "a stranger's troops have no mark";

  cache().RefreshWorldRes(202, 188, 1);
  cache().RefreshOtherTileOccupy(202, 185, 1);
  cache().RefreshSiegeCity(205, 188, 0);
  hands::Frames();
  EXPECT_EQ(Seen(202, 188), "IronMine occupy_self cityCamp/0 1");
  EXPECT_EQ(Seen(202, 185), "crystalmine occupy_self cityCamp/0 1");
  EXPECT_EQ(Seen(205, 188), "cityCard/0 name_bg Pip Farthing");

  GoTo(204, 187);  // its slot has just shown the player's city
  EXPECT_EQ(Seen(204, 187), "");

  Slot(205, 188).Begin(engine::UnixNow() + 3);
  EXPECT_TRUE(Slot(205, 188).cityProtect->object().shown());
  hands::Pass(5);
  EXPECT_FALSE(Slot(205, 188).cityProtect->object().shown());
}

TEST_F(OnMap, AShieldStandsOverTheOwnCityFromItsUseToItsEnd) {
  server.game().Get<server::Bag>().items[ItemExcelID::PROTECT_8_HOURS] = 1;
  OpenMap();
  Skip(3 * 24 * 3600);  // until the newcomer's shield has ended
  EXPECT_EQ(Seen(203, 187), "cityCard/0 name_bg Marshal Ada");
  ItemsManager::instance().UseStatusItem(ItemExcelID::PROTECT_8_HOURS, 1, false);
  Settle();
  EXPECT_EQ(Seen(203, 187), "cityCard/0 cityProtect name_bg Marshal Ada");
  Skip(8 * 3600);
  EXPECT_EQ(Seen(203, 187), "cityCard/0 name_bg Marshal Ada");
}

TEST_F(OnMap, ReloadingTheMapDoesNotMakeItFlicker) {
  OpenMap();
  server::PutLandmark(server.game(), {{206, 186}});
  cache().GPSRefreshAllUnit();
  for (int frame = 0; frame < 30; frame++, hands::Frames()) {
    ASSERT_EQ(Seen(202, 188), "IronMine cityCamp/0 1");
    ASSERT_GT(Slot(202, 188).on_tile->alpha(), .5f);
  }
  EXPECT_EQ(Seen(206, 186), "");
}

TEST_F(OnMap, ATapOpensOneWindowOrGoesToTheFeatureOfItsKind) {
  std::vector<uint32_t> handed;
  OnTileTap(static_cast<ExtTileUnit::city_type>(9), [&](const TiledOtherEntry& tile) {
    handed = {tile.nPosX, tile.nPosY, tile.nExtData1};
  });
  server::PutLandmark(server.game(), {{202, 187}, static_cast<server::Stands>(9), 4});
  OpenMap();
  const char* const windows[] = {"WorldMap/WorldPlayerInfoWin", "WorldMap/WorldResInfoWin",
                                 "WorldMap/WorldCrystalMineInfoWin", "WorldMap/MoveCityWin"};
  struct Case {
    int32_t x, y, window;
  };
  for (const auto [x, y, window] :
       {Case{205, 188, 0}, {202, 188, 1}, {202, 185, 2}, {203, 188, 3}, {202, 187, -1}}) {
    TapTile(x, y);
    for (int32_t each = 0; each < 4; each++)
      EXPECT_EQ(engine::Find(windows[each]) != nullptr, each == window) << x << "," << y;
  }
  EXPECT_EQ(handed, (std::vector<uint32_t>{202, 187, 4}));
  OnTileTap(static_cast<ExtTileUnit::city_type>(9), [](const TiledOtherEntry&) {});

  sent.clear();
  Tap(Slot(205, 188).object());
  EXPECT_TRUE(sent.empty()) << "the map knows the city";
  TapTile(201, 187);
  EXPECT_EQ(TextOf("text1"), "( 201,187 )");
  EXPECT_EQ(hands::The("Indicator").parent(), &Slot(201, 187).object());
}

TEST_F(OnMap, GoesToTypedCoordinatesAndBackHome) {
  OpenMap();
  Tap("search_btn");
  hands::Type("xPosCol", "399");
  Tap("Button1");
  EXPECT_TRUE(hands::The("yPosCol").Get<TextField>()->writing()) << "it stays, and waits for y";
  hands::Type("yPosCol", "12");
  Tap("Button1");
  EXPECT_EQ(TextOf("text1"), "( 399,12 )");
  EXPECT_FALSE(engine::Find("WorldMap/WorldMapLocateWin"));

  Tap("search_btn");
  hands::Type("xPosCol", "400");
  hands::Type("yPosCol", "0");
  Tap("Button1");
  EXPECT_EQ(TextOf("pop_text"), "The map runs from 0 to 399.");
  EXPECT_EQ(TextOf("text1"), "( 399,12 )");
  hands::Pass(2);

  Tap("home_btn");
  EXPECT_EQ(TextOf("text1"), "( 203,187 )");
  EXPECT_EQ(Seen(202, 188), "IronMine cityCamp/0 1");
}

struct OnNorthGatesMap : OnMap {
  OnNorthGatesMap() : OnMap(server::World::kNorthGate) {}
};

TEST_F(OnNorthGatesMap, ANewcomerFindsTheCityAndAFreeMineBesideIt) {
  OpenMap();
  EXPECT_THAT(Seen(203, 187), testing::EndsWith("Marshal Ada"));
  TapTile(200, 187);
  Tap("detect_btn");
  Tap("Button1");
  EXPECT_THAT(TextOf("result_title"), testing::HasSubstr("Held by nobody"));
}

}  // namespace
