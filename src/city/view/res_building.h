// A plot for a resource building: one of the farm's thirty fields or of the city's five mints.
#pragma once
#include "city/view/plot_building.h"

class ResBuilding : public PlotBuilding {
 public:
  void InitialData();                        // a locked plot, which shows nothing
  void InitialTile(uint32_t building_type);  // an empty plot, unless something is built there
  void InitialBuilding(const BuildingUnit& unit) override;
  void InitialTimeTe(const TimeTeUnit& event) override;
  void BuildFinish(uint32_t excel_id) override;
  void CancelBuildRst(uint32_t excel_id) override;
  void DestroyBuildingRst(uint32_t excel_id);
  void ChangeResType(uint32_t res_type);

  bool IsOpen() const { return tile_bg->object().shown(); }  // unlocked by the castle
  void OpenPlot();                                           // called when the player taps it

  uint32_t production = 0;  // per hour
  uint32_t capacity = 0;

  Field<Sprite> tile_bg;
  Field<Label> level_label, time_label;
  Field<Object> level_bg;
  Field<Object> works;  // over a building during its first construction
  Field<Object> walls;  // takes the taps above the ground while there is a building
  BOOST_DESCRIBE_CLASS(ResBuilding, (),
                       (OpenPlot, time_slider, tile_bg, level_label, time_label, level_bg, works,
                        walls),
                       (), ())

 protected:
  void ShowTimeLeft(int32_t left) override;

 private:
  void ShowPlot();
  void ShowLevel(uint32_t level);
  void OpenBuildWin();
  void OpenResBuildingInfoWin();
  void RefreshProductionCap();
};
