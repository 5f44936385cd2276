#pragma once

#include "server/core/days.h"
#include "server/core/tables.h"
#include "server/world/bag.h"
#include "server/world/deeds.h"
#include "server/world/formations.h"
#include "server/world/player.h"

// Shared by the modes that allow the player a number of fights each day.
namespace server {

// The fights that a mode allows the player on one day.
struct Tries {
  uint32_t day = 0;
  uint32_t left = 0;
  uint32_t refills = 0;  // how often the player has got more

  // Returns the current state. A new day brings `daily` tries.
  Tries& Today(const Game& game, uint32_t daily) {
    if (NewDays(game, day) != 0) *this = {day, daily, 0};
    return *this;
  }
};

// Takes the item that brings new tries, or its price in diamonds, and replies with what it took.
// Returns false, without a reply, if the player lacks it.
template <class Reply>
bool BuyTries(Game& game, uint32_t item, bool for_diamonds) {
  if (for_diamonds) {
    const uint32_t price = PelmCmn::GetShopInfo(item, GameTables()).Price;
    if (!Charge(game, {.diamonds = price})) return false;
    game.Reply(Reply{.bUseDiamond2 = 1, .nDiamond3 = price});
    return true;
  }
  const std::vector<ItemUnit> used{{item, 1}};
  if (!TakeItems(game, used)) return false;
  game.Reply(Reply{}, used);
  ReportDeed(game, {Deed::kUsedItem, 1, item});
  return true;
}

// The reply that refuses a formation with this fault.
template <class Reply>
Reply RefusedFormation(Fault fault) {
  if (fault == Fault::kEmpty) return {Reply::RST_NEED_ARMY};
  return {fault == Fault::kTooFew ? Reply::RST_ARMY_NOT_ENOUGH : Reply::RST_ERR_POSITION};
}

}  // namespace server
