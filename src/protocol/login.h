/*
 * Defines the messages exchanged outside the individual game commands, each told apart by its
 * first byte. A client logs in by account or by device id, or creates an account or a character,
 * and the matching reply carries a result code. Once playing, requests and replies share the
 * single byte value 6, and a 32-bit command number after it selects the actual command. The front
 * server's records use a separate range of first bytes and report its queue or name the port,
 * password and client id for the next connection.
 */
#pragma once

#include "net/bytes.h"

// The messages before and around the game itself: for logging in and for creating an account and a
// character, and the front server's records.
inline namespace GAMECMD {

enum HEAD_MSG : uint8_t {
  TTY_CLIENT_LPGAMEPLAY_LOGIN = 3,
  TTY_CLIENT_LPGAMEPLAY_CREATECHAR = 4,
  TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT = 5,
  TTY_CLIENT_LPGAMEPLAY_GAME_CMD = 6,  // every game request
  TTY_CLIENT_LPGAMEPLAY_LOGOUT = 7,
  TTY_CLIENT_LPGAMEPLAY_LOGIN_BY_DEVICEID = 8,
};

struct TTY_CLIENT_LPGAMEPLAY_LOGIN_T {  // 109 bytes
  uint8_t nCmd1 = TTY_CLIENT_LPGAMEPLAY_LOGIN;
  Text<32> szAccount3{};
  uint32_t nDeviceType4 = 0;
  uint32_t nAppID5 = 0;
  Text<64> szDeviceID7{};
  // Counts the bytes of szPass9, so the two must be set together. The 109 bytes stop after this
  // field: 1 + 32 + 4 + 4 + 64 + 4.
  int32_t nPassLen8 = 0;
  Bytes szPass9{};
};

struct TTY_CLIENT_LPGAMEPLAY_CREATECHAR_T {  // 37 bytes
  uint8_t nCmd1 = TTY_CLIENT_LPGAMEPLAY_CREATECHAR;
  Text<32> szName3{};
  uint32_t nHeadID4 = 0;
};

struct TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T {  // 139 bytes
  uint8_t nCmd1 = TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT;
  Text<32> szAccountName3{};
  // One byte wider than the account name. The device id therefore starts at 1 + 32 + 33 = 66, and
  // rounding this to 32 would shift every later field.
  Text<33> szPass5{};
  Text<64> szDeviceID7{};
  uint32_t nDeviceType8 = 0;
  uint8_t bUseRandomName9 = 0;
  // Signed here but unsigned in the login requests; the width is 4 bytes in both.
  int32_t nAppID10 = 0;
};

struct TTY_CLIENT_LPGAMEPLAY_LOGOUT_T {  // 1 bytes
  uint8_t nCmd1 = TTY_CLIENT_LPGAMEPLAY_LOGOUT;
};

struct TTY_CLIENT_LPGAMEPLAY_LOGIN_BY_DEVICEID_T {  // 73 bytes
  uint8_t nCmd1 = TTY_CLIENT_LPGAMEPLAY_LOGIN_BY_DEVICEID;
  Text<64> szDeviceID3{};
  uint32_t nDeviceType4 = 0;
  uint32_t nAppID5 = 0;
};

}  // namespace GAMECMD

inline namespace STCCMD {

// Values 3 to 7 mirror the requests of the same number. Login by device id is request 8, which has
// no reply number of its own here.
enum TTY_STC_MSG : uint8_t {
  TTY_LPGAMEPLAY_CLIENT_LOGIN_RST = 3,
  TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST = 4,
  TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST = 5,
  TTY_LPGAMEPLAY_CLIENT_GAME_CMD = 6,  // every game reply and push
  TTY_LPGAMEPLAY_CLIENT_LOGOUT_RST = 7,
  TTY_LPGAMEPLAY_CLIENT_NOTIFY = 32,
};

struct TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T {  // 138 bytes
  enum enum_rst : int32_t {
    // Success is 1 here, while the character and account replies use 0, so a shared test against
    // zero would misread one of them.
    TTY_LOGIN_RST_SUCCEED = 1,
    TTY_LOGIN_RST_BADACCOUNT = 2,
    TTY_LOGIN_RST_BADPASS = 3,
    TTY_LOGIN_RST_ALREADYINTHIS = 4,
    TTY_LOGIN_RST_ALREADYINOTHER = 5,
    TTY_LOGIN_RST_OTHEREER = 6,
    TTY_LOGIN_RST_REFUSED = 7,
    TTY_LOGIN_RST_LOGININPROCESS = 9,
    TTY_LOGIN_RST_NOCHAR = 12,
    TTY_LOGIN_RST_LOADCHAR = 14,
    TTY_LOGIN_RST_ACCOUNT_BANNED = 15,
    TTY_LOGIN_RST_DEVICE_BANNED = 16,
    TTY_LOGIN_RST_CHAR_BANNED = 17,
    TTY_LOGIN_RST_GROUP_ERR = 18,
    TTY_LOGIN_RST_DBERR = 241,
    TTY_LOGIN_RST_TRANSACTION_TIMEOUT = 246,
    TTY_LOGIN_RST_OUTOF_TRANSACTION = 247,
    TTY_LOGIN_RST_SQLERR = 254,
    TTY_LOGIN_RST_UNKNOWNERR = 255,
  };

  uint8_t nCmd1 = TTY_LPGAMEPLAY_CLIENT_LOGIN_RST;
  // The default 0 matches none of the named login results, so an unfilled reply does not look like
  // a success.
  int32_t nRst2 = 0;
  Text<64> szDeviceID4{};
  Text<32> szAccount6{};
  Text<33> szPass8{};
  uint32_t nRealGroupID9 = 0;
};

struct TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST_T {  // 5 bytes
  enum enum_rst : int32_t {
    TTY_CHAR_CREATE_RST_OK = 0,
    TTY_CHAR_CREATE_RST_NAMEDUP = 1,
    TTY_CHAR_CREATE_RST_DB_ERR = 2,
    TTY_CHAR_CREATE_RST_SQL_ERR = 3,
    TTY_CHAR_CREATE_RST_TIMEOUT = 4,
    TTY_CHAR_CREATE_RST_ALREADYEXISTCHAR = 5,
    TTY_CHAR_CREATE_RST_WORLD_FULL = 6,
    TTY_CHAR_CREATE_RST_POSITION_DUP = 7,
    TTY_CHAR_CREATE_RST_NAME_INVALID = 8,
  };

  uint8_t nCmd1 = TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST;
  // Unlike the login reply, the default 0 equals TTY_CHAR_CREATE_RST_OK, so the field must be
  // filled before it is tested.
  int32_t nRst2 = 0;
};

struct TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T {  // 37 bytes
  enum enum_rst : int32_t {
    TTY_ACCOUNT_CREATE_RST_OK = 0,
    TTY_ACCOUNT_CREATE_RST_GS_CNTR_ERR = 1,
    TTY_ACCOUNT_CREATE_RST_DB_ERR = 2,
    TTY_ACCOUNT_CREATE_RST_SQL_ERR = 3,
    TTY_ACCOUNT_CREATE_RST_TIMEOUT = 4,
    TTY_ACCOUNT_CREATE_RST_DUP = 5,
    TTY_ACCOUNT_CREATE_RST_NAME_INVALID = 6,
    TTY_ACCOUNT_CREATE_RST_DEVICE_BANNED = 7,
    TTY_ACCOUNT_CREATE_RST_IP_BANNED = 8,
    TTY_ACCOUNT_CREATE_RST_DEVICE_ID_EXISTS = 9,
    TTY_ACCOUNT_CREATE_RST_DEVICE_ID_EXISTS_IN_OTHER_GROUP = 10,
  };

  uint8_t nCmd1 = TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST;
  int32_t nRst2 = 0;
  Text<32> szAccount4{};
};

struct TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T {  // 5 bytes
  uint8_t nCmd1 = TTY_LPGAMEPLAY_CLIENT_GAME_CMD;
  // Follows the byte 6 and tells which game message this is, since that byte is the same for all
  // of them.
  uint32_t nGameCmd2 = 0;
};

// The front server's records.
enum STC_MSG : uint8_t {
  CAAFS4Web_CLIENT_CAAFS4WebINFO = 91,
  CAAFS4Web_CLIENT_QUEUEINFO = 92,
  CAAFS4Web_CLIENT_GOTOCLS4Web = 93,
};

struct CAAFS4Web_CLIENT_CAAFS4WebINFO_T {  // 44 bytes
  uint8_t nCmd1 = CAAFS4Web_CLIENT_CAAFS4WebINFO;
  uint8_t nVerCmpMode2 = 0;
  Text<32> szVer4{};
  // Only 16 bits wide, so it reaches 32767 at most; CAAFS4Web_CLIENT_QUEUEINFO_T carries its queue
  // size in 32 bits.
  int16_t nQueueSize5 = 0;
  int32_t nSelfNotify6 = 0;
  // Length of info8, which lies beyond the 44 fixed bytes: 1 + 1 + 32 + 2 + 4 + 4.
  int32_t len7 = 0;
  Bytes info8{};
};

struct CAAFS4Web_CLIENT_QUEUEINFO_T {  // 9 bytes
  uint8_t nCmd1 = CAAFS4Web_CLIENT_QUEUEINFO;
  int32_t nChannel2 = 0;
  int32_t nQueueSize3 = 0;
};

struct CAAFS4Web_CLIENT_GOTOCLS4Web_T {  // 15 bytes
  uint8_t nCmd1 = CAAFS4Web_CLIENT_GOTOCLS4Web;
  uint16_t nPort2 = 0;
  int32_t IP3 = 0;  // the front server's address is used instead
  int32_t nPassword4 = 0;
  int32_t nClientID5 = 0;
};

}  // namespace STCCMD
