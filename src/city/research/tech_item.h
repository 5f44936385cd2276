// A row of the university's list.
#pragma once
#include "city/research/research_row.h"
#include "config/tables/research_tables.h"
#include "protocol/research.h"
#include "shell/parts/running.h"

class TechItem : public ResearchRow {
 public:
  void InitialTechData(const TechDesc& desc_info);
  void InitialResearchingData(const Running<ResearchTimeEvent>& time_event);
  void InitialResearchWaitData(const ResearchWaitUnit& wait_unit);
  void OpenResearchTechWin();

  static bool CheckStatus(const TechInfo& info);  // whether the player meets all requirements

  BOOST_DESCRIBE_CLASS(TechItem, (ResearchRow), (OpenResearchTechWin), (), ())

 private:
  static Technology OrderedTechnology(uint32_t excel_id, uint32_t level);

  TechInfo now_info;
};

// The order of the idle technologies: those that can be researched now come first.
struct TechCompare {
  static int Compare(uint32_t a, uint32_t b);
  bool operator()(uint32_t a, uint32_t b) const { return Compare(a, b) < 0; }
};

// What a level brings, such as "Marches are 10% faster." Level 0 means the player's current level.
std::string TechEffectText(uint32_t excel_id, uint32_t level);
std::string OfferedEffectText(uint32_t excel_id, uint32_t next_level);  // "Next: Marches are ..."
