#include "modes/dragon_target_win.h"

#include "config/count_text.h"
#include "shell/scene/scene_manager.h"
#include "world/tile_cache.h"

void DragonTargetWin::Refresh() {
  MapTargetWin::Refresh();
  auto& map = TiledStorgeCacheData::instance();
  const auto x = static_cast<int32_t>(target_.x), y = static_cast<int32_t>(target_.y);
  if (map.IsLoaded(x, y) && !map.GetOtherTile(x, y)) DismissPanel();
}

void ShowShare(Label& label, ProgressBar& bar, uint32_t part, uint32_t whole) {
  label.SetText(FormatText("{0}/{1}", PelmCmn::GetNumStr(part), PelmCmn::GetNumStr(whole)));
  bar.Set(whole == 0 ? 0 : static_cast<float>(part) / static_cast<float>(whole));
}

void ShowDragonOnMap(uint32_t x, uint32_t y) {
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();  // the dragon may have landed only recently
  SceneManager::instance().OpenGlobalMapLocation(x, y);
}
