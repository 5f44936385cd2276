// The ways from the main screen into every feature.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "server/core/game.h"

// A step is the name or the text of a button, or a tile of the map such as "205,188". It needn't be
// in reach: the city may have been dragged away, or a list scrolled. "60 seconds" lets these pass.
using Steps = std::vector<std::string>;
// Returns false if the step isn't there.
bool TakeStep(const std::string& step, const std::function<void()>& settle);

struct Door {
  std::string window;  // the window that the door leads to
  Steps steps;
  void (*before)(server::Game&) = nullptr;  // what must happen for the door to be there
  void (*then)(server::Game&) = nullptr;    // makes happen what otherwise comes by chance
};
using Doors = std::vector<Door>;

Doors DoorsOfTheCity();
Doors DoorsToPeople();
Doors DoorsToRewards();
Doors DoorsToBattles();
Doors DoorsOfTheMap();
Doors AllDoors();
Doors RareDoors();  // lead to what few players see, or not every day

// The ruler next door sets out for the player's city.
void SendNeighbour(server::Game& game, uint32_t combat_type, uint32_t seconds);
