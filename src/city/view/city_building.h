// One of the eight fixed buildings of the city.
#pragma once
#include "city/view/plot_building.h"

class CityBuilding : public PlotBuilding {
 public:
  void Created() override;
  void InitialBuilding(const BuildingUnit& unit) override;
  void InitialTimeTe(const TimeTeUnit& event) override;
  void BuildFinish(uint32_t excel_id) override;
  void CancelBuildRst(uint32_t excel_id) override;
  void RefreshBarrack2();  // shows the second barracks, dimmed until they are built

  void OpenBuildingInfoWin();  // called when the player taps the building or is sent to it

  // The bubble that says what it is making.
  void ShowTrainSoldierIcon(uint32_t excel_id, uint32_t level, bool show);
  void ShowProduceMechIcon(uint32_t excel_id, uint32_t level, bool show);
  void ShowRearchingIcon(uint32_t tech_id, bool show);
  void ShowMakeItemIcon(uint32_t excel_id, bool show);
  void ShowMakeEquipIcon(uint32_t excel_id);
  void ShowMakeGemIcon();

  Field<Sprite> level_bg, building_bg;
  Field<Label> level_Label;
  Field<Object> produce_obj;
  BOOST_DESCRIBE_CLASS(CityBuilding, (),
                       (OpenBuildingInfoWin, time_slider, level_bg, building_bg, level_Label,
                        produce_obj),
                       (), ())

 private:
  void RefreshBuildingLevel();  // passes the new level on to BuildingManager
  void RefreshMechPlant();      // shows no level while this server has no machines
  void UpdateCastleArt();
  void ShowLevel(bool show);
  void OpenBuildBarrackWin();
  void ShowMaking(const std::string& icon);
};
