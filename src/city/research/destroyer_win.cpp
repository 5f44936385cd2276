#include "city/research/destroyer_win.h"

#include "city/building_manager.h"
#include "city/research/destroyer_manager.h"
#include "city/speed_up/work_row.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "items/workshop/equip_material_help_win.h"
#include "login/settings/setting_win.h"
#include "shell/parts/rows.h"

DestroyerWin& DestroyerWin::OpenWindow() {
  DestroyerManager::instance().prompt_icon->Hide();
  return ::OpenWindow<DestroyerWin>();
}

void DestroyerWin::Created() {
  ShowResarchTechUI = false;  // still set if the last window was destroyed with its scene
}

void DestroyerWin::InitialData() {
  if (ShowResarchTechUI) return research_panel->RefreshData();
  tech_panel->Show();
  research_panel->Hide();
  ListTechnologies();
  ShowDestroyerTechData();
}

void DestroyerWin::ListTechnologies() {
  const DestroyerManager& fleet = DestroyerManager::instance();
  tech_grid->Clear();
  for (const auto& [event, research] : fleet.ResearchingSpecialTechMap) {
    NextRow<DestroyerTechItem>(*tech_grid).InitialResearchingData(research);
  }
  for (const auto& [id, desc] : CommonMB::tables.SpecialTechDesc_Map) {
    if (fleet.CheckTechResearching(id)) continue;
    NextRow<DestroyerTechItem>(*tech_grid).InitialTechData(desc);
  }
}

void DestroyerWin::ShowDestroyerTechData() {
  const auto show = [](uint32_t ship, Label& attack, Label& rate) {
    const SpecialTechInfo& level = DestroyerManager::instance().GetTopTechDetail(ship);
    attack.SetText(std::to_string(level.Attack));
    rate.SetText(FormatText("{0}%", level.Rate * 100));
  };
  show(kMissileShip, *missile_atk_label, *missile_rate_label);
  show(kArtilleryShip, *artillery_atk_label, *artillery_rate_label);
}

void DestroyerWin::HideTechListPanel() {
  ShowResarchTechUI = true;
  tech_panel->Hide();
}

void DestroyerWin::DismissPanel() {
  Window::DismissPanel();
  ShowResarchTechUI = false;
}

void DestroyerWin::ShowMaterialHelp() { ::OpenWindow<EquipMaterialHelpWin>(); }

void DestroyerWin::OpenHelpWin() { SettingWin::OpenHelp(SettingWin::OpenDestroyer); }

// ---- a row

void DestroyerTechItem::InitialTechData(const SpecialTechDesc& desc_info) {
  const DestroyerManager& fleet = DestroyerManager::instance();
  const uint32_t unlock_level = PelmCmn::GetSpecialTechInfoFromMb(desc_info.ID, 1).CastleLevel;
  now_info = fleet.NextLevel(desc_info.ID);
  ShowAtRest({desc_info.TechIcon, desc_info.Name, desc_info.SimpleDesc,
              fleet.GetTopTech(desc_info.ID).nLevel2},
             BuildingManager::CastleLevel < unlock_level
                 ? FormatText("Needs castle Lv.{0}", unlock_level)
                 : "",
             DestroyerManager::CheckStatus(now_info));
  top_level_obj->Show(now_info.TechLevel == 0);
}

void DestroyerTechItem::InitialResearchingData(const Running<MagicTimeEvent>& time_event) {
  const SpecialTechDesc& desc = PelmCmn::GetSpecialTechDescFromMb(time_event.nExcelID2);
  const uint64_t event = time_event.nEventID1;
  ShowOrdered({desc.TechIcon, desc.Name, desc.SimpleDesc, time_event.nLevel3},
              MB_TEXT::SURE_CANCEL_WORK, Runs(event, te_type_magic),
              [event] { DestroyerManager::instance().CancelResearchSpecialTech(event); });
  Countdown(time_event.end, time_event.nTotalTime5, event, te_type_magic);
}

void DestroyerTechItem::OpenResearchTechPanel() {
  auto* const window = object().Above<DestroyerWin>();
  if (window && !research) window->research_panel->RevealPanel(now_info);
}
