#include "server/features.h"

#include "server/player.h"

namespace server {

void AddFeatures(Game& game) { AddPlayer(game); }

}  // namespace server
