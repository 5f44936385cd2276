#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/common_mb.h"

struct ItemInfo {
  uint32_t ExcelID{}, UseType{};
  int32_t ShowType{};
  std::string Name{}, ItemStr{}, IconName{}, ItemDesc{};
  uint32_t Use{}, RankID{};
};

struct EquipInfo {
  uint32_t ExcelID{};
  std::string Name{};
  uint32_t Level{}, Exp{}, Quality{}, Slot{};
  float Attack{}, Defense{}, Crit{}, Resist{}, Avoid{}, Accurate{};
};

struct EquipDescInfo {
  uint32_t ExcelID{};
  std::string Name{}, IconName{}, Desc{};
};

struct EquipMakeInfo {
  uint32_t ExcelID{}, WorkShopLevel{}, Iron{}, Oil{}, Silicon{}, Gold{}, MakeTime{};
  std::string ItemStr{};  // the materials that a piece takes
  uint32_t Star{};
  std::string IconName{};
};

struct WorkShopItem {
  uint32_t ExcelID{}, Gold{}, Medal{};
  int32_t MakeTime{};
};

struct WorkShopCrystalItem {
  int32_t MakeTime{};
  uint32_t CrystalID{}, CrystalNum{};
};

struct StatusInfo {
  uint32_t StatusID{};
  float Effect{};
  std::string Title{};
  uint32_t StatusType{};
  std::string IconName{};
  std::vector<uint32_t> ItemList{};  // the items that start the status
  uint32_t ResType{};
  std::string StatusDesc{};
};

struct ShopItemInfo {
  uint32_t ExcelID{}, Price{};
};

namespace PelmCmn {

const ItemInfo& GetItemInfo(uint32_t excel_id, const Tables& tables = CommonMB::tables);
const EquipInfo& GetEquipInfo(uint32_t excel_id, uint32_t level,
                              const Tables& tables = CommonMB::tables);
const EquipDescInfo& GetEquipDesc(uint32_t excel_id, const Tables& tables = CommonMB::tables);
const EquipMakeInfo& GetEquipMakeInfo(uint32_t excel_id, const Tables& tables = CommonMB::tables);
const StatusInfo& GetStatusInfo(uint32_t status_id, const Tables& tables = CommonMB::tables);
const ShopItemInfo& GetShopInfo(uint32_t excel_id, const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
