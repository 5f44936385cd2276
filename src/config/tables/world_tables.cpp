#include "config/load/loader.h"

std::vector<Loader> WorldLoaders() {
  return std::vector<Loader>{
      List("worldres_cfg", &Tables::WorldResInfo_List,
           {{0, &WorldResInfo::Type},
            {1, &WorldResInfo::Level},
            {2, &WorldResInfo::Name},
            {3, &WorldResInfo::Production, kRequired}}),
      Map("diamond_ore", &Tables::CrystalMineInfo_Map, &CrystalMineInfo::Level,
          {{0, &CrystalMineInfo::Level},
           {3, &CrystalMineInfo::Production},
           {4, &CrystalMineInfo::Capcity},
           {5, &CrystalMineInfo::DetectGold}}),
      Pairs("scout", &Tables::DetectInfo_Map),

      // given; LoadOrder() leaves these tables out, so the game never loads them
      Map("nanzhengbeizhan_cli", &Tables::NanBeizhanInfo_Map, &NanBeizhanMBInfo::ExcelID,
          {{0, &NanBeizhanMBInfo::ExcelID},
           {1, &NanBeizhanMBInfo::name},
           {2, &NanBeizhanMBInfo::nLevel, kRequired},
           {3, &NanBeizhanMBInfo::nCGuard, kRequired},
           {4, &NanBeizhanMBInfo::nProf, kRequired}}),
      Map("goldmine", &Tables::WorldGoldMineArea_Map, &WorldGoldMineAreaInfo::ExcelID,
          {{0, &WorldGoldMineAreaInfo::ExcelID}, {1, &WorldGoldMineAreaInfo::name}}),
      Map("goldmine_baseout", &Tables::WorldGoldMineInfo_Map, &WorldGoldMineInfo::Level,
          {{0, &WorldGoldMineInfo::Level},
           {1, &WorldGoldMineInfo::Name},
           {2, &WorldGoldMineInfo::Num},
           {3, &WorldGoldMineInfo::Production},
           {4, &WorldGoldMineInfo::ProduceTime}}),
  };
}

namespace PelmCmn {

const WorldResInfo& GetWorldResInfo(uint32_t res_type, uint32_t level, const Tables& tables) {
  return FindFirst(tables.WorldResInfo_List, [=](const WorldResInfo& row) {
    return row.Type == res_type && row.Level == level;
  });
}

const CrystalMineInfo& GetCrystalMineInfo(uint32_t level, const Tables& tables) {
  return Find(tables.CrystalMineInfo_Map, level);
}

const std::string& GetAreaNameByID(int32_t area_id, const Tables& tables) {
  return Find(tables.WorldGoldMineArea_Map, area_id).name;
}

const WorldGoldMineInfo& GetWorldGoldMineInfo(int32_t level, const Tables& tables) {
  return Find(tables.WorldGoldMineInfo_Map, level);
}

}  // namespace PelmCmn
