// Makes a resource building produce something else, for diamonds.
#pragma once
#include "city/building_state.h"
#include "shell/windows/window.h"

class ChangeResBuildingWin : public Window {
 public:
  static constexpr const char* kPath = "Building/ChangeResBuildingWin";
  void InitialData(const BuildingStateInfo& building);
  void Refresh() override;
  void ShowDetail(Object& item);  // selects `item`
  void ChangeResType();

  Field<List> res_obj;
  Field<Label> spend_gem_label;
  BOOST_DESCRIBE_CLASS(ChangeResBuildingWin, (Window),
                       (ShowDetail, ChangeResType, res_obj, spend_gem_label), (), ())

 private:
  void ShowPrice(uint32_t level);

  uint32_t now_auto_id = 0;
  uint32_t spend_gem = 0;
  uint32_t now_type = 0;  // the chosen building type
};
