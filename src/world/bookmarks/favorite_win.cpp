#include "world/bookmarks/favorite_win.h"

#include "config/tips.h"
#include "shell/format/players.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/question.h"
#include "world/bookmarks/collect_pos_win.h"
#include "world/bookmarks/favorite_manager.h"

void FavoriteWin::InitialData() {
  const uint32_t type = ChosenMarkType(*res_tab, *friend_tab, *enemy_tab);
  const auto& marks = FavoriteManager::instance().FavoriteDataList;
  favorite_grid->Clear();
  for (size_t i = 0; i < marks.size(); i++)
    if (all_tab->on() || marks[i].nType3 == type)
      favorite_grid->Row<FavoriteItem>(FormatText("item{0:D2}", i)).InitialData(marks[i]);
  no_bookmarks->Show(favorite_grid->object().children().empty());
}

void FavoriteWin::ChangeTab() {
  InitialData();
  favorite_panel->ToStart();
}

void FavoriteItem::InitialData(const PositionMark& data) {
  now_data = data;
  if (data.nType3 == PositionMark::res) marck_icon->SetArt("res_active");
  if (data.nType3 == PositionMark::friend_) marck_icon->SetArt("friend_active");
  if (data.nType3 == PositionMark::enemy) marck_icon->SetArt("enemy_active");
  name_label->SetText(Written(data.szName5));
  pos_label->SetText(FormatText("[{0},{1}]", data.nPosX1, data.nPosY2));
}

void FavoriteItem::Locate() {
  SceneManager::instance().OpenGlobalMapLocation(now_data.nPosX1, now_data.nPosY2);
}

void FavoriteItem::ShowInfo() { OpenWindow<CollectPosWin>().InitialModifyData(now_data); }

void FavoriteItem::DeletePos() {
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_DELETE_POS),
                                       [mark = now_data] { SureDeletePos(mark); });
}

void FavoriteItem::SureDeletePos(const PositionMark& mark) {
  FavoriteManager::instance().DeletePosData(mark);
}
