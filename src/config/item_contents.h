// What chests hold and what the workshop's recipes take, for the client and the local server.
#pragma once

#include <cstdint>
#include <vector>

#include "config/tables/item_tables.h"
#include "protocol/units.h"

struct ChestContent {
  enum Kind : uint32_t { ITEM = 1, EQUIPMENT = 2, TROOPS, UNKNOWN };
  Kind kind = ITEM;
  uint32_t id = 0;  // the items 1 to 4 are the resources
  uint32_t num = 0;
  uint32_t level = 0;   // the level of troops; unused for other kinds
  bool random = false;  // the chest gives only one of its random entries
  uint32_t weight = 0;  // the higher, the more often it is drawn
  bool operator==(const ChestContent&) const = default;
};

// The contents of a chest or a pack of resources; what is certain comes first.
std::vector<ChestContent> ContentsOf(const ItemInfo& item);

// The items needed to make one piece of equipment.
struct Materials {
  uint32_t medals = 0;
  std::vector<ItemUnit> others{};
};
Materials MaterialsOf(const EquipMakeInfo& recipe);

// `faster` is the workshop's bonus, which counts for equipment and diamonds but not for items.
int32_t WorkshopSeconds(int64_t each, uint32_t num, float faster);
