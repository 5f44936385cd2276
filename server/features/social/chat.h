#pragma once

#include "server/core/game.h"

namespace server {

// Any ruler says a line to the world, or to the player's guild.
void SayToWorld(Game& game, uint64_t ruler, const std::string& text, const Bytes& report = {});
void SayToGuild(Game& game, uint64_t ruler, const std::string& text, const Bytes& report = {});
// A line of the system's in the world's channel.
void NotifyWorld(Game& game, const std::string& text);

void AddChat(Game& game);

}  // namespace server
