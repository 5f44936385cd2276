// What both the client and the local server read from the guild tables.
#pragma once
#include <cstdint>

#include "config/tables/guild_tables.h"

// The medals that a donation earns: the count in its "id*count", or 0 if there is none.
uint32_t MedalsOf(const GuildDonationInfo& step);
