// What the next level of a building costs, compared with what the player has.
#pragma once
#include "city/building_state.h"
#include "config/tables/city_tables.h"
#include "shell/parts/cost_row.h"

class BuildingCost : public Component {
 public:
  void Created() override;
  // Fills the rows. Returns whether the player can pay and the castle's level is high enough.
  bool RefreshResource(const BuildingInfo& cost, const BuildingStateInfo& building);

  Field<CostRow> castle_row, iron_row, oil_row, silicon_row;
  BOOST_DESCRIBE_CLASS(BuildingCost, (), (castle_row, iron_row, oil_row, silicon_row), (), ())
};

// The table row for the upgrade from `level`; all zeros at the highest level.
const BuildingInfo& NextLevel(uint32_t building_type, uint32_t level);

// In seconds, with the player's research and boost for faster building taken into account.
uint32_t BuildTime(const BuildingInfo& building);
