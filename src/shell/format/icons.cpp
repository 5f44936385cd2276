#include "shell/format/icons.h"

#include <algorithm>
#include <span>

#include "config/find.h"
#include "config/tables/item_tables.h"
#include "config/tables/tables.h"
#include "protocol/enums.h"

namespace PelmCmn {
namespace {

// The name at position `number`, counted from 1.
std::string Nth(std::span<const char* const> names, uint32_t number) {
  return number >= 1 && number <= names.size() ? names[number - 1] : GetTransparentPic();
}

std::string Numbered(const char* name, int64_t number) { return name + std::to_string(number); }

std::string Troop(const char* name, uint32_t id) {
  return id >= 1 && id <= 5 ? Numbered(name, id) : GetTransparentPic();
}

}  // namespace

std::string GetStarIconName(bool complete_star) {
  return complete_star ? "star_active" : "star_half";
}

std::string GetIsOkPic(bool IsOk) { return IsOk ? "ok_icon" : "nook_icon"; }

std::string GetIconFromSoldierID(uint32_t excel_id, uint32_t level) {
  return "soldier" + PairKey(excel_id, level);
}

std::string GetVPLevelIconName(uint32_t stage, uint32_t level) {
  const auto& stages = CommonMB::tables.VictorPathDesc_Map;
  const auto row = stages.find(PairKey(stage, level));
  if (row == stages.end()) return GetIconFromSoldierID(1, 1);
  return "soldier" + PairKey(row->second.SoldierID, row->second.SoldierLevel);
}

std::string GetCharPicName(uint32_t model_id) { return Numbered("ruler", std::max(model_id, 1u)); }
std::string GetCharIconName(int32_t model_id) { return Numbered("junzhu", std::max(model_id, 1)); }
std::string GetCharSmpIconName(int32_t model_id) { return Numbered("head", std::max(model_id, 1)); }
bool CheckMale(uint32_t head_id) { return head_id != 2 && head_id != 4; }
std::string GetHolyCityIcon(uint32_t type) { return Numbered("holycity", type); }
std::string GetTroopIconFromID(uint32_t ExcelID) { return Troop("troop", ExcelID); }
std::string GetTroopBigIconFromID(uint32_t ExcelID) { return Troop("troopicon", ExcelID); }

std::string GetResIconName(uint32_t res_type) {
  static constexpr const char* kNames[] = {"oreicon", "oilicon", "siliconicon", "goldicon"};
  return Nth(kNames, res_type);
}

std::string GetPropertyIconName(uint32_t type) {
  static constexpr const char* kNames[] = {"atk_icon",    "def_icon",   "crit_icon",
                                           "resist_icon", "avoid_icon", "accurate_icon"};
  return Nth(kNames, type);
}

std::string GetBuildingIcon(uint32_t ID) {
  static constexpr const char* kCity[] = {"castle",  "university",  "warehouse",
                                          "barrack", "transparent", "workshop",
                                          "market",  "citywall",    "mechplant"};
  static constexpr const char* kFarm[] = {"steelfactory", "oilrefinery", "siliconrefinery"};
  if (ID == BuildingSort::MINT) return "mint";
  return ID < BuildingSort::SteelFactory ? Nth(kCity, ID)
                                         : Nth(kFarm, ID - BuildingSort::SteelFactory + 1);
}

std::string GetIconNameFromLootUnit(const LootUnit& unit) {
  static constexpr const char* kNames[] = {
      "oreicon", "oilicon", "siliconicon",    "goldicon", "diamond_icon", "",
      "exp",     "",        "champion_score", "grail",    "dragon_medal", "dragon_medal"};
  if (unit.nType1 == loot_type_item) return GetItemInfo(unit.nExtData2).IconName;
  if (unit.nType1 == loot_type_equip) return GetEquipDesc(unit.nExtData2).IconName;
  return Nth(kNames, unit.nType1);
}

std::string GetIconNameFromLotteryUnit(const LotteryUnit& unit) {
  if (unit.nAwardType2 == lottery_award_item) return GetItemInfo(unit.nAwardID3).IconName;
  if (unit.nAwardType2 == lottery_award_equipment) return GetEquipDesc(unit.nAwardID3).IconName;
  return GetTransparentPic();
}

std::string GetIconNameByTypeID(uint32_t type, uint32_t excel_id) {
  switch (type) {
    case award_type_diamond:
      return GetDiamondIconName();
    case award_type_item:
      return GetItemInfo(excel_id).IconName;
    case award_type_equipment:
      return GetEquipDesc(excel_id).IconName;
    case award_type_resource:
      return GetResIconName(excel_id);
    default:
      return GetTransparentPic();
  }
}

}  // namespace PelmCmn
