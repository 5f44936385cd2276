#pragma once

#include "server/core/game.h"

// Attacks on cities, sites and landmarks, occupations and reinforcements, from both sides.
namespace server {

// What the player keeps of the city's production: all of it, unless the city is occupied.
uint32_t LeftByOccupier(Game& game, uint32_t made);

void AddAttacks(Game& game);

}  // namespace server
