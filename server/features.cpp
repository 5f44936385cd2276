#include "server/features.h"

#include "server/account.h"
#include "server/army.h"
#include "server/city.h"
#include "server/items.h"
#include "server/mech.h"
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
  AddArmy(game);
  AddItems(game);
  AddMech(game);
}

}  // namespace server
