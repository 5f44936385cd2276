/*
 * Gives the command numbers and field layouts of the messages that list, finish, accept, refresh,
 * reset and abandon quests. A request (CTS) has nCmd1 and its own nGameCmd2 filled in by default
 * initializers, so the sender sets only the fields after them. A reply (STC) holds no command
 * number, so the reader must know the number before picking the struct. Lists travel as a fixed
 * head with a row count, then that many row structs. The byte counts beside the structs are sums
 * of field widths without padding.
 */
#pragma once

#include "net/bytes.h"

inline namespace CMNCMD {
namespace QUEST_TYPE {
// NONE is 0, the same value that a zeroed uint32_t field holds.
enum Type : uint32_t { NONE = 0, CHAR = 1, BUILD = 2, DAILY = 3 };
}
}  // namespace CMNCMD

// Character, building and daily quests, the newbie quests, and the guide quest that points the way.
inline namespace GAMECMD {

enum : uint32_t {
  // Lies outside 7000 to 8000, so a range test with GAMECMD_QUEST_BEGIN and GAMECMD_QUEST_END
  // misses it.
  GAMECMD_FETCH_NEWBIE_AWARD = 1019,

  GAMECMD_QUEST_BEGIN = 7000,
  GAMECMD_GET_CHAR_QUEST = 7001,
  GAMECMD_FINISH_CHAR_QUEST = 7002,
  GAMECMD_GET_BUILDING_QUEST = 7100,
  GAMECMD_FINISH_BUILDING_QUEST = 7101,
  GAMECMD_GET_DAILY_QUEST = 7200,
  GAMECMD_FINISH_DAILY_QUEST = 7201,
  GAMECMD_ACCEPT_DAILY_QUEST = 7202,
  GAMECMD_REFRESH_DAILY_QUEST = 7203,
  GAMECMD_RESET_DAILY_QUEST = 7204,
  GAMECMD_ABANDON_DAILY_QUEST = 7205,
  GAMECMD_DIRECT_FINISH_DAILY_QUEST = 7206,
  GAMECMD_FINISH_NEWBIE_QUEST = 7400,
  GAMECMD_GET_NEXT_GUIDE_QUEST = 7450,
  // From here on, the numbers have reply structs below but no request structs.
  GAMECMD_GET_FINISHED_QUEST_NUM = 7900,
  GAMECMD_NEW_FINISHED_CHAR_QUEST = 7901,
  GAMECMD_NEW_FINISHED_BUILDING_QUEST = 7902,
  GAMECMD_NEW_FINISHED_DAILY_QUEST = 7903,
  GAMECMD_QUEST_END = 8000,
};

// A quest is known by the first three fields: the Type, Target and AddTarget of its table row.
struct CharQuest {  // 13 bytes
  uint32_t nType1 = 0;
  uint32_t nVal2 = 0;
  uint32_t nExtVal3 = 0;
  uint8_t bFinished4 = 0;
};

// The key of CharQuest without its flag, so a row is 12 bytes, not 13; the two can't be read with
// the same stride.
struct FinishedCharQuest {  // 12 bytes
  uint32_t nType1 = 0;
  uint32_t nVal2 = 0;
  uint32_t nExtVal3 = 0;
};

struct BuildingQuest {  // 9 bytes
  uint32_t nBuildingID1 = 0;
  uint32_t nVal2 = 0;
  uint8_t bFinished3 = 0;
};

struct FinishedBuildingQuest {  // 8 bytes
  uint32_t nBuildingID1 = 0;
  uint32_t nVal2 = 0;
};

// 4 + 4 + 4 + 1 + 1 = 14 bytes; accepted and finished are separate flags.
struct DailyQuest {  // 14 bytes
  uint32_t nType1 = 0;
  uint32_t nStar2 = 0;
  uint32_t nCurVal3 = 0;
  uint8_t bFinished4 = 0;
  uint8_t bAccepted5 = 0;
};

struct FinishedDailyQuest {  // 12 bytes
  uint32_t nType1 = 0;
  uint32_t nStar2 = 0;
  uint32_t nCurVal3 = 0;
};

struct CTS_GAMECMD_GET_CHAR_QUEST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_CHAR_QUEST;
};

// Followed by nNum3 CharQuest.
struct STC_GAMECMD_GET_CHAR_QUEST_T {  // 9 bytes
  int32_t nRst1 = 0;
  uint8_t CanFetch2 = 0;
  // Sets the length of the rest: 2 quests make 9 + 2 * 13 = 35 bytes.
  int32_t nNum3 = 0;
};

struct CTS_GAMECMD_FINISH_CHAR_QUEST_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FINISH_CHAR_QUEST;
  // Only the first of the three key fields is sent, without nVal2 or nExtVal3.
  uint32_t nType3 = 0;
};

struct STC_GAMECMD_FINISH_CHAR_QUEST_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_FINISH = -1,
    RST_ADD_ITEM_FAIL = -2,
    RST_UPDATE_QUEST_FAIL = -10
  };
  // A plain int32_t, not enum_rst, so it can also hold codes that the enum doesn't list.
  int32_t nRst1 = 0;
  uint32_t nType2 = 0;
};

struct CTS_GAMECMD_GET_BUILDING_QUEST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_BUILDING_QUEST;
};

// Followed by nNum3 BuildingQuest.
struct STC_GAMECMD_GET_BUILDING_QUEST_T {  // 9 bytes
  int32_t nRst1 = 0;
  uint8_t bCanFetch2 = 0;
  int32_t nNum3 = 0;
};

struct CTS_GAMECMD_FINISH_BUILDING_QUEST_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FINISH_BUILDING_QUEST;
  uint32_t nBuildingID3 = 0;
};

struct STC_GAMECMD_FINISH_BUILDING_QUEST_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nBuildingID2 = 0;
};

struct CTS_GAMECMD_GET_DAILY_QUEST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_DAILY_QUEST;
};

// Followed by nNum5 DailyQuest.
struct STC_GAMECMD_GET_DAILY_QUEST_T {  // 17 bytes
  int32_t nRst1 = 0;
  uint8_t bCanFetch2 = 0;
  int32_t nUsedNum3 = 0;
  int32_t nResetNum4 = 0;
  // Comes after two more counters, at offset 13, while the character and building replies have
  // their count at offset 5. With 3 quests the message is 17 + 3 * 14 = 59 bytes.
  int32_t nNum5 = 0;
};

// Names no quest, unlike the accept request, which carries nType3.
struct CTS_GAMECMD_FINISH_DAILY_QUEST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FINISH_DAILY_QUEST;
};

struct STC_GAMECMD_FINISH_DAILY_QUEST_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_FINISH = -1,
    RST_ADD_ITEM_FAIL = -2,
    RST_UPDATE_QUEST_FAIL = -10
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_ACCEPT_DAILY_QUEST_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ACCEPT_DAILY_QUEST;
  uint32_t nType3 = 0;
};

struct STC_GAMECMD_ACCEPT_DAILY_QUEST_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_ACCEPTED = -1, RST_NO_FREE_TIMES = -2 };
  int32_t nRst1 = 0;
  uint32_t nType2 = 0;
};

struct CTS_GAMECMD_REFRESH_DAILY_QUEST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_REFRESH_DAILY_QUEST;
};

struct STC_GAMECMD_REFRESH_DAILY_QUEST_T {  // 8 bytes
  // Codes have a meaning only within their own struct: -2 is a lack of diamonds here, but
  // RST_FREE_TIMES_LEFT in the reset reply, where that lack is -3.
  enum enum_rst : int32_t { RST_OK = 0, RST_REWARD_NOT_FETCH = -1, RST_DIAMOND_NOT_ENOUGH = -2 };
  int32_t nRst1 = 0;
  uint32_t nPrice2 = 0;
};

struct CTS_GAMECMD_RESET_DAILY_QUEST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RESET_DAILY_QUEST;
};

struct STC_GAMECMD_RESET_DAILY_QUEST_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_REWARD_NOT_FETCH = -1,
    RST_FREE_TIMES_LEFT = -2,
    RST_DIAMOND_NOT_ENOUGH = -3,
    RST_NO_RESET_TIMES_LEFT = -4
  };
  int32_t nRst1 = 0;
  uint32_t nPrice2 = 0;
};

struct CTS_GAMECMD_ABANDON_DAILY_QUEST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ABANDON_DAILY_QUEST;
};

struct STC_GAMECMD_ABANDON_DAILY_QUEST_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_REWARD_NOT_FETCH = -1,
    RST_NO_ACCEPTED_QUEST = -2,
    RST_REFRESH_FAIL = -3
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_DIRECT_FINISH_DAILY_QUEST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DIRECT_FINISH_DAILY_QUEST;
};

struct STC_GAMECMD_DIRECT_FINISH_DAILY_QUEST_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_ACCEPT = -1,
    RST_FINISHED = -2,
    RST_DIAMOND_NOT_ENOUGH = -3,
    RST_FINISH_FAIL = -4,
    RST_AWARD_FAIL = -5,
    RST_DB_ERR = -200,
    RST_SQL_ERR = -201
  };
  int32_t nRst1 = 0;
  uint32_t nPrice2 = 0;
};

// Steps count from 1: with 3 quests claimed, nStep3 is 4, so the default 0 names no quest.
struct CTS_GAMECMD_FINISH_NEWBIE_QUEST_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FINISH_NEWBIE_QUEST;
  uint32_t nStep3 = 0;  // the quest's id: one more than the number already claimed
};

struct STC_GAMECMD_FINISH_NEWBIE_QUEST_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_ALREADY_FINISHED = -1 };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_GET_NEXT_GUIDE_QUEST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_NEXT_GUIDE_QUEST;
};

// Has no result code, only the id.
struct STC_GAMECMD_GET_NEXT_GUIDE_QUEST_T {  // 4 bytes
  uint32_t nID1 = 0;
};

struct STC_GAMECMD_GET_FINISHED_QUEST_NUM_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

// Followed by nNum1 FinishedCharQuest.
struct STC_GAMECMD_NEW_FINISHED_CHAR_QUEST_T {  // 4 bytes
  // The head has no result code, so the count comes first: 2 rows make 4 + 2 * 12 = 28 bytes.
  uint32_t nNum1 = 0;
};

// Followed by nNum1 FinishedBuildingQuest.
struct STC_GAMECMD_NEW_FINISHED_BUILDING_QUEST_T {  // 4 bytes
  // Rows are 8 bytes here, so 2 of them make 4 + 2 * 8 = 20 bytes.
  uint32_t nNum1 = 0;
};

// Followed by nNum1 FinishedDailyQuest.
struct STC_GAMECMD_NEW_FINISHED_DAILY_QUEST_T {  // 4 bytes
  uint32_t nNum1 = 0;
};

}  // namespace GAMECMD
