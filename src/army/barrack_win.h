// One of the two barracks, and the window that builds the second one.
#pragma once
#include "army/troop_building_win.h"
#include "shell/login_state.h"

class BarrackWin : public TroopBuildingWin {
 public:
  static constexpr const char* kPath = "Army/BarrackWin";
  // The slot and the level of the barracks that the window shows.
  static inline uint32_t& AutoID = PerLogin<uint32_t>();
  static uint32_t Level();
  // Set this before opening the window to start at the soldiers.
  static inline bool& ShowSoldierPanel = PerLogin<bool>();

  void InitialData(const BuildingStateInfo& unit) override;
  void RefreshData() override;
  void OpenTrainPanel(uint32_t type, uint32_t level) override;
  void DismissPanel() override;

  void Created() override;
  void Update() override;
  BOOST_DESCRIBE_CLASS(BarrackWin, (TroopBuildingWin), (), (), ())

 private:
  void ListTroops() override;
  void ListOrders() override;
  bool ShowRunningOrder(TrainingItem& row) override;
};

class BuildBarrackWin : public BuildingWindow {
 public:
  static constexpr const char* kPath = "Army/BuildBarrackWin";
  void InitialData(const BuildingStateInfo& unit) override;
  void InstantUpgradeBuilding() override;
  BOOST_DESCRIBE_CLASS(BuildBarrackWin, (BuildingWindow), (), (), ())
};
