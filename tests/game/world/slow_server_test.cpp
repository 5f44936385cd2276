// The map while the server takes its time: a tile may be bare for a while, but never wrong.
#include "game/world/on_map.h"
#include "world/map_taps.h"
#include "world/site_rules.h"

namespace {

class SlowServer : public OnMap {
 protected:
  SlowServer() {
    OpenMap();
    engine::on_message_step = [this] {
      if (answers) server.Step();
      client.Update(engine::Now());
    };
  }

  // Matches what Seen() must show of the tile, as the server has it.
  testing::Matcher<std::string> Truth(uint32_t x, uint32_t y) {
    using server::Stands;
    const server::Tile tile = server::TileAt(server.game(), {x, y});
    const std::string level = " cityCamp/0 " + std::to_string(tile.level);
    if (tile.stands == Stands::kNothing) return "";
    if (tile.stands == Stands::kSite) return SitePicture(tile.resource) + level;
    if (tile.stands == Stands::kMine) return "crystalmine" + level;
    if (tile.stands == Stands::kHolyCity) return testing::StartsWith("holycity");
    if (tile.stands != Stands::kCity) return "dragon_world";
    return testing::EndsWith(server::GetRuler(server.game(), tile.ruler).name);
  }

  void ExpectNoWrongTile(bool may_be_bare) {
    for (int32_t row = 0; row < 12; row++)
      for (int32_t column = 0; column < 15; column++) {
        const TiledStorgeSlot& slot = grid().SlotAt(column, row);
        const std::string seen = Seen(*slot.on_tile);
        if (may_be_bare && seen.empty()) continue;
        ASSERT_THAT(seen, Truth(slot.mapX(), slot.mapY())) << slot.mapX() << "," << slot.mapY();
      }
  }

  // Moves to where four blocks meet, without waiting for them.
  void Visit(int32_t corner) {
    cache().GPSSetLocation({corner * 20, corner * 20});
    hands::Frames();
    ExpectNoWrongTile(true);
  }

  bool answers = false;
};

TEST_F(SlowServer, RepliesForBlocksLongLeftShowNoWrongTileAndLeaveNoneBare) {
  sent.clear();
  for (const int32_t corner : {1, 3, 5, 7, 13, 15, 17, 1, 19, 3}) Visit(corner);
  cache().GPSRefreshAllUnit();
  Visit(10);
  Visit(1);
  hands::Pass(40);
  EXPECT_GT(sent.size(), 2 * TiledStorgeCacheData::CACHE_CAPACITY);
  EXPECT_FALSE(engine::Find("PopWindow/PopWarnWin"));

  answers = true;  // one reply per frame, while the player moves on
  for (const int32_t corner : {3, 10, 1})
    for (int frame = 0; frame < 12; frame++) Visit(corner);
  Settle();
  ExpectNoWrongTile(false);
  GoTo(60, 60);
  ExpectNoWrongTile(false);
}

TEST_F(SlowServer, ATapOpensWhatStoodThereWhileItIsFetchedAnew) {
  for (const double waited : {.1, 1.}) {  // the city's picture is fading, then gone
    cache().GPSRefreshAllUnit();
    hands::Pass(waited);
    hands::Tap(Slot(205, 188).object());
    EXPECT_TRUE(engine::Find("WorldMap/WorldPlayerInfoWin"));
    CloseTileWindows();
  }
  answers = true;
}

TEST_F(SlowServer, ATapInTheFrameOfTheAnswerOpensNothingThatHasGone) {
  Pretend();
  server::MutableRuler(server.game(), server::TileAt(server.game(), {205, 188}).ruler).x = 5;
  cache().GPSRefreshAllUnit();
  hands::Frames();
  engine::on_message_step = [this, at = hands::Middle(Slot(205, 188).object())] {
    const bool knew = cache().IsLoaded(205, 188);
    server.Step();
    client.Update(engine::Now());
    if (knew || !cache().IsLoaded(205, 188)) return;
    engine::TouchDown(0, at);
    engine::TouchUp(0, at);
  };
  Settle();
  EXPECT_EQ(cache().mapFocusX, 205) << "the player has tapped it";
  EXPECT_FALSE(engine::Find("WorldMap/WorldPlayerInfoWin"));
}

TEST_F(SlowServer, BlocksLostWithTheConnectionComeAfterTheNextLogin) {
  Visit(5);
  GoOffline();
  Visit(7);
  Visit(5);
  answers = true;
  LogInAgain();
  ExpectNoWrongTile(false);
  GoTo(140, 140);
  ExpectNoWrongTile(false);
}

}  // namespace
