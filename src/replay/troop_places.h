// Where each kind of troops has its dust, smoke and muzzles, by side and level.
#pragma once
#include <optional>

#include "replay/field.h"

struct TroopPlaces {
  Vec3 dust1, dust2, smoke, flash;  // places in the cell
  std::optional<Vec> muzzle;        // from the cell, in its side's rotated space
};

struct AircraftPlaces {
  field::Angles angles;
  Vec3 left_gun, right_gun;
};

const TroopPlaces& TankPlaces(bool left, int32_t level);
const TroopPlaces& HowitzerPlaces(bool left, int32_t level);
const TroopPlaces& RocketPlaces(bool left, int32_t level);
const AircraftPlaces& AircraftGuns(bool left, int32_t level);
