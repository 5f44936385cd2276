#pragma once

#include "net/bytes.h"

// The account behind the character: its e-mail address and password, gift codes, devices.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_REGISTER_ACCOUNT = 1002,
  GAMECMD_BIND_DEVICE = 1003,
  GAMECMD_SET_VIP_DISPLAY = 1018,
  GAMECMD_USE_CARD = 1021,
  GAMECMD_UPDATE_ANDROID_ID = 1024,
};

// Binds an e-mail address to the account or, if the old password is given, changes the password.
// Passwords are sent as the 32 digits of their MD5.
struct CTS_GAMECMD_REGISTER_ACCOUNT_T {  // 45 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_REGISTER_ACCOUNT;
  Text<32> szAccount4{};
  int32_t nPassLen5 = 0;
  Bytes szPass6{};
  int32_t nOldPassLen7 = 0;
  Bytes szOldPass8{};
};

struct STC_GAMECMD_REGISTER_ACCOUNT_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_EXIST = -1,
    RST_OLD_PASS_ERR = -10,
    RST_NAME_DUP = -20,
    RST_REGISTER_FAIL = -21,
    RST_PASS_TOO_LONG = -10000,
    RST_PASS_INVALID_LEN = -10001,
    RST_CONNECT_GS_FAIL = -10002,
    RST_INVALID_NAME = -10003,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_SET_VIP_DISPLAY_T {  // 6 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_SET_VIP_DISPLAY;
  uint8_t bDisplay3 = 0;
};

struct STC_GAMECMD_SET_VIP_DISPLAY_T {  // 4 bytes
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_USE_CARD_T {  // 22 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_CARD;
  Text<17> szCard4{};
};

struct STC_GAMECMD_USE_CARD_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_CHECK_ERROR = -1,
    RST_ALREADY_USED = -10,
    RST_TYPE_NOT_EXISTS = -11,
    RST_ALREADY_USED_1 = -12,
    RST_ACCOUNT_USED_FULL = -20,
    RST_CHAR_USED_FULL = -21,
    RST_ALREADY_USED_2 = -1010,
    RST_ADD_MAIL_FAIL = -1011,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_UPDATE_ANDROID_ID_T {  // 10 bytes
  enum enum_type : uint8_t { record_new = 1, record_update = 2 };
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_UPDATE_ANDROID_ID;
  uint8_t nType3 = record_new;
  int32_t nAndroidIDLen4 = 0;
  Bytes AndroidID5{};
};

}  // namespace GAMECMD

// An older generation of messages, which the older settings windows still use.
inline namespace CTSCMD {

enum SUB_CTS_MSG : uint32_t {
  CTS_GAMECMD_GET_PLAYERCARD = 23,
  CTS_GAMECMD_GET_PLAYERCARD_NAME = 52,
  CTS_GAMECMD_GET_PAY_SERIAL = 68,
  CTS_GAMECMD_GET_GOLD_DEAL = 73,
  CTS_GAMECMD_GET_SELF_GOLD_DEAL = 74,
  CTS_GAMECMD_OPERATE_REGISTER_ACCOUNT = 184,
  CTS_GAMECMD_OPERATE_BIND_DEVICE = 185,
  CTS_GAMECMD_OPERATE_ADD_GOLD_DEAL = 190,
  CTS_GAMECMD_OPERATE_BUY_GOLD_IN_MARKET = 191,
  CTS_GAMECMD_OPERATE_CANCEL_GOLD_DEAL = 192,
  CTS_GAMECMD_OPERATE_SET_VIP_DISPLAY = 193,
};

struct CTS_GAMECMD_OPERATE_REGISTER_ACCOUNT_T {  // 45 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_OPERATE_REGISTER_ACCOUNT;
  Text<32> szAccount4{};
  int32_t nPassLen5 = 0;
  Bytes szPass6{};
  int32_t nOldPassLen7 = 0;
  Bytes szOldPass8{};
};

struct CTS_GAMECMD_OPERATE_BIND_DEVICE_T {  // 69 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_OPERATE_BIND_DEVICE;
  Text<64> szMAC4{};
};

struct CTS_GAMECMD_OPERATE_SET_VIP_DISPLAY_T {  // 6 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_OPERATE_SET_VIP_DISPLAY;
  uint8_t bVipDisplay3 = 0;
};

}  // namespace CTSCMD

inline namespace STCCMD {

// A reply has the number of its request.
enum GAME_SUB_RST : uint32_t {
  STC_GAMECMD_GET_PAY_SERIAL = 68,
  STC_GAMECMD_GET_GOLD_DEAL = 73,
  STC_GAMECMD_GET_SELF_GOLD_DEAL = 74,
  STC_GAMECMD_OPERATE_ADD_GOLD_DEAL = 190,
  STC_GAMECMD_OPERATE_BUY_GOLD_IN_MARKET = 191,
  STC_GAMECMD_OPERATE_CANCEL_GOLD_DEAL = 192,
};

struct STC_GAMECMD_OPERATE_REGISTER_ACCOUNT_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_EXIST = -1,
    RST_OLD_PASS_ERR = -10,
    RST_MAIL_REGISGERED = -20,
    RST_DB_ERR = -200,
    RST_SQL_ERR = -201,
    RST_PASS_TOO_LONG = -220,
    RST_PASS_INVALID_LEN = -221,
    RST_CONNECT_GS_FAIL = -222,
  };
  int32_t nRst1 = 0;
};

struct STC_GAMECMD_OPERATE_BIND_DEVICE_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_BIND_FAIL = -1,
    RST_BINDED_IN_GROUP = -2,
    RST_DB_ERR = -200,
    RST_SQL_ERR = -201,
    RST_CONNECT_GS_FAIL = -220,
  };
  int32_t nRst1 = 0;
};

struct STC_GAMECMD_OPERATE_SET_VIP_DISPLAY_T {  // 5 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_DB_ERR = -200, RST_SQL_ERR = -201 };
  int32_t nRst1 = 0;
  uint8_t bVipDisplay2 = 0;
};

}  // namespace STCCMD
