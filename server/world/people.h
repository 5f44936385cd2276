#pragma once

#include "protocol/enums.h"
#include "protocol/units.h"
#include "server/world/player.h"

// The inhabitants of this world: the player, some 200 other rulers and their guilds. Every list of
// players draws on them. The others are generated from a fixed seed; only changes are saved.
//
//   for (const Ruler& each : Members(game, guild)) rows.push_back({each.id, each.name, ...});
//   MutableRuler(game, id).owned.iron -= loot;
namespace server {

struct Ruler {
  uint64_t id = 0;  // 0: there is no such ruler
  std::string name{};
  uint32_t head = 1, level = 1, vip = 0;
  bool shows_vip = true;
  uint32_t x = 0, y = 0, castle = 1;  // the city and its level
  uint64_t guild = 0;
  uint32_t post = 0;  // a GuildPost; 0 without a guild
  // The formation that the ruler fights with, without troops that are on a march. The player's is
  // the strongest that the stock allows.
  std::vector<ArmyDeploy> army{};
  // The force of that formation at full strength, and of all soldiers and warships.
  uint32_t force = 0, total_force = 0;
  Goods owned{};
  bool shielded = false;
  std::string signature{};
};

struct Guild {
  uint64_t id = 0;  // 0: there is no such guild
  std::string name{}, intro{};
  uint32_t level = 1, development = 0;
};

// The guild of which the player is a deputy on Ironhold.
constexpr uint64_t kIronDawn = 501;

// These include the player as of now. Lists are in the order of ids, so the player comes first.
Ruler GetRuler(Game& game, uint64_t id);
Ruler FindRuler(Game& game, std::string_view name);
// Whether another ruler has this name, or almost: "Vera.Holt" would be taken for Vera Holt.
bool HasNamesake(Game& game, std::string name);
std::vector<Ruler> Rulers(Game& game);
std::vector<Ruler> Members(Game& game, uint64_t guild);  // guild 0: those who have none
// All rulers but the player, not copied; the pointers are valid until one of them changes. Unlike
// in GetRuler(), troops on a march count as at home, and `shielded` doesn't change from day to day.
std::vector<const Ruler*> Others(Game& game);
uint32_t SecondsAway(const Ruler& ruler);  // since the ruler was last online

// Not for the player, whose state is kept by the features. The other rulers' stores return to their
// first amounts at midnight.
Ruler& MutableRuler(Game& game, uint64_t id);
// Takes the fallen out of the ruler's army, wherever they fell. An hour after its last losses the
// army is complete again.
void Weaken(Game& game, uint64_t id, const std::vector<ArmyDeploy>& fallen);

const std::map<uint64_t, Guild>& Guilds(Game& game);
const Guild& GetGuild(Game& game, uint64_t id);
const Guild& FindGuild(Game& game, std::string_view name);
Guild& MutableGuild(Game& game, uint64_t id);
Guild& FoundGuild(Game& game, const std::string& name, uint64_t chief);
void DissolveGuild(Game& game, uint64_t id);
// Makes any ruler join a guild, change posts, or leave (guild 0). Nothing is checked or pushed.
void SetGuild(Game& game, uint64_t ruler, uint64_t guild, uint32_t post = guild_position_member);

// Told to listeners when a ruler has joined or left a guild.
struct ChangedGuild {
  uint64_t ruler = 0, from = 0, to = 0;
};

void AddPeople(Game& game);

}  // namespace server
