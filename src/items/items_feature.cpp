#include "items/items_feature.h"

#include "config/player_facts.h"
#include "engine/register.h"
#include "items/items_manager.h"
#include "net/game_logic.h"

void AddItemsFeature() {
  player_facts.item = [](uint32_t id) { return ItemsManager::instance().GetItem(id).nNum2; };

  engine::Register<ItemsManager>("ItemsManager");
  OnReply<&ItemsManager::ReqItemDataRst>(GAMECMD_GET_ITEM);
  OnReply<&ItemsManager::NewItem>(GAMECMD_NEW_ITEM);
}
