// Where troops gather: a resource site, a crystal mine.
#pragma once
#include "world/map_target_win.h"
#include "world/tile_entries.h"

class SiteWin : public TileWin {
 public:
  Field<Label> production_label;
  Field<Button> detect_btn, attack_btn;
  BOOST_DESCRIBE_CLASS(SiteWin, (TileWin), (production_label, detect_btn, attack_btn), (), ())

 protected:
  // Set the title first: it is suggested for a bookmark. If the player's `own` troops are there,
  // the buttons to scout and attack are disabled.
  void ShowSite(MapPlace place, ShortMarch look, bool own, int32_t description);
};

class WorldResInfoWin : public SiteWin {
 public:
  static constexpr const char* kPath = "WorldMap/WorldResInfoWin";
  void InitialData(const TiledResEntry& rescard);
  void AttackRes() { Deploy(combat_type_worldres); }
  void DetectRes();
  static void SureDetectRes(MapPlace tile);

  Field<Sprite> site_picture, production_icon;
  BOOST_DESCRIBE_CLASS(WorldResInfoWin, (SiteWin),
                       (AttackRes, DetectRes, site_picture, production_icon), (), ())

 private:
  bool ShowAsOnMap(int32_t x, int32_t y) override;

  TiledResEntry now_entry;
};

class WorldCrystalMineInfoWin : public SiteWin {
 public:
  static constexpr const char* kPath = "WorldMap/WorldCrystalMineInfoWin";
  void InitialData(const TiledOtherEntry& crystal_card);
  void AttackMine() { Deploy(combat_type_diamond_ore); }
  void DetectRes();
  static void SureDetectRes(MapPlace tile);

  Field<Label> capacity_label;
  BOOST_DESCRIBE_CLASS(WorldCrystalMineInfoWin, (SiteWin), (AttackMine, DetectRes, capacity_label),
                       (), ())

 private:
  bool ShowAsOnMap(int32_t x, int32_t y) override;

  TiledOtherEntry now_entry;
};
