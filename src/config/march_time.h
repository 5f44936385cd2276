// The size of the map, and how long troops take to cross it: one rule for client and server.
#pragma once

#include <cstdint>

#include "config/common_mb.h"

constexpr int32_t kMapTiles = 400;  // along each side

constexpr bool IsOnMap(int64_t x, int64_t y) {
  return x >= 0 && x < kMapTiles && y >= 0 && y < kMapTiles;
}

struct MapPlace {
  uint32_t x = 0, y = 0;
  auto operator<=>(const MapPlace&) const = default;
};

// The time for a march in a straight line. The rates are what a boost and research add to its
// speed, as fractions.
int32_t MarchSeconds(MapPlace from, MapPlace to, float status_rate, float tech_rate,
                     const Tables& tables = CommonMB::tables);
