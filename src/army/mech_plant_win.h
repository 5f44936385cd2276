// The machine plant.
#pragma once
#include "army/troop_building_win.h"

class MechPlantWin : public TroopBuildingWin {
 public:
  static constexpr const char* kPath = "Mech/MechPlantWin";
  BOOST_DESCRIBE_CLASS(MechPlantWin, (TroopBuildingWin), (), (), ())

 private:
  void ListTroops() override;
  void ListOrders() override;
  bool ShowRunningOrder(TrainingItem& row) override;
};
