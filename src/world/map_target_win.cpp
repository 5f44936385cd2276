#include "world/map_target_win.h"

#include "config/tables/tables.h"
#include "config/tips.h"
#include "march/attacks.h"
#include "player/player_record.h"
#include "shell/scene/sound_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/question.h"
#include "world/bookmarks/collect_pos_win.h"
#include "world/bookmarks/favorite_manager.h"
#include "world/tile_cache.h"

void MapTargetWin::ShowTarget(uint32_t x, uint32_t y, std::string name, ShortMarch look) {
  target_ = {x, y};
  name_ = std::move(name);
  arrival_time_label->SetText(MarchTimeText(x, y, look));
  MapTargetWin::Refresh();
}

void MapTargetWin::Refresh() {
  collect_ok_btn->Show(FavoriteManager::instance().CheckCollectPos(target_.x, target_.y));
}

std::string MapTargetWin::TargetText() const { return FormatText("{0},{1}", target_.x, target_.y); }

void MapTargetWin::FavoritePos() {
  SoundManager::PlayClickSound();
  OpenWindow<CollectPosWin>().InitialData(target_.x, target_.y, name_);
}

void MapTargetWin::Attack(COMBAT_TYPE kind) {
  OpenMarchDeployment(kind, target_.x, target_.y, 0, [self = Ref(this)] {
    if (self) self->DismissPanel();
  });
}

void TileWin::Refresh() {
  const auto x = static_cast<int32_t>(target_.x), y = static_cast<int32_t>(target_.y);
  if (!ShowAsOnMap(x, y) && TiledStorgeCacheData::instance().IsLoaded(x, y)) DismissPanel();
}

void TileWin::FavoritePos() {
  MapTargetWin::FavoritePos();
  DismissPanel();
}

void TileWin::Deploy(COMBAT_TYPE kind, uint64_t account) {
  SoundManager::PlayClickSound();
  DismissPanel();
  OpenMarchDeployment(kind, target_.x, target_.y, account);
}

void TileWin::AskToScout(uint32_t gold, void (*send)(MapPlace tile)) {
  if (CommonData::player_online_info.Gold < gold) return WarnWithTip(MB_TEXT::GOLD_NOT_ENOUGH);
  PopConfirmWin::instance().ShowPopWin(PelmCmn::FormatTip(MB_TEXT::SURE_DETECT_TARGET, gold),
                                       [send, tile = target_] { send(tile); });
}

uint32_t TileWin::ScoutingPrice(uint32_t level) {
  const auto& prices = CommonMB::tables.DetectInfo_Map;
  const auto found = prices.find(level);
  return found == prices.end() ? 0 : found->second;
}
