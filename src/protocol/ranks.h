#pragma once

#include "net/bytes.h"

// The leaderboards. All come in pages, counted from 0, and their replies have the same head.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_RANK_BEGIN = 18000,
  GAMECMD_GET_RANK_TOTAL_ARMY_FORCE = 18001,
  GAMECMD_GET_RANK_VICTOR_PATH_STAR = 18002,
  GAMECMD_GET_RANK_ARMY_FORCE = 18003,
  GAMECMD_GET_RANK_KILLED_FORCE_ALL = 18004,
  GAMECMD_GET_RANK_KILLED_FORCE_THIS_WEEK = 18005,
  GAMECMD_GET_RANK_KILLED_FORCE_LAST_WEEK = 18006,
  GAMECMD_GET_RANK_ALL_CHAMPION = 18900,
  GAMECMD_RANK_END = 19000,
};

template <uint32_t kNumber>
struct RankPageRequest {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = kNumber;
  uint32_t nPage3 = 0;
  uint32_t nPageSize4 = 0;
};

// Followed by nNum3 rows: the player's own, then those of the page. On the leaderboards of kills,
// the player's own row is missing while the player is not ranked.
struct RankPageReply {  // 12 bytes
  int32_t nRst1 = 0;
  uint32_t nTotalNum2 = 0;
  uint32_t nNum3 = 0;
};

// ---- power: of all troops, and of the strongest formation

struct RankArmyForceUnit {  // 84 bytes
  uint32_t nRank1 = 0;
  Text<32> szName3{};
  Text<32> szGuildName5{};
  uint32_t nLevel6 = 0;
  uint32_t nArmyForce7 = 0;
  uint64_t nAccountID8 = 0;
};

using CTS_GAMECMD_GET_RANK_TOTAL_ARMY_FORCE_T = RankPageRequest<GAMECMD_GET_RANK_TOTAL_ARMY_FORCE>;
using STC_GAMECMD_GET_RANK_TOTAL_ARMY_FORCE_T = RankPageReply;
using CTS_GAMECMD_GET_RANK_ARMY_FORCE_T = RankPageRequest<GAMECMD_GET_RANK_ARMY_FORCE>;
using STC_GAMECMD_GET_RANK_ARMY_FORCE_T = RankPageReply;

// ---- stars of the campaign

struct RankVictorPathStarUnit {  // 84 bytes
  uint32_t nRank1 = 0;
  Text<32> szName3{};
  Text<32> szGuildName5{};
  uint32_t nLevel6 = 0;
  uint32_t nStar7 = 0;
  uint64_t nAccountID8 = 0;
};

using CTS_GAMECMD_GET_RANK_VICTOR_PATH_STAR_T = RankPageRequest<GAMECMD_GET_RANK_VICTOR_PATH_STAR>;
using STC_GAMECMD_GET_RANK_VICTOR_PATH_STAR_T = RankPageReply;

// ---- the power of the troops killed

struct RankKilledArmyForceUnit {  // 88 bytes
  uint32_t nRank1 = 0;
  Text<32> szName3{};
  Text<32> szGuildName5{};
  uint32_t nLevel6 = 0;
  uint64_t nKilledArmyForce7 = 0;
  uint64_t nCharID8 = 0;
};

using CTS_GAMECMD_GET_RANK_KILLED_FORCE_ALL_T = RankPageRequest<GAMECMD_GET_RANK_KILLED_FORCE_ALL>;
using STC_GAMECMD_GET_RANK_KILLED_FORCE_ALL_T = RankPageReply;
using CTS_GAMECMD_GET_RANK_KILLED_FORCE_THIS_WEEK_T =
    RankPageRequest<GAMECMD_GET_RANK_KILLED_FORCE_THIS_WEEK>;
using STC_GAMECMD_GET_RANK_KILLED_FORCE_THIS_WEEK_T = RankPageReply;
using CTS_GAMECMD_GET_RANK_KILLED_FORCE_LAST_WEEK_T =
    RankPageRequest<GAMECMD_GET_RANK_KILLED_FORCE_LAST_WEEK>;
using STC_GAMECMD_GET_RANK_KILLED_FORCE_LAST_WEEK_T = RankPageReply;

// ---- the leader of each leaderboard

struct RankChampion {  // 52 bytes
  enum type : uint32_t {
    rank_total_army_force = 1,
    rank_victor_path_star = 2,
    rank_army_force = 3,
    rank_killed_force_all = 4,
    rank_killed_force_this_week = 5,
    rank_killed_force_last_week = 6,
  };
  uint32_t nType1 = 0;
  uint64_t nCharID2 = 0;
  Text<32> szName4{};
  uint64_t nData5 = 0;
};

struct CTS_GAMECMD_GET_RANK_ALL_CHAMPION_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_RANK_ALL_CHAMPION;
};

// Followed by nNum2 RankChampion.
struct STC_GAMECMD_GET_RANK_ALL_CHAMPION_T {  // 8 bytes
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

// The row of an older kind of leaderboard, which no message carries.
struct CharRankInfo {  // 88 bytes
  uint64_t nAccountID1 = 0;
  Text<32> szName3{};
  uint32_t nLevel4 = 0;
  uint32_t nHeadID5 = 0;
  uint32_t nRank6 = 0;
  uint32_t nData7 = 0;
  Text<32> szAllianceName9{};
};

}  // namespace GAMECMD
