// Resource sites as the map, their window and a scout's report show them.
#pragma once
#include <cstdint>
#include <string>

std::string SitePicture(uint32_t type);                // by WORLD_RESOURCE; "" for any other kind
std::string SiteTitle(uint32_t type, uint32_t level);  // "Iron mine Lv.3"
// What the player's troops would gather there in an hour, with research and boost.
float SiteYieldPerHour(uint32_t type, uint32_t level);
