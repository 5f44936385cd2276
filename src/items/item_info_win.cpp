#include "items/item_info_win.h"

#include "config/labels.h"

ItemInfoWin& ItemInfoWin::OpenWindow() {
  auto& tooltip = OpenPopUp<ItemInfoWin>();
  tooltip.Appear();
  return tooltip;
}

void ItemInfoWin::InitialData(uint32_t excel_id) {
  const ItemInfo item = PelmCmn::GetItemDetailByID(excel_id);
  item_icon->SetArt(item.IconName);
  name_label->SetText(item.Name);
  desc_label->SetText(item.ItemDesc);
}
