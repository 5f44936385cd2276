// What a level of a building takes, against what the player has.
#pragma once
#include "config/city_tables.h"
#include "shell/cost_row.h"

class BuildingCost : public Component {
 public:
  // Whether all is there. A castle level of 0 asks for none: the castle itself is always ahead.
  bool RefreshResource(const BuildingInfo& cost, uint32_t castle_level);

  Field<CostRow> castle_row, iron_row, oil_row, silicon_row;
  BOOST_DESCRIBE_CLASS(BuildingCost, (), (castle_row, iron_row, oil_row, silicon_row), (), ())
};

// Seconds with the research that lets the player build faster.
uint32_t BuildTime(const BuildingInfo& building);
