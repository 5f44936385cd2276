#include "items/items_feature.h"

#include "config/player_facts.h"
#include "engine/scene/register.h"
#include "items/items_manager.h"
#include "items/use_item_win.h"
#include "net/game_logic.h"

void AddItemsFeature() {
  player_facts.item = [](uint32_t id) { return ItemsManager::instance().GetItem(id).nNum2; };

  engine::Register<ItemsManager>("ItemsManager");
  engine::Register<UseItemWin>("UseItemWin");
  OnReply<&ItemsManager::ReqItemDataRst>(GAMECMD_GET_ITEM);
  OnReply<&ItemsManager::NewItem>(GAMECMD_NEW_ITEM);
  OnReply<&ItemsManager::UseStatusItemRst>(GAMECMD_USE_ITEM_STATUS);
  OnReply<&ItemsManager::AddEnergyRst>(GAMECMD_USE_ITEM_ENERGY);
}
