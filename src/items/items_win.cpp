#include "items/items_win.h"

#include "config/tips.h"
#include "protocol/items.h"

void ItemsWin::OpenWindow() { ::OpenWindow<ItemsWin>().ChangeTab(); }

void ItemsWin::ShowMaterialPanel() {
  ItemsWin& window = ::OpenWindow<ItemsWin>();
  window.shop_tab->SetSilently(true);
  window.item_tab->SelectSilently(ItemCategory::MATERIALS);
  window.ChangeTab();
}

void ItemsWin::Start() { SetTitle(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::ITEMS_TITLE)); }

ItemShelf* ItemsWin::OpenShelf() {
  if (props_tab->on()) return &*props_panel;
  return shop_tab->on() ? &*shop_panel : nullptr;
}

void ItemsWin::ChangeTab() {
  ItemShelf* const shelf = OpenShelf();
  item_tab->object().Show(shelf != nullptr);
  shelf ? shelf->ChangePanel(item_tab->selected()) : equip_panel->ChangePanel();
}

void ItemsWin::InitialData() {
  ItemShelf* const shelf = OpenShelf();
  shelf ? shelf->RefreshData() : equip_panel->RefreshData();
}
