#pragma once

#include "protocol/events.h"

inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_USE_ITEM_ARMY_WITH_COST = 5112,

  GAMECMD_WORLD_BOSS_BEGIN = 34600,
  GAMECMD_WORLD_BOSS_GET_RANK_PLAYER = 34601,
  GAMECMD_WORLD_BOSS_GET_RANK_PLAYER_LAST = 34602,
  GAMECMD_WORLD_BOSS_GET_STATUS = 34603,
  GAMECMD_WORLD_BOSS_GET_CITY_LIST = 34604,
  GAMECMD_WORLD_BOSS_GET_CITY = 34605,
  GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD = 34606,
  GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_MEMBER = 34607,
  GAMECMD_WORLD_BOSS_END = 34700,
};

// ---- the event

inline constexpr EventMessages kDragonTamerMessages{GAMECMD_WORLD_BOSS_GET_STATUS,
                                                    GAMECMD_WORLD_BOSS_GET_RANK_PLAYER,
                                                    GAMECMD_WORLD_BOSS_GET_RANK_PLAYER_LAST};

using CTS_GAMECMD_WORLD_BOSS_GET_RANK_PLAYER_T =
    EventPageRequest<GAMECMD_WORLD_BOSS_GET_RANK_PLAYER>;
using STC_GAMECMD_WORLD_BOSS_GET_RANK_PLAYER_T = EventPageReply;
using CTS_GAMECMD_WORLD_BOSS_GET_RANK_PLAYER_LAST_T =
    EventPageRequest<GAMECMD_WORLD_BOSS_GET_RANK_PLAYER_LAST>;
using STC_GAMECMD_WORLD_BOSS_GET_RANK_PLAYER_LAST_T = EventPageReply;
using CTS_GAMECMD_WORLD_BOSS_GET_STATUS_T = EventStatusRequest<GAMECMD_WORLD_BOSS_GET_STATUS>;
using STC_GAMECMD_WORLD_BOSS_GET_STATUS_T = EventStatusReply;
using WorldBossRankPlayer = EventRankRow;

// ---- the dragons. Each is known by its tile.

using CTS_GAMECMD_WORLD_BOSS_GET_CITY_LIST_T = EventPageRequest<GAMECMD_WORLD_BOSS_GET_CITY_LIST>;
using STC_GAMECMD_WORLD_BOSS_GET_CITY_LIST_T = EventPageReply;  // with WorldBossCityListUnit rows

struct WorldBossCityListUnit {  // 53 bytes
  Text<33> szName2{};
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint32_t nLevel5 = 0;
  uint32_t nArmyForce6 = 0;  // the dragon's remaining strength
  uint32_t nTotalArmyForce7 = 0;
};

struct CTS_GAMECMD_WORLD_BOSS_GET_CITY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_WORLD_BOSS_GET_CITY;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

// Followed by one WorldBossCityDetail, unless it is a refusal.
struct STC_GAMECMD_WORLD_BOSS_GET_CITY_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
};

struct WorldBossCityDetail {  // 57 bytes
  Text<33> szName2{};
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint32_t nLevel5 = 0;
  uint32_t nArmyForce6 = 0;  // the dragon's remaining strength
  uint32_t nTotalArmyForce7 = 0;
  uint32_t nCombatArmyUnitNum8 = 0;
};

struct CTS_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint32_t nNum5 = 0;  // how many of the leading guilds to list
};

// Followed by nNum2 WorldBossCityRankGuild. The player's guild may be anywhere among them.
struct STC_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct WorldBossCityRankGuild {  // 52 bytes
  uint32_t nRank1 = 0;
  uint64_t nGuildID2 = 0;
  uint32_t nScore3 = 0;
  Text<32> szName5{};
  uint32_t Bonus6 = 0;
};

struct CTS_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_MEMBER_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_MEMBER;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

// Followed by nNum2 WorldBossCityRankGuildMember, the best first.
struct STC_GAMECMD_WORLD_BOSS_CITY_GET_RANK_GUILD_MEMBER_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

struct WorldBossCityRankGuildMember {  // 44 bytes
  uint64_t nCharID1 = 0;
  uint32_t nScore2 = 0;
  Text<32> szName4{};
};

// ---- eggs

struct CTS_GAMECMD_USE_ITEM_ARMY_WITH_COST_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_ARMY_WITH_COST;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
};

// Followed by nExtCostItemUnitNum4 ItemUnit: what it cost besides the eggs.
struct STC_GAMECMD_USE_ITEM_ARMY_WITH_COST_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    ITEM_CFG_ERR = -3,
    ITEM_NUM_NOT_ENOUGH = -10,
    ADD_ARMY_FAIL = -11,
    EXT_COST_ITEM_NUM_NOT_ENOUGH = -12,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  int32_t nExtCostItemUnitNum4 = 0;
};

}  // namespace GAMECMD
