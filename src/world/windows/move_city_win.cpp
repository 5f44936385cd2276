#include "world/windows/move_city_win.h"

#include "config/tips.h"
#include "items/items_manager.h"
#include "protocol/enums.h"
#include "shell/parts/spend.h"
#include "shell/windows/question.h"
#include "world/windows/world_map_locate.h"

using ItemExcelID::LOCATE_MOVE_CITY;

MoveCityWin& MoveCityWin::OpenWindow() {
  MoveCityWin& window = ::OpenWindow<MoveCityWin>();
  window.DimBehind(true);  // it may have been open beside the map
  window.InitialLocateMoveData();
  return window;
}

void MoveCityWin::InitialLocateMoveData() {
  const ItemInfo& item = PelmCmn::GetItemInfo(LOCATE_MOVE_CITY);
  title_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::LOCATE_MOVE_TITLE));
  item_icon->SetArt(item.IconName);
  item_name_label->SetText(item.Name);
  item_desc_label->SetText(item.ItemDesc);
  const uint32_t owned = ItemsManager::instance().GetItem(LOCATE_MOVE_CITY).nNum2;
  have_num_label->SetText(PelmCmn::FormatTip(MB_TEXT::HAVE_NUMBER,
                                             owned == 0 ? "[ff0000]0[-]" : std::to_string(owned)));
  need_num_label->SetText(PelmCmn::FormatTip(MB_TEXT::NEED_NUM, 1));
  use_btn->Show(owned > 0);
  buy_use_btn->Show(owned == 0);
  if (owned == 0) price_label->SetText(std::to_string(PelmCmn::GetShopInfo(item.ExcelID).Price));
}

void MoveCityWin::DimBehind(bool dims) {
  if (auto* const frame = object().Get<engine::WindowFrame>()) frame->dims = dims;
}

void MoveCityWin::ShowTarget(int32_t x, int32_t y) {
  DimBehind(false);
  xPosCol->SetText(std::to_string(x));
  yPosCol->SetText(std::to_string(y));
}

void MoveCityWin::MoveCity() {
  PopConfirmWin::instance().ShowPopWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_MOVE_CITY),
                                       [self = Ref(this)] {
                                         if (self) self->SureMoveCity();
                                       });
}

void MoveCityWin::SureMoveCity() {
  if (const auto to = TypedTile(*xPosCol, *yPosCol))
    ItemsManager::instance().UseLocateMoveItem(LOCATE_MOVE_CITY, to->PosX, to->PosY, false);
}

void MoveCityWin::BuyUseItem() {
  AskAndSpend(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_MOVE_CITY),
              PelmCmn::GetShopInfo(LOCATE_MOVE_CITY).Price, [self = Ref(this)] {
                if (self) self->SureBuyUseMoveCity();
              });
}

void MoveCityWin::SureBuyUseMoveCity() {
  if (const auto to = TypedTile(*xPosCol, *yPosCol))
    ItemsManager::instance().UseLocateMoveItem(LOCATE_MOVE_CITY, to->PosX, to->PosY, true);
}
