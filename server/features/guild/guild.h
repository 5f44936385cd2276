#pragma once

#include "protocol/guild_hall.h"
#include "server/world/people.h"

// Life in the guilds that people.h knows: joining and leaving, officers, donations, board, log and
// gifts. This is what other features need of it.
namespace server {

// A line in a guild's log; nothing for guild 0.
using GuildEventKind = CTS_GAMECMD_GET_GUILD_EVENT_T::event_type;
void LogGuildEvent(Game& game, uint64_t guild, GuildEventKind kind, const std::string& text);

// Points towards a guild's next level, which it reaches by itself.
void DevelopGuild(Game& game, uint64_t guild, uint32_t points);

// Whether the player's guild takes anything more from him today.
bool CanDonate(Game& game);

// A ruler has bought a pack that brings his guild a gift. The player's switch is heeded here.
void GiveGuildGift(Game& game, uint64_t buyer);

void AddGuild(Game& game);

}  // namespace server
