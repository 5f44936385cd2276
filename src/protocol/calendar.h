#pragma once

#include "net/bytes.h"

// The login calendar: a reward for each consecutive day on which the player logs in.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_GET_ONLINE_QUEST = 7300,
  GAMECMD_FINISH_ONLINE_QUEST = 7301,
};

struct OnlineQuest {    // 8 bytes
  uint32_t nType1 = 0;  // sent back with every claim
  uint32_t nVal2 = 0;   // consecutive days of logging in
};

struct OnlineQuestRecord {  // 8 bytes
  uint32_t nType1 = 0;
  uint32_t nVal2 = 0;  // a day whose reward can be claimed, from 1
};

struct CTS_GAMECMD_GET_ONLINE_QUEST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ONLINE_QUEST;
};

// Followed by nNum2 OnlineQuest and nRecordNum3 OnlineQuestRecord, and by nothing else.
struct STC_GAMECMD_GET_ONLINE_QUEST_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
  uint32_t nRecordNum3 = 0;
};

struct CTS_GAMECMD_FINISH_ONLINE_QUEST_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FINISH_ONLINE_QUEST;
  uint32_t nType3 = 0;
  uint32_t nVal4 = 0;  // the day whose reward is claimed
};

struct STC_GAMECMD_FINISH_ONLINE_QUEST_T {  // 20 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nType2 = 0;
  uint32_t nVal3 = 0;       // the day whose reward was claimed
  uint32_t nVip4 = 0;       // the VIP level after the claim
  uint32_t nVipPoint5 = 0;  // the VIP points after the claim
};

}  // namespace GAMECMD
