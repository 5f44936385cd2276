// How much the city's stores can hold, with the research that enlarges them.
#pragma once
#include <cstdint>

uint32_t StorageFor(uint32_t building_type);  // the room for what these buildings make
uint32_t SafeFromLooting();                   // how much of each resource is safe
