#include "config/load/loader.h"

std::vector<Loader> ItemLoaders() {
  return std::vector<Loader>{
      Map("item", &Tables::ItemInfo_Map, &ItemInfo::ExcelID,
          {{0, &ItemInfo::ExcelID},
           {1, &ItemInfo::Name},
           {2, &ItemInfo::UseType},
           {5, &ItemInfo::ItemStr},
           {7, &ItemInfo::ShowType},
           {8, &ItemInfo::IconName},
           {9, &ItemInfo::ItemDesc},
           {10, &ItemInfo::Use},
           {11, &ItemInfo::RankID}}),
      List("equipment", &Tables::EquipInfo_List,
           {{0, &EquipInfo::ExcelID},
            {1, &EquipInfo::Name},
            {2, &EquipInfo::Level},
            {3, &EquipInfo::Exp},
            {4, &EquipInfo::Quality},
            {5, &EquipInfo::Slot},
            {6, &EquipInfo::Attack},
            {7, &EquipInfo::Defense},
            {8, &EquipInfo::Crit},
            {9, &EquipInfo::Resist},
            {10, &EquipInfo::Avoid},
            {11, &EquipInfo::Accurate}}),
      Map("equipment_desc", &Tables::EquipDescInfo_Map, &EquipDescInfo::ExcelID,
          {{0, &EquipDescInfo::ExcelID},
           {1, &EquipDescInfo::Name},
           {2, &EquipDescInfo::IconName},
           {3, &EquipDescInfo::Desc}}),
      Map("equipment_recipe", &Tables::EquipMakeInfo_Map, &EquipMakeInfo::ExcelID,
          {{0, &EquipMakeInfo::ExcelID},
           {1, &EquipMakeInfo::WorkShopLevel},
           {2, &EquipMakeInfo::Iron},
           {3, &EquipMakeInfo::Oil},
           {4, &EquipMakeInfo::Silicon},
           {5, &EquipMakeInfo::Gold},
           {6, &EquipMakeInfo::MakeTime},
           {7, &EquipMakeInfo::ItemStr},
           {8, &EquipMakeInfo::Star, kRequired},
           {9, &EquipMakeInfo::IconName}}),
      List("item_recipe", &Tables::WorkShopItem_List,
           {{0, &WorkShopItem::ExcelID},
            {4, &WorkShopItem::Gold},
            {5, &WorkShopItem::MakeTime},
            {6, &WorkShopItem::Medal, Piece(1, 2, true)}}),
      Single("diamond_recipe", &Tables::WorkShopCrystalItem_Info,
             {{0, &WorkShopCrystalItem::MakeTime},
              {1, &WorkShopCrystalItem::CrystalID, Piece(0, 2, true)},
              {1, &WorkShopCrystalItem::CrystalNum, Piece(1, 2)}},
             NoRow::kClears),
      Map("status", &Tables::StatusInfo_Map, &StatusInfo::StatusID,
          {{0, &StatusInfo::StatusID},
           {1, &StatusInfo::Effect},
           {2, &StatusInfo::Title},
           {3, &StatusInfo::StatusType},
           {4,
            [](StatusInfo& row, std::string_view cell) {
              if (!cell.empty()) ReadCell(cell, kAllPieces, row.ItemList);
            }},
           {5, &StatusInfo::IconName},
           {6, &StatusInfo::ResType},
           {7, &StatusInfo::StatusDesc}}),
      Map("item_store", &Tables::ShopInfo_Map, &ShopItemInfo::ExcelID,
          {{0, &ShopItemInfo::ExcelID}, {1, &ShopItemInfo::Price}}),
  };
}

namespace PelmCmn {

const ItemInfo& GetItemInfo(uint32_t excel_id, const Tables& tables) {
  return Find(tables.ItemInfo_Map, excel_id);
}

const EquipInfo& GetEquipInfo(uint32_t excel_id, uint32_t level, const Tables& tables) {
  return FindFirst(tables.EquipInfo_List, [=](const EquipInfo& row) {
    return row.ExcelID == excel_id && row.Level == level;
  });
}

const EquipDescInfo& GetEquipDesc(uint32_t excel_id, const Tables& tables) {
  return Find(tables.EquipDescInfo_Map, excel_id);
}

const EquipMakeInfo& GetEquipMakeInfo(uint32_t excel_id, const Tables& tables) {
  return Find(tables.EquipMakeInfo_Map, excel_id);
}

const StatusInfo& GetStatusInfo(uint32_t status_id, const Tables& tables) {
  return Find(tables.StatusInfo_Map, status_id);
}

const ShopItemInfo& GetShopInfo(uint32_t excel_id, const Tables& tables) {
  return Find(tables.ShopInfo_Map, excel_id);
}

}  // namespace PelmCmn
