#pragma once

#include "protocol/enums.h"
#include "protocol/units.h"
#include "server/world/player.h"

// Who lives in this world: the player, some 200 other rulers and their guilds. Every list of
// players draws on them. The others are made from a fixed seed; only what changed is saved.
//
//   for (const Ruler& each : Members(game, guild)) rows.push_back({each.id, each.name, ...});
//   ChangeRuler(game, id).owned.iron -= loot;
namespace server {

struct Ruler {
  uint64_t id = 0;  // 0: there is no such ruler
  std::string name{};
  uint32_t head = 1, level = 1, vip = 0;
  bool shows_vip = true;
  uint32_t x = 0, y = 0, castle = 1;  // his city and its level
  uint64_t guild = 0;
  uint32_t post = 0;  // a GuildPost; 0 without a guild
  // The formation that he fights with, without those who march just now. The player's is the
  // strongest that his stock allows.
  std::vector<ArmyDeploy> army{};
  uint32_t force = 0, total_force = 0;  // of that formation at full strength, of all his soldiers
  Goods owned{};
  bool shielded = false;
  std::string signature{};
};

struct Guild {
  uint64_t id = 0;  // 0: there is no such guild
  std::string name{}, intro{};
  uint32_t level = 1, development = 0;
};

// The player is a deputy of this one on Ironhold.
constexpr uint64_t kIronDawn = 501;

// These know the player too, as he is now. Lists are in the order of ids, so he comes first.
Ruler GetRuler(Game& game, uint64_t id);
Ruler FindRuler(Game& game, std::string_view name);
// Whether another ruler is called so: "Vera.Holt" would be taken for Vera Holt.
bool HasNamesake(Game& game, std::string name);
std::vector<Ruler> Rulers(Game& game);
std::vector<Ruler> Members(Game& game, uint64_t guild);  // guild 0: those who have none
// All but the player, without a copy; good until one of them changes. Their armies have those who
// march, too, and who is ever shielded always is.
std::vector<const Ruler*> Others(Game& game);
uint32_t SecondsAway(const Ruler& ruler);  // since he was last online

// Only for the others: the player's numbers lie with their features. Their stores are back to what
// they were at first within a day.
Ruler& ChangeRuler(Game& game, uint64_t id);
// His army lacks these, wherever they fell, until he has trained it anew an hour later.
void Weaken(Game& game, uint64_t id, const std::vector<ArmyDeploy>& fallen);

const std::map<uint64_t, Guild>& Guilds(Game& game);
const Guild& GetGuild(Game& game, uint64_t id);
const Guild& FindGuild(Game& game, std::string_view name);
Guild& ChangeGuild(Game& game, uint64_t id);
Guild& FoundGuild(Game& game, const std::string& name, uint64_t chief);
void DissolveGuild(Game& game, uint64_t id);
// Any ruler joins, gets another post, or leaves with guild 0. Nothing is checked or pushed.
void SetGuild(Game& game, uint64_t ruler, uint64_t guild, uint32_t post = guild_position_member);

// Told to those who listen when a ruler has joined or left.
struct ChangedGuild {
  uint64_t ruler = 0, from = 0, to = 0;
};

void AddPeople(Game& game);

}  // namespace server
