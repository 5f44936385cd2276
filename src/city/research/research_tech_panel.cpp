#include "city/research/research_tech_panel.h"

#include "city/building_manager.h"
#include "city/research/tech_item.h"
#include "city/research/technology_manager.h"
#include "city/research/university_win.h"
#include "config/research_time.h"
#include "config/tables/event_tables.h"
#include "quests/events/vevuru_zovivi_manager.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/format/format.h"
#include "shell/parts/buttons.h"

void ResearchTechPanel::Created() {
  ResearchPanel::Created();
  building_row->SetKind("i_research", "University");
}

void ResearchTechPanel::RevealPanel(const TechInfo& info) {
  if (auto* const window = object().Above<UniversityWin>()) window->HideTechListPanel();
  if (info.ExcelID == TECH_TYPE::IRON_TECH) NewbieQuestManager::GuideTechBtn();
  now_info = info;
  RefreshData();
}

void ResearchTechPanel::RefreshData() {
  const TechnologyManager& university = TechnologyManager::instance();
  const uint32_t id = now_info.ExcelID;
  // The order was accepted, but the reply was lost with the connection.
  if (university.IsOrdered(id)) return CloseResearchTechWin();
  now_info = university.NextLevel(id);
  const bool rises = now_info.TechLevel != 0;
  ShowDevelopPoints(*develop_point_obj, *develop_point_label, VEVURUZOVIVI_EVENT_TYPE::RESEARCH,
                    now_info.DevelopPoint);
  Appear(!rises);

  const TechDesc& desc = PelmCmn::GetTechDescFromMb(id);
  tech_icon->SetArt(desc.IconName);
  tech_name->SetText(desc.ExcelID != 0 ? NameAndLevel(desc.Name, university.GetTopTech(id).nLevel2)
                                       : "");
  tech_desc->SetText(OfferedEffectText(id, now_info.TechLevel));
  EnableButton(*button_1, RefreshResource(now_info) && rises);
  EnableButton(*button_2, BuildingManager::UniversityLevel >= now_info.UniversityLevel && rises,
               "button2");
}

bool ResearchTechPanel::RefreshResource(const TechInfo& info) {
  const uint32_t level = BuildingManager::UniversityLevel;
  const uint32_t seconds = ResearchSeconds(info, PelmCmn::GetUniversityInfo(level));
  diamond_label->SetText(std::to_string(info.Diamond));
  time_label->SetText(PelmCmn::GetFullTimeStrFromSec(static_cast<int32_t>(seconds)));
  building_row->ShowLevel(level, info.UniversityLevel);
  ShowResources(info);
  return TechItem::CheckStatus(info);
}

void ResearchTechPanel::CloseResearchTechWin() {
  UniversityWin::ShowResarchTechUI = false;
  NewbieQuestManager::HideUIPromptArrow();  // first, so that the list can point at a row again
  if (auto* const window = object().Above<UniversityWin>()) window->RefreshData();
}

void ResearchTechPanel::ResearchTech() {
  TechnologyManager::instance().ReqResearchTech(now_info.ExcelID);
}

void ResearchTechPanel::InstantResearch() {
  AskToFinishNow(now_info.Diamond, [id = now_info.ExcelID] {
    TechnologyManager::instance().InstantResearchTech(id);
  });
}
