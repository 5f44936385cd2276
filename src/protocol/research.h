#pragma once

#include "net/bytes.h"

// Research in the university: one technology is researched, the others wait in a queue.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_TECHNOLOGY_BEGIN = 9000,
  GAMECMD_GET_TECHNOLOGY = 9001,
  GAMECMD_GET_RESEARCH_TE = 9002,
  GAMECMD_RESEARCH = 9003,
  GAMECMD_RESEARCH_TE = 9004,
  GAMECMD_CANCEL_TE_RESEARCH = 9005,
  GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE = 9006,
  GAMECMD_DIRECT_RESEARCH = 9007,
  GAMECMD_TECHNOLOGY_END = 10000,
};

struct TechnologyUnit {    // 8 bytes
  uint32_t nExcelID1 = 0;  // a TECH_TYPE
  uint32_t nLevel2 = 0;
};

struct ResearchTimeEvent {  // 24 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;  // the level after the research
  uint32_t nLeftTime4 = 0;
  uint32_t nTotalTime5 = 0;
};

struct ResearchWaitUnit {  // 12 bytes
  uint32_t nID1 = 0;       // the number in the queue
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;  // the level after the research
};

struct CTS_GAMECMD_GET_TECHNOLOGY_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_TECHNOLOGY;
};

// Followed by nNum2 TechnologyUnit.
struct STC_GAMECMD_GET_TECHNOLOGY_T {  // 8 bytes
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

struct CTS_GAMECMD_GET_RESEARCH_TE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_RESEARCH_TE;
};

// Followed by nResearchingNum2 ResearchTimeEvent and nWaitNum3 ResearchWaitUnit.
struct STC_GAMECMD_GET_RESEARCH_TE_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  int32_t nResearchingNum2 = 0;
  int32_t nWaitNum3 = 0;
};

struct CTS_GAMECMD_RESEARCH_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RESEARCH;
  uint32_t nExcelID3 = 0;
};

struct STC_GAMECMD_RESEARCH_T {  // 44 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_TECH = -1,
    RST_UNIVERSITY_LEVEL = -2,
    RST_ALREADY_RESEARCH = -3,
    RST_WAIT_QUEUE_FULL = -10,
    RST_RES_NOT_ENOUGH = -20,
  };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;  // 0: the research waits
  uint32_t nQueueID3 = 0;
  uint32_t nExcelID4 = 0;
  uint32_t nLevel5 = 0;
  uint32_t nTime6 = 0;
  // These four were charged, even if the research waits.
  uint32_t nIron7 = 0;
  uint32_t nOil8 = 0;
  uint32_t nSilicon9 = 0;
  uint32_t nGold10 = 0;
};

// Pushed when research is done. The "New" fields describe the waiting research that now runs; all
// 0: there is none.
struct STC_GAMECMD_RESEARCH_TE_T {  // 40 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint64_t nNewEventID4 = 0;
  uint32_t nNewQueueID5 = 0;
  uint32_t nNewTime6 = 0;
  uint32_t nNewExcelID7 = 0;
  uint32_t nNewLevel8 = 0;
};

struct CTS_GAMECMD_CANCEL_TE_RESEARCH_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_TE_RESEARCH;
  uint64_t nEventID3 = 0;
};

struct STC_GAMECMD_CANCEL_TE_RESEARCH_T {  // 36 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  // The waiting research that now runs, as in STC_GAMECMD_RESEARCH_TE_T.
  uint64_t nNewEventID3 = 0;
  uint32_t nNewQueueID4 = 0;
  uint32_t nNewTime5 = 0;
  uint32_t nNewExcelID6 = 0;
  uint32_t nNewLevel7 = 0;
};

struct CTS_GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE;
  uint32_t nQueueID3 = 0;
};

struct STC_GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nQueueID2 = 0;
};

struct CTS_GAMECMD_DIRECT_RESEARCH_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DIRECT_RESEARCH;
  uint32_t nExcelID3 = 0;
};

struct STC_GAMECMD_DIRECT_RESEARCH_T {  // 16 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_LACK_DIAMOND = -10 };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nLevel3 = 0;
  uint32_t nDiamond4 = 0;
};

}  // namespace GAMECMD
