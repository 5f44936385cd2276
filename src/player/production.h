// How much the city really makes of one resource, with research, boost, event and siege.
#pragma once
#include <cstdint>

struct Production {
  uint32_t per_hour = 0;
  bool event = false;  // an event raises the whole server's production
  bool besieged = false;
};
Production ProductionOf(uint32_t building_type);
