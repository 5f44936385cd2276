#include "config/load/loader.h"

std::vector<Loader> ContestLoaders() {
  return std::vector<Loader>{
      Single("arena", &Tables::Arena_Info,
             {{2, &ArenaInfo::ChallengeNum},
              {3, &ArenaInfo::ChallengeCD},
              {4, &ArenaInfo::BasicPrice},
              {5, &ArenaInfo::AddPrice}}),
      List("championship_army_score", &Tables::ChampionSoldierScoreList,
           {{0, &ChampionSoldierScore::ExcelID},
            {1, &ChampionSoldierScore::Level},
            {2, &ChampionSoldierScore::Score}}),
      Single("championship_cfg", &Tables::Champion_Cfg,
             {{0, &ChampionCfg::OccupiedLostScore}, {1, &ChampionCfg::RankRefreshTime}}),
      Map("championship_desc", &Tables::ChampionDesc_Map, &ChampionDesc::DescID,
          {{0, &ChampionDesc::DescID}, {1, &ChampionDesc::DescText}}),
      Map("activity_arena_desc", &Tables::ArenaEventDesc_Map, &ArenaEventDesc::DescID,
          {{0, &ArenaEventDesc::DescID}, {1, &ArenaEventDesc::DescText}}),
      List("activity_arena_score", &Tables::ArenaEventScoreList,
           {{0, &ArenaEventScore::BeginRank},
            {1, &ArenaEventScore::EndRank},
            {2, &ArenaEventScore::ArenaScore}}),
      Map("cup_war_desc", &Tables::HolyGrailWarDesc_Map, &HolyGrailWarDesc::DescID,
          {{0, &HolyGrailWarDesc::DescID}, {1, &HolyGrailWarDesc::DescText}}),
      Map("cup_war_city", &Tables::HolyCityInfo_Map, &HolyCityInfo::CityLevel,
          {{0, &HolyCityInfo::CityLevel},
           {1, &HolyCityInfo::CityName},
           {2, &HolyCityInfo::GrailNum},
           {5, &HolyCityInfo::RewardStr},
           {7, &HolyCityInfo::ArmyLevelNumStr},
           {14, &HolyCityInfo::CityType}}),
  };
}

const HolyCityInfo& PelmCmn::GetHolyCityInfo(uint32_t level, const Tables& tables) {
  return Find(tables.HolyCityInfo_Map, level);
}
