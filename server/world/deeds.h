#pragma once

#include "server/core/game.h"

// What the player does, told to the features that count it: quests, the guide, events.
//
//   ReportDeed(game, {Deed::kTrained, num, type, level});   // one line where it happens
//   game.Listen(Count);                              // void Count(Game&, const Done&)
namespace server {

// The comments give the meaning of `count`, `what` and `level`. Where no count is named, it is 1.
enum class Deed {
  kBuilt,           // the BuildingSort, its new level
  kTrained,         // soldiers, their type, their level; upgrades, too
  kMadeMachines,    // machines, their type, their level; upgrades, too
  kResearched,      // the technology, its new level
  kRaisedShip,      // the special technology, its new level
  kRaisedSkill,     // the skill, its new level
  kReachedLevel,    // -, the player's new level
  kSpentDiamonds,   // diamonds
  kUsedItem,        // items, their id
  kMadeInWorkshop,  // the item or piece
  kWoreEquipment,   // the piece, its level
  kFought,          // won or lost, attacking or defending
  kWon,
  kBeat,      // enemy soldiers, their type, their level
  kWonStage,  // of the campaign: the stage, its level
  kGathered,  // resources brought home from the map, their loot type
  kJoinedGuild,
  kDonated,
  kDrew,  // in the lottery: the type of the draw
};

struct Done {
  Deed deed{};
  uint32_t count = 1;
  uint32_t what = 0, level = 0;
  uint32_t from_level = 0;  // of upgraded soldiers and machines
  // For kFought, kWon and kBeat: the fight's COMBAT_TYPE, and the ruler on the other side, if any.
  uint32_t combat_type = 0;
  uint64_t enemy = 0;
};

inline void ReportDeed(Game& game, const Done& done) { game.Tell(done); }

}  // namespace server
