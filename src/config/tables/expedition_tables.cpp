#include "config/load/loader.h"

std::vector<Loader> ExpeditionLoaders() {
  const Columns<WildBossMBInfo> wild_boss = {
      {0, &WildBossMBInfo::ExcelID},
      {1, &WildBossMBInfo::name},
      {2, &WildBossMBInfo::Desc},
      {5, [](WildBossMBInfo& row,
             std::string_view cell) { ReadCell(SplitCell(cell)[0], {}, row.LootItem); }},
      {6, &WildBossMBInfo::Exp1},
      {7, &WildBossMBInfo::Exp2}};
  return std::vector<Loader>{
      Map("victor_path", &Tables::VictorPathInfo_Map, &VictorPathInfo::Stage,
          &VictorPathInfo::Level,
          {{0, &VictorPathInfo::Stage},
           {1, &VictorPathInfo::Level},
           {2, &VictorPathInfo::Name, kZeroText},
           {3, &VictorPathInfo::ArmyList, kAllPieces},
           {4, &VictorPathInfo::ArmyLevelList, kEvenPieces},
           {4, &VictorPathInfo::ArmyNumList, kOddPieces},
           {5, &VictorPathInfo::AtkAdd},
           {6, &VictorPathInfo::DefAdd},
           {7, &VictorPathInfo::Crit},
           {8, &VictorPathInfo::Resist},
           {9, &VictorPathInfo::Avoid},
           {10, &VictorPathInfo::Accurate}}),
      Map("victor_path_desc", &Tables::VictorPathDesc_Map, &VictorPathDesc::Stage,
          &VictorPathDesc::Level,
          {{0, &VictorPathDesc::Stage},
           {1, &VictorPathDesc::Level},
           {2, &VictorPathDesc::SoldierID},
           {3, &VictorPathDesc::SoldierLevel}}),
      Single("victor_path_cfg", &Tables::VictorPath_Cfg,
             {{0, &VictorPathCfg::BattleNum},
              {1, &VictorPathCfg::ItemName},
              {2, &VictorPathCfg::AddNum}}),
      Map("buried_treasure_level", &Tables::BTMBInfo_Map, &BTMBInfo::Stage, &BTMBInfo::Level,
          {{0, &BTMBInfo::Stage},
           {1, &BTMBInfo::Level},
           {2, &BTMBInfo::ArmyList, kAllPieces},
           {3, &BTMBInfo::ArmyLevelList, kEvenPieces},
           {3, &BTMBInfo::ArmyNumList, kOddPieces},
           {4, &BTMBInfo::AtkAdd},
           {5, &BTMBInfo::DefAdd},
           {6, &BTMBInfo::Crit},
           {7, &BTMBInfo::Resist},
           {8, &BTMBInfo::Avoid},
           {9, &BTMBInfo::Accurate},
           {11, &BTMBInfo::DropItemStr}}),
      Single("buried_treasure_cfg", &Tables::BT_Cfg,
             {{0, &BTCfg::BattleNum},
              {1, &BTCfg::MaxPlayerNum},
              {2, &BTCfg::ItemStr},
              {3, &BTCfg::RetryNum}}),
      Map("buried_treasure_stage", &Tables::BTDesc_Map, &BTDesc::ID,
          {{0, &BTDesc::ID},
           {1, &BTDesc::Name},
           {2, &BTDesc::IconName},
           {3, &BTDesc::PosX},
           {4, &BTDesc::PosY}}),
      Map("world_conquest", &Tables::WorldConquestInfo_Map, &WorldConquestInfo::ID,
          {{0, &WorldConquestInfo::ID},
           {2, &WorldConquestInfo::ArmyList, kAllPieces},
           {3, &WorldConquestInfo::ArmyLevelList, kEvenPieces},
           {3, &WorldConquestInfo::ArmyNumList, kOddPieces},
           {4, &WorldConquestInfo::AtkAdd},
           {5, &WorldConquestInfo::DefAdd},
           {6, &WorldConquestInfo::Crit},
           {7, &WorldConquestInfo::Resist},
           {8, &WorldConquestInfo::Avoid},
           {9, &WorldConquestInfo::Accurate},
           {10, &WorldConquestInfo::DropItem},
           {11, &WorldConquestInfo::DropEquipList, kOddPieces}}),
      Map("world_conquestDesc", &Tables::WorldConquestDesc_Map, &WorldConquestDesc::ID,
          {{0, &WorldConquestDesc::ID},
           {1, &WorldConquestDesc::Name},
           {2, &WorldConquestDesc::Force},
           {3, &WorldConquestDesc::IconName}}),
      Single("world_conquest_cfg", &Tables::WorldConquest_Cfg,
             {{0, &WorldConquestCfg::BattleNum},
              {1, &WorldConquestCfg::RetryNum},
              {2, &WorldConquestCfg::ItemStr},
              {3, &WorldConquestCfg::AddNum}}),
      Values("shadow", {{2, &Tables::WCShadowPrice}}),
      Values("world_boss", {{0, &Tables::DragonMedalRatio}, {2, &Tables::DragonRefreshTime}}),
      Map("world_boss_desc", &Tables::DragonTamerDesc_Map, &DragonTamerDesc::DescID,
          {{0, &DragonTamerDesc::DescID}, {1, &DragonTamerDesc::DescText}}),
      Values("call_boss", {{0, &Tables::DragonMedalResRate}}),
      Map("call_boss_desc", &Tables::DragonSummonDesc_Map, &DragonSummonDesc::DescID,
          {{0, &DragonSummonDesc::DescID}, {1, &DragonSummonDesc::DescText}}),

      // given; LoadOrder() leaves these tables out, so the game never loads them
      Map("instance", &Tables::InstanceDescMBInfo_Map, &InstanceDescMBInfo::ExcelID,
          {{0, &InstanceDescMBInfo::ExcelID}, {5, &InstanceDescMBInfo::nRetryTimes}}),
      List("combat_raid", &Tables::WildBossMBInfo_List, wild_boss),
      Map("combat_raid", &Tables::WildBossMBInfo_Map, &WildBossMBInfo::ExcelID, wild_boss),
  };
}

namespace PelmCmn {

const VictorPathInfo& GetVPInfoByID(uint32_t stage, uint32_t level, const Tables& tables) {
  return Find(tables.VictorPathInfo_Map, PairKey(stage, level));
}

const BTMBInfo& GetBTLevelInfoFromMb(uint32_t stage, uint32_t level, const Tables& tables) {
  return Find(tables.BTMBInfo_Map, PairKey(stage, level));
}

}  // namespace PelmCmn

const WildBossMBInfo* CommonMB::GetWildBossItem(int32_t idx) {
  const auto& bosses = tables.WildBossMBInfo_List;
  return idx >= 0 && idx < std::ssize(bosses) ? &bosses[idx] : nullptr;
}
