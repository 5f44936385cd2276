#include "items/equipment/equip_panel.h"

#include "items/equipment/aircraft_carrier_win.h"
#include "items/equipment/equip_properties.h"
#include "items/items_manager.h"
#include "shell/parts/rows.h"
#include "shell/parts/stars.h"
#include "shell/scene/sound_manager.h"

void EquipPanel::ChangePanel() {
  RefreshData();
  equip_scroll->ToStart();
}

void EquipPanel::RefreshData() {
  auto pieces = ItemsManager::instance().GetEquipForSlot(std::max(slot_tab->selected(), 0));
  empty_label->Show(pieces.empty());
  if (pieces == shown_) return;  // hundreds of rows, and few messages are about them
  FillRows<EquipItem>(*equip_grid, shown_ = std::move(pieces));
}

void EquipItem::InitialData(const EquipUnit& unit) {
  now_unit = unit;
  const EquipInfo& row = PelmCmn::GetEquipInfo(unit.nExcelID2, unit.nLevel3);
  item_icon->SetArt(PelmCmn::GetEquipDesc(unit.nExcelID2).IconName);
  title_label->SetText(row.Name);
  level_label->SetText(FormatText("Lv.{0}", unit.nLevel3));
  ShowProperties(*property_obj, row);
}

void EquipItem::OpenEquipInfoWin() { OpenWindow<EquipInfoWin>().InitialData(now_unit); }

void EquipInfoWin::InitialData(const EquipUnit& unit) {
  equip_id_ = unit.nEquipID1;
  const EquipInfo& row = PelmCmn::GetEquipInfo(unit.nExcelID2, unit.nLevel3);
  const EquipDescInfo& looks = PelmCmn::GetEquipDesc(unit.nExcelID2);
  const uint32_t needed = PelmCmn::GetEquipInfo(unit.nExcelID2, unit.nLevel3 + 1).Exp;
  equip_icon->SetArt(looks.IconName);
  name_label->SetText(FormatText("{0}(Lv{1})", row.Name, unit.nLevel3));
  desc_label->SetText(looks.Desc);
  exp_label->SetText(needed ? FormatText("{0}/{1}", unit.nExp4, needed) : "");
  exp_slider->Set(needed ? static_cast<float>(unit.nExp4) / static_cast<float>(needed) : 1);
  PelmCmn::ShowEquipStar(*star_obj, static_cast<int32_t>(row.Quality));
  ShowProperties(*property_obj, row);
}

void EquipInfoWin::Refresh() {
  if (!ItemsManager::instance().EquipMap.contains(equip_id_)) DismissPanel();
}

void EquipInfoWin::SynthEquip() {
  SoundManager::PlayClickSound();
  AircraftCarrierWin::OpenWindow();
  DismissPanel();
}
