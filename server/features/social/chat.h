#pragma once

#include "server/core/game.h"

namespace server {

// Lets any ruler say a line to the world, or to the player's guild.
void SayToWorld(Game& game, uint64_t ruler, const std::string& text, const Bytes& report = {});
void SayToGuild(Game& game, uint64_t ruler, const std::string& text, const Bytes& report = {});
// A line from the system in the world's channel.
void NotifyWorld(Game& game, const std::string& text);

void AddChat(Game& game);

}  // namespace server
