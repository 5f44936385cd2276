#include "config/load/loader.h"

namespace {

Loader Names(std::string name, std::vector<std::vector<std::string>> Tables::*names,
             size_t columns) {
  return {std::move(name), columns,
          [=](const Table& table, Tables& tables, LoadPosition&) {
            if (table.Columns() > 0 && table.Rows() == 0) throw TableError("has no names");
            (tables.*names).assign(table.Columns(), {});
            for (size_t column = 0; column < table.Columns(); ++column) {
              for (size_t row = 0; row < table.ColumnLength(column); ++row) {
                ReadCell(table.Cell(row, column), {}, (tables.*names)[column].emplace_back());
              }
            }
          },
          true};
}

}  // namespace

std::vector<Loader> PlayerLoaders() {
  return std::vector<Loader>{
      Single("char_template", &Tables::CharTemplate_Info,
             {{5, &CharTemplate::BaseCom},
              {6, &CharTemplate::GrowCom},
              {7, &CharTemplate::BuildQueue}}),
      Map("char_level_exp", &Tables::CharLevelExp_Map, &CharLevelExp::Level,
          {{0, &CharLevelExp::Level}, {1, &CharLevelExp::Exp}}),
      Map("vip_right", &Tables::VipRightInfo_Map, &VipRightInfo::VipLevel,
          {{0, &VipRightInfo::VipLevel},
           {1, &VipRightInfo::TotalVipCount},
           {2, &VipRightInfo::FriendTop},
           {3, &VipRightInfo::MailBoxCap},
           {4, &VipRightInfo::SendMailTop},
           {5, &VipRightInfo::MarchNum},
           {6, &VipRightInfo::ResetDailyQuestNum},
           {7, &VipRightInfo::ResetVPNum},
           {8, &VipRightInfo::ResetWCNum},
           {9, &VipRightInfo::RsearchWaitNum},
           {10, &VipRightInfo::TrainSoldierWaitNum},
           {11, &VipRightInfo::MakeItemWaitNum},
           {12, &VipRightInfo::BuyBuildQueue}}),
      Single("friend_list", &Tables::FriendQuota_Info,
             {{0, &FriendQuotaInfo::FriendBasicNum},
              {1, &FriendQuotaInfo::Price},
              {2, &FriendQuotaInfo::Num}}),
      Names("player_name", &Tables::PlayerNames, 7),
      Names("player_name_en", &Tables::PlayerNamesEn, 3),

      // given; LoadOrder() leaves these tables out, so the game never loads them
      Map("change_name", &Tables::ChangeNameInfo_Map, &ChangeNameInfo::Type,
          {{0, &ChangeNameInfo::Type}, {1, &ChangeNameInfo::FreeNum}, {2, &ChangeNameInfo::Price}}),
      {"hero_grow", 1,
       [](const Table& table, Tables& tables, LoadPosition& at) {
         at.row = table.Rows() - 1;  // the last row counts
         ReadRow<Tables>(table, {{0, &Tables::HeroTopGrow}}, at, tables);
       }},
  };
}

const VipRightInfo& PelmCmn::GetVipInfo(int32_t vip_level, const Tables& tables) {
  return Find(tables.VipRightInfo_Map, vip_level);
}
