/*
 * Declares the messages for sending troops to guard another ruler's city and for managing them
 * from both sides. The sender starts a march, then lists, inspects or recalls what was sent; the
 * host lists, inspects, assigns to the defence or sends back what was received. Requests default
 * to command 6 and their own game command, so a caller fills in just the rest. Fields stand in
 * message order and end in their position, so inserting or moving one changes the layout.
 */
#pragma once

#include "protocol/march.h"

// Reinforcements. nObjID is the ruler whose city they guard, nDefenderID the one who sent them, and
// nID their number in that city.
inline namespace GAMECMD {

// These numbers lie between GAMECMD_COMBAT_BEGIN (12000) and GAMECMD_COMBAT_END (14000) of
// attacks.h. The enumerators are unscoped and share one inline namespace with those of the other
// message headers, so a new name must differ from all of theirs.
enum : uint32_t {
  GAMECMD_START_COMBAT_ASSIST_DEFENDER = 13100,
  GAMECMD_MARCH_BACK_ASSIST_DEFENDER = 13101,
  GAMECMD_COMBAT_RESULT_ASSIST_DEFENDER = 13102,
  GAMECMD_COMBAT_ARRIVE_ASSIST_DEFENDER = 13103,
  GAMECMD_RECALL_ARMY_ASSIST_DEFENDER = 13104,
  GAMECMD_RETURN_ARMY_ASSIST_DEFENDER = 13105,
  GAMECMD_ASSIST_DEFENDER_SET_STATUS = 13106,
  GAMECMD_GET_SENT_ASSIST_DEFENDER = 13107,
  GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY = 13108,
  GAMECMD_GET_RECEIVED_ASSIST_DEFENDER = 13109,
  GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY = 13110,
  GAMECMD_NOTIFY_ASSIST_DEFENDER = 13111,
};

// ---- sent

struct CTS_GAMECMD_START_COMBAT_ASSIST_DEFENDER_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_ASSIST_DEFENDER;
  uint64_t nObjID3 = 0;
  // The 17 bytes end with this field: 1 + 4 + 8 + 4. The army comes after them, so the size has to
  // agree with nArmyData.
  int32_t nSize4 = 0;
  Bytes nArmyData5{};
};

// Unlike the replies to attacks, this one gives no march time.
struct STC_GAMECMD_START_COMBAT_ASSIST_DEFENDER_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_OBJ_NOT_EXIST = -2,
    RST_ERR_ARMY_POSITION = -3,
    RST_MARCH_QUEUE_FULL = -4,
    RST_OBJ_NOT_SAME_GUILD = -6,
    RST_SELF = -7,
    RST_DEFENDER_FULL = -8,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_SELF_CANNOT_ASSIST = -20,
    RST_OBJ_CANNOT_ASSIST = -21,
    RST_CITY_OCCUPIED = -99,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
};

struct STC_GAMECMD_COMBAT_RESULT_ASSIST_DEFENDER_T {  // 9 bytes
  uint64_t nEventID1 = 0;
  uint8_t bBack2 = 0;  // 1: the troops turn back
};

struct STC_GAMECMD_MARCH_BACK_ASSIST_DEFENDER_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

// Both ids are needed: nID counts within one city, so troops numbered 3 in two cities are told
// apart by nObjID.
struct CTS_GAMECMD_RECALL_ARMY_ASSIST_DEFENDER_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RECALL_ARMY_ASSIST_DEFENDER;
  uint64_t nObjID3 = 0;
  uint32_t nID4 = 0;
};

struct STC_GAMECMD_RECALL_ARMY_ASSIST_DEFENDER_T {  // 16 bytes
  // Codes belong to their own reply: a missing target is -20 here, -2 when troops are sent and -1
  // when their status is set.
  enum enum_rst : int32_t { RST_OK = 0, RST_OBJ_NOT_EXIST = -20, RST_OBJ_LOCKED = -21 };
  int32_t nRst1 = 0;
  uint64_t nObjID2 = 0;
  uint32_t nID3 = 0;
};

struct CTS_GAMECMD_GET_SENT_ASSIST_DEFENDER_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_SENT_ASSIST_DEFENDER;
};

// Followed by nNum2 SentAssistDefender.
struct STC_GAMECMD_GET_SENT_ASSIST_DEFENDER_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY;
  uint64_t nObjID3 = 0;
  uint32_t nID4 = 0;
};

// Followed by nNum2 ArmyDeploy.
struct STC_GAMECMD_GET_SENT_ASSIST_DEFENDER_ARMY_DEPLOY_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

// ---- received

struct CTS_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_RECEIVED_ASSIST_DEFENDER;
};

// Followed by nNum2 ReceivedAssistDefender.
struct STC_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

// Mirrors the request for sent troops, with the sender's id in place of the city's ruler.
struct CTS_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY;
  uint64_t nDefenderID3 = 0;
  uint32_t nID4 = 0;
};

// Followed by nNum2 ArmyDeploy.
struct STC_GAMECMD_GET_RECEIVED_ASSIST_DEFENDER_ARMY_DEPLOY_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_ASSIST_DEFENDER_SET_STATUS_T {  // 10 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ASSIST_DEFENDER_SET_STATUS;
  uint32_t nID3 = 0;
  uint8_t nStatus4 = 0;  // 1: the ally's troops are to defend the city
};

struct STC_GAMECMD_ASSIST_DEFENDER_SET_STATUS_T {  // 9 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_OBJ_NOT_EXIST = -1,
    RST_SELF_OCCUPIED = -2,
    RST_OBJ_LOCKED = -10,
  };
  int32_t nRst1 = 0;
  // Number and status are repeated, so the reply itself tells which troops it concerns.
  uint32_t nID2 = 0;
  uint8_t nStatus3 = 0;
};

struct CTS_GAMECMD_RETURN_ARMY_ASSIST_DEFENDER_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RETURN_ARMY_ASSIST_DEFENDER;
  uint64_t nDefenderID3 = 0;
  uint32_t nID4 = 0;
};

struct STC_GAMECMD_RETURN_ARMY_ASSIST_DEFENDER_T {  // 16 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_OBJ_NOT_EXIST = -20, RST_OBJ_LOCKED = -21 };
  int32_t nRst1 = 0;
  uint64_t nDefenderID2 = 0;
  uint32_t nID3 = 0;
};

struct STC_GAMECMD_COMBAT_ARRIVE_ASSIST_DEFENDER_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

// Has no fields: its arrival is the whole message. sizeof is still at least 1 in C++, so it does
// not give the length.
struct STC_GAMECMD_NOTIFY_ASSIST_DEFENDER_T {};

}  // namespace GAMECMD
