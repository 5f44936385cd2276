#include "server/world/people.h"

#include "config/find.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/world/army.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/first_people.h"
#include "server/world/map.h"
#include "server/world/marches.h"
#include "server/world/player.h"
#include "server/world/status.h"

namespace server {

namespace {

struct People {
  std::map<uint64_t, Ruler> changed{};
  std::map<uint64_t, Guild> guilds{};
  uint64_t last_guild = 600;
};

struct Retrained {
  uint64_t ruler = 0;
};
struct StoresFilled {};

Ruler PlayerAsRuler(Game& game) {
  const Account& account = game.Get<Account>();
  const Player& player = game.Get<Player>();
  return {.id = kPlayerId,
          .name = account.character,
          .head = account.head,
          .level = player.level,
          .vip = player.vip,
          .shows_vip = player.shows_vip,
          .x = player.x,
          .y = player.y,
          .castle = Facts(game).building_level(BuildingSort::CASTLE),
          .guild = player.guild,
          .post = player.post,
          .army = StrongestFormation(game, game.Get<Army>().troops),
          .force = player.force,
          .total_force = player.total_force,
          .owned = player.owned,
          .shielded = StatusRate(game, STATUS_DETAIL_TYPE::PROTECT_SHIELD) != 0,
          .signature = player.signature};
}

void Retrain(Game& game, const Retrained& due) {
  const Ruler& first = FirstRulers().at(due.ruler);
  Ruler& ruler = MutableRuler(game, due.ruler);
  ruler.army = first.army;
  if (ToJson(ruler) == ToJson(first)) game.Get<People>().changed.erase(due.ruler);
}

// `gone` is a part of the same formation, so troops are matched by their place.
void SubtractTroops(std::vector<ArmyDeploy>& army, const std::vector<ArmyDeploy>& gone) {
  for (ArmyDeploy& troop : army) {
    for (const ArmyDeploy& each : gone) {
      if (each.nRow1 == troop.nRow1 && each.nCol2 == troop.nCol2)
        troop.nNum5 -= std::min(troop.nNum5, each.nNum5);
    }
  }
  std::erase_if(army, [](const ArmyDeploy& troop) { return troop.nNum5 == 0; });
}

// The other rulers have replaced what they lost, and used what they gained.
void FillStores(Game& game, const StoresFilled&) {
  for (auto& [id, ruler] : game.Get<People>().changed) ruler.owned = FirstRulers().at(id).owned;
}

}  // namespace

Ruler GetRuler(Game& game, uint64_t id) {
  if (id == kPlayerId) return PlayerAsRuler(game);
  const auto& changed = game.Get<People>().changed;
  Ruler ruler = Find(changed.contains(id) ? changed : FirstRulers(), id);
  // A shield lasts three days; the next is raised a day later, unless the city is besieged.
  ruler.shielded = ruler.shielded && (id + DayNumber(game.Now())) % 4 != 0 &&
                   HolderOf(game, {ruler.x, ruler.y}).ruler == 0;
  // Troops on a march are away from home.
  for (const auto& [event, march] : Incomings(game)) {
    if (march.ruler == id) SubtractTroops(ruler.army, march.army);
  }
  return ruler;
}

std::vector<const Ruler*> Others(Game& game) {
  const auto& changed = game.Get<People>().changed;
  std::vector<const Ruler*> others;
  for (const auto& [id, first] : FirstRulers()) {
    const auto found = changed.find(id);
    others.push_back(found == changed.end() ? &first : &found->second);
  }
  return others;
}

Ruler FindRuler(Game& game, std::string_view name) {
  for (const Ruler* each : Others(game)) {
    if (each->name == name) return GetRuler(game, each->id);
  }
  return !name.empty() && name == game.Get<Account>().character ? PlayerAsRuler(game) : Ruler{};
}

bool HasNamesake(Game& game, std::string name) {
  std::ranges::replace(name, '.', ' ');
  return FindRuler(game, name).id > kPlayerId;
}

std::vector<Ruler> Rulers(Game& game) {
  std::vector<Ruler> rulers{PlayerAsRuler(game)};
  for (const Ruler* each : Others(game)) rulers.push_back(GetRuler(game, each->id));
  return rulers;
}

std::vector<Ruler> Members(Game& game, uint64_t guild) {
  std::vector<Ruler> members;
  if (game.Get<Player>().guild == guild) members.push_back(PlayerAsRuler(game));
  for (const Ruler* each : Others(game)) {
    if (each->guild == guild) members.push_back(GetRuler(game, each->id));
  }
  return members;
}

// Some low-level guild members have lost interest in the game.
uint32_t SecondsAway(const Ruler& ruler) {
  if (ruler.id == kPlayerId) return 0;
  Dice dice{ruler.id};
  const bool idle = ruler.level < 15 && ruler.post == guild_position_member && dice.Below(2) == 0;
  return idle ? dice.Between(2, 6) * dice.Between(1, 7) * kSecondsADay : dice.Below(kSecondsADay);
}

Ruler& MutableRuler(Game& game, uint64_t id) {
  return game.Get<People>().changed.try_emplace(id, FirstRulers().at(id)).first->second;
}

void Weaken(Game& game, uint64_t id, const std::vector<ArmyDeploy>& fallen) {
  SubtractTroops(MutableRuler(game, id).army, fallen);
  game.Cancel(Retrained{id});
  game.At(game.Now() + 60 * 60, Retrained{id});
}

const std::map<uint64_t, Guild>& Guilds(Game& game) { return game.Get<People>().guilds; }
const Guild& GetGuild(Game& game, uint64_t id) { return Find(Guilds(game), id); }
const Guild& FindGuild(Game& game, std::string_view name) {
  for (const auto& [id, guild] : Guilds(game)) {
    if (guild.name == name) return guild;
  }
  return ZeroRow<Guild>();
}
Guild& MutableGuild(Game& game, uint64_t id) { return game.Get<People>().guilds.at(id); }

Guild& FoundGuild(Game& game, const std::string& name, uint64_t chief) {
  People& people = game.Get<People>();
  const uint64_t id = ++people.last_guild;
  people.guilds[id] = {id, name};
  SetGuild(game, chief, id, guild_position_chief);
  return people.guilds[id];
}

void DissolveGuild(Game& game, uint64_t id) {
  if (id == 0) return;
  for (const Ruler& member : Members(game, id)) SetGuild(game, member.id, 0);
  game.Get<People>().guilds.erase(id);
}

void SetGuild(Game& game, uint64_t ruler, uint64_t guild, uint32_t post) {
  const auto set = [&](auto& whose) {
    whose.post = guild == 0 ? 0 : post;
    return std::exchange(whose.guild, guild);
  };
  const uint64_t from =
      ruler == kPlayerId ? set(game.Get<Player>()) : set(MutableRuler(game, ruler));
  if (from == guild) return;
  game.Tell(ChangedGuild{ruler, from, guild});
  if (ruler == kPlayerId && guild != 0) ReportDeed(game, {Deed::kJoinedGuild});
}

void AddPeople(Game& game) {
  game.Keep("people", People{.guilds = FirstGuilds()});
  game.OnTime("retrained", Retrain);
  game.Daily("stores filled", FillStores);
}

}  // namespace server
