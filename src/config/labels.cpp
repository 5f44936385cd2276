#include "config/labels.h"

#include "config/count_text.h"
#include "config/player_facts.h"
#include "config/tips.h"
#include "protocol/enums.h"

namespace {

bool IsResource(uint32_t type) {
  return type >= RESOURCE_TYPE::IRON && type <= RESOURCE_TYPE::GOLD;
}

}  // namespace

namespace PelmCmn {

std::string GetResName(uint32_t res_type) {
  if (res_type == RESOURCE_TYPE::ALL) return "All";
  if (!IsResource(res_type)) return "";
  return GetWarnErrTipFromMB(MB_TEXT::IRON + static_cast<int32_t>(res_type - RESOURCE_TYPE::IRON));
}

std::string GetWorldResName(uint32_t res_type) {
  if (!IsResource(res_type)) return "";
  return GetWarnErrTipFromMB(MB_TEXT::IRON_MINE +
                             static_cast<int32_t>(res_type - RESOURCE_TYPE::IRON));
}

uint32_t GetResType(std::string_view res_name) {
  for (uint32_t type = RESOURCE_TYPE::ALL; type <= RESOURCE_TYPE::GOLD; ++type) {
    if (res_name == GetResName(type)) return type;
  }
  return RESOURCE_TYPE::IRON;
}

uint32_t GetTroopKillType(std::string_view name) {
  if (name == "Last Week") return TROOP_KILL_TYPE::LAST_WEEK;
  if (name == "Current Week") return TROOP_KILL_TYPE::THIS_WEEK;
  return TROOP_KILL_TYPE::HISTORY;
}

uint32_t GetOwnResNumByType(uint32_t type) {
  return IsResource(type) ? player_facts.resource(type) : 0;
}

uint32_t GetOwnResNumByBuilding(uint32_t type) {
  switch (type) {
    case BuildingSort::SteelFactory:
      return GetOwnResNumByType(RESOURCE_TYPE::IRON);
    case BuildingSort::OilRefinery:
      return GetOwnResNumByType(RESOURCE_TYPE::OIL);
    case BuildingSort::SiliconRefinery:
      return GetOwnResNumByType(RESOURCE_TYPE::SILICON);
    case BuildingSort::MINT:
      return GetOwnResNumByType(RESOURCE_TYPE::GOLD);
    default:
      return 0;
  }
}

uint32_t GetMedalNum() { return player_facts.item(ItemExcelID::MEDAL); }

std::string GetNameFromLootUnit(const LootUnit& unit) {
  const std::string amount = std::to_string(unit.nNum3);
  const std::string short_amount = GetNumStr(static_cast<uint32_t>(unit.nNum3));
  switch (unit.nType1) {
    case loot_type_iron:
    case loot_type_oil:
    case loot_type_silicon:
    case loot_type_gold:
      return GetResName(unit.nType1) + "*" + short_amount;
    case loot_type_diamond:
      return GetWarnErrTipFromMB(MB_TEXT::DIAMOND) + "*" + amount;
    case loot_type_item:
      return GetItemInfo(unit.nExtData2).Name + "*" + amount;
    case loot_type_exp:
      return "EXP+" + short_amount;
    case loot_type_equip:
      return GetEquipDesc(unit.nExtData2).Name;
    default:
      return "";
  }
}

ItemInfo GetItemDetailByID(uint32_t excel_id) {
  if (!IsResource(excel_id)) return GetItemInfo(excel_id);
  static constexpr const char* kIcons[] = {"oreicon", "oilicon", "siliconicon", "goldicon"};
  return {.Name = GetResName(excel_id), .IconName = kIcons[excel_id - RESOURCE_TYPE::IRON]};
}

ItemInfo GetItemDetailByID(uint32_t item_type, uint32_t excel_id) {
  if (item_type == 1) return GetItemInfo(excel_id);
  if (item_type != 2) return {};
  const EquipDescInfo& equip = GetEquipDesc(excel_id);
  return {.Name = equip.Name, .IconName = equip.IconName};
}

}  // namespace PelmCmn
