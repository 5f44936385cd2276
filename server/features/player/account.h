#pragma once

#include <string>

#include "server/core/game.h"

namespace server {

// The ruler whom the account has in this world.
struct Account {
  std::string character{};  // his name; empty until he is chosen
  uint32_t head = 1;        // the portrait
};

void AddAccount(Game& game);

}  // namespace server
