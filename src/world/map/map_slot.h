// One tile of the map on the screen: its ground and what stands on it.
#pragma once
#include <cstdint>

#include "shell/engine_names.h"
#include "world/tile_entries.h"

class TiledStorge;

// A piece of ground that joins its neighbours without gaps at any window size.
class MapGround : public ScenePicture {
 public:
  static std::string ArtOf(int32_t number);
  // The size of a tile, rounded up to whole pixels, so that a picture drawn once fits everywhere on
  // the screen.
  static Vec Covered();
  void Draw(engine::Painter& painter) override;
  BOOST_DESCRIBE_CLASS(MapGround, (), (), (), ())
};

class TiledStorgeSlot : public Component {
 public:
  int32_t mapX() const { return mapCoordX; }
  int32_t mapY() const { return mapCoordY; }
  bool IsHome() const;  // whether it shows the player's city
  void SetTile(int32_t x, int32_t y);
  void SetCScene(TiledStorge& obj);
  void ResetItem() { hasChanged = true; }  // it is redrawn at the frame's end

  void idBackground(int32_t value);  // which piece of ground it shows
  void Begin(int64_t endTimeSec);    // shows the shield until then

  void Created() override;
  void LateUpdate() override;
  void Tap() override;
  bool Quick() const override { return false; }  // between hasty taps, the map may have moved

  Field<Sprite> tile_bg, city_img, name_bg, level_sprite, occupy_sprite;
  Field<Label> cityname_label, level_label;
  Field<engine::AnimatedSprite> cityProtect, fire_anim;
  Field<Object> dragon, on_tile;
  BOOST_DESCRIBE_CLASS(TiledStorgeSlot, (),
                       (Begin, tile_bg, city_img, name_bg, level_sprite, occupy_sprite,
                        cityname_label, level_label, cityProtect, fire_anim, dragon, on_tile),
                       (), ())

 private:
  bool bare() const { return std::holds_alternative<std::monostate>(stands_); }
  void Clear();
  void Await();
  void ShowEntry();
  void ShowCity(const TiledCityEntry& city);
  void ShowOther(const TiledOtherEntry& other);
  void ShowPicture(const std::string& art);
  void ShowSite(const std::string& art, uint32_t level, bool own);
  Routine ProtectCooldown(int64_t endTimeSec);

  int32_t mapCoordX = -1, mapCoordY = -1;
  bool hasChanged = false;
  bool moved_ = false;    // what it shows belongs to another tile
  bool waiting_ = false;  // for the tile's block to arrive
  TileEntry stands_;      // what stands on the tile, as last seen
  Ref<TiledStorge> mCScene;
};
