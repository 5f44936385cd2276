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

  static bool CheckStatus(const TechInfo& info);  // the player has all that this level takes

  BOOST_DESCRIBE_CLASS(TechItem, (ResearchRow), (OpenResearchTechWin), (), ())

 private:
  static Subject Ordered(uint32_t excel_id, uint32_t level);

  TechInfo now_info;
};

// The order of the technologies at rest: those that could be researched now come first.
struct TechCompare {
  static int Compare(uint32_t a, uint32_t b);
  bool operator()(uint32_t a, uint32_t b) const { return Compare(a, b) < 0; }
};

// "Marches are 10% faster.": what a level brings. Level 0 stands for the one that the player has.
std::string TechEffectText(uint32_t excel_id, uint32_t level);
std::string OfferedEffectText(uint32_t excel_id, uint32_t next_level);  // "Next: Marches are ..."
