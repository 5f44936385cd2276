#include "city/research/university_win.h"

#include "city/building_manager.h"
#include "city/research/tech_item.h"
#include "city/research/technology_manager.h"
#include "config/tables/tables.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/parts/rows.h"

void UniversityWin::OpenAtTechnologies() {
  ShowTechPanel = true;
  BuildingManager::instance().OpenUniversityWin();
}

bool UniversityWin::CheckStatus(uint32_t tech_id) {
  const uint32_t level = TechnologyManager::instance().GetTopTech(tech_id).nLevel2;
  return TechItem::CheckStatus(PelmCmn::GetTechInfoFromMb(tech_id, level + 1));
}

void UniversityWin::Created() {
  ShowResarchTechUI = false;  // still set if the last window was destroyed with its scene
  NewbieQuestManager::HidePromptArrow(BuildingSort::UNIVERSITY);
  NewbieQuestManager::GuideTechTab();
}

void UniversityWin::InitialData(const BuildingStateInfo& unit) {
  if (std::exchange(ShowTechPanel, false)) tech_tab->SetSilently(true);
  BuildingWindow::InitialData(unit);
  if (!detail_tab->on()) RefreshData();
}

void UniversityWin::DismissPanel() {
  BuildingWindow::DismissPanel();
  NewbieQuestManager::HideUIPromptArrow();
  ShowResarchTechUI = false;
}

void UniversityWin::RefreshData() {
  if (detail_tab->on()) {
    ShowResarchTechUI = false;
    building_info_panel->InitialBuildingData(now_unit);
    NewbieQuestManager::GuideTechTab();
  } else if (tech_tab->on()) {
    ShowResarchTechUI ? research_panel->RefreshData() : ListTechnologies();
  }
}

void UniversityWin::ChangePanel() {
  RefreshData();
  if (tech_tab->on()) tech_scroll->ToStart();
}

void UniversityWin::HideTechListPanel() {
  ShowResarchTechUI = true;
  tab_obj->Hide();
  tech_panel->Hide();
}

// First what is under research, then what is queued, then everything else.
void UniversityWin::ListTechnologies() {
  tab_obj->Show();
  tech_panel->Show();
  research_panel->Hide();
  tech_grid->Clear();
  std::vector<uint32_t> at_rest;
  for (const auto& [id, desc] : CommonMB::tables.TechDesc_Map) at_rest.push_back(id);
  for (const auto& [event, research] : TechnologyManager::instance().ResearchingTechMap) {
    NextRow<TechItem>(*tech_grid).InitialResearchingData(research);
    std::erase(at_rest, research.nExcelID2);
  }
  for (const auto& [place, research] : TechnologyManager::instance().ResearchWaitTechMap) {
    NextRow<TechItem>(*tech_grid).InitialResearchWaitData(research);
    std::erase(at_rest, research.nExcelID2);
  }
  std::ranges::sort(at_rest, TechCompare{});
  for (const uint32_t id : at_rest) {
    NextRow<TechItem>(*tech_grid).InitialTechData(PelmCmn::GetTechDescFromMb(id));
  }
  NewbieQuestManager::GuideSelectTech();
}
