#pragma once

#include "server/world/marches.h"

// The championship and the grail war.
namespace server {

void DeductSiegePoints(Game& game);            // when the player's city is occupied
void StormHolyCity(Game& game, March& march);  // when the march arrives there

void AddChampionship(Game& game);  // calls AddGrailWar
void AddGrailWar(Game& game);

}  // namespace server
