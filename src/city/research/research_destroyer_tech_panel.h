// The next level of a warship.
#pragma once
#include "city/research/research_panel.h"
#include "config/tables/research_tables.h"

class ResearchDestroyerTechPanel : public ResearchPanel {
 public:
  void Created() override;
  void RevealPanel(const SpecialTechInfo& info);
  void RefreshData() override;

  void CloseResearchTechWin();
  void ResearchTech();
  void InstantResearch();

  Field<Label> next_level_desc, now_medal_label, blueprint_name_label, need_blueprint_label;
  Field<Sprite> medal_accord_icon, blueprint_accord_icon;
  BOOST_DESCRIBE_CLASS(ResearchDestroyerTechPanel, (ResearchPanel),
                       (CloseResearchTechWin, ResearchTech, InstantResearch, next_level_desc,
                        now_medal_label, blueprint_name_label, need_blueprint_label,
                        medal_accord_icon, blueprint_accord_icon),
                       (), ())

 private:
  bool RefreshResource(const SpecialTechInfo& info);  // whether the player meets all requirements

  SpecialTechInfo now_info;
};
