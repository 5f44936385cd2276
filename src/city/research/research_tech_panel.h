// The next level of one of the university's technologies.
#pragma once
#include "city/research/research_panel.h"
#include "config/tables/research_tables.h"

class ResearchTechPanel : public ResearchPanel {
 public:
  void Created() override;
  void RevealPanel(const TechInfo& info);
  void RefreshData() override;

  void CloseResearchTechWin();
  void ResearchTech();
  void InstantResearch();

  BOOST_DESCRIBE_CLASS(ResearchTechPanel, (ResearchPanel),
                       (CloseResearchTechWin, ResearchTech, InstantResearch), (), ())

 private:
  bool RefreshResource(const TechInfo& info);  // whether the player meets all requirements

  TechInfo now_info;
};
