#include "items/workshop/workshop_win.h"

#include "city/building_manager.h"
#include "config/player_facts.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "items/item_card.h"
#include "items/workshop/making_item.h"
#include "shell/parts/rows.h"
#include "shell/parts/stars.h"

void WorkshopWin::OpenAt(Page page) {
  BuildingManager::instance().OpenWorkShopWin();
  if (auto* const window = engine::FindFirst<WorkshopWin>()) window->ShowPage(page);
}

void WorkshopWin::InitialData(const BuildingStateInfo& unit) {
  BuildingWindow::InitialData(unit);
  RedrawPage();
}

void WorkshopWin::RefreshData() {
  RedrawPage();
  making_panel->ToStart();
}

void WorkshopWin::RedrawPage() {
  if (tab_obj->selected() == PROPS_TAB) ListItems();
  if (tab_obj->selected() == EQUIP_TAB) ListEquipment();
  if (tab_obj->selected() == MAKING_TAB) ListOrders();
  if (make_props_panel->object().shown()) make_props_panel->Refresh();
  if (make_equip_panel->object().shown()) make_equip_panel->Refresh();
}

void WorkshopWin::ShowMakingPanel() { ShowPage(MAKING_TAB); }

void WorkshopWin::ShowPage(Page page) {
  tab_obj->SelectSilently(page);
  CloseMakePropsWin();
}

void WorkshopWin::CloseMakePropsWin() {
  ShowOrderPanel(nullptr);
  RefreshData();
}

void WorkshopWin::ShowOrderPanel(const OrderPanel* shown) {
  pages->Show(!shown);
  for (OrderPanel* panel : std::array<OrderPanel*, 2>{&*make_props_panel, &*make_equip_panel}) {
    panel->object().Show(panel == shown);
    if (auto* const opening = panel->object().Get<Tween>()) {
      panel == shown ? opening->PlayForward() : opening->Reset();
    }
  }
}

void WorkshopWin::ListItems() {
  props_grid->Clear();
  const WorkShopCrystalItem& gems = CommonMB::tables.WorkShopCrystalItem_Info;
  if (gems.CrystalID != 0) NextRow<PropsItem>(*props_grid).InitialCrystalData(gems);
  for (const WorkShopItem& item : CommonMB::tables.WorkShopItem_List) {
    if (item.ExcelID != 0) NextRow<PropsItem>(*props_grid).InitialItemData(item);
  }
}

void WorkshopWin::ListEquipment() {
  constexpr uint32_t kDefaultTopStars = 8;
  const uint32_t of_server = PelmCmn::GetServerControl(GAME_FEATURE::EQUIP).Value;
  equip_grid->Clear();
  for (const auto& [star, recipes] : WorkshopManager::instance().EquipSortMap) {
    if (star == 0 || star > (of_server != 0 ? of_server : kDefaultTopStars)) continue;
    NextRow<PropsItem>(*equip_grid).InitialEquipData(star, recipes);
  }
}

void WorkshopWin::ListOrders() {
  const WorkshopManager& workshop = WorkshopManager::instance();
  const auto row = [this]() -> MakingItem& { return NextRow<MakingItem>(*making_grid); };
  making_grid->Clear();
  if (workshop.MakingEquipsEvent.event != 0) row().InitialEquipData(workshop.MakingEquipsEvent);
  if (workshop.MakingGemEvent.event != 0) row().InitialGemData(workshop.MakingGemEvent);
  for (const auto& [event, order] : workshop.MakingPropsMap) row().InitialMakeData(order);
  for (const auto& [id, order] : workshop.MakingWaitPropsMap) row().InitialWaitMakeData(order);
  no_orders_obj->Show(making_grid->object().children().empty());
}

// ---- the recipes

void PropsItem::InitialItemData(const WorkShopItem& item) {
  now_item_info = item;
  ShowProduct(PelmCmn::GetItemInfo(item.ExcelID), player_facts.item(item.ExcelID));
}

void PropsItem::InitialCrystalData(const WorkShopCrystalItem& crystal) {
  now_crystal_info = crystal;
  ShowProduct(GemProduct(), player_facts.diamonds());
}

void PropsItem::ShowProduct(const ItemInfo& product, uint32_t owned) {
  props_icon->SetArt(product.IconName);
  props_name->SetText(product.Name);
  props_desc->SetText(product.ItemDesc);
  props_num->SetText(OwnedText(owned));
}

void PropsItem::InitialEquipData(uint32_t star, const std::vector<EquipMakeInfo>& recipes) {
  now_equip_list = recipes;
  const EquipMakeInfo& first = recipes.front();
  props_icon->SetArt(first.IconName);
  PelmCmn::ShowEquipStar(*star_obj, static_cast<int32_t>(star));
  if (BuildingManager::WorkShopLevel < first.WorkShopLevel) {
    props_desc->SetText(PelmCmn::FormatTip(MB_TEXT::WORK_SHOP_LEVEL_LIMIT, first.WorkShopLevel));
    props_desc->SetColor("red");
  } else {
    equip_desc->SetText(
        PelmCmn::FormatTip(MB_TEXT::CAN_MANUFACTURE_EQUIP, static_cast<float>(star) * .5f));
  }
}

void PropsItem::OpenOrderPanel() {
  auto* const window = object().Above<WorkshopWin>();
  if (!window) return;
  if (!now_equip_list.empty()) {
    window->ShowOrderPanel(&*window->make_equip_panel);
    return window->make_equip_panel->RevealPanel(now_equip_list);
  }
  MakePropsPanel& panel = *window->make_props_panel;
  window->ShowOrderPanel(&panel);
  now_item_info.ExcelID != 0 ? panel.RevealPanel(now_item_info)
                             : panel.RevealPanel(now_crystal_info);
}
