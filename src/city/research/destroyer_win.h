// The warships: what each brings to a battle, and the research that makes it stronger.
#pragma once
#include "city/research/research_destroyer_tech_panel.h"
#include "city/research/research_row.h"
#include "protocol/special_tech.h"
#include "shell/login_state.h"
#include "shell/parts/running.h"
#include "shell/windows/window.h"

class DestroyerWin : public Window {
 public:
  static constexpr const char* kPath = "Destroyer/DestroyerWin";
  // One technology is shown in place of the list.
  static inline bool& ShowResarchTechUI = PerLogin<bool>();

  static DestroyerWin& OpenWindow();
  void Created() override;
  void InitialData();
  void Refresh() override { InitialData(); }
  void DismissPanel() override;

  void HideTechListPanel();
  void ShowMaterialHelp();
  void OpenHelpWin();

  Field<Object> tech_panel;
  Field<List> tech_grid;
  Field<Label> artillery_atk_label, missile_atk_label, artillery_rate_label, missile_rate_label;
  Field<ResearchDestroyerTechPanel> research_panel;
  BOOST_DESCRIBE_CLASS(DestroyerWin, (Window),
                       (InitialData, ShowMaterialHelp, OpenHelpWin, tech_panel, tech_grid,
                        artillery_atk_label, missile_atk_label, artillery_rate_label,
                        missile_rate_label, research_panel),
                       (), ())

 private:
  void ListTechnologies();
  void ShowDestroyerTechData();
};

// A row of the window's list.
class DestroyerTechItem : public ResearchRow {
 public:
  void InitialTechData(const SpecialTechDesc& desc_info);
  void InitialResearchingData(const Running<MagicTimeEvent>& time_event);
  void OpenResearchTechPanel();
  BOOST_DESCRIBE_CLASS(DestroyerTechItem, (ResearchRow), (OpenResearchTechPanel), (), ())

 private:
  SpecialTechInfo now_info;
};
