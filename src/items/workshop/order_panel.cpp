#include "items/workshop/order_panel.h"

#include <algorithm>

#include "city/building_manager.h"
#include "config/labels.h"
#include "config/player_facts.h"
#include "config/tables/city_tables.h"
#include "config/tips.h"
#include "items/equipment/equip_properties.h"
#include "items/item_card.h"
#include "items/items_manager.h"
#include "items/workshop/equip_material_help_win.h"
#include "items/workshop/making_item.h"
#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/parts/buttons.h"
#include "shell/parts/rows.h"
#include "shell/windows/notices.h"

using CommonData::player_online_info;

float OrderPanel::WorkshopBonus() {
  return PelmCmn::GetWorkshopInfo(BuildingManager::WorkShopLevel).Acc;
}

void OrderPanel::Offer(uint32_t most, bool allowed) {
  const uint32_t least = most == 0 ? 1 : 0;
  num_chooser->on_change = [this](uint32_t count) { RefreshResourceUI(count); };
  num_chooser->SetRange(least, most);
  EnableButton(*make_btn, allowed && most != 0);
  RefreshResourceUI(num_chooser->count());
}

void OrderPanel::ReqMakeProps() {
  if (num_chooser->count() != 0) return Order(num_chooser->count());
  WarnWithTip(MB_TEXT::MAKE_ITEM_NUM_IS_NULL);
}

// ---- items and diamonds

void MakePropsPanel::RevealPanel(const WorkShopItem& recipe) {
  now_info = recipe;
  now_crystal_info = {};
  Refresh();
  num_chooser->Set(0);
}

void MakePropsPanel::RevealPanel(const WorkShopCrystalItem& recipe) {
  now_info = {};
  now_crystal_info = recipe;
  Refresh();
  num_chooser->Set(0);
}

void MakePropsPanel::Refresh() {
  if (makes_gems()) {
    const WorkShopCrystalItem& recipe = now_crystal_info;
    ShowProduct(GemProduct(), player_online_info.Diamond);
    Offer(Affordable(player_facts.item(recipe.CrystalID), recipe.CrystalNum), true);
  } else {
    ShowProduct(PelmCmn::GetItemInfo(now_info.ExcelID), player_facts.item(now_info.ExcelID));
    Offer(std::min(Affordable(player_online_info.Gold, now_info.Gold),
                   Affordable(PelmCmn::GetMedalNum(), now_info.Medal)),
          true);
  }
}

void MakePropsPanel::ShowProduct(const ItemInfo& product, uint32_t owned) {
  props_icon->SetArt(product.IconName);
  props_name->SetText(product.Name);
  props_desc->SetText(product.ItemDesc);
  have_props_label->SetText(OwnedText(owned));
  gold_obj->object().Show(!makes_gems());
  medal_obj->object().Show(!makes_gems());
  crystal_obj->object().Show(makes_gems());
  gold_obj->SetKind("goldicon", PelmCmn::GetResName(RESOURCE_TYPE::GOLD));
  medal_obj->SetKind("medal", PelmCmn::GetItemInfo(ItemExcelID::MEDAL).Name);
  const ItemInfo& crystal = PelmCmn::GetItemInfo(ItemExcelID::CRYSTAL);
  crystal_obj->SetKind(crystal.IconName, crystal.Name);
}

void MakePropsPanel::RefreshResourceUI(uint32_t count) {
  gold_obj->ShowCount(player_online_info.Gold, now_info.Gold, count);
  medal_obj->ShowCount(PelmCmn::GetMedalNum(), now_info.Medal, count);
  crystal_obj->ShowCount(player_facts.item(ItemExcelID::CRYSTAL), now_crystal_info.CrystalNum,
                         count);
  make_time_label->SetText(PelmCmn::GetTimeStrFromSec(
      makes_gems() ? WorkshopSeconds(now_crystal_info.MakeTime, count, WorkshopBonus())
                   : WorkshopSeconds(now_info.MakeTime, count, 0)));
}

void MakePropsPanel::Order(uint32_t count) {
  WorkshopManager& workshop = WorkshopManager::instance();
  makes_gems() ? workshop.ReqMakeGem(count) : workshop.ReqMakeProps(now_info.ExcelID, count);
}

// ---- equipment

void MakeEquipPanel::RevealPanel(std::vector<EquipMakeInfo> recipes) {
  std::ranges::sort(recipes, {}, &EquipMakeInfo::ExcelID);
  FillRows<MakeEquipItem>(*equip_root, recipes);
  iron_row->SetKind("oreicon", PelmCmn::GetResName(RESOURCE_TYPE::IRON));
  silicon_row->SetKind("siliconicon", PelmCmn::GetResName(RESOURCE_TYPE::SILICON));
  gold_row->SetKind("goldicon", PelmCmn::GetResName(RESOURCE_TYPE::GOLD));
  medal_row->SetKind("medal", PelmCmn::GetItemInfo(ItemExcelID::MEDAL).Name);
  if (recipes.empty()) return;
  level_of_group_ = recipes.front().WorkShopLevel;
  equip_root->object().Child<CheckBox>("item00")->SetSilently(true);
  SelectEquip(recipes.front());
}

void MakeEquipPanel::SelectEquip(const EquipMakeInfo& recipe) {
  now_equip_info = recipe;
  materials_ = MaterialsOf(recipe);
  ShowProperties(*property_obj, PelmCmn::GetEquipInfo(recipe.ExcelID, 1));
  Refresh();
  num_chooser->Set(0);
}

void MakeEquipPanel::Refresh() {
  for (const auto& row : equip_root->object().children()) row->Get<MakeEquipItem>()->Refresh();
  const bool allowed = BuildingManager::WorkShopLevel >= level_of_group_;
  level_limit_label->SetText(
      allowed ? "" : PelmCmn::FormatTip(MB_TEXT::WORK_SHOP_LEVEL_LIMIT, level_of_group_));
  Offer(GetMaxMakeNum(), allowed);
}

// The oil in the recipe is ignored.
uint32_t MakeEquipPanel::GetMaxMakeNum() const {
  if (materials_.others.empty()) return 0;
  uint32_t most = std::min({Affordable(PelmCmn::GetMedalNum(), materials_.medals),
                            Affordable(player_online_info.Gold, now_equip_info.Gold),
                            Affordable(player_online_info.Iron, now_equip_info.Iron),
                            Affordable(player_online_info.Silicon, now_equip_info.Silicon)});
  for (const auto [item, each] : materials_.others) {
    most = std::min(most, Affordable(player_facts.item(item), each));
  }
  return most;
}

// `count` is 1 or a number that the player can pay for, so no product overflows.
void MakeEquipPanel::RefreshResourceUI(uint32_t count) {
  iron_row->Show(player_online_info.Iron, count * now_equip_info.Iron);
  silicon_row->Show(player_online_info.Silicon, count * now_equip_info.Silicon);
  gold_row->Show(player_online_info.Gold, count * now_equip_info.Gold);
  medal_row->Show(PelmCmn::GetMedalNum(), count * materials_.medals);
  // The medals needed are written in full; those owned are abbreviated.
  medal_row->need_label->SetText(std::to_string(count * materials_.medals));
  FillRows<CostRow>(*material_root, materials_.others, [count](CostRow& row, ItemUnit material) {
    const ItemInfo& item = PelmCmn::GetItemInfo(material.nExcelID1);
    row.SetKind(item.IconName, item.Name);
    row.ShowWhole(player_facts.item(material.nExcelID1), count * material.nNum2);
  });
  make_time_label->SetText(
      PelmCmn::GetTimeStrFromSec(WorkshopSeconds(now_equip_info.MakeTime, count, WorkshopBonus())));
}

void MakeEquipPanel::Order(uint32_t count) {
  WorkshopManager::instance().ReqMakeEquip(now_equip_info.ExcelID, count);
}

void MakeEquipPanel::ShowMaterialHelp() { OpenWindow<EquipMaterialHelpWin>(); }

void MakeEquipItem::InitialData(const EquipMakeInfo& recipe) {
  now_equip_info = recipe;
  const EquipDescInfo& looks = PelmCmn::GetEquipDesc(recipe.ExcelID);
  equip_icon->SetArt(looks.IconName);
  name_label->SetText(looks.Name);
  own_label->SetText(OwnedText(ItemsManager::instance().GetEquipNum(recipe.ExcelID)));
}

void MakeEquipItem::Select() {
  if (auto* const panel = object().Above<MakeEquipPanel>()) panel->SelectEquip(now_equip_info);
}
