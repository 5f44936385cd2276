// The player's bag: how many he has of each item.
#pragma once
#include <map>
#include <vector>

#include "config/tables/item_tables.h"
#include "net/bytes.h"
#include "protocol/items.h"
#include "shell/manager.h"

class ItemsManager : public Manager<ItemsManager> {
 public:
  static inline auto& ItemMap =
      OfThisLogin<std::map<uint32_t, ItemUnit>>();  // by item; never with 0

  ItemUnit GetItem(uint32_t excel_id) const;  // all zero: he has none
  // The items that take time off, by id: those he has, and the others that the store sells.
  void GetItemBySort(std::vector<ItemUnit>& owned, std::vector<ItemInfo>& sold) const;
  // Gains and costs that a reply has confirmed.
  void AddItem(uint32_t excel_id, uint32_t num);
  void SubItem(uint32_t excel_id, uint32_t num);

  void Start() override;
  void ReqItemDataRst(Body body);
  void NewItem(Body body);

  // ---- items_manager_use.cpp; with `buyfirst` the item is bought for diamonds
  void UseStatusItem(uint32_t excel_id, uint32_t num, bool buyfirst);
  void UseStatusItemRst(Body body);
  void AddEnergy(uint32_t num, bool buyfirst);
  void AddEnergyRst(Body body);

  BOOST_DESCRIBE_CLASS(ItemsManager, (), (Start), (), ())
};
