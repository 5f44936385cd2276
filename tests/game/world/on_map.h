// A player who looks at the world map, and whose city is at 203,187.
#pragma once
#include "server/world/map.h"
#include "support/playing.h"
#include "world/map/map_panel.h"
#include "world/tile_cache.h"

class OnMap : public Playing {
 protected:
  explicit OnMap(server::World world = server::World::kIronhold) : Playing(world) {}

  void OpenMap() {
    EnterGame();
    Tap("view_btn");
    Tap("view_btn");
  }
  void GoTo(int32_t x, int32_t y) {
    SceneManager::instance().OpenGlobalMapLocation(x, y);
    Settle();
  }
  void TapTile(int32_t x, int32_t y) {
    GoTo(x, y);
    Tap(Slot(x, y).object());
  }

  static TiledStorgeCacheData& cache() { return TiledStorgeCacheData::instance(); }
  static TiledStorge& grid() { return *engine::FindFirst<TiledStorge>(); }
  static TiledStorgeSlot& Slot(int32_t x, int32_t y) {
    const TiledStorgeSlot& first = grid().SlotAt(0, 0);
    const int32_t column = x - first.mapX(), row = y - first.mapY();
    const bool there = column >= 0 && column < 15 && row >= 0 && row < 12;
    EXPECT_TRUE(there) << "no slot shows " << x << "," << y;
    return there ? grid().SlotAt(column, row) : engine::Blank<TiledStorgeSlot>();
  }

  // The pictures and texts on a tile, with a space between them.
  static std::string Seen(int32_t x, int32_t y) { return Seen(*Slot(x, y).on_tile); }
  static std::string Seen(const Object& object) {
    if (!object.shown()) return "";
    std::string seen;
    if (auto* clip = object.Get<engine::AnimatedSprite>())
      seen = clip->clip;
    else if (auto* picture = object.Get<Sprite>())
      seen = picture->art();
    else if (auto* label = object.Get<Label>())
      seen = label->text();
    for (auto& child : object.children())
      if (const std::string more = Seen(*child); !more.empty())
        seen += (seen.empty() ? "" : " ") + more;
    return seen;
  }
};
