// The window of something on the map that can be marched on: a city, a site, a holy city, a dragon.
//
//   void HolyCityWin::InitialData(...) { ... ShowTarget(x, y, name); ... }
//   void HolyCityWin::AttackTarget() { Attack(combat_type_cup_war); }
//
// Its layout uses "WorldMap/Bookmark" and "WorldMap/MarchRow"; a narrow one beside the map also
// "WorldMap/Title". See WorldMap/WorldResInfoWin.xml.
#pragma once
#include "protocol/enums.h"
#include "shell/windows/window.h"
#include "world/march_time.h"

class MapTargetWin : public Window {
 public:
  void Refresh() override;     // the player may have bookmarked the place
  virtual void FavoritePos();  // opens the dialog for a bookmark

  Field<Label> arrival_time_label;
  Field<Object> collect_ok_btn;  // shown if there is a bookmark already
  BOOST_DESCRIBE_CLASS(MapTargetWin, (Window), (FavoritePos, arrival_time_label, collect_ok_btn),
                       (), ())

 protected:
  // Shows the march time and whether the place is bookmarked. `name` is suggested for a bookmark.
  void ShowTarget(uint32_t x, uint32_t y, std::string name, ShortMarch look = ShortMarch::kPlain);
  std::string TargetText() const;  // "203,187"

  // The troops are chosen over this window, which closes when they march.
  void Attack(COMBAT_TYPE kind);

  MapPlace target_;

 private:
  std::string name_;
};

// The window of a city, a site or a mine. It closes when the player bookmarks the place or goes on
// to choose troops.
class TileWin : public MapTargetWin {
 public:
  void FavoritePos() override;
  void Refresh() override;  // closes when what it shows has left the map

  Field<Label> title_label, position_label, desc_label;
  BOOST_DESCRIBE_CLASS(TileWin, (MapTargetWin), (title_label, position_label, desc_label), (), ())

 protected:
  virtual bool ShowAsOnMap(int32_t x, int32_t y) = 0;  // false if the target isn't there
  void Deploy(COMBAT_TYPE kind, uint64_t account = 0);
  // Names the price, and calls `send` with the tile when the player agrees.
  void AskToScout(uint32_t gold, void (*send)(MapPlace tile));
  static uint32_t ScoutingPrice(uint32_t level);  // `level` is a ruler's or a site's
};
