// The castle's window. Its picture grows as the castle does, and the guide leads through it.
#pragma once
#include "city/windows/building_window.h"

class CastleInfoWin : public BuildingWindow {
 public:
  static constexpr const char* kPath = "Building/CastleInfoWin";
  void Created() override;
  void InitialData(const BuildingStateInfo& unit) override;
  void InstantUpgradeBuilding() override;
  void DismissPanel() override;
  BOOST_DESCRIBE_CLASS(CastleInfoWin, (BuildingWindow), (), (), ())
};
