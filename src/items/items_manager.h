// The player's bag: items, the equipment that the carrier isn't wearing, and everything that can be
// done with an item.
//
//   uint32_t medals = ItemsManager::instance().GetItem(ItemExcelID::MEDAL).nNum2;
//   ItemsManager::instance().AddItemArray(rewards);  // after a reply that lists them
#pragma once
#include <map>
#include <vector>

#include "config/tables/item_tables.h"
#include "net/bytes.h"
#include "protocol/units.h"
#include "shell/manager.h"

class ItemsManager : public Manager<ItemsManager> {
 public:
  // ---- items
  std::map<uint32_t, ItemUnit> ItemMap;  // by item id

  ItemUnit GetItem(uint32_t excel_id) const;  // all zeros if there is none
  // The speed-up items, by id: those that the player has, and the others that the shop sells.
  void GetItemBySort(std::vector<ItemUnit>& owned, std::vector<ItemInfo>& sold) const;
  // Gains and costs that a reply has confirmed.
  void AddItem(uint32_t excel_id, uint32_t num);
  void SubItem(uint32_t excel_id, uint32_t num);
  void AddItemArray(const std::vector<ItemUnit>& item_array);
  void SubItemArray(const std::vector<ItemUnit>& item_array);

  // ---- loose equipment; a piece that the player doesn't have is all zeros
  std::map<uint64_t, EquipUnit> EquipMap;  // by the piece's id

  EquipUnit GetEquip(uint64_t equip_id) const;
  uint32_t GetEquipNum(uint32_t excel_id) const;  // pieces of any level
  bool CheckEquipInSlot(uint32_t slot) const;     // whether some loose piece fits the slot
  EquipUnit GetTopEquip(uint32_t slot, uint32_t& quality) const;  // the best, and its quality
  std::vector<EquipUnit> GetEquipForSlot(uint32_t slot) const;    // in display order; 0: any slot
  void AddEquip(const EquipUnit& equip_unit);
  EquipUnit SubEquip(uint64_t equip_id);

  void Start() override;
  void ReqItemData();
  void ReqEquipData();
  void ReqItemDataRst(Body body);
  void NewItem(Body body);
  void ReqEquipDataRst(Body body);
  void NewEquip(Body body);

  // ---- items_manager_use.cpp; with `buyfirst` the item is bought for diamonds
  // Uses one, or opens the window where the player decides how.
  void UseItem(const ItemInfo& now_item_info, bool buyfirst);

  void BuyItem(uint32_t excel_id, uint32_t num);
  void UseStatusItem(uint32_t excel_id, uint32_t num, bool buyfirst);
  void UseResourceItem(uint32_t excel_id, uint32_t num, bool buyfirst);
  void UseExpItem(uint32_t excel_id, uint32_t num, bool buyfirst);
  void AddEnergy(uint32_t num, bool buyfirst);
  void UseChestItem(uint32_t excel_id, uint32_t num);
  void UseRandomChestItem(uint32_t excel_id, uint32_t num);
  void UseArmyChestItem(uint32_t excel_id, uint32_t num);

  void BuyItemRst(Body body);
  void UseStatusItemRst(Body body);
  static void CheckProtectItem(uint32_t excel_id);  // makes the map show a new shield
  void UseResourceItemRst(Body body);
  void UseExpItemRst(Body body);
  void AddEnergyRst(Body body);
  void UseChestItemRst(Body body);
  void UseRandomChestItemRst(Body body);
  void UseArmyChestItemRst(Body body);

  // ---- items_manager_ruler.cpp: items that move the city or change a name or portrait
  void UseLocateMoveItem(uint32_t excel_id, uint32_t posx, uint32_t posy, bool buy_first);
  void UseRandomMoveItem(uint32_t excel_id);
  void UseModifyNameItem(uint32_t type, const std::string& name);
  void UseChangeHeadItem(uint32_t head_id);

  void UseLocateMoveItemRst(Body body);
  void UseRandomMoveItemRst(Body body);
  void UseModifyNameItemRst(Body body);
  void UseChangeHeadItemRst(Body body);

  BOOST_DESCRIBE_CLASS(ItemsManager, (), (Start), (), ())

 private:
  void CheckEvent(uint32_t excel_id);
  void UseItemRst(uint32_t excel_id, uint32_t num);
};
