#pragma once

#include "protocol/guild_hall.h"
#include "server/world/people.h"

// Life in the guilds of people.h: joining and leaving, officers, donations, board, log and gifts.
// This header has what other features need of it.
namespace server {

// Adds a line to a guild's log, unless `guild` is 0.
using GuildEventKind = CTS_GAMECMD_GET_GUILD_EVENT_T::event_type;
void LogGuildEvent(Game& game, uint64_t guild, GuildEventKind kind, const std::string& text);

// Adds points towards a guild's next level, and raises the level when there are enough.
void DevelopGuild(Game& game, uint64_t guild, uint32_t points);

// Whether the player can donate anything more to the guild today.
bool CanDonate(Game& game);

// `buyer` has bought a pack that brings their guild a gift. One from the player is only sent if the
// player's switch for it is on.
void GiveGuildGift(Game& game, uint64_t buyer);

void AddGuild(Game& game);

}  // namespace server
