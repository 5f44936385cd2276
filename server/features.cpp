#include "server/features.h"

#include "server/account.h"
#include "server/player.h"
#include "server/status.h"

namespace server {

void AddFeatures(Game& game) {
  AddAccount(game);
  AddPlayer(game);
  AddStatus(game);
}

}  // namespace server
