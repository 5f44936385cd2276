#include "world/map/map_slot.h"

#include "config/tables/contest_tables.h"
#include "engine/draw/ahead.h"
#include "engine/platform/clock.h"
#include "player/player_record.h"
#include "shell/format/icons.h"
#include "shell/scene/sound_manager.h"
#include "world/map/map_panel.h"
#include "world/map_taps.h"
#include "world/site_rules.h"
#include "world/tile_cache.h"

std::string MapGround::ArtOf(int32_t number) { return "Tiled/" + std::to_string(number); }

Vec MapGround::Covered() {
  const float pixels = engine::PixelsPerUnit();
  const float side = std::ceil(TiledStorge::spacing * pixels - .01f) / pixels;
  return {side, side};
}

void MapGround::Draw(engine::Painter& painter) {
  constexpr Vec kOffTheHalf{.03f, .03f};  // an edge on half a pixel could be rounded either way
  painter.Picture(art(), {kOffTheHalf, Covered()});
}

void TiledStorgeSlot::Created() { object().Add<TiledDragPanelContents>(); }

void TiledStorgeSlot::SetCScene(TiledStorge& obj) { mCScene = obj; }

void TiledStorgeSlot::SetTile(int32_t x, int32_t y) {
  if (x == mapCoordX && y == mapCoordY) return;
  mapCoordX = x;
  mapCoordY = y;
  hasChanged = moved_ = true;
}

bool TiledStorgeSlot::IsHome() const {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  return std::cmp_equal(mapCoordX, player.PosX) && std::cmp_equal(mapCoordY, player.PosY);
}

void TiledStorgeSlot::Tap() {
  LateUpdate();  // the answer may have come in this very frame
  SoundManager::PlayClickSound();
  if (mCScene) mCScene->SetFocus1(mapCoordX, mapCoordY);
  TiledStorgeCacheData::instance().GPSFocus(*this);
  OpenTile(mapCoordX, mapCoordY, stands_);
  if (auto* const map = object().Above<TiledDraggablePanel>()) map->MakeRoom(object());
}

// ---- drawing

void TiledStorgeSlot::idBackground(int32_t value) {
  tile_bg->SetArt(MapGround::ArtOf(std::max(value, 0)));
}

void TiledStorgeSlot::LateUpdate() {
  if (!hasChanged) return;
  TiledStorgeCacheData& cache = TiledStorgeCacheData::instance();
  Stop("ProtectCooldown");
  cache.GPSDisbandFocus(*this);
  if (IsHome()) TiledStorgeCacheData::GPSMySlot1(*this);
  if (std::exchange(moved_, false)) {
    Clear();
    waiting_ = false;
    idBackground(mapCoordX % 10 + mapCoordY % 10 * 10);
    on_tile->SetDepth(-.01f - static_cast<float>(mapCoordY) * 1e-5f);  // lower rows are nearer
  }
  if (cache.GetTileStatus(mapCoordX, mapCoordY) == TiledCacheUnit::UnitStatus::Loading)
    return Await();

  hasChanged = false;
  const float seen = bare() ? 0 : on_tile->alpha();
  const bool waited = std::exchange(waiting_, false);
  Clear();
  stands_ = cache.EntryAt(mapCoordX, mapCoordY);
  if (bare()) return;
  ShowEntry();
  on_tile->Show();
  on_tile->SetAlpha(waited ? seen : 1);
  engine::BeginFade(*on_tile, 1, .2f);
}

// Called while the tile's block is being loaded. If something stood here, the block was dropped by
// the cache, and is usually loaded again before anyone notices. So the picture fades slowly, and a
// tap still opens its window.
void TiledStorgeSlot::Await() {
  if (std::exchange(waiting_, true) || bare()) return;
  engine::BeginFade(*on_tile, 0, .4f, engine::Ease::kIn);
}

void TiledStorgeSlot::Clear() {
  if (bare()) return;
  stands_ = {};
  engine::TweenOf(*on_tile, Tween::Kind::kAlpha).Switch(false);
  on_tile->Hide();
  for (const auto& part : on_tile->children()) part->Hide();
  cityname_label->SetText("");
  level_label->SetText("");
}

void TiledStorgeSlot::ShowEntry() {
  if (const auto* const city = std::get_if<TiledCityEntry>(&stands_))
    ShowCity(*city);
  else if (const auto* const site = std::get_if<TiledResEntry>(&stands_))
    ShowSite(SitePicture(site->nType), site->nLevel, site->Occupy == 1);
  else if (const auto* const other = std::get_if<TiledOtherEntry>(&stands_))
    ShowOther(*other);
}

void TiledStorgeSlot::ShowCity(const TiledCityEntry& city) {
  ShowPicture("cityCard/0");
  cityProtect->object().Show(city.bProtect != 0);
  fire_anim->object().Show(city.Siege == 1);
  cityname_label->SetText(engine::EscapeMarkup(city.CharName));
  name_bg->object().SetSize({std::max(60.f, std::ceil(cityname_label->PrintedSize().x) + 12), 20});
  name_bg->object().Show(!city.CharName.empty());
}

void TiledStorgeSlot::ShowOther(const TiledOtherEntry& other) {
  switch (other.nType) {
    case ExtTileUnit::type_cup_war_city:
      return ShowPicture(
          PelmCmn::GetHolyCityIcon(PelmCmn::GetHolyCityInfo(other.nExtData1).CityType));
    case ExtTileUnit::type_diamond_ore:
      return ShowSite(PelmCmn::GetCrystalMineIcon(), other.nExtData1, other.nExtData2 == 1);
    case ExtTileUnit::type_world_boss:
      return dragon->Show();
    case ExtTileUnit::type_world_summon_dragon:
      return ShowPicture("ruins");
  }
}

void TiledStorgeSlot::ShowPicture(const std::string& art) {
  city_img->SetArt(art);
  city_img->object().Show();
}

void TiledStorgeSlot::ShowSite(const std::string& art, uint32_t level, bool own) {
  if (art.empty()) return;
  ShowPicture(art);
  level_sprite->object().Show();
  level_label->SetText(std::to_string(level));
  occupy_sprite->object().Show(own);
}

// ---- the shield

void TiledStorgeSlot::Begin(int64_t endTimeSec) {
  Stop("ProtectCooldown");
  Run("ProtectCooldown", ProtectCooldown(endTimeSec));
}

Routine TiledStorgeSlot::ProtectCooldown(int64_t endTimeSec) {
  cityProtect->object().Show();
  for (int64_t left = endTimeSec - engine::UnixNow(); left > 0; co_await Wait(1))
    left = endTimeSec - engine::UnixNow();
  cityProtect->object().Hide();
  if (TiledCityEntry* const city = TiledStorgeCacheData::instance().GetCity(mapCoordX, mapCoordY))
    city->bProtect = 0;
}
