// The university: the building itself, its technologies, and a page on how research works.
#pragma once
#include "city/research/research_tech_panel.h"
#include "city/windows/building_window.h"
#include "shell/login_state.h"

class UniversityWin : public BuildingWindow {
 public:
  static constexpr const char* kPath = "Technology/UniversityWin";
  // One technology is shown in place of the list.
  static inline bool& ShowResarchTechUI = PerLogin<bool>();
  // Set this before opening the window to start at the technologies.
  static inline bool& ShowTechPanel = PerLogin<bool>();

  static void OpenAtTechnologies();
  static bool CheckStatus(uint32_t tech_id);  // whether its next level can be researched now

  void Created() override;
  void InitialData(const BuildingStateInfo& unit) override;
  void DismissPanel() override;

  void RefreshData();
  void ChangePanel();  // also scrolls the list to its start
  void HideTechListPanel();

  Field<Object> tab_obj;
  Field<Tab> detail_tab, tech_tab, research_tab;
  Field<Object> tech_panel;
  Field<Scroll> tech_scroll;
  Field<List> tech_grid;
  Field<ResearchTechPanel> research_panel;
  BOOST_DESCRIBE_CLASS(UniversityWin, (BuildingWindow),
                       (RefreshData, ChangePanel, tab_obj, detail_tab, tech_tab, research_tab,
                        tech_panel, tech_scroll, tech_grid, research_panel),
                       (), ())

 private:
  void ListTechnologies();
};
