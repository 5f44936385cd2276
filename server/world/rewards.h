#pragma once

#include "protocol/battle.h"
#include "protocol/units.h"
#include "server/world/player.h"

// Whatever the player can be given, and the forms in which tables and messages express it.
//
//   Give(game, {.goods = {.diamonds = quest.Diamond}, .items = ParseItems(quest.ItemStr)});
namespace server {

struct Reward {
  Goods goods{};
  uint32_t exp = 0, energy = 0, vip_points = 0;
  std::vector<ItemUnit> items{};
  std::vector<ItemUnit> equipment{};  // the kind and number of new pieces
  std::vector<ArmyUnit> troops{};
};

// The client must hear of items exactly once: by a push, unless it adds them itself from the reply.
// Pieces of equipment are always pushed (PutPiece is for a reply that lists them). For everything
// else the client is told the new totals, which are right either way. No push reports VIP points or
// level.
enum class Told { kByPush, kByReply };
void Give(Game& game, const Reward& reward, Told told = Told::kByPush);

// From a table's "id*count*id*count" and "type*level*count*type*level*count".
std::vector<ItemUnit> ParseItems(std::string_view text);
std::vector<ArmyUnit> ParseTroops(std::string_view text);
Reward ParseReward(std::string_view text);  // from "type*count*id,...", by AWARD_TYPE

// The rows of a report. Troops, energy and VIP points have none.
std::vector<LootUnit> LootOf(const Reward& reward);
// The extra data of an award mail and of a loot mail.
std::string AwardText(const Reward& reward);
std::string LootText(const std::vector<LootUnit>& loot);

}  // namespace server
