#pragma once

#include "server/world/people.h"

// The other rulers and their guilds, by id, as they are when a world begins.
namespace server {

const std::map<uint64_t, Ruler>& FirstRulers();
std::map<uint64_t, Guild> FirstGuilds();

}  // namespace server
