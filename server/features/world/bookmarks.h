#pragma once

#include "protocol/world.h"
#include "server/core/game.h"

namespace server {

struct Bookmarks {
  std::vector<PositionMark> marks{};  // the newest first
};

void AddBookmarks(Game& game);

}  // namespace server
