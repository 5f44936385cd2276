/*
 * Runs the dragons on the map, which fight the player's marches and are worn down by guild mates.
 * FightDragon takes a march to the dragon on its tile, which DragonOn creates on first use, and
 * the battle either removes the dragon or plans a mate's strike for later. Battles and strikes
 * both end in Wound, which stores the army that is left and turns the lost power into medals. The
 * dragons share one store keyed by place, so AddDragons has to run before anything else here.
 */
#include "server/features/modes/dragons/dragons.h"

#include "config/numbers.h"
#include "config/text_format.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/attacks/war.h"
#include "server/features/social/chat.h"
#include "server/world/bonus.h"

namespace server {

namespace {

struct MateStrikes {
  MapPlace place{};
  uint64_t ruler = 0;
};

bool IsSummoned(const Dragon& dragon) { return dragon.tile.stands == Stands::kSummonedDragon; }

// Depends on the tile alone, so FullPower can work out the first strength again at any time. Level
// 7 gives six troops of 280, with the troop level held at 5; level 0 counts as 1.
std::vector<ArmyDeploy> FullArmyOf(const Tile& tile) {
  const uint32_t size = std::max(tile.level, 1u);
  std::vector<ArmyDeploy> army;
  for (uint32_t place = 0; place < 6; ++place) {
    army.push_back({.nRow1 = place / 3,
                    .nCol2 = place % 3,
                    .nExcelID3 = place % 4 + 1,
                    .nLevel4 = std::min(size, 5u),
                    .nNum5 = 40 * size});
  }
  return army;
}

std::string FreeDragonName(Game& game) {
  constexpr const char* kNames[] = {"Emberwing",  "Tidescale",  "Duskmane",   "Cinderjaw",
                                    "Stormtail",  "Ashcrest",   "Frostfang",  "Thornback",
                                    "Nightflame", "Goldgrin",   "Skyrender",  "Old Smoke",
                                    "Sparkling",  "Shellsplit", "Little Ash", "Firstflame"};
  const auto& dragons = game.Get<Dragons>().at;
  for (const char* name : kNames) {
    if (std::ranges::none_of(dragons, [=](const auto& each) { return each.second.name == name; })) {
      return name;
    }
  }
  // With every name in use, names repeat.
  return Luck(game).OneOf(kNames);
}

// Returns the medals that count for the event: none between two rounds.
uint32_t Wound(Game& game, Dragon& dragon, uint64_t ruler, std::vector<ArmyDeploy> left) {
  // Medals are the difference between two rounded totals, so many small strikes add up to the same
  // as one big one. At a ratio of 100, going from 900 to 700 gives 9 - 7 = 2. The new army must
  // not be stronger than the old, or the unsigned difference wraps around.
  const uint32_t before = MedalsIn(PowerLeft(game, dragon));
  dragon.army = std::move(left);
  if (IsSummoned(dragon)) game.Afterwards(PushCall);
  const uint32_t medals = before - MedalsIn(PowerLeft(game, dragon));
  const uint32_t event =
      IsSummoned(dragon) ? SERVER_EVENT_TYPE::DRAGON_SUMMON : SERVER_EVENT_TYPE::DRAGON_TAMER;
  // What the event does not accept is not noted on the dragon either.
  if (medals == 0 || !AddScore(game, event, ruler, medals)) return 0;
  dragon.medals[ruler] += medals;
  return medals;
}

void MateArrives(Game& game, const MateStrikes& strike) {
  auto& dragons = game.Get<Dragons>().at;
  // Looks the dragon up without DragonOn, which would create a new one where the old was slain in
  // the meantime.
  const auto found = dragons.find(strike.place);
  if (found != dragons.end()) StrikeDragon(game, found->second, strike.ruler, Luck(game));
}

uint32_t Attack(Game& game, March& march, Dragon& dragon) {
  Battle battle = Assault(
      game, march, march.combat_type,
      {.name = dragon.name, .level = dragon.tile.level, .army = ToCombatUnits(dragon.army)});
  // A win empties the army, so Wound counts all the remaining power as medals.
  const auto left = battle.Won() ? std::vector<ArmyDeploy>{} : ToArmyDeploy(battle.Defenders());
  battle.ShowScore(IsSummoned(dragon) ? loot_type_call_boss_score : loot_type_world_boss_score,
                   Wound(game, dragon, kPlayerId, left));
  if (battle.Won()) {
    NotifyWorld(game, FormatText("{0} has slain {1}.", battle.data.AttackerName, dragon.name));
    game.Tell(DragonFell{dragon, battle});
    // Comes last in this branch, because it erases the entry that `dragon` refers to. RemoveDragon
    // takes the place by value, so the place outlives the entry.
    RemoveDragon(game, dragon.tile.place);
  } else {
    SendMatesAgainst(game, dragon.tile.place, 1);
  }
  Report(game, battle);
  return battle.Result();
}

}  // namespace

Dragon& DragonOn(Game& game, const Tile& tile) {
  Dragon& dragon = game.Get<Dragons>().at[tile.place];
  // An empty name marks an entry that the lookup has just made.
  if (dragon.name.empty()) {
    const bool summoned = tile.stands == Stands::kSummonedDragon;
    dragon = {tile, summoned ? "Old Anvil" : FreeDragonName(game), FullArmyOf(tile)};
  }
  return dragon;
}

Dragon& RaiseDragon(Game& game, Tile tile) {
  // The dragon may land beside the place asked for. The tile is changed first, so that landmark
  // and store agree on the place; callers find it in the returned dragon.
  tile.place = FreeTileNear(game, tile.place);
  PutLandmark(game, tile);
  return DragonOn(game, tile);
}

void RemoveDragon(Game& game, MapPlace place) {
  PutLandmark(game, {.place = place});
  game.Get<Dragons>().at.erase(place);
}

uint32_t PowerLeft(Game& game, const Dragon& dragon) { return ForceOf(game, 0, dragon.army); }
uint32_t FullPower(Game& game, const Dragon& dragon) {
  return ForceOf(game, 0, FullArmyOf(dragon.tile));
}

uint32_t MedalsIn(uint32_t power) {
  // A ratio of zero or less gives no medals instead of a division by zero.
  const float ratio = GameTables().DragonMedalRatio;
  return ratio > 0 ? ToInteger<uint32_t>(static_cast<float>(power) / ratio) : 0;
}

void FightDragon(Game& game, March& march) {
  const bool summoned = march.combat_type == combat_type_call_boss;
  const Tile tile = TileAt(game, {march.x, march.y});
  STC_GAMECMD_COMBAT_RESULT_WORLD_BOSS_T result{march.id, combat_result_none, march.way};
  // The dragon may be gone when the march arrives. The result then stays at none, but the client
  // is still told.
  if (tile.stands == (summoned ? Stands::kSummonedDragon : Stands::kWorldDragon))
    result.nCombatResult2 = Attack(game, march, DragonOn(game, tile));
  game.Push(summoned ? GAMECMD_COMBAT_RESULT_CALL_BOSS : GAMECMD_COMBAT_RESULT_WORLD_BOSS, result);
}

void StrikeDragon(Game& game, Dragon& dragon, uint64_t ruler, Dice& dice) {
  const uint32_t percent = dice.Between(3, 9);
  std::vector<ArmyDeploy> left = dragon.army;
  // The loss is rounded down: 7 percent of 280 takes 19 and leaves 261. A troop of 11 or fewer
  // loses nothing, so mates alone never finish a dragon.
  for (ArmyDeploy& troop : left) troop.nNum5 -= troop.nNum5 * percent / 100;
  Wound(game, dragon, ruler, std::move(left));
}

void SendMatesAgainst(Game& game, MapPlace place, size_t count) {
  for (const uint64_t mate : SomeMates(game, count)) {
    // The event keeps the place and not the dragon, which may fall before the mate arrives.
    game.At(game.Now() + Luck(game).Between(20, 240), MateStrikes{place, mate});
  }
}

std::vector<uint64_t> SomeMates(Game& game, size_t count) {
  const uint64_t guild = game.Get<Player>().guild;
  std::vector<uint64_t> mates;
  for (const Ruler* other : Others(game)) {
    // Without the check for 0, a player without a guild would count all other guildless rulers as
    // mates.
    if (guild != 0 && other->guild == guild) mates.push_back(other->id);
  }
  while (mates.size() > count) mates.erase(mates.begin() + Luck(game).Below(mates.size()));
  return mates;
}

void AddDragons(Game& game) {
  game.Keep<Dragons>("dragons");
  game.OnTime("mate_strikes_dragon", MateArrives);
}

}  // namespace server
