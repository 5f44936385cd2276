#include "server/features.h"

#include "server/account.h"
#include "server/city.h"
#include "server/player.h"
#include "server/status.h"
#include "server/work.h"

namespace server {

void AddFeatures(Game& game) {
  AddAccount(game);
  AddPlayer(game);
  AddStatus(game);
  AddWork(game);
  AddCity(game);
}

}  // namespace server
