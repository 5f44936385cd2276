#include "modes/dragon_target_win.h"

#include "config/count_text.h"
#include "shell/scene/scene_manager.h"
#include "world/tile_cache.h"

void ShowShare(Label& label, ProgressBar& bar, uint32_t part, uint32_t whole) {
  label.SetText(FormatText("{0}/{1}", PelmCmn::GetNumStr(part), PelmCmn::GetNumStr(whole)));
  bar.Set(whole == 0 ? 0 : static_cast<float>(part) / static_cast<float>(whole));
}

void ShowDragonOnMap(uint32_t x, uint32_t y) {
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();  // the dragon may have landed only recently
  SceneManager::instance().OpenGlobalMapLocation(x, y);
}
