// A plot for a resource building: one of the farm's thirty fields or of the city's five mints.
#pragma once
#include "city/plot_building.h"

class ResBuilding : public PlotBuilding {
 public:
  void InitialData();                        // locked: nothing shows
  void InitialTile(uint32_t building_type);  // unlocked, if nothing stands on it
  void InitialBuilding(const BuildingUnit& unit) override;
  void InitialTimeTe(const TimeTeUnit& event) override;
  void BuildFinish(uint32_t excel_id) override;
  void CancelBuildRst(uint32_t excel_id) override;
  void DestroyBuildingRst(uint32_t excel_id);
  void ChangeResType(uint32_t res_type);

  uint32_t production = 0;  // an hour
  uint32_t capacity = 0;

  Field<Sprite> tile_bg;
  Field<Label> level_label, time_label;
  Field<Object> level_bg;
  Field<Object> works;  // over a building that goes up for the first time
  BOOST_DESCRIBE_CLASS(ResBuilding, (),
                       (time_slider, tile_bg, level_label, time_label, level_bg, works), (), ())

 protected:
  void ShowTimeLeft(int32_t left) override;

 private:
  void ShowPlot(const std::string& art);
  void ShowLevel(uint32_t level);
  void WhenTapped(std::function<void()> act);
  void RefreshProductionCap();
};
