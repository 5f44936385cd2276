#pragma once

#include "net/bytes.h"

// What the members of a guild share: donations, board, log, news of attacks, and gifts.
//
// Dev is development, the points that donations bring. Times are Unix seconds; pages count from 0.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_GUILD_DONATE = 10021,
  GAMECMD_GUILD_DONATE_TECH = 10022,
  GAMECMD_GET_GUILD_EVENT = 10023,
  GAMECMD_GET_GUILD_TECH = 10027,
  GAMECMD_ADD_GUILD_COMMENT = 10028,
  GAMECMD_DEL_GUILD_COMMENT = 10029,
  GAMECMD_GET_GUILD_COMMENT = 10030,
  GAMECMD_GET_GUILD_COMMENT_MAX_ID = 10031,
  GAMECMD_GUILD_NEW_COMBAT_NOTIFY = 10032,
  GAMECMD_GET_GUILD_COMBAT_STATUS = 10033,
  GAMECMD_IS_GUILD_MEMBER_IN_COMBAT = 10034,
  GAMECMD_GET_RECHARGE_GUILD_AWARD = 10035,
  GAMECMD_FETCH_RECHARGE_GUILD_AWARD = 10036,
  GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD = 10037,
  GAMECMD_SET_IS_RECHARGE_GUILD_AWARD = 10038,
  GAMECMD_GET_IS_RECHARGE_GUILD_AWARD = 10039,

  GAMECMD_START_COMBAT_GUILDWAR = 12800,
  GAMECMD_COMBAT_RESULT_GUILDWAR = 12801,

  GAMECMD_GUILD_WAR_BEGIN = 34200,
  GAMECMD_GUILDWAR_UPLOAD_ARMY = 34201,
  GAMECMD_GUILDWAR_GRID_OCCUPY = 34202,
  GAMECMD_GUILDWAR_RECALL_ARMY = 34203,
  GAMECMD_GUILDWAR_GRID_CHANGE_ARMY = 34204,
  GAMECMD_GUILDWAR_GRID_STATION_ARMY = 34205,
  GAMECMD_GUILDWAR_SET_PLAYER_STATUS = 34206,
  GAMECMD_GUILDWAR_BROWSE_MAP = 34207,
  GAMECMD_GUILDWAR_GET_GRID_INFO = 34208,
  GAMECMD_GUILDWAR_GET_RANK = 34209,
  GAMECMD_GUILDWAR_GET_HISTORY = 34210,
  GAMECMD_GUILD_WAR_END = 34300,
};

// ---- donations

struct GuildTechUnit {     // 12 bytes
  uint32_t nExcelID1 = 0;  // also the PropertyType that the technology raises
  uint32_t nLevel2 = 0;
  uint32_t nDev3 = 0;  // development towards the next level
};

// How often the player has donated a resource. The guild and its technologies share the count.
struct GuildResDonationUnit {  // 8 bytes
  uint32_t nResType1 = 0;
  uint32_t nTimes2 = 0;
};

struct CTS_GAMECMD_GET_GUILD_TECH_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_GUILD_TECH;
};

// Followed by nGuildTechUnitNum4 GuildTechUnit and nResDonationNum5 GuildResDonationUnit.
struct STC_GAMECMD_GET_GUILD_TECH_T {  // 20 bytes
  int32_t nRst1 = 0;
  uint32_t nGuildLevel2 = 0;
  uint32_t nGuildDev3 = 0;
  uint32_t nGuildTechUnitNum4 = 0;
  uint32_t nResDonationNum5 = 0;
};

// Donates towards the guild's own level.
struct CTS_GAMECMD_GUILD_DONATE_T {  // 10 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GUILD_DONATE;
  uint32_t nResType3 = 0;
  uint8_t bUseDiamond4 = 0;
};

// Followed by nItemUnitNum9 ItemUnit that the player gains.
struct STC_GAMECMD_GUILD_DONATE_T {  // 33 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_REFUSED = -1,
    RST_TOP_LEVEL = -3,
    RST_DIAMOND = -20,
  };
  int32_t nRst1 = 0;
  uint32_t nResType2 = 0;
  uint8_t bUseDiamond3 = 0;
  uint32_t nDevAdd4 = 0;
  uint32_t nDevCur5 = 0;
  uint32_t nLevelCur6 = 0;
  uint32_t nResCost7 = 0;
  uint32_t nDiamond8 = 0;
  int32_t nItemUnitNum9 = 0;
};

struct CTS_GAMECMD_GUILD_DONATE_TECH_T {  // 14 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GUILD_DONATE_TECH;
  uint32_t nResType3 = 0;
  uint32_t nExcelID4 = 0;
  uint8_t bUseDiamond5 = 0;
};

// Followed by nItemUnitNum10 ItemUnit that the player gains.
struct STC_GAMECMD_GUILD_DONATE_TECH_T {  // 37 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_REFUSED = -1,
    RST_GUILD_LEVEL = -10,
    RST_DIAMOND = -20,
  };
  int32_t nRst1 = 0;
  uint32_t nResType2 = 0;
  uint32_t nExcelID3 = 0;
  uint8_t bUseDiamond4 = 0;
  uint32_t nDevAdd5 = 0;
  uint32_t nDevCur6 = 0;
  uint32_t nLevelCur7 = 0;
  uint32_t nResCost8 = 0;
  uint32_t nDiamond9 = 0;
  uint32_t nItemUnitNum10 = 0;
};

// ---- the board

struct GuildComment {  // 52 bytes
  uint64_t nCharID1 = 0;
  Text<32> szName3{};
  uint32_t nID4 = 0;  // newer comments have higher ids
  uint32_t nTime5 = 0;
  int32_t nTextLen6 = 0;
  Bytes szText7{};
};

struct CTS_GAMECMD_GET_GUILD_COMMENT_MAX_ID_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_GUILD_COMMENT_MAX_ID;
};

struct STC_GAMECMD_GET_GUILD_COMMENT_MAX_ID_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nMaxID2 = 0;
};

struct CTS_GAMECMD_GET_GUILD_COMMENT_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_GUILD_COMMENT;
  uint32_t nPage3 = 0;
  uint32_t nPageSize4 = 0;
};

// Followed by nNum3 GuildComment.
struct STC_GAMECMD_GET_GUILD_COMMENT_T {  // 12 bytes
  int32_t nRst1 = 0;
  uint32_t nTotalNum2 = 0;
  uint32_t nNum3 = 0;
};

struct CTS_GAMECMD_ADD_GUILD_COMMENT_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ADD_GUILD_COMMENT;
  int32_t nTextLen3 = 0;
  Bytes szText4{};
};

struct STC_GAMECMD_ADD_GUILD_COMMENT_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NO_GUILD = -1 };
  int32_t nRst1 = 0;
  uint32_t nID2 = 0;
};

struct CTS_GAMECMD_DEL_GUILD_COMMENT_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DEL_GUILD_COMMENT;
  uint32_t nID3 = 0;
};

struct STC_GAMECMD_DEL_GUILD_COMMENT_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_GUILD = -1,
    RST_NO_RIGHT = -2,
  };
  int32_t nRst1 = 0;
};

// ---- the log

struct GuildEvent {  // 16 bytes
  uint32_t nID1 = 0;
  uint32_t nType2 = 0;
  uint32_t nTime3 = 0;
  int32_t nLength4 = 0;
  Bytes Content5{};
};

struct CTS_GAMECMD_GET_GUILD_EVENT_T {  // 17 bytes
  enum event_type : uint32_t {
    guild_event_none = 0,
    guild_event_donation = 1,
    guild_event_combat = 2,
    guild_event_elite_challenge = 4,
    guild_event_dynamic = 8,
  };
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_GUILD_EVENT;
  uint32_t nEventType3 = 0;  // the wanted kinds, as bits
  uint32_t nPage4 = 0;
  uint32_t nPageSize5 = 0;
};

// Followed by nNum3 GuildEvent.
struct STC_GAMECMD_GET_GUILD_EVENT_T {  // 12 bytes
  int32_t nRst1 = 0;
  uint32_t nTotalNum2 = 0;
  int32_t nNum3 = 0;
};

// ---- members under attack

// Pushed when a member comes under attack.
struct STC_GAMECMD_GUILD_NEW_COMBAT_NOTIFY_T {};

struct CTS_GAMECMD_IS_GUILD_MEMBER_IN_COMBAT_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_IS_GUILD_MEMBER_IN_COMBAT;
};

struct STC_GAMECMD_IS_GUILD_MEMBER_IN_COMBAT_T {  // 1 byte
  uint8_t bInCombat1 = 0;
};

struct GuildCombatStatus {  // 84 bytes
  enum enum_status : uint32_t { status_none = 0, status_marching = 1, status_occupying = 2 };
  uint32_t nStatus1 = 0;
  uint64_t nObjID2 = 0;
  Text<32> szObjName4{};
  uint64_t nAttackerID5 = 0;
  Text<32> szAttackerName7{};
};

struct CTS_GAMECMD_GET_GUILD_COMBAT_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_GUILD_COMBAT_STATUS;
};

// Followed by nNum2 GuildCombatStatus.
struct STC_GAMECMD_GET_GUILD_COMBAT_STATUS_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

// ---- gifts, which all members get when one of them buys diamonds

struct RechargeGuildAward {  // 13 bytes
  uint64_t nEventID1 = 0;
  uint32_t nLeftTime2 = 0;  // seconds left to open the gift
  uint8_t bFetched3 = 0;
};

struct CTS_GAMECMD_GET_RECHARGE_GUILD_AWARD_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_RECHARGE_GUILD_AWARD;
};

// Followed by nNum2 RechargeGuildAward.
struct STC_GAMECMD_GET_RECHARGE_GUILD_AWARD_T {  // 8 bytes
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

struct CTS_GAMECMD_FETCH_RECHARGE_GUILD_AWARD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FETCH_RECHARGE_GUILD_AWARD;
  uint64_t nEventID3 = 0;
};

// Followed by nItemUnitNum3 ItemUnit: the gift's contents.
struct STC_GAMECMD_FETCH_RECHARGE_GUILD_AWARD_T {  // 16 bytes
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  uint32_t nItemUnitNum3 = 0;
};

struct CTS_GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD;
};

struct STC_GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD_T {  // 5 bytes
  int32_t nRst1 = 0;
  uint8_t bCanFetch2 = 0;
};

// Whether the player's own purchases give such gifts.
struct CTS_GAMECMD_GET_IS_RECHARGE_GUILD_AWARD_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_IS_RECHARGE_GUILD_AWARD;
};

struct STC_GAMECMD_GET_IS_RECHARGE_GUILD_AWARD_T {  // 5 bytes
  int32_t nRst1 = 0;
  uint8_t bIsRechageGuildAward2 = 0;
};

struct CTS_GAMECMD_SET_IS_RECHARGE_GUILD_AWARD_T {  // 6 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_SET_IS_RECHARGE_GUILD_AWARD;
  uint8_t bIsRechageGuildAward3 = 0;
};

struct STC_GAMECMD_SET_IS_RECHARGE_GUILD_AWARD_T {  // 5 bytes
  int32_t nRst1 = 0;
  uint8_t bIsRechageGuildAward2 = 0;
};

}  // namespace GAMECMD
