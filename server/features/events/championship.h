#pragma once

#include "server/world/marches.h"

// The championship and the grail war.
namespace server {

void DeductSiegePoints(Game& game);            // costs the player points
void StormHolyCity(Game& game, March& march);  // on its arrival

void AddChampionship(Game& game);  // calls AddGrailWar
void AddGrailWar(Game& game);

}  // namespace server
