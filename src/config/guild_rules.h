// What the client and the local server read off the guild's tables alike.
#pragma once
#include <cstdint>

#include "config/tables/guild_tables.h"

// The medals that a donation brings: the count of its "id*count", 0 where there is none.
uint32_t MedalsOf(const GuildDonationInfo& step);
