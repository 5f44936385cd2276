#pragma once

#include "net/bytes.h"
#include "protocol/account.h"

// The player's own record, other players' cards, and the timed statuses.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_CHAR_BEGIN = 1000,
  GAMECMD_GET_KICK_CLIENT_ALL = 1004,
  GAMECMD_GET_SIMPLE_CHAR_ATB = 1005,
  GAMECMD_GET_CHAR_ATB = 1006,
  GAMECMD_CHANGE_CHAR_NAME = 1007,
  GAMECMD_GET_PLAYER_CARD = 1015,
  GAMECMD_CHAR_END = 2000,

  GAMECMD_STATUS_BEGIN = 15000,
  GAMECMD_GET_STATUS = 15001,
  GAMECMD_STATUS_TE = 15002,
  GAMECMD_NEW_STATUS = 15003,
  GAMECMD_GET_SYSTEM_STATUS = 15004,
  GAMECMD_STATUS_END = 16000,
};

struct CTS_GAMECMD_GET_CHAR_ATB_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_CHAR_ATB;
};

struct STC_GAMECMD_GET_CHAR_ATB_T {  // 303 bytes
  int32_t nRst1 = 0;
  uint64_t nAccountID2 = 0;
  Text<32> szName4{};
  uint32_t nLastLoginTime5 = 0;
  uint32_t nLastLogoutTime6 = 0;
  uint32_t nIron7 = 0;
  uint32_t nOil8 = 0;
  uint32_t nSilicon9 = 0;
  uint32_t nGold10 = 0;
  uint32_t nDiamond11 = 0;
  uint32_t nTotalDiamond12 = 0;  // all diamonds ever bought
  uint32_t nLevel13 = 0;
  uint32_t nExp14 = 0;
  uint32_t nHeadID15 = 0;
  uint32_t nPosX16 = 0;
  uint32_t nPosY17 = 0;
  uint32_t nVip18 = 0;
  uint32_t nVipPoint19 = 0;
  uint8_t bVipDisplay20 = 0;
  uint8_t bBinded21 = 0;  // 1: the account is bound to an e-mail address
  uint32_t nNotificationID22 = 0;
  uint32_t nGuideStep23 = 0;
  uint32_t nAddBuildNum24 = 0;  // build queues bought
  uint64_t nGuildID25 = 0;
  Text<32> szGuildName27{};
  Text<128> szSignature29{};
  uint32_t nTotalBuildNum30 = 0;  // build queues in all
  uint32_t nFriendBuyTimes31 = 0;
  uint8_t bGuideQuestFinished32 = 0;
  uint32_t nEnergy33 = 0;
  uint32_t nEnergyLeftTime34 = 0;
};

struct CTS_GAMECMD_GET_SIMPLE_CHAR_ATB_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_SIMPLE_CHAR_ATB;
};

// Also pushed without a request.
struct STC_GAMECMD_GET_SIMPLE_CHAR_ATB_T {  // 48 bytes
  int32_t nRst1 = 0;
  uint64_t nAccountID2 = 0;
  uint32_t nIron3 = 0;
  uint32_t nOil4 = 0;
  uint32_t nSilicon5 = 0;
  uint32_t nGold6 = 0;
  uint32_t nDiamond7 = 0;
  uint32_t nLevel8 = 0;
  uint32_t nExp9 = 0;
  uint32_t nEnergy10 = 0;
  uint32_t nEnergyLeftTime11 = 0;
};

struct CTS_GAMECMD_GET_KICK_CLIENT_ALL_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_KICK_CLIENT_ALL;
};

// The client versions that may no longer play, as text: "3*1.2" is version 1.2 of application 3.
struct STC_GAMECMD_GET_KICK_CLIENT_ALL_T {  // 8 bytes
  int32_t nRst1 = 0;
  int32_t nLength2 = 0;
  Bytes Buff3{};
};

struct CTS_GAMECMD_GET_PLAYER_CARD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_PLAYER_CARD;
  uint64_t nAccountID3 = 0;
};

struct STC_GAMECMD_GET_PLAYER_CARD_T {  // 101 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NOCHAR = -1 };
  int32_t nRst1 = 0;
  uint64_t nAccountID2 = 0;
  Text<32> szName4{};
  uint32_t nLevel5 = 0;
  uint32_t nHeadID6 = 0;
  uint32_t nVip7 = 0;
  uint8_t bVipDisplay8 = 0;
  uint32_t nArmyForce9 = 0;
  uint64_t nGuildID10 = 0;
  Text<32> szGuildName12{};
};

struct CTS_GAMECMD_GET_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_STATUS;
};

struct StatusUnit {  // 16 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;   // a STATUS_DETAIL_TYPE
  uint32_t nLeftTime3 = 0;  // in seconds
};

// Followed by nNum2 StatusUnit.
struct STC_GAMECMD_GET_STATUS_T {  // 8 bytes
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

// Followed by nNum1 StatusUnit.
struct STC_GAMECMD_NEW_STATUS_T {  // 4 bytes
  uint32_t nNum1 = 0;
};

struct STC_GAMECMD_STATUS_TE_T {  // 12 bytes
  uint64_t nEventID1 = 0;
  uint32_t nExcelID2 = 0;
};

struct CTS_GAMECMD_GET_SYSTEM_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_SYSTEM_STATUS;
};

struct SystemStatus {  // 8 bytes
  uint32_t nExcelID1 = 0;
  int32_t nLeftTime2 = 0;
};

// Followed by nNum2 SystemStatus.
struct STC_GAMECMD_GET_SYSTEM_STATUS_T {  // 8 bytes
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

}  // namespace GAMECMD

// An older generation of the player cards.
inline namespace CTSCMD {

struct CTS_GAMECMD_GET_PLAYERCARD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_GET_PLAYERCARD;
  uint64_t nAccountID3 = 0;
};

struct CTS_GAMECMD_GET_PLAYERCARD_NAME_T {  // 37 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_GET_PLAYERCARD_NAME;
  Text<32> szCharName4{};
};

}  // namespace CTSCMD

inline namespace STCCMD {

struct STC_GAMECMD_GET_PLAYERCARD_T {  // 270 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NOTEXIST = 1 };
  int32_t nRst1 = 0;
  uint64_t nAccountID2 = 0;
  Text<32> szName4{};
  uint32_t nLevel5 = 0;
  uint32_t nVip6 = 0;
  uint32_t nSex7 = 0;
  uint32_t nHeadID8 = 0;
  uint32_t nPosX9 = 0;
  uint32_t nPosY10 = 0;
  uint64_t nAllianceID11 = 0;
  Text<32> szAllianceName13{};
  uint32_t nDevelopment14 = 0;
  Text<129> szSignature16{};
  uint32_t nProtectTime17 = 0;
  uint32_t nLevelRank18 = 0;
  uint32_t nCityLevel19 = 0;
  uint32_t nProtectTimeEndTick20 = 0;
  uint32_t nInstanceWangzhe21 = 0;
  uint32_t nInstanceZhengzhan22 = 0;
  uint32_t nCup23 = 0;
  uint8_t bVipDisplay24 = 0;
};

}  // namespace STCCMD
