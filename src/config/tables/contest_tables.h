#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"

// Where players and guilds compete: arena, championship, grail war.

struct ArenaInfo {
  uint32_t ChallengeNum{}, ChallengeCD{}, BasicPrice{}, AddPrice{};
};

struct ArenaEventDesc {
  int32_t DescID{};
  std::string DescText{};
};

struct ArenaEventScore {
  uint32_t BeginRank{}, EndRank{}, ArenaScore{};
};

struct ChampionSoldierScore {
  int32_t ExcelID{}, Level{};
  uint32_t Score{};
};

struct ChampionCfg {
  uint32_t OccupiedLostScore{}, RankRefreshTime{};
};

struct ChampionDesc {
  int32_t DescID{};
  std::string DescText{};
};

struct HolyGrailWarDesc {
  int32_t DescID{};
  std::string DescText{};
};

struct HolyCityInfo {
  uint32_t CityLevel{}, CityType{};
  std::string CityName{};
  uint32_t GrailNum{};
  std::string RewardStr{}, ArmyLevelNumStr{};
};

namespace PelmCmn {

const HolyCityInfo& GetHolyCityInfo(uint32_t level, const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
