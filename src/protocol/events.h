#pragma once

#include "net/bytes.h"

inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_FIRST_RECHARGE_AWARD = 4,
  GAMECMD_TOTAL_RECHARGE_AWARD = 5,

  GAMECMD_ACTIVITY_BEGIN = 24100,
  GAMECMD_ACTIVITY_GET_STATUS = 24101,
  GAMECMD_ACTIVITY_GET_CHAMPION = 24102,
  GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER = 26101,
  GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER_LAST = 26102,
  GAMECMD_ACTIVITY_DEVELOP_GET_STATUS = 26103,
  GAMECMD_ACTIVITY_DEVELOP_BEGIN_NOTIFY = 26104,
  GAMECMD_ACTIVITY_DEVELOP_END_NOTIFY = 26105,
  GAMECMD_ACTIVITY_END = 34100,

  GAMECMD_ACTIVITY_ARENA_BEGIN = 34100,
  GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER = 34101,
  GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER_LAST = 34102,
  GAMECMD_ACTIVITY_ARENA_GET_STATUS = 34103,
  GAMECMD_ACTIVITY_ARENA_END = 34200,
};

// ---- which events there are

struct CTS_GAMECMD_ACTIVITY_GET_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ACTIVITY_GET_STATUS;
};

// Followed by nNum2 ActivityStatus.
struct STC_GAMECMD_ACTIVITY_GET_STATUS_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

enum ACTIVITY_STATUS : uint32_t {
  activity_status_none = 0,
  activity_status_start = 1,
  activity_status_wait_start = 2,
  activity_status_close = 3,
};

struct ActivityStatus {  // 12 bytes
  uint32_t nExcelID1 = 0;
  uint32_t nStatus2 = 0;
  uint32_t nLeftTime3 = 0;  // seconds until a running event ends or a waiting one starts
};

struct CTS_GAMECMD_ACTIVITY_GET_CHAMPION_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ACTIVITY_GET_CHAMPION;
  uint32_t nExcelID3 = 0;
};

// Followed by nNum3 ActivityChampion.
struct STC_GAMECMD_ACTIVITY_GET_CHAMPION_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  int32_t nNum3 = 0;
};

struct ActivityChampion {  // 44 bytes
  uint64_t nAccountID1 = 0;
  Text<32> szName3{};
  uint32_t nLevel4 = 0;
};

// ---- rewards for purchases: pushes, each followed by as many ItemUnit as its last field says. The
// client adds the items itself, but not the diamonds.

struct STC_GAMECMD_FIRST_RECHARGE_AWARD_T {  // 8 bytes
  uint32_t nAwardDiamond1 = 0;
  int32_t nItemUnitNum2 = 0;
};

struct STC_GAMECMD_TOTAL_RECHARGE_AWARD_T {  // 12 bytes
  uint32_t nTotalDiamond1 = 0;
  uint32_t nAwardDiamond2 = 0;
  int32_t nItemUnitNum3 = 0;
};

// ---- events with a score and leaderboards. They share their records, but not their numbers.

// The numbers of an event's messages: for its status, and for the leaderboards of this round and of
// the previous one.
class EventMessages {
 public:
  uint32_t status = 0;
  uint32_t players = 0, last_players = 0;
  uint32_t guilds = 0, last_guilds = 0;  // 0: guilds are not ranked
};

template <uint32_t kNumber = 0>
struct EventStatusRequest {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = kNumber;
};

struct EventStatusReply {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nScore2 = 0;
  uint32_t nEndLeftTime3 = 0;  // 0: the event is not running
};

template <uint32_t kNumber = 0>
struct EventPageRequest {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = kNumber;
  uint32_t nPage3 = 0;  // from 0
  uint32_t nPageSize4 = 0;
};

// Followed by nNum3 rows. On a leaderboard, the row of the player or their guild may come first,
// before those of the page.
struct EventPageReply {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nTotalNum2 = 0;
  uint32_t nNum3 = 0;
};

// For a guild, the id and the name are the guild's, and szGuildName7 is the name of its leader.
struct EventRankRow {   // 80 bytes
  uint32_t nRank1 = 0;  // from 1; 0: not ranked
  uint64_t nAccountID2 = 0;
  uint32_t nScore3 = 0;
  Text<32> szName5{};
  Text<32> szGuildName7{};
};

// ---- development points. The two notices of their beginning and end have no record.

inline constexpr EventMessages kDevelopmentMessages{GAMECMD_ACTIVITY_DEVELOP_GET_STATUS,
                                                    GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER,
                                                    GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER_LAST};

using CTS_GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER_T =
    EventPageRequest<GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER>;
using STC_GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER_T = EventPageReply;
using CTS_GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER_LAST_T =
    EventPageRequest<GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER_LAST>;
using STC_GAMECMD_ACTIVITY_DEVELOP_GET_RANK_PLAYER_LAST_T = EventPageReply;
using CTS_GAMECMD_ACTIVITY_DEVELOP_GET_STATUS_T =
    EventStatusRequest<GAMECMD_ACTIVITY_DEVELOP_GET_STATUS>;
using STC_GAMECMD_ACTIVITY_DEVELOP_GET_STATUS_T = EventStatusReply;
using ActivityDevelopRankPlayer = EventRankRow;

// ---- the arena's event

inline constexpr EventMessages kArenaEventMessages{GAMECMD_ACTIVITY_ARENA_GET_STATUS,
                                                   GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER,
                                                   GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER_LAST};

using CTS_GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER_T =
    EventPageRequest<GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER>;
using STC_GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER_T = EventPageReply;
using CTS_GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER_LAST_T =
    EventPageRequest<GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER_LAST>;
using STC_GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER_LAST_T = EventPageReply;
using CTS_GAMECMD_ACTIVITY_ARENA_GET_STATUS_T =
    EventStatusRequest<GAMECMD_ACTIVITY_ARENA_GET_STATUS>;
using STC_GAMECMD_ACTIVITY_ARENA_GET_STATUS_T = EventStatusReply;
using ActivityArenaRankPlayer = EventRankRow;

}  // namespace GAMECMD
