#pragma once

#include "net/bytes.h"

// Letters, reports and awards.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_SYSTEM_BEGIN = 0,
  GAMECMD_NEW_NOTIFICATION = 1,
  GAMECMD_SYSTEM_END = 1000,

  GAMECMD_GET_NOTIFICATION = 1001,

  GAMECMD_MAIL_BEGIN = 4000,
  GAMECMD_ADD_MAIL = 4001,
  GAMECMD_NEW_MAIL = 4002,
  GAMECMD_GET_MAIL = 4003,
  GAMECMD_READ_MAIL = 4004,
  GAMECMD_DELETE_MAIL = 4005,
  GAMECMD_READ_MAIL_ALL = 4006,
  GAMECMD_DELETE_MAIL_ALL = 4007,
  GAMECMD_FETCH_MAIL_AWARD = 4008,
  GAMECMD_ADD_MAIL_BY_NAME = 4009,
  GAMECMD_ADD_GUILD_MAIL = 4100,
  GAMECMD_ADD_GM_MAIL = 4200,
  GAMECMD_MAIL_END = 5000,
};

// One mail. GAMECMD_NEW_MAIL is just this record, and a chat line that forwards a report carries it
// as extra data.
struct MailUnit {  // 95 bytes
  uint32_t nMailID1 = 0;
  uint64_t nSenderID2 = 0;
  uint8_t nType3 = 0;  // a MAIL_TYPE
  uint8_t nFlag4 = 0;  // a MAIL_FLAG, which says what the extra data holds
  uint8_t bReaded5 = 0;
  uint32_t nTime6 = 0;
  Text<32> szSender8{};
  Text<32> szGuildName10{};
  int32_t nTitleLen11 = 0;
  Bytes szTitle12{};
  int32_t nTextLen13 = 0;
  Bytes szText14{};
  int32_t nExtDataLen15 = 0;
  Bytes szExtData16{};
};

// The two sides of the mailbox, as requests for lists and for "delete all" name them.
constexpr uint8_t kPersonalBox = 3, kSystemBox = 4;

// Positions count from 0, the newest mail; both ends are included.
struct CTS_GAMECMD_GET_MAIL_T {  // 14 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_MAIL;
  uint32_t nFromNum3 = 0;
  uint32_t nToNum4 = 0;
  uint8_t nMailType5 = 0;
};

// Followed by nNum5 MailUnit.
struct STC_GAMECMD_GET_MAIL_T {  // 20 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_ERR_TYPE = -1000 };
  int32_t nRst1 = 0;
  uint32_t nMailType2 = 0;
  int32_t nTotalMailNum3 = 0;
  int32_t nUnreadMailNum4 = 0;
  int32_t nNum5 = 0;
};

struct CTS_GAMECMD_READ_MAIL_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_READ_MAIL;
  uint32_t nMailID3 = 0;
};

struct STC_GAMECMD_READ_MAIL_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nMailID2 = 0;
};

struct CTS_GAMECMD_DELETE_MAIL_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DELETE_MAIL;
  uint32_t nMailID3 = 0;
};

struct STC_GAMECMD_DELETE_MAIL_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, MAIL_CANNOT_DEL = -1 };
  int32_t nRst1 = 0;
  uint32_t nMailID2 = 0;
};

struct CTS_GAMECMD_DELETE_MAIL_ALL_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DELETE_MAIL_ALL;
  uint32_t nMailType3 = 0;
};

struct STC_GAMECMD_DELETE_MAIL_ALL_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_ERR_TYPE = -1000 };
  int32_t nRst1 = 0;
  uint32_t nMailType2 = 0;
};

struct CTS_GAMECMD_FETCH_MAIL_AWARD_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_FETCH_MAIL_AWARD;
  uint32_t nMailID3 = 0;
};

struct STC_GAMECMD_FETCH_MAIL_AWARD_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    MAIL_NOT_EXISTS = -1,
    ERR_AWARD = -2,
    ADD_DIAMOND_FAIL = -10,
    ADD_ITEM_FAIL = -20,
    ADD_EQUIP_FAIL = -30,
    ERR_AWARD_TYPE = -100
  };
  int32_t nRst1 = 0;
  uint32_t nMailID2 = 0;
  uint32_t nDiamond3 = 0;
};

// The reply comes as GAMECMD_ADD_MAIL.
struct CTS_GAMECMD_ADD_MAIL_BY_NAME_T {  // 45 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ADD_MAIL_BY_NAME;
  Text<32> szToCharName4{};
  int32_t nTitleLen5 = 0;
  Bytes szTitle6{};
  int32_t nTextLen7 = 0;
  Bytes szText8{};
};

struct STC_GAMECMD_ADD_MAIL_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_RECEIVER_NOT_EXIST = -1,
    RST_SENDER_SEND_MAX = -2,
    RST_RECEIVER_MAIL_FULL = -3,
    RST_MGSID_NOT_EXIST = -4,
    RST_BLACK_LIST = -10,
    RST_TEXT_TOO_LONG = -1000,
    RST_CANNOT_SEND_SELF = -1001
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_ADD_GUILD_MAIL_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ADD_GUILD_MAIL;
  int32_t nTitleLen3 = 0;
  Bytes szTitle4{};
  int32_t nTextLen5 = 0;
  Bytes szText6{};
};

struct STC_GAMECMD_ADD_GUILD_MAIL_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NO_GUILD = -1, RST_TEXT_TOO_LONG = -1000 };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_ADD_GM_MAIL_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ADD_GM_MAIL;
  int32_t nTextLen3 = 0;
  Bytes szText4{};
};

struct STC_GAMECMD_ADD_GM_MAIL_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_TEXT_TOO_LONG = -1000 };
  int32_t nRst1 = 0;
};

// An announcement; newer ones have higher ids. GAMECMD_NEW_NOTIFICATION is just this record.
struct Web_Notification_T {  // 20 bytes
  int32_t nGroupID1 = 0;
  int32_t nNotificationID2 = 0;
  uint32_t nTime3 = 0;
  int32_t nTitleLen4 = 0;
  Bytes pszTitle5{};
  int32_t nContentLen6 = 0;
  Bytes pszContent7{};
};

struct CTS_GAMECMD_GET_NOTIFICATION_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_NOTIFICATION;
  uint32_t nNotificationID3 = 0;
};

// Followed by nNum2 Web_Notification_T.
struct STC_GAMECMD_GET_NOTIFICATION_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NOT_EXIST = -1 };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;
};

}  // namespace GAMECMD
