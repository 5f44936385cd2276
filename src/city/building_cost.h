// What a level of a building takes, against what the player has.
#pragma once
#include "city/building_state.h"
#include "config/tables/city_tables.h"
#include "shell/parts/cost_row.h"

class BuildingCost : public Component {
 public:
  void Created() override;
  // Whether all is there for the building to go up: the goods, and a castle that is ahead of it.
  bool RefreshResource(const BuildingInfo& cost, const BuildingStateInfo& building);

  Field<CostRow> castle_row, iron_row, oil_row, silicon_row;
  BOOST_DESCRIBE_CLASS(BuildingCost, (), (castle_row, iron_row, oil_row, silicon_row), (), ())
};

// The table's row for going up from that level; all zero beyond its end.
const BuildingInfo& NextLevel(uint32_t building_type, uint32_t level);

// Seconds with the research and the boost that let the player build faster.
uint32_t BuildTime(const BuildingInfo& building);
