#include "items/equipment/aircraft_carrier_win.h"

#include "config/combat_rules.h"
#include "config/numbers.h"
#include "config/text_format.h"
#include "items/equip_manager.h"
#include "login/settings/setting_win.h"
#include "player/player_info_manager.h"
#include "quests/guide/newbie_quest_manager.h"

void AircraftCarrierWin::OpenWindow() {
  NewbieQuestManager::HidePromptArrow(BuildingSort::AirCraftCarrier);
  ::OpenWindow<AircraftCarrierWin>().CloseEquipPanel();
  PlayerInfoManager::instance().equip_prompt->Hide();
  PlayerInfoManager::instance().show_equip_warn = true;
}

void AircraftCarrierWin::InitialData() { ShowSlot(open_synth_equip_panel ? open_slot_ : 0); }

void AircraftCarrierWin::InitialEquipAdd() {
  uint32_t property = PropertyType::ATK;
  for (const auto& label :
       {atk_label, def_label, crit_label, resist_label, avoid_label, accurate_label}) {
    const auto percent = RoundToEven<int32_t>(PelmCmn::CalcEquipAdd(property++) * 100);
    label->SetText(FormatText("+{0}%", percent));
    label->SetColor(percent > 0 ? "green" : "pale");
  }
}

void AircraftCarrierWin::ShowSlot(uint32_t slot) {
  open_slot_ = slot;
  property_panel->Show(slot == 0);
  Object& panel = operate_equip_panel->object();
  panel.Show(slot != 0);
  if (auto* const opening = panel.Get<Tween>()) slot ? opening->PlayForward() : opening->Reset();
  operate_equip_panel->StartAnew();
  Refresh();
}

void AircraftCarrierWin::Refresh() {
  uint32_t each = 0;
  for (const auto& row : {equip_plane, equip_radar, equip_fire_control, equip_reactor}) {
    ++each;
    row->InitialData(each, each == open_slot_);
  }
  InitialEquipAdd();
  if (open_slot_ == 0) return;
  const auto offer =
      operate_equip_panel->InitialData(EquipManager::instance().GetEquipBySlot(open_slot_));
  if (offer == OperateEquipPanel::FUSE) open_synth_equip_panel = true;
}

void AircraftCarrierWin::OpenSlot(uint32_t slot) {
  ShowSlot(slot);
  if (operate_equip_panel->operate_btn->object().Visible())
    NewbieQuestManager::GuideCharEquipBtn();
  else
    NewbieQuestManager::GuideCharSelectEquip();
}

void AircraftCarrierWin::CloseEquipPanel() {
  open_synth_equip_panel = false;
  InitialData();
  NewbieQuestManager::GuideCharSelectEquip();
}

void AircraftCarrierWin::OpenHelpWin() { SettingWin::OpenHelp(SettingWin::OpenAircraftCarrier); }

void AircraftCarrierWin::DismissPanel() {
  Window::DismissPanel();
  NewbieQuestManager::HideUIPromptArrow();
}

void HeroEquipItem::InitialData(uint32_t slot, bool chosen) {
  static const EquipDescInfo kEmpty[] = {{.Name = "No spotter", .IconName = "awacs0"},
                                         {.Name = "No radar", .IconName = "radar0"},
                                         {.Name = "No gunsight", .IconName = "firecontrol0"},
                                         {.Name = "No reactor", .IconName = "reactor0"}};
  slot_id = slot;
  const CharEquip piece = EquipManager::instance().GetEquipBySlot(slot);
  const bool worn = piece.nExcelID3 != 0;
  const EquipDescInfo& looks = worn ? PelmCmn::GetEquipDesc(piece.nExcelID3) : kEmpty[slot - 1];
  icon->SetArt(looks.IconName);
  name_label->SetText(looks.Name);
  name_label->SetColor(worn ? "cream" : "pale");
  max_icon->Show(worn && PelmCmn::GetEquipInfo(piece.nExcelID3, piece.nLevel4 + 1).ExcelID == 0);
  prompt_icon->Show(EquipManager::instance().CheckUpgradOrSynth(piece));
  if (auto* const plate = object().Get<Sprite>()) plate->SetArt(chosen ? "row_on" : "row");
}

void HeroEquipItem::OpenMyEquipInfo() {
  if (auto* const window = object().Above<AircraftCarrierWin>()) window->OpenSlot(slot_id);
}
