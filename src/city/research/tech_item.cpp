#include "city/research/tech_item.h"

#include "city/building_manager.h"
#include "city/research/technology_manager.h"
#include "city/research/university_win.h"
#include "city/speed_up/work_row.h"
#include "config/tips.h"
#include "shell/parts/buttons.h"

std::string TechEffectText(uint32_t excel_id, uint32_t level) {
  const TechInfo& info = level != 0 ? PelmCmn::GetTechInfoFromMb(excel_id, level)
                                    : TechnologyManager::instance().GetTopTechDetail(excel_id);
  return FormatText(PelmCmn::GetTechDescFromMb(excel_id).Desc, info.Effect * 100);
}

std::string OfferedEffectText(uint32_t excel_id, uint32_t next_level) {
  return (next_level != 0 ? "Next: " : "") + TechEffectText(excel_id, next_level);
}

bool TechItem::CheckStatus(const TechInfo& info) {
  return info.ExcelID != 0 && BuildingManager::UniversityLevel >= info.UniversityLevel &&
         CanPayFor(info);
}

int TechCompare::Compare(uint32_t a, uint32_t b) {
  const bool ready = UniversityWin::CheckStatus(a);
  if (ready != UniversityWin::CheckStatus(b)) return ready ? -1 : 1;
  return a < b ? -1 : a > b;
}

void TechItem::InitialTechData(const TechDesc& desc_info) {
  const TechnologyManager& university = TechnologyManager::instance();
  const uint32_t id = desc_info.ExcelID;
  const uint32_t unlock_level = PelmCmn::GetTechInfoFromMb(id, 1).UniversityLevel;
  now_info = university.NextLevel(id);
  ShowAtRest({desc_info.IconName, desc_info.Name, OfferedEffectText(id, now_info.TechLevel),
              university.GetTopTech(id).nLevel2},
             BuildingManager::UniversityLevel < unlock_level
                 ? PelmCmn::FormatTip(MB_TEXT::UNLOCK_TECH_NEED_LEVEL, unlock_level)
                 : "",
             UniversityWin::CheckStatus(id));
  top_level_obj->Show(now_info.TechLevel == 0);
}

ResearchRow::Technology TechItem::OrderedTechnology(uint32_t excel_id, uint32_t level) {
  const TechDesc& desc = PelmCmn::GetTechDescFromMb(excel_id);
  return {desc.IconName, desc.Name, TechEffectText(excel_id, level), level};
}

void TechItem::InitialResearchingData(const Running<ResearchTimeEvent>& time_event) {
  const uint64_t event = time_event.nEventID1;
  ShowOrdered(OrderedTechnology(time_event.nExcelID2, time_event.nLevel3),
              MB_TEXT::SURE_CANCEL_WORK, Runs(event, te_type_research),
              [event] { TechnologyManager::instance().CancelResearchTech(event); });
  Countdown(time_event.end, time_event.nTotalTime5, event, te_type_research);
}

void TechItem::InitialResearchWaitData(const ResearchWaitUnit& wait_unit) {
  ShowOrdered(
      OrderedTechnology(wait_unit.nExcelID2, wait_unit.nLevel3), MB_TEXT::SURE_CANCEL_WAIT_WORK,
      [id = wait_unit.nID1] {
        return TechnologyManager::instance().ResearchWaitTechMap.contains(id);
      },
      [id = wait_unit.nID1] { TechnologyManager::instance().CancelWaitResearch(id); });
  research_time_slider->Set(0);
  research_time_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::WAITING));
  EnableButton(*speed_up_btn, false);
}

void TechItem::OpenResearchTechWin() {
  auto* const window = object().Above<UniversityWin>();
  if (window && !research) window->research_panel->RevealPanel(now_info);
}
