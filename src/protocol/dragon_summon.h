#pragma once

#include "protocol/events.h"

inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_CALL_BOSS_BEGIN = 34700,
  GAMECMD_CALL_BOSS_GET_RANK_PLAYER = 34701,
  GAMECMD_CALL_BOSS_GET_RANK_PLAYER_LAST = 34702,
  GAMECMD_CALL_BOSS_GET_STATUS = 34703,
  GAMECMD_CALL_BOSS_GET_CITY_LIST = 34704,
  GAMECMD_CALL_BOSS_GET_CITY = 34705,
  GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER = 34706,
  GAMECMD_CALL_BOSS_DONATE = 34707,
  GAMECMD_CALL_BOSS_GET_GUILD_STATUS = 34708,
  GAMECMD_CALL_BOSS_GET_DONATION_RANK = 34709,
  GAMECMD_CALL_BOSS_GET_RANK_GUILD = 34710,
  GAMECMD_CALL_BOSS_GET_RANK_GUILD_LAST = 34711,
  GAMECMD_CALL_BOSS_END = 34800,
};

// ---- the event

inline constexpr EventMessages kDragonSummonMessages{
    GAMECMD_CALL_BOSS_GET_STATUS, GAMECMD_CALL_BOSS_GET_RANK_PLAYER,
    GAMECMD_CALL_BOSS_GET_RANK_PLAYER_LAST, GAMECMD_CALL_BOSS_GET_RANK_GUILD,
    GAMECMD_CALL_BOSS_GET_RANK_GUILD_LAST};

using CTS_GAMECMD_CALL_BOSS_GET_RANK_PLAYER_T = EventPageRequest<GAMECMD_CALL_BOSS_GET_RANK_PLAYER>;
using STC_GAMECMD_CALL_BOSS_GET_RANK_PLAYER_T = EventPageReply;
using CTS_GAMECMD_CALL_BOSS_GET_RANK_PLAYER_LAST_T =
    EventPageRequest<GAMECMD_CALL_BOSS_GET_RANK_PLAYER_LAST>;
using STC_GAMECMD_CALL_BOSS_GET_RANK_PLAYER_LAST_T = EventPageReply;
using CTS_GAMECMD_CALL_BOSS_GET_RANK_GUILD_T = EventPageRequest<GAMECMD_CALL_BOSS_GET_RANK_GUILD>;
using STC_GAMECMD_CALL_BOSS_GET_RANK_GUILD_T = EventPageReply;
using CTS_GAMECMD_CALL_BOSS_GET_RANK_GUILD_LAST_T =
    EventPageRequest<GAMECMD_CALL_BOSS_GET_RANK_GUILD_LAST>;
using STC_GAMECMD_CALL_BOSS_GET_RANK_GUILD_LAST_T = EventPageReply;
using CTS_GAMECMD_CALL_BOSS_GET_STATUS_T = EventStatusRequest<GAMECMD_CALL_BOSS_GET_STATUS>;
using STC_GAMECMD_CALL_BOSS_GET_STATUS_T = EventStatusReply;
using CallBossRankPlayer = EventRankRow;
using CallBossRankGuild = EventRankRow;

// ---- donations

struct CTS_GAMECMD_CALL_BOSS_GET_GUILD_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CALL_BOSS_GET_GUILD_STATUS;
};

struct STC_GAMECMD_CALL_BOSS_GET_GUILD_STATUS_T {  // 33 bytes
  enum enum_rst : int32_t { RST_OK = 0, NOT_IN_GUILD = -1, ACTIVITY_NOT_OPEN = -2 };
  int32_t nRst1 = 0;
  uint32_t nPosX2 = 0;
  uint32_t nPosY3 = 0;
  uint32_t nLevel4 = 0;
  uint32_t nArmyForce5 = 0;  // the dragon's remaining strength
  uint32_t nTotalArmyForce6 = 0;
  uint32_t nMaxResNum7 = 0;  // resources needed to summon the dragon
  uint32_t nCurResNum8 = 0;
  uint8_t bIsBossGen9 = 0;  // 1: the dragon is on the map
};

struct CTS_GAMECMD_CALL_BOSS_DONATE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CALL_BOSS_DONATE;
  uint32_t nResType3 = 0;  // a RESOURCE_TYPE
  uint32_t nResNum4 = 0;
};

struct STC_GAMECMD_CALL_BOSS_DONATE_T {  // 17 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ACTIVITY_NOT_OPEN = -1,
    RES_TYPE_ERR = -2,
    NOT_IN_GUILD = -3,
    BOSS_NOT_DEAD = -4,
    NO_POSITION = -5,
    DONATION_FULL = -10,
    SUB_RES_FAIL = -11,
  };
  int32_t nRst1 = 0;
  uint8_t bIsBossGen2 = 0;  // 1: this donation has summoned the dragon
  uint32_t nScore3 = 0;
  uint32_t nCurResNum4 = 0;
  uint32_t nMaxResNum5 = 0;
};

struct CTS_GAMECMD_CALL_BOSS_GET_DONATION_RANK_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CALL_BOSS_GET_DONATION_RANK;
};

// Followed by nNum2 CallBossDonationRank, the most generous first.
struct STC_GAMECMD_CALL_BOSS_GET_DONATION_RANK_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CallBossDonationRank {  // 48 bytes
  uint64_t nCharID1 = 0;
  uint32_t nLevel2 = 0;
  uint32_t nResNum3 = 0;
  Text<32> szName5{};
};

// ---- the dragon on the map

struct CTS_GAMECMD_CALL_BOSS_GET_CITY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CALL_BOSS_GET_CITY;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

// Followed by one CallBossCityDetail, unless it is a refusal.
struct STC_GAMECMD_CALL_BOSS_GET_CITY_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
};

struct CallBossCityDetail {  // 61 bytes
  Text<33> szName2{};
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint32_t nLevel5 = 0;
  uint32_t nArmyForce6 = 0;  // the dragon's remaining strength
  uint32_t nTotalArmyForce7 = 0;
  uint32_t nLeftScore8 = 0;  // the medals still to be won from the dragon
  uint32_t nCombatArmyUnitNum9 = 0;
};

struct CTS_GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER_T {  // 21 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint32_t nPage5 = 0;  // from 0
  uint32_t nPageSize6 = 0;
};

// Followed by nNum3 CallBossCityRankPlayer. The player's own may be anywhere among them.
using STC_GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER_T = EventPageReply;
using CallBossCityRankPlayer = EventRankRow;

}  // namespace GAMECMD
