// The part of a building's window that upgrades the building: what it does, what the next level
// costs, and two buttons. While work is under way, they cancel it or speed it up.
#pragma once
#include "city/building_cost.h"
#include "city/building_state.h"

class BuildingInfoPanel : public Component {
 public:
  void InitialBuildingData(const BuildingStateInfo& unit);

  // Called by the buttons. The window that contains the panel decides what they do.
  void UpgradeBuilding();
  void InstantUpgradeBuilding();

  Field<Sprite> building_icon;
  Field<Label> building_desc;
  Field<Label> building_next_desc, building_gain;  // what it does now, and one level higher
  Field<BuildingCost> building_cost;
  Field<Button> button_1, button_2;
  Field<Label> time_label, diamond_label;
  Field<ProgressBar> time_slider;
  Field<Object> time_caption, develop_point_obj;
  Field<Label> develop_point_label;

  BOOST_DESCRIBE_CLASS(BuildingInfoPanel, (),
                       (building_icon, building_desc, building_next_desc, building_gain,
                        building_cost, button_1, button_2, time_label, diamond_label, time_slider,
                        time_caption, develop_point_obj, develop_point_label),
                       (), ())

 private:
  void ShowIdle(const BuildingInfo& next, bool affordable);
  void ShowWork();

  BuildingStateInfo now_unit;
  bool can_upgrade = true;
};

// "Research is 12% faster": what the building does at its level.
std::string GetBuildingDesc(const BuildingStateInfo& state);
