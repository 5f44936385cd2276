#pragma once

#include "protocol/events.h"

inline namespace GAMECMD {

// ---- the championship

inline constexpr EventMessages kChampionshipMessages{
    GAMECMD_CHAMPIONSHIP_GET_STATUS, GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER,
    GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER_LAST, GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD,
    GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD_LAST};

using CTS_GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER_T =
    EventPageRequest<GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER>;
using STC_GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER_T = EventPageReply;
using CTS_GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER_LAST_T =
    EventPageRequest<GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER_LAST>;
using STC_GAMECMD_CHAMPIONSHIP_GET_RANK_PLAYER_LAST_T = EventPageReply;
using CTS_GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD_T =
    EventPageRequest<GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD>;
using STC_GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD_T = EventPageReply;
using CTS_GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD_LAST_T =
    EventPageRequest<GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD_LAST>;
using STC_GAMECMD_CHAMPIONSHIP_GET_RANK_GUILD_LAST_T = EventPageReply;
using CTS_GAMECMD_CHAMPIONSHIP_GET_STATUS_T = EventStatusRequest<GAMECMD_CHAMPIONSHIP_GET_STATUS>;
using STC_GAMECMD_CHAMPIONSHIP_GET_STATUS_T = EventStatusReply;
using ChampionshipRankPlayer = EventRankRow;
using ChampionshipRankGuild = EventRankRow;

// ---- the grail war

inline constexpr EventMessages kGrailWarMessages{
    GAMECMD_CUP_WAR_GET_STATUS, GAMECMD_CUP_WAR_GET_RANK_PLAYER,
    GAMECMD_CUP_WAR_GET_RANK_PLAYER_LAST, GAMECMD_CUP_WAR_GET_RANK_GUILD,
    GAMECMD_CUP_WAR_GET_RANK_GUILD_LAST};

using CTS_GAMECMD_CUP_WAR_GET_RANK_PLAYER_T = EventPageRequest<GAMECMD_CUP_WAR_GET_RANK_PLAYER>;
using STC_GAMECMD_CUP_WAR_GET_RANK_PLAYER_T = EventPageReply;
using CTS_GAMECMD_CUP_WAR_GET_RANK_PLAYER_LAST_T =
    EventPageRequest<GAMECMD_CUP_WAR_GET_RANK_PLAYER_LAST>;
using STC_GAMECMD_CUP_WAR_GET_RANK_PLAYER_LAST_T = EventPageReply;
using CTS_GAMECMD_CUP_WAR_GET_RANK_GUILD_T = EventPageRequest<GAMECMD_CUP_WAR_GET_RANK_GUILD>;
using STC_GAMECMD_CUP_WAR_GET_RANK_GUILD_T = EventPageReply;
using CTS_GAMECMD_CUP_WAR_GET_RANK_GUILD_LAST_T =
    EventPageRequest<GAMECMD_CUP_WAR_GET_RANK_GUILD_LAST>;
using STC_GAMECMD_CUP_WAR_GET_RANK_GUILD_LAST_T = EventPageReply;
using CTS_GAMECMD_CUP_WAR_GET_STATUS_T = EventStatusRequest<GAMECMD_CUP_WAR_GET_STATUS>;
using STC_GAMECMD_CUP_WAR_GET_STATUS_T = EventStatusReply;
using CupWarRankPlayer = EventRankRow;
using CupWarRankGuild = EventRankRow;

using CTS_GAMECMD_CUP_WAR_GET_CITY_LIST_T = EventPageRequest<GAMECMD_CUP_WAR_GET_CITY_LIST>;
using STC_GAMECMD_CUP_WAR_GET_CITY_LIST_T = EventPageReply;  // followed by CupWarCityListUnit

struct CupWarCityListUnit {  // 53 bytes
  Text<33> szName2{};
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint32_t nLevel5 = 0;
  uint32_t nArmyForce6 = 0;  // what is left of its guard
  uint32_t nTotalArmyForce7 = 0;
};

struct CTS_GAMECMD_CUP_WAR_GET_CITY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CUP_WAR_GET_CITY;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

// Followed by nArmyDeployNum9 CombatArmyUnit.
struct STC_GAMECMD_CUP_WAR_GET_CITY_T {  // 61 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  Text<33> szName3{};
  uint32_t nPosX4 = 0;
  uint32_t nPosY5 = 0;
  uint32_t nLevel6 = 0;
  uint32_t nArmyForce7 = 0;
  uint32_t nTotalForce8 = 0;
  uint32_t nArmyDeployNum9 = 0;
};

}  // namespace GAMECMD
