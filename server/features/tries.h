#pragma once

#include "server/world/formations.h"

// What the modes share in which the player fights at once, so many times a day.
namespace server {

constexpr uint32_t kRaidersHead = 3;  // the portrait of the modes' own armies

// The fights that a mode allows the player on one day.
struct Tries {
  uint32_t day = 0;
  uint32_t left = 0;
  uint32_t refills = 0;  // how often he has got more

  // As they are now; a new day brings `daily` of them.
  Tries& Today(const Game& game, uint32_t daily) {
    const uint32_t today = game.Now() / (24 * 60 * 60);
    if (day != today) *this = {today, daily, 0};
    return *this;
  }
};

// The reply to a start whose formation has a fault.
template <class Reply>
Reply RefusedFormation(Fault fault) {
  if (fault == Fault::kEmpty) return {Reply::RST_NEED_ARMY};
  return {fault == Fault::kTooFew ? Reply::RST_ARMY_NOT_ENOUGH : Reply::RST_ERR_POSITION};
}

}  // namespace server
