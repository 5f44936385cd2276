#pragma once

#include <set>

#include "server/world/people.h"

// The player's friends and black list. Whoever the player asks accepts a few seconds later. After
// that, and after each new level of the player, somebody else asks the player.
namespace server {

struct Friend {
  uint64_t id = 0;
  uint32_t seen = 0;  // when they last did something for the player
};

struct Friends {
  std::vector<Friend> all{};         // in the order in which they became friends
  std::vector<uint64_t> requests{};  // to the player, the oldest first
  std::set<uint64_t> asked{};        // whom the player has asked
  std::vector<uint64_t> blocked{};
};

bool IsFriend(Game& game, uint64_t ruler);
bool IsBlocked(Game& game, uint64_t ruler);
std::vector<uint64_t> ActiveFriends(Game& game);  // those who have played within a day
void MarkFriendSeen(Game& game, uint64_t ruler);  // notes that a friend is playing now

void AddFriends(Game& game);

}  // namespace server
