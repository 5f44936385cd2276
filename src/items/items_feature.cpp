#include "items/items_feature.h"

#include "config/player_facts.h"
#include "engine/scene/register.h"
#include "items/buy_items_win.h"
#include "items/change_ruler_wins.h"
#include "items/chest_info_win.h"
#include "items/equip_manager.h"
#include "items/equipment/aircraft_carrier_win.h"
#include "items/item_info_win.h"
#include "items/items_manager.h"
#include "items/items_win.h"
#include "items/use_item_win.h"
#include "net/game_logic.h"
#include "protocol/items.h"
#include "protocol/use_item.h"

void AddItemsFeature() {
  player_facts.item = [](uint32_t id) { return ItemsManager::instance().GetItem(id).nNum2; };
  player_facts.worn_equipment = [] {
    std::vector<std::pair<uint32_t, uint32_t>> worn;
    for (const auto& [slot, piece] : EquipManager::instance().MyEquipMap) {
      worn.emplace_back(piece.nExcelID3, piece.nLevel4);
    }
    return worn;
  };

  using engine::Register;
  Register<ItemsManager>("ItemsManager");
  Register<ItemsWin>("ItemsWin");
  Register<MyPropsPanel>("MyPropsPanel");
  Register<ShopPanel>("ShopPanel");
  Register<ShelfCell>("ShelfCell");
  Register<ItemCard>("ItemCard");
  Register<MyPropsItem>("MyPropsItem");
  Register<ShopItem>("ShopItem");
  Register<ChestInfoWin>("ChestInfoWin");
  Register<ChestItem>("ChestItem");
  Register<ItemInfoWin>("ItemInfoWin");
  Register<UseItemWin>("UseItemWin");
  Register<BuyEquipMaterialWin>("BuyEquipMaterialWin");
  Register<BuyMedalWin>("BuyMedalWin");
  Register<ChangeNameWin>("ChangeNameWin");
  Register<ChangeHeadWin>("ChangeHeadWin");
  Register<EquipPanel>("EquipPanel");
  Register<EquipItem>("EquipItem");
  Register<EquipInfoWin>("EquipInfoWin");
  Register<AircraftCarrierWin>("AircraftCarrierWin");
  Register<HeroEquipItem>("HeroEquipItem");
  Register<OperateEquipPanel>("OperateEquipPanel");
  Register<EquipCard>("EquipCard");
  Register<SynthEquipItem>("SynthEquipItem");

  OnReply<&ItemsManager::ReqItemDataRst>(GAMECMD_GET_ITEM);
  OnReply<&ItemsManager::NewItem>(GAMECMD_NEW_ITEM);
  OnReply<&ItemsManager::UseStatusItemRst>(GAMECMD_USE_ITEM_STATUS);
  OnReply<&ItemsManager::AddEnergyRst>(GAMECMD_USE_ITEM_ENERGY);
  OnReply<&ItemsManager::ReqEquipDataRst>(GAMECMD_GET_EQUIPMENT);
  OnReply<&ItemsManager::NewEquip>(GAMECMD_NEW_EQUIPMENT);
  OnReply<&ItemsManager::BuyItemRst>(GAMECMD_BUY_ITEM);
  OnReply<&ItemsManager::UseResourceItemRst>(GAMECMD_USE_ITEM_RESOURCE);
  OnReply<&ItemsManager::UseExpItemRst>(GAMECMD_USE_ITEM_EXP);
  OnReply<&ItemsManager::UseChestItemRst>(GAMECMD_USE_ITEM_BOX);
  OnReply<&ItemsManager::UseRandomChestItemRst>(GAMECMD_USE_ITEM_BOX_RAND);
  OnReply<&ItemsManager::UseArmyChestItemRst>(GAMECMD_USE_ITEM_ARMY);
  OnReply<&ItemsManager::UseLocateMoveItemRst>(GAMECMD_USE_ITEM_MOVE);
  OnReply<&ItemsManager::UseRandomMoveItemRst>(GAMECMD_USE_ITEM_MOVE_RAND);
  OnReply<&ItemsManager::UseModifyNameItemRst>(GAMECMD_CHANGE_NAME);
  OnReply<&ItemsManager::UseChangeHeadItemRst>(GAMECMD_CHANGE_HEAD_ID);

  OnReply<&EquipManager::ReqCharEquipInfoRst>(GAMECMD_GET_CHAR_EQUIPMENT);
  OnReply<&EquipManager::DressEquipRst>(GAMECMD_EQUIP_EQUIPMENT);
  OnReply<&EquipManager::SynthEquipRst>(GAMECMD_FUSE_EQUIPMENT);
  AwaitAtStart({GAMECMD_GET_ITEM, GAMECMD_GET_EQUIPMENT, GAMECMD_GET_CHAR_EQUIPMENT});
}
