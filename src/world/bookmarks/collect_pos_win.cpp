#include "world/bookmarks/collect_pos_win.h"

#include "config/tips.h"
#include "net/codec.h"
#include "net/text.h"
#include "shell/windows/notices.h"
#include "world/bookmarks/favorite_manager.h"

uint32_t ChosenMarkType(const Tab& res_tab, const Tab& friend_tab, const Tab& enemy_tab) {
  if (res_tab.on()) return PositionMark::res;
  if (friend_tab.on()) return PositionMark::friend_;
  if (enemy_tab.on()) return PositionMark::enemy;
  return 0;
}

void CollectPosWin::InitialData(uint32_t PosX, uint32_t PosY, const std::string& name) {
  now_collect_type = CollectType::SAVE;
  pos_x = PosX;
  pos_y = PosY;
  pos_label->SetText(FormatText("[{0},{1}]", PosX, PosY));
  name_input->SetText(name);
}

void CollectPosWin::InitialModifyData(const PositionMark& mark_data) {
  InitialData(mark_data.nPosX1, mark_data.nPosY2, DataConvert::BytesToStr(mark_data.szName5));
  now_collect_type = CollectType::MODIFY;
  if (mark_data.nType3 == PositionMark::res) res_tab->Set(true);
  if (mark_data.nType3 == PositionMark::friend_) friend_tab->Set(true);
  if (mark_data.nType3 == PositionMark::enemy) enemy_tab->Set(true);
}

void CollectPosWin::CollectPos() {
  FavoriteManager& bookmarks = FavoriteManager::instance();
  if (name_input->text().empty()) return WarnWithTip(MB_TEXT::NAME_IS_NULL);
  if (now_collect_type == CollectType::SAVE && bookmarks.CheckCollectPos(pos_x, pos_y))
    return WarnWithTip(MB_TEXT::FAVORITE_CONTAIN_POS);
  PositionMark mark{pos_x, pos_y, ChosenMarkType(*res_tab, *friend_tab, *enemy_tab)};
  DataConvert::SetArray(mark.nLength4, mark.szName5, name_input->text());
  bookmarks.CollectPos(mark);
}
