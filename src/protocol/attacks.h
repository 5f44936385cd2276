/*
 * Declares the messages for six kinds of attack, which share one course. The client sends the
 * target's position and the army, and the reply accepts the march with its duration or refuses it
 * with a negative code. The fight's outcome comes later in a result message and the troops'
 * homecoming in a return message, both tied to the march by nEventID. The kinds differ in their
 * refusal codes and in how much the result says about attacker and place, so their structs are not
 * interchangeable even where the fields look alike.
 */
#pragma once

#include "protocol/march.h"

// Attacks on the world map. Each kind has a start, a result and a return. An army is sent as its
// length in bytes, followed by ArmyDeploy rows; nCombatResult is a COMBAT_RST from the attacker's
// point of view.
inline namespace GAMECMD {

// Within a kind the numbers run start, return, result, although the result comes before the
// return: for cities 12200 starts, 12202 reports the fight and 12201 the return. Code that sorts
// or compares these numbers must not take them for the order of events.
enum : uint32_t {
  GAMECMD_COMBAT_BEGIN = 12000,
  GAMECMD_START_COMBAT_PVP = 12200,
  GAMECMD_MARCH_BACK_PVP = 12201,
  GAMECMD_COMBAT_RESULT_PVP = 12202,
  GAMECMD_START_COMBAT_WORLDRES = 12300,
  GAMECMD_MARCH_BACK_WORLDRES = 12301,
  GAMECMD_COMBAT_RESULT_WORLDRES = 12302,
  GAMECMD_START_COMBAT_CUP_WAR = 12900,
  GAMECMD_MARCH_BACK_CUP_WAR = 12901,
  GAMECMD_COMBAT_RESULT_CUP_WAR = 12902,
  GAMECMD_START_COMBAT_DIAMOND_ORE = 13000,
  GAMECMD_MARCH_BACK_DIAMOND_ORE = 13001,
  GAMECMD_COMBAT_RESULT_DIAMOND_ORE = 13002,
  GAMECMD_START_COMBAT_WORLD_BOSS = 13400,
  GAMECMD_MARCH_BACK_WORLD_BOSS = 13401,
  GAMECMD_COMBAT_RESULT_WORLD_BOSS = 13402,
  GAMECMD_START_COMBAT_CALL_BOSS = 13450,
  GAMECMD_MARCH_BACK_CALL_BOSS = 13451,
  GAMECMD_COMBAT_RESULT_CALL_BOSS = 13452,
  GAMECMD_COMBAT_END = 14000,
};

// ---- cities

struct CTS_GAMECMD_START_COMBAT_PVP_T {  // 21 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_PVP;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  // Cities alone have this field. It moves the army's size to offset 17 and the army to offset 21;
  // in the other start requests they are at 13 and 17.
  uint32_t nMode5 = 0;  // a PVP_TYPE
  int32_t nSize6 = 0;
  Bytes ArmyData7{};
};

// The codes 0, -1 to -4, -10, -99 and -200 have the same names in all six start replies of this
// header. The others depend on the target and must be read with the enum of their own reply.
struct STC_GAMECMD_START_COMBAT_PVP_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_OBJ_NOT_EXIST = -2,
    RST_ERR_ARMY_POSITION = -3,
    RST_MARCH_QUEUE_FULL = -4,
    RST_OBJ_IN_PROTECT = -5,
    RST_CAN_NOT_ATTACK_GUILD = -6,
    RST_OBJ_OCCUPIED_BY_SELF = -8,
    RST_OBJ_OCCUPIED_BY_ALLY = -9,
    RST_ARMY_NOT_ENOUGH = -10,
    // At resource sites and crystal mines -98 is RST_NODE_BESIEGED instead.
    RST_CANNOT_ATTACK_OCCUPIER = -98,
    RST_CITY_OCCUPIED = -99,
    RST_SAME_IP = -100,
    RST_SAME_DEVICE_ID = -101,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
  uint32_t nMarchTime2 = 0;
};

// Pushed to each of the three players that it names.
struct STC_GAMECMD_COMBAT_RESULT_PVP_T {  // 44 bytes
  uint64_t nEventID1 = 0;
  // Stays the attacker's view in the copies for the defender and the city's owner, so these two
  // must read a victory as a defeat.
  uint32_t nCombatResult2 = 0;
  uint32_t nMarchTime3 = 0;
  // A receiver compares its own account with the three ids to find its role. When reinforcements
  // did the fighting, nDefenderID is the ally and nObjID the owner of the city.
  uint64_t nAttackerID4 = 0;
  uint64_t nDefenderID5 = 0;  // whose troops defended
  uint64_t nObjID6 = 0;       // whose city it is
  uint32_t nCombatType7 = 0;
};

// Names the attacker besides the march, unlike the returns of the other kinds, which carry the
// event id alone.
struct STC_GAMECMD_MARCH_BACK_PVP_T {  // 16 bytes
  uint64_t nEventID1 = 0;
  uint64_t nAttackerID2 = 0;
};

// ---- resource sites

struct CTS_GAMECMD_START_COMBAT_WORLDRES_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_WORLDRES;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  // The 17 bytes end here: 1 + 4 + 4 + 4 + 4. This counts bytes, not rows, and the army itself is
  // not part of the 17.
  int32_t nSize5 = 0;
  Bytes ArmyData6{};
};

struct STC_GAMECMD_START_COMBAT_WORLDRES_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_OBJ_NOT_EXIST = -2,
    RST_ERR_ARMY_POSITION = -3,
    RST_MARCH_QUEUE_FULL = -4,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_NODE_BESIEGED = -98,
    RST_CITY_OCCUPIED = -99,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
  uint32_t nMarchTime2 = 0;
};

// Has the attacker and the site's position, but no defender, so a receiver cannot learn from it
// whose troops were beaten.
struct STC_GAMECMD_COMBAT_RESULT_WORLDRES_T {  // 32 bytes
  uint64_t nEventID1 = 0;
  uint32_t nCombatResult2 = 0;
  uint32_t nMarchTime3 = 0;
  uint64_t nAttackerID4 = 0;
  uint32_t nPosX5 = 0;
  uint32_t nPosY6 = 0;
};

// With just the event id here, the target and the outcome have to be known from earlier messages.
struct STC_GAMECMD_MARCH_BACK_WORLDRES_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

// ---- crystal mines

struct CTS_GAMECMD_START_COMBAT_DIAMOND_ORE_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_DIAMOND_ORE;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  int32_t nSize5 = 0;
  Bytes nArmyData6{};
};

struct STC_GAMECMD_START_COMBAT_DIAMOND_ORE_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_OBJ_NOT_EXIST = -2,
    RST_ERR_ARMY_POSITION = -3,
    RST_MARCH_QUEUE_FULL = -4,
    // The number -5 is reused: it is RST_OBJ_IN_PROTECT for cities and RST_NO_GUILD for a summoned
    // dragon.
    RST_ACTIVITY_NOT_VALID = -5,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_NODE_BESIEGED = -98,
    RST_CITY_OCCUPIED = -99,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
  uint32_t nMarchTime2 = 0;
};

// The same layout as the result at resource sites; the game command tells the two apart, not the
// contents.
struct STC_GAMECMD_COMBAT_RESULT_DIAMOND_ORE_T {  // 32 bytes
  uint64_t nEventID1 = 0;
  uint32_t nCombatResult2 = 0;
  uint32_t nMarchTime3 = 0;
  uint64_t nAttackerID4 = 0;
  uint32_t nPosX5 = 0;
  uint32_t nPosY6 = 0;
};

struct STC_GAMECMD_MARCH_BACK_DIAMOND_ORE_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

// ---- holy cities

struct CTS_GAMECMD_START_COMBAT_CUP_WAR_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_CUP_WAR;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  int32_t nSize5 = 0;
  Bytes nArmyData6{};
};

struct STC_GAMECMD_START_COMBAT_CUP_WAR_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_OBJ_NOT_EXIST = -2,
    RST_ERR_ARMY_POSITION = -3,
    RST_MARCH_QUEUE_FULL = -4,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_CITY_OCCUPIED = -99,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
  uint32_t nMarchTime2 = 0;
};

// Neither attacker nor position is included: 8 + 4 + 4 = 16 bytes. The receiver has to find the
// march, and through it the target, by nEventID.
struct STC_GAMECMD_COMBAT_RESULT_CUP_WAR_T {  // 16 bytes
  uint64_t nEventID1 = 0;
  uint32_t nCombatResult2 = 0;
  uint32_t nMarchTime3 = 0;
};

struct STC_GAMECMD_MARCH_BACK_CUP_WAR_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

// ---- the world's dragons

struct CTS_GAMECMD_START_COMBAT_WORLD_BOSS_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_WORLD_BOSS;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  int32_t nSize5 = 0;
  Bytes nArmyData6{};
};

// The codes are the same as for holy cities, without a -98 for a besieged target.
struct STC_GAMECMD_START_COMBAT_WORLD_BOSS_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_OBJ_NOT_EXIST = -2,
    RST_ERR_ARMY_POSITION = -3,
    RST_MARCH_QUEUE_FULL = -4,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_CITY_OCCUPIED = -99,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
  uint32_t nMarchTime2 = 0;
};

// Says how the fight ended, but not how much damage the dragon took.
struct STC_GAMECMD_COMBAT_RESULT_WORLD_BOSS_T {  // 16 bytes
  uint64_t nEventID1 = 0;
  uint32_t nCombatResult2 = 0;
  uint32_t nMarchTime3 = 0;
};

struct STC_GAMECMD_MARCH_BACK_WORLD_BOSS_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

// ---- the dragon that a guild has summoned

struct CTS_GAMECMD_START_COMBAT_CALL_BOSS_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_CALL_BOSS;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  int32_t nSize5 = 0;
  Bytes nArmyData6{};
};

// Adds RST_NO_GUILD to the codes for the world's dragons; the rest are equal.
struct STC_GAMECMD_START_COMBAT_CALL_BOSS_T {  // 8 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_OBJ_NOT_EXIST = -2,
    RST_ERR_ARMY_POSITION = -3,
    RST_MARCH_QUEUE_FULL = -4,
    RST_NO_GUILD = -5,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_CITY_OCCUPIED = -99,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
  uint32_t nMarchTime2 = 0;
};

// Laid out like the result for the world's dragons, and likewise without the dragon's position.
struct STC_GAMECMD_COMBAT_RESULT_CALL_BOSS_T {  // 16 bytes
  uint64_t nEventID1 = 0;
  uint32_t nCombatResult2 = 0;
  uint32_t nMarchTime3 = 0;
};

struct STC_GAMECMD_MARCH_BACK_CALL_BOSS_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

}  // namespace GAMECMD
