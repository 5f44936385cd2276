#pragma once

#include <set>

#include "server/world/people.h"

// The player's friends and his black list. Whom he asks accepts a few seconds later; word of that,
// and of each new level, brings him a request from somebody else.
namespace server {

struct Friend {
  uint64_t id = 0;
  uint32_t seen = 0;  // when he last did something for the player
};

struct Friends {
  std::vector<Friend> all{};         // in the order in which they came
  std::vector<uint64_t> requests{};  // to the player, the oldest first
  std::set<uint64_t> asked{};        // by him
  std::vector<uint64_t> blocked{};
};

bool IsFriend(Game& game, uint64_t ruler);
bool IsBlocked(Game& game, uint64_t ruler);
std::vector<uint64_t> FriendsAtHand(Game& game);  // who have played within a day
void SeeFriend(Game& game, uint64_t ruler);       // he is playing now

void AddFriends(Game& game);

}  // namespace server
