#pragma once

#include <string>

#include "server/core/game.h"

namespace server {

// The one account of the local server. Whoever signs up takes it over, city and all.
struct Account {
  std::string name{};
  std::string character{};
  uint32_t head = 1;  // the portrait
  // Hashed: each of them is as good as a password.
  std::string credential{};
  std::string device{};
};

std::string HashSecret(const std::string& secret);
bool IsSecret(const std::string& hash, const std::string& secret);

void AddAccount(Game& game);

}  // namespace server
