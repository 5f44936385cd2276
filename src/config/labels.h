#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "config/tables/item_tables.h"
#include "protocol/battle.h"

inline namespace CMNCMD {

namespace RESOURCE_TYPE {
enum : uint32_t { ALL = 0, IRON = 1, OIL = 2, SILICON = 3, GOLD = 4 };
}  // namespace RESOURCE_TYPE

namespace TROOP_KILL_TYPE {
enum : uint32_t { HISTORY = 1, LAST_WEEK = 2, THIS_WEEK = 3 };
}  // namespace TROOP_KILL_TYPE

}  // namespace CMNCMD

// Names, icons and amounts of resources and items, as many windows show them.
namespace PelmCmn {

std::string GetResName(uint32_t res_type);
std::string GetWorldResName(uint32_t res_type);
uint32_t GetResType(std::string_view res_name);    // a RESOURCE_TYPE; iron for an unknown name
uint32_t GetTroopKillType(std::string_view name);  // a TROOP_KILL_TYPE

uint32_t GetOwnResNumByType(uint32_t type);      // by RESOURCE_TYPE
uint32_t GetOwnResNumByBuilding(uint32_t type);  // by BuildingSort
uint32_t GetMedalNum();

// "Iron*1.5K": what a battle or a reward gives.
std::string GetNameFromLootUnit(const LootUnit& unit);

// Ids 1 to 4 are the resources, whose rows have only a name and an icon.
ItemInfo GetItemDetailByID(uint32_t excel_id);
// An item (type 1) or the name and icon of a piece of equipment (type 2).
ItemInfo GetItemDetailByID(uint32_t item_type, uint32_t excel_id);

}  // namespace PelmCmn
