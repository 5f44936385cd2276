#pragma once

#include "server/world/people.h"

// The other rulers and their guilds as every world begins with them, by id.
namespace server {

const std::map<uint64_t, Ruler>& FirstRulers();
std::map<uint64_t, Guild> FirstGuilds();

}  // namespace server
