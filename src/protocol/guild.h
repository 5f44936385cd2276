#pragma once

#include "net/bytes.h"
#include "protocol/enums.h"

// Guilds and their members: the player's own guild, what its officers do, and the list of all.
//
// A position is a GuildPost; a smaller one outranks a larger one. Dev is development, the points
// that donations bring. Pages count from 0.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_GUILD_BEGIN = 10000,
  GAMECMD_GET_GUILD_INFO = 10001,
  GAMECMD_GET_GUILD_MEMBER = 10002,
  GAMECMD_GET_GUILD_JOIN_EVENT = 10003,
  GAMECMD_GET_SELF_GUILD_JOIN_EVENT = 10004,
  GAMECMD_GET_GUILD_CARD = 10005,
  GAMECMD_ACCEPT_GUILD_MEMBER = 10006,
  GAMECMD_CREATE_GUILD = 10007,
  GAMECMD_DISMISS_GUILD = 10008,
  GAMECMD_EXIT_GUILD = 10009,
  GAMECMD_EXPEL_GUILD_MEMBER = 10010,
  GAMECMD_JOIN_GUILD = 10011,
  GAMECMD_JOIN_GUILD_BY_NAME = 10012,
  GAMECMD_SET_GUILD_POSITION = 10013,
  GAMECMD_REFUSE_JOIN_GUILD = 10014,
  GAMECMD_ABDICATE_GUILD = 10015,
  GAMECMD_SET_GUILD_INTRO = 10016,
  GAMECMD_NEW_GUILD_JOIN = 10017,
  GAMECMD_EXPELED_FROM_GUILD = 10018,
  GAMECMD_NEW_GUILD_POSITION = 10019,
  GAMECMD_IN_GUILD = 10020,
  GAMECMD_CANCEL_JOIN_GUILD = 10024,
  GAMECMD_GET_GUILD_LIST = 10025,
  GAMECMD_SEARCH_GUILD = 10026,
  GAMECMD_GUILD_END = 11000,
};

// ---- the player's guild

struct GuildUnit {  // 116 bytes
  uint64_t nGuildID1 = 0;
  Text<32> szGuildName3{};
  uint64_t nLeaderID4 = 0;
  Text<32> szLeaderName6{};
  uint32_t nDev7 = 0;  // development towards the next level
  uint32_t nRank8 = 0;
  uint32_t nArmyForce9 = 0;
  uint32_t nMemberNum10 = 0;
  uint32_t nMemberMaxNum11 = 0;
  uint32_t nLevel12 = 0;
  uint32_t nSelfPosition13 = 0;
  uint32_t nSelfDev14 = 0;
  int32_t nIntroLength15 = 0;
  Bytes szIntro16{};
};

struct CTS_GAMECMD_GET_GUILD_INFO_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_GUILD_INFO;
};

// Followed by one GuildUnit.
struct STC_GAMECMD_GET_GUILD_INFO_T {  // 4 bytes
  int32_t nRst1 = 0;
};

struct GuildMemberUnit {  // 60 bytes
  uint64_t nAccountID1 = 0;
  Text<32> szName3{};
  uint32_t nPosition4 = 0;
  uint32_t nDev5 = 0;
  uint32_t nLevel6 = 0;
  uint32_t nLastLoginTime7 = 0;  // seconds since the last login
  uint32_t nArmyForce8 = 0;
};

struct CTS_GAMECMD_GET_GUILD_MEMBER_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_GUILD_MEMBER;
};

// Followed by nNum2 GuildMemberUnit.
struct STC_GAMECMD_GET_GUILD_MEMBER_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_EXIT_GUILD_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_EXIT_GUILD;
};

struct STC_GAMECMD_EXIT_GUILD_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_GUILD = -1,
    RST_LEADER = -2,
    RST_JUST_JOIN = -3,
    RST_IN_GUILDWAR = -10,
    RST_IN_GLOBAL_MINE = -11,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_DISMISS_GUILD_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DISMISS_GUILD;
};

struct STC_GAMECMD_DISMISS_GUILD_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_RIGHT = -1,
    RST_DEL_GUILD = -2,
    RST_DEL_GUILD_MEMBER = -3,
    RST_IN_GUILDWAR = -10,
    RST_IN_GLOBAL_MINE = -11,
  };
  int32_t nRst1 = 0;
};

// Pushed when a guild has accepted the player.
struct STC_GAMECMD_IN_GUILD_T {  // 8 bytes
  uint64_t nGuildID1 = 0;
};

// Pushed when the player was given another post.
struct STC_GAMECMD_NEW_GUILD_POSITION_T {  // 4 bytes
  uint32_t nPosition1 = 0;
};

// Pushed when the player was expelled.
struct STC_GAMECMD_EXPELED_FROM_GUILD_T {};

// ---- what officers do

// An application to join the guild.
struct GuildJoinEvent {  // 52 bytes
  uint64_t nAccountID1 = 0;
  Text<32> szName3{};
  uint32_t nLevel4 = 0;
  uint32_t nHeadID5 = 0;
  uint32_t nArmyForce6 = 0;
};

struct CTS_GAMECMD_GET_GUILD_JOIN_EVENT_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_GUILD_JOIN_EVENT;
};

// Followed by nNum2 GuildJoinEvent.
struct STC_GAMECMD_GET_GUILD_JOIN_EVENT_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_ACCEPT_GUILD_MEMBER_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ACCEPT_GUILD_MEMBER;
  uint64_t nMemberID3 = 0;
};

struct STC_GAMECMD_ACCEPT_GUILD_MEMBER_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_IN_GUILD = -1,
    RST_NO_JOIN_EVENT = -2,
    RST_NO_RIGHT = -3,
    RST_MEMBER_FULL = -4,
    RST_DELETE_EVENT = -5,
    RST_ADD_MEMBER = -6,
  };
  int32_t nRst1 = 0;
  uint64_t nMemberID2 = 0;
};

struct CTS_GAMECMD_REFUSE_JOIN_GUILD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_REFUSE_JOIN_GUILD;
  uint64_t nAccountID3 = 0;
};

struct STC_GAMECMD_REFUSE_JOIN_GUILD_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_MGR_NOT_IN_GUILD = -1,
    RST_EVENT_NOT_EXIST = -2,
    RST_NO_RIGHT = -3,
  };
  int32_t nRst1 = 0;
  uint64_t nAccountID2 = 0;
};

struct CTS_GAMECMD_EXPEL_GUILD_MEMBER_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_EXPEL_GUILD_MEMBER;
  uint64_t nMemberID3 = 0;
};

struct STC_GAMECMD_EXPEL_GUILD_MEMBER_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_RIGHT = -1,
    RST_DEL_MEMBER = -2,
    RST_JUST_JOIN = -3,
    RST_IN_GUILDWAR = -10,
    RST_IN_GLOBAL_MINE = -11,
  };
  int32_t nRst1 = 0;
  uint64_t nMemberID2 = 0;
};

struct CTS_GAMECMD_SET_GUILD_POSITION_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_SET_GUILD_POSITION;
  uint64_t nMemberID3 = 0;
  uint32_t nPosition4 = 0;  // deputy or member
};

struct STC_GAMECMD_SET_GUILD_POSITION_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_RIGHT = -1,
    RST_NO_POSITION = -2,
    RST_FULL = -3,
  };
  int32_t nRst1 = 0;
  uint64_t nMemberID2 = 0;
  uint32_t nPosition3 = 0;
};

// Hands over the chief's post.
struct CTS_GAMECMD_ABDICATE_GUILD_T {  // 37 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ABDICATE_GUILD;
  Text<32> szMemberName4{};
};

struct STC_GAMECMD_ABDICATE_GUILD_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_LEADER = -1,
    RST_MEMBER_NOT_IN = -2,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_SET_GUILD_INTRO_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_SET_GUILD_INTRO;
  int32_t nLen3 = 0;
  Bytes szIntroduction4{};
};

struct STC_GAMECMD_SET_GUILD_INTRO_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_RIGHT = -1,
    RST_INTRO_TOO_LONG = -220,
  };
  int32_t nRst1 = 0;
};

// ---- all guilds

struct GuildSmpInfo {  // 93 bytes
  uint64_t nGuildID1 = 0;
  Text<32> szGuildName3{};
  Text<32> szLeaderName5{};
  uint32_t nRank6 = 0;
  uint32_t nMemberNum7 = 0;
  uint32_t nMemberMaxNum8 = 0;
  uint32_t nLevel9 = 0;
  uint32_t nTotalForce10 = 0;
  uint8_t bApplyJoin11 = 0;  // 1: the player has applied
};

struct CTS_GAMECMD_GET_GUILD_LIST_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_GUILD_LIST;
  uint32_t nPage3 = 0;
  uint32_t nPageSize4 = 0;
};

// Followed by nNum3 GuildSmpInfo.
struct STC_GAMECMD_GET_GUILD_LIST_T {  // 12 bytes
  int32_t nRst1 = 0;
  uint32_t nTotalNum2 = 0;
  int32_t nNum3 = 0;
};

struct CTS_GAMECMD_SEARCH_GUILD_T {  // 37 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_SEARCH_GUILD;
  Text<32> szName4{};
};

// Followed by nNum2 GuildSmpInfo.
struct STC_GAMECMD_SEARCH_GUILD_T {  // 8 bytes
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

struct CTS_GAMECMD_CREATE_GUILD_T {  // 37 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CREATE_GUILD;
  Text<32> szGuildName4{};
};

struct STC_GAMECMD_CREATE_GUILD_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ALREADY_IN_GUILD = -1,
    RST_NAME_DUP = -2,
    RST_GOLD = -3,
    RST_GUILD_CREATE = -4,
    RST_SET_POSITION = -5,
    RST_NAME_INVALID = -220,
  };
  int32_t nRst1 = 0;
  uint64_t nGuildID2 = 0;
  uint32_t nGold3 = 0;  // the gold charged
};

struct GuildCard {  // 105 bytes
  uint64_t nGuildID1 = 0;
  Text<32> szGuildName3{};
  uint64_t nLeaderID4 = 0;
  Text<32> szLeaderName6{};
  uint32_t nRank7 = 0;
  uint32_t nArmyForce8 = 0;
  uint32_t nLevel9 = 0;
  uint32_t nMemberNum10 = 0;
  uint32_t nMaxMemberNum11 = 0;
  uint8_t bApplyJoin12 = 0;  // 1: the player has applied
  int32_t nIntroLength13 = 0;
  Bytes Initro14{};
};

struct CTS_GAMECMD_GET_GUILD_CARD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_GUILD_CARD;
  uint64_t nGuildID3 = 0;
};

// Followed by one GuildCard.
struct STC_GAMECMD_GET_GUILD_CARD_T {  // 4 bytes
  int32_t nRst1 = 0;
};

// Applies to join a guild.
struct CTS_GAMECMD_JOIN_GUILD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_JOIN_GUILD;
  uint64_t nGuildID3 = 0;
};

struct STC_GAMECMD_JOIN_GUILD_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_GUILD = -1,
    RST_ALREADY_GUILD = -2,
    RST_ALREADY_APPLY = -3,
    RST_GUILD_FULL = -4,
  };
  int32_t nRst1 = 0;
  uint64_t nGuildID2 = 0;
};

struct CTS_GAMECMD_CANCEL_JOIN_GUILD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_JOIN_GUILD;
  uint64_t nGuildID3 = 0;
};

struct STC_GAMECMD_CANCEL_JOIN_GUILD_T {  // 12 bytes
  int32_t nRst1 = 0;
  uint64_t nGuildID2 = 0;
};

}  // namespace GAMECMD
