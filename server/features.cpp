#include "server/features.h"

#include "server/account.h"
#include "server/player.h"

namespace server {

void AddFeatures(Game& game) {
  AddAccount(game);
  AddPlayer(game);
}

}  // namespace server
