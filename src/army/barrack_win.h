// One of the two barracks, and the window that builds the second one.
#pragma once
#include "army/troop_building_win.h"

class BarrackWin : public TroopBuildingWin {
 public:
  static inline uint32_t AutoID = 0;  // the slot of the barracks that the window shows
  void InitialData(const BuildingStateInfo& unit) override;
  void ShowSoldierPanel();  // turns to the soldiers
  void OpenTrainPanel(uint32_t type, uint32_t level) override;
  void DismissPanel() override;

  void Created() override;
  BOOST_DESCRIBE_CLASS(BarrackWin, (TroopBuildingWin), (ShowSoldierPanel), (), ())

 private:
  void ListTroops() override;
  void ListOrders() override;
};

class BuildBarrackWin : public BuildingWindow {
 public:
  void InitialData(const BuildingStateInfo& unit) override;
  void InstantUpgradeBuilding() override;
  BOOST_DESCRIBE_CLASS(BuildBarrackWin, (BuildingWindow), (), (), ())
};
