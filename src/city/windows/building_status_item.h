// A row of the status window: one building, with the work on it or the cost of its next level.
#pragma once
#include "city/building_state.h"
#include "shell/engine_names.h"

class BuildingStatusItem : public Component {
 public:
  void InitialData(const BuildingStateInfo& building_state);
  void OpenBuildInfoWin();
  void UpradeBuilding();
  void CancelUpgrade();
  void SpeedUpUpgrade();

  Field<Sprite> building_icon;
  Field<Label> building_label, not_build_label, building_time_label;
  Field<Label> iron_label, oil_label, silicon_label;  // the cost of the next level
  Field<Object> need_time_obj, cost_obj, work_obj;
  Field<ProgressBar> building_time_slider;
  Field<Button> build_btn;
  Field<Object> info_btn, cancel_btn, acc_btn;
  BOOST_DESCRIBE_CLASS(BuildingStatusItem, (),
                       (OpenBuildInfoWin, UpradeBuilding, CancelUpgrade, SpeedUpUpgrade,
                        building_icon, building_label, not_build_label, building_time_label,
                        need_time_obj, building_time_slider, build_btn, info_btn, cancel_btn,
                        acc_btn, iron_label, oil_label, silicon_label, cost_obj, work_obj),
                       (), ())

 private:
  void ShowWork();
  void ShowIdle();

  BuildingStateInfo now_building_state;
};
