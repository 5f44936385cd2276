#include "server/features.h"

#include "server/account.h"
#include "server/army.h"
#include "server/city.h"
#include "server/items.h"
#include "server/mech.h"
#include "server/player.h"
#include "server/skills.h"
#include "server/status.h"
#include "server/use_items.h"
#include "server/work.h"

namespace server {

void AddFeatures(Game& game) {
  AddAccount(game);
  AddPlayer(game);
  AddStatus(game);
  AddSkills(game);
  AddUseItems(game);
  AddWork(game);
  AddCity(game);
  AddArmy(game);
  AddItems(game);
  AddMech(game);
}

}  // namespace server
