// How much the city's stores can hold, with the research that enlarges them.
#pragma once
#include <cstdint>

uint32_t StorageFor(uint32_t building_type);  // of the resource that these buildings make
uint32_t SafeFromLooting();                   // of each resource
