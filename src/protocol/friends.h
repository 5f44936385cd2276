#pragma once

#include "net/bytes.h"

// Friends, friend requests and the blacklist. Pages count from 0.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_RELATION_BEGIN = 8000,
  GAMECMD_BLACK_LIST_ADD = 8100,
  GAMECMD_BLACK_LIST_DEL = 8101,
  GAMECMD_BLACK_LIST_GET = 8102,
  GAMECMD_GET_FRIEND_APPLY = 8200,
  GAMECMD_GET_FRIEND_LIST = 8201,
  GAMECMD_APPROVE_FRIEND = 8202,
  GAMECMD_APPLY_FRIEND = 8203,
  GAMECMD_REFUSE_FRIEND_APPLY = 8204,
  GAMECMD_DELETE_FRIEND = 8205,
  GAMECMD_NEW_FRIEND_APPLY = 8206,
  GAMECMD_BUY_FRIEND_LIST = 8207,
  GAMECMD_RELATION_END = 9000,
};

// ---- the blacklist

struct BlackListUnit {  // 88 bytes
  uint64_t nAccountID1 = 0;
  Text<32> szName3{};
  uint32_t nLevel4 = 0;
  uint32_t nHeadID5 = 0;
  uint32_t nLastLoginTimeToNowItv6 = 0;
  uint32_t nTotalArmyForce7 = 0;
  Text<32> szGuildName9{};
};

struct CTS_GAMECMD_BLACK_LIST_ADD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BLACK_LIST_ADD;
  uint64_t nObjID3 = 0;
};

// On success followed by one BlackListUnit.
struct STC_GAMECMD_BLACK_LIST_ADD_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_OBJ_NOT_EXIST = -1, RST_ALREADY_EXIST = -2 };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_BLACK_LIST_DEL_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BLACK_LIST_DEL;
  uint64_t nObjID3 = 0;
};

struct STC_GAMECMD_BLACK_LIST_DEL_T {  // 4 bytes
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_BLACK_LIST_GET_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BLACK_LIST_GET;
};

// Followed by nNum2 BlackListUnit.
struct STC_GAMECMD_BLACK_LIST_GET_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

// ---- friends

struct FriendUnit {  // 89 bytes
  uint64_t nAccountID1 = 0;
  Text<32> szName3{};
  uint32_t nLevel4 = 0;
  uint32_t nHeadID5 = 0;
  uint8_t bCanWater6 = 0;        // 1: the player may load the friend's ship now
  uint32_t nLastLoginTime7 = 0;  // seconds since the last login
  uint32_t nTotalArmyForce8 = 0;
  Text<32> szGuildName10{};
};

struct CTS_GAMECMD_GET_FRIEND_LIST_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_FRIEND_LIST;
  uint32_t nPage3 = 0;
  uint32_t nPageSize4 = 0;
};

// Followed by nNum3 FriendUnit.
struct STC_GAMECMD_GET_FRIEND_LIST_T {  // 12 bytes
  int32_t nRst1 = 0;
  uint32_t nTotalNum2 = 0;
  uint32_t nNum3 = 0;
};

struct CTS_GAMECMD_DELETE_FRIEND_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DELETE_FRIEND;
  uint64_t nFriendID3 = 0;
};

struct STC_GAMECMD_DELETE_FRIEND_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NO_EVENT = -1 };
  int32_t nRst1 = 0;
  uint64_t nObjID2 = 0;
};

// Buys more places on the friend list.
struct CTS_GAMECMD_BUY_FRIEND_LIST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BUY_FRIEND_LIST;
};

struct STC_GAMECMD_BUY_FRIEND_LIST_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, LACK_DIAMOND = -1 };
  int32_t nRst1 = 0;
  uint32_t nDiamond2 = 0;  // what was charged
};

// ---- requests

struct CTS_GAMECMD_APPLY_FRIEND_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_APPLY_FRIEND;
  uint64_t nObjID3 = 0;
};

struct STC_GAMECMD_APPLY_FRIEND_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ALREADY_FRIEND = -1,
    RST_ALREADY_EVENT = -2,  // the request was already sent
    RST_YOURSELF = -3,
    RST_SELF_MAX_FRIEND = -4,
    RST_PEER_MAX_FRIEND = -5,
  };
  int32_t nRst1 = 0;
  uint64_t nObjID2 = 0;
};

// Pushed when the player gets a friend request.
struct STC_GAMECMD_NEW_FRIEND_APPLY_T {};

struct FriendApplyUnit {  // 52 bytes
  uint64_t nAccountID1 = 0;
  Text<32> szName3{};
  uint32_t nLevel4 = 0;
  uint32_t nHeadID5 = 0;
  uint32_t nTotalArmyForce6 = 0;
};

struct CTS_GAMECMD_GET_FRIEND_APPLY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_FRIEND_APPLY;
  uint32_t nPage3 = 0;
  uint32_t nPageSize4 = 0;
};

// Followed by nNum3 FriendApplyUnit.
struct STC_GAMECMD_GET_FRIEND_APPLY_T {  // 12 bytes
  int32_t nRst1 = 0;
  uint32_t TotalNum2 = 0;
  uint32_t nNum3 = 0;
};

struct CTS_GAMECMD_APPROVE_FRIEND_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_APPROVE_FRIEND;
  uint64_t nObjID3 = 0;
};

struct STC_GAMECMD_APPROVE_FRIEND_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_EVENT = -1,  // no such request
    RST_MY_FRIEND_MAX = -2,
    RST_PEER_FRIEND_MAX = -3,
    RST_YOURSELF = -4,
  };
  int32_t nRst1 = 0;
  uint64_t AccountID2 = 0;
};

struct CTS_GAMECMD_REFUSE_FRIEND_APPLY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_REFUSE_FRIEND_APPLY;
  uint64_t nObjID3 = 0;
};

struct STC_GAMECMD_REFUSE_FRIEND_APPLY_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NO_EVENT = -1 };
  int32_t nRst1 = 0;
  uint64_t nObjID2 = 0;
};

}  // namespace GAMECMD
