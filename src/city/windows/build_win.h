// What can be built on an empty plot: a list, and a panel with the cost of the chosen row.
#pragma once
#include "city/building_cost.h"
#include "city/building_state.h"
#include "shell/windows/window.h"

class BuildWin : public Window {
 public:
  static constexpr const char* kPath = "Building/BuildWin";
  void InitialData(const BuildingStateInfo& plot);
  void OpenBuildingInfoPanel(uint32_t building_type);
  void CloseBuildingInfoPanel();

  void Refresh() override {
    if (building_info_panel->shown()) OpenBuildingInfoPanel(Sort);
  }
  void ReqBuild();
  void ReqInstantBuild();
  void Created() override;
  void DismissPanel() override;

  Field<Object> building_panel;
  Field<List> building_grid;

  Field<Object> building_info_panel;
  Field<Sprite> building_icon;
  Field<Label> building_name, building_desc, building_gain, time_label, build_diamond_label;
  Field<BuildingCost> building_cost;
  Field<Object> develop_point_obj;
  Field<Label> develop_point_label;
  Field<Button> build_btn;

  BOOST_DESCRIBE_CLASS(BuildWin, (Window),
                       (InitialData, CloseBuildingInfoPanel, ReqBuild, ReqInstantBuild,
                        building_panel, building_grid, building_info_panel, building_icon,
                        building_name, building_desc, building_gain, time_label,
                        build_diamond_label, building_cost, develop_point_obj, develop_point_label,
                        build_btn),
                       (), ())

 private:
  void ShowDetail(bool on);

  uint32_t AutoID = 0;
  uint32_t Sort = 0;  // the chosen building type
};

class BuildingItem : public Component {
 public:
  void InitialData(uint32_t building_type);
  void OpenBuildingInfoWin();

  Field<Sprite> building_icon;
  Field<Label> building_name, building_desc_label;
  BOOST_DESCRIBE_CLASS(BuildingItem, (),
                       (OpenBuildingInfoWin, building_icon, building_name, building_desc_label), (),
                       ())

 private:
  uint32_t now_building = 0;
};
