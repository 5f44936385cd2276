#pragma once

#include "protocol/march.h"

// Occupied cities and the two ways to free one. nObjID is the ruler who owns the city.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_START_COMBAT_COUNTER = 13300,
  GAMECMD_COMBAT_RESULT_COUNTER = 13301,
  GAMECMD_COMBAT_NOTIFY_COUNTER_OCCUPIER = 13302,
  GAMECMD_COMBAT_NOTIFY_COUNTER_ASSIST = 13303,
  GAMECMD_START_COMBAT_RESCUE = 13350,
  GAMECMD_MARCH_BACK_RESCUE = 13351,
  GAMECMD_COMBAT_RESULT_RESCUE = 13352,
  GAMECMD_COMBAT_NOTIFY_RESCUE = 13353,
  GAMECMD_COMBAT_NOTIFY_RESCUE_DEFEND = 13354,
  GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE = 13355,
  GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE_DEFEND = 13356,

  GAMECMD_CITY_OCCUPY_BEGIN = 34500,
  GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS = 34501,
  GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY = 34502,
  GAMECMD_CITY_OCCUPY_ARMY_AUTO_RECALL = 34503,
  GAMECMD_CITY_OCCUPY_RECALL_ARMY = 34504,
  GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY = 34505,
  GAMECMD_CITY_OCCUPY_RECALL_ARMY_NOTIFY = 34506,
  GAMECMD_CITY_OCCUPY_END = 34600,
};

// ---- occupations

struct CTS_GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS;
};

struct STC_GAMECMD_CITY_OCCUPY_GET_OCCUPIED_STATUS_T {  // 92 bytes
  int32_t nRst1 = 0;
  uint64_t nOccupierID2 = 0;  // 0: the city is free
  Text<32> szName4{};
  uint32_t nPosX5 = 0;  // the place of the occupier's own city
  uint32_t nPosY6 = 0;
  uint32_t nArmyForce7 = 0;
  Text<32> szGuildName9{};
  uint32_t LeftTime10 = 0;
};

struct CTS_GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY;
};

// Followed by nNum3 SelfOccupy.
struct STC_GAMECMD_CITY_OCCUPY_GET_SELF_OCCUPY_T {  // 12 bytes
  int32_t nRst1 = 0;
  uint32_t nProduceTimeUnit2 = 0;  // the seconds for which SelfOccupy gives the yield
  uint32_t nNum3 = 0;
};

struct STC_GAMECMD_CITY_OCCUPY_ARMY_AUTO_RECALL_T {  // 8 bytes
  uint64_t nObjID1 = 0;
};

struct CTS_GAMECMD_CITY_OCCUPY_RECALL_ARMY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CITY_OCCUPY_RECALL_ARMY;
  uint64_t nObjID3 = 0;
};

struct STC_GAMECMD_CITY_OCCUPY_RECALL_ARMY_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NOT_OCCUPY = -1 };
  int32_t nRst1 = 0;
  uint64_t nObjID2 = 0;
};

struct CTS_GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY;
  uint64_t nObjID3 = 0;
};

// Followed by nNum3 ArmyDeploy.
struct STC_GAMECMD_CITY_OCCUPY_GET_ARMY_DEPLOY_T {  // 12 bytes
  int32_t nRst1 = 0;
  uint32_t nArmyForce2 = 0;
  uint32_t nNum3 = 0;
};

// The occupier has left the player's city.
struct STC_GAMECMD_CITY_OCCUPY_RECALL_ARMY_NOTIFY_T {};

// ---- striking back

// Attacks with either a reinforcement, given by its number and owner, or the player's own troops.
struct CTS_GAMECMD_START_COMBAT_COUNTER_T {  // 21 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_COUNTER;
  uint32_t nID3 = 0;
  uint64_t nAssistID4 = 0;
  int32_t nSize5 = 0;
  Bytes ArmyData6{};
};

struct STC_GAMECMD_START_COMBAT_COUNTER_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_OBJ_NOT_EXIST = -1,
    RST_NO_ARMY = -2,
    RST_ERR_ARMY_POSITION = -3,
    RST_ASSIT_NOT_EXISTS = -4,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_LOCK_ASSIST_FAIL = -11,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
};

// Followed by the combat log, if there was a fight.
struct STC_GAMECMD_COMBAT_RESULT_COUNTER_T {  // 12 bytes
  enum enum_rst : uint32_t { reason_none = 0, reason_occupier_not_exists = 1 };
  uint32_t nNoCombatReason1 = 0;
  uint64_t nAssistID2 = 0;  // 0: the player's own troops fought
};

// The player's troops were thrown out of a city that they occupied.
struct STC_GAMECMD_COMBAT_NOTIFY_COUNTER_OCCUPIER_T {  // 8 bytes
  uint64_t nObjID1 = 0;
};

// A reinforcement that the player sent has struck at an occupier.
struct STC_GAMECMD_COMBAT_NOTIFY_COUNTER_ASSIST_T {};

// ---- rescues

struct CTS_GAMECMD_START_COMBAT_RESCUE_T {  // 25 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_RESCUE;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint64_t nObjID5 = 0;
  int32_t nSize6 = 0;
  Bytes nArmyData7{};
};

struct STC_GAMECMD_START_COMBAT_RESCUE_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_OCCUPIER_NOT_EXISTS = -2,
    RST_OBJ_NOT_EXIST = -3,
    RST_ERR_ARMY_POSITION = -4,
    RST_MARCH_QUEUE_FULL = -5,
    RST_OBJ_NOT_SAME_GUILD = -6,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_CITY_BESIEGE = -98,
    RST_CITY_OCCUPIED = -99,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
  uint32_t nMarchTime2 = 0;
};

struct STC_GAMECMD_MARCH_BACK_RESCUE_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

struct STC_GAMECMD_COMBAT_RESULT_RESCUE_T {  // 16 bytes
  uint64_t nEventID1 = 0;
  uint32_t nCombatResult2 = 0;
  uint32_t nNoCombatReason3 = 0;
};

// Rescuers have set out. The first push goes to the player whose city is occupied, the second to
// the occupier.
struct STC_GAMECMD_COMBAT_NOTIFY_RESCUE_T {};

struct STC_GAMECMD_COMBAT_NOTIFY_RESCUE_DEFEND_T {  // 8 bytes
  uint64_t nObjID1 = 0;
};

// The rescuers have fought. Pushed to the same two players.
struct STC_GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

struct STC_GAMECMD_MARCH_ADVANCE_NOTIFY_RESCUE_DEFEND_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

}  // namespace GAMECMD
