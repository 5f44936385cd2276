// The way from a target on the world map to a march on it.
//
//   OpenMarchDeployment(combat_type_worldres, x, y, 0, [] { ...close the site's window... });
#pragma once
#include <cstdint>
#include <functional>

// Lets the player choose troops and sends them. The server decides whether they may go. `account`
// is the ally to be reinforced or rescued. `started` is called once the troops are sent, before the
// server has answered.
void OpenMarchDeployment(uint32_t combat_type, uint32_t x, uint32_t y, uint64_t account = 0,
                         std::function<void()> started = {});
