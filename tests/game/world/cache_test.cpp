// The store of tiles, without a map that would ask for blocks of its own.
#include "engine/layout/layout.h"
#include "game/world/on_map.h"
#include "player/player_record.h"
#include "protocol/world.h"
#include "shell/windows/loading_manager.h"
#include "world/windows/world_map_city_movable.h"

namespace {

using Status = TiledCacheUnit::UnitStatus;

class TileCache : public OnMap {
 protected:
  TileCache() {
    EnterGame();
    engine::Find("Tiled")->Destroy();
    cache().GPSRefreshAllUnit();
    sent.clear();
  }

  static Status Ask(int32_t block_x, int32_t block_y) {
    return cache().GetTileStatus(block_x * 20, block_y * 20);
  }
  bool Asks(int32_t block_x, int32_t block_y) {
    sent.clear();
    Ask(block_x, block_y);
    return !sent.empty();
  }

  static Bytes ReplyFor(uint32_t block_x, uint32_t block_y,
                        const std::vector<SimpleCityCard>& cities,
                        const std::vector<WorldResSimpleInfo>& sites = {},
                        const std::vector<ExtTileUnit>& others = {}) {
    Bytes all = DataConvert::StructToByte(STC_GAMECMD_BROWSE_WORLD_T{
        0, block_x * 20, block_y * 20, 0, 0, static_cast<uint32_t>(cities.size()),
        static_cast<uint32_t>(sites.size()), static_cast<uint32_t>(others.size())});
    for (const Bytes& rows :
         {DataConvert::StructArrayToByte(cities), DataConvert::StructArrayToByte(sites),
          DataConvert::StructArrayToByte(others)})
      all.insert(all.end(), rows.begin(), rows.end());
    return all;
  }
  static SimpleCityCard City(const char* name, uint32_t x, uint32_t y) {
    return {.szName3 = name, .nPosX6 = x, .nPosY7 = y};
  }
  static std::string NameAt(int32_t x, int32_t y) {
    const TiledCityEntry* const city = cache().GetCity(x, y);
    return city ? city->CharName : "";
  }
};

TEST_F(TileCache, AsksOnceForABlockAndKeepsTheRowsThatBelongToIt) {
  EXPECT_EQ(Ask(3, 0), Status::Loading);
  EXPECT_EQ(Ask(3, 0), Status::Loading);
  EXPECT_EQ(
      sent,
      (std::vector<Bytes>{{6, 0xf0, 3, 0, 0, 60, 0, 0, 0, 0, 0, 0, 0, 80, 0, 0, 0, 20, 0, 0, 0}}));

  const Bytes reply = ReplyFor(3, 0,
                               {City("early", 61, 2), City("late", 61, 2), City("rim", 60, 0),
                                City("right", 80, 4), City("left", 59, 7)},
                               {{62, 0, 1, 1}, {62, 19, 4, 5, 2}}, {{63, 0, 4}, {63, 1, 4, 2, -1}});
  EXPECT_EQ(reply.size(), 32 + 5 * 91 + 2 * 17 + 2 * 15);
  cache().ProcessMapCacheCity(reply);
  EXPECT_EQ(Ask(3, 0), Status::Ready);
  EXPECT_EQ(NameAt(61, 2), "late");
  EXPECT_EQ(NameAt(60, 0), "rim");
  EXPECT_EQ(NameAt(60, 5) + NameAt(79, 6), "") << "rows beside the block wrap into no cell";
  EXPECT_FALSE(cache().GetResCity(62, 0) || cache().GetOtherTile(63, 0));
  ASSERT_TRUE(cache().GetResCity(62, 19) && cache().GetOtherTile(63, 1));
  EXPECT_EQ(cache().GetResCity(62, 19)->Occupy, 2);
  EXPECT_EQ(cache().GetOtherTile(63, 1)->nExtData2, 4294967295u);
  EXPECT_FALSE(cache().GetCity(-1, -1));

  cache().ProcessMapCacheCity(ReplyFor(3, 0, {}));
  EXPECT_EQ(NameAt(61, 2), "late") << "nobody asked for that one";
  EXPECT_TRUE(cache().DeleteWorldResCity(62, 19));
  EXPECT_FALSE(cache().DeleteWorldResCity(62, 19));
}

TEST_F(TileCache, TheCompleteTablesOfAReplyThatIsCutShortCount) {
  Ask(1, 1);
  Bytes reply = ReplyFor(1, 1, {City("whole", 20, 20)}, {{21, 21, 1, 1}, {22, 22, 1, 1}});
  reply.pop_back();
  EXPECT_THROW(cache().ProcessMapCacheCity(reply), BadMessage);
  EXPECT_EQ(Ask(1, 1), Status::Ready);
  EXPECT_EQ(NameAt(20, 20), "whole");
  EXPECT_FALSE(cache().GetResCity(21, 21));
}

TEST_F(TileCache, TheFarthestOfSixteenBlocksGivesWayAndItsLateReplyHarmsNothing) {
  Ask(2, 0);
  Ask(0, 2);  // as far from 10,10 as 2,0, but requested later
  for (int32_t x = 3; x < 17; x++) Ask(x, 10);
  EXPECT_TRUE(Asks(10, 11));
  EXPECT_FALSE(Asks(0, 2));

  cache().ProcessMapCacheCity(ReplyFor(2, 0, {City("left behind", 45, 5)}));
  EXPECT_EQ(Ask(10, 11), Status::Loading);
  EXPECT_EQ(NameAt(205, 225) + NameAt(45, 5), "");
  cache().ProcessMapCacheCity(ReplyFor(10, 11, {City("here", 206, 226)}));
  EXPECT_EQ(NameAt(206, 226), "here");

  EXPECT_TRUE(Asks(19, 19));  // block 0,2 is dropped, unanswered
  EXPECT_TRUE(Asks(0, 2)) << "or it would wait for a reply that was thrown away";
}

TEST_F(TileCache, AReplyFromBeforeAReloadIsNotTheLastWord) {
  Ask(1, 1);
  Ask(2, 1);
  cache().GPSRefreshAllUnit();
  cache().ProcessMapCacheCity(ReplyFor(2, 1, {City("stale", 40, 20)}));
  EXPECT_TRUE(Asks(2, 1));
  EXPECT_EQ(NameAt(40, 20), "");

  EXPECT_TRUE(Asks(1, 1));
  cache().ProcessMapCacheCity(ReplyFor(1, 1, {City("mover", 20, 20)}));
  cache().ProcessMapCacheCity(ReplyFor(1, 1, {City("mover", 25, 25)}));
  EXPECT_EQ(NameAt(20, 20), "");
  EXPECT_EQ(NameAt(25, 25), "mover");
}

TEST_F(TileCache, NothingIsAskedWhileTheMapMovesOrWithoutASession) {
  Ask(1, 1);
  Settle();
  cache().SetAutoDelay(true);
  EXPECT_EQ(Ask(1, 1), Status::Ready);
  cache().SetAutoDelay(false);
  hands::Pass(.2);
  cache().SetAutoDelay(true);  // the player takes hold of the map again
  hands::Pass(.2);
  cache().SetAutoDelay(false);
  hands::Pass(.25);
  EXPECT_FALSE(Asks(5, 5));
  hands::Pass(.1);
  EXPECT_TRUE(Asks(5, 5));

  GoOffline();
  EXPECT_EQ(Ask(6, 6), Status::None);
  EXPECT_EQ(Ask(1, 1), Status::Ready);
  EXPECT_FALSE(engine::Find("PopWindow/PopWarnWin"));
}

TEST_F(TileCache, TheOlderPanelMovesTheCityAndLeavesNoCallbackBehind) {
  const auto open = []() -> WorldMapCityMovable& {
    Object& made = engine::BuildLayout("WorldMap/WorldMapCityMovable", engine::Canvas());
    return *made.Get<WorldMapCityMovable>();
  };
  Pretend();
  WorldMapCityMovable& given_up = open();
  given_up.clickCityMovableDelegate();
  given_up.clickCityMovableDelegate();
  given_up.OnCityMovableClose();
  EXPECT_TRUE(cache().processCityMovableDelegate.empty());

  for (int32_t y = 0; y < 3; y++)
    for (int32_t x = 9; x < 12; x++) {
      Ask(x, y);
      cache().ProcessMapCacheCity(ReplyFor(x, y, {City("kept", x * 20, y * 20)}));
    }
  const Ref<WorldMapCityMovable> panel = open();
  panel->ApplyCityMoveable(210, 35);
  EXPECT_EQ(panel->PosCol->text(), "[210,35]");
  panel->clickCityMovableDelegate();
  panel->clickCityMovableDelegate();
  EXPECT_EQ(sent.back(), (Bytes{6, 177, 0, 0, 0, 210, 0, 0, 0, 35, 0, 0, 0}));
  cache().ProcessCityMovableData(Bytes{0, 0, 0, 0});
  EXPECT_FALSE(panel);
  EXPECT_FALSE(LoadingManager::instance().shown());
  EXPECT_EQ(CommonData::player_online_info.PosX, 210u);
  for (int32_t y = 0; y < 3; y++)
    for (int32_t x = 9; x < 12; x++)
      EXPECT_EQ(NameAt(x * 20, y * 20), x != 10 && y != 1 ? "kept" : "") << x << "," << y;
}

TEST_F(OnMap, AfterANewLoginTheMapShowsWhatChangedMeanwhile) {
  OpenMap();
  GoOffline();
  server::PutLandmark(server.game(), {{203, 188}, server::Stands::kWorldDragon});
  LogInAgain();
  EXPECT_EQ(Seen(203, 188), "dragon_world");
}

}  // namespace
