#pragma once

#include "net/bytes.h"
#include "protocol/enums.h"

// The player's armies on the world map, those that march on the player, and the guard of the wall.
//
// nEventID identifies a march or a collection, nCombatType is a COMBAT_TYPE and nMarchType a
// MARCH_TYPE. Positions are tiles of the map, and times are seconds from now.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_CONFIG_WALL = 2005,

  GAMECMD_GET_ATTACK_MARCH_STATUS = 12001,
  GAMECMD_GET_DEFEND_MARCH_STATUS = 12002,
  GAMECMD_GET_COLLECT_MARCH_STATUS = 12003,
  GAMECMD_GET_ARMY_DEPLOY_IN_MARCH = 12004,
  GAMECMD_GET_ARMY_DEPLOY_IN_COLLECT = 12005,
  GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH = 12006,
  GAMECMD_RECALL_ARMY = 12010,
  GAMECMD_RECALL_ARMY_COLLECT = 12011,
  GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE = 12012,
  GAMECMD_RECALL_ARMY_NOTIFY = 12013,
  GAMECMD_AUTO_RECALL_ARMY_NOTIFY = 12014,
  GAMECMD_COMBAT_NOTIFY_PVP = 12203,
  GAMECMD_COMBAT_NOTIFY_WORLDRES = 12303,
  GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE = 13003,
  GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE_AUTO_RECALL = 13004,
  GAMECMD_ASSIST_DEFENDER_SET_AUTO_ASSIST = 13112,
};

// ---- the three lists

struct CTS_GAMECMD_GET_ATTACK_MARCH_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ATTACK_MARCH_STATUS;
};

// One of the player's marches, on its way out or home.
struct AttackMarchStatus {  // 64 bytes
  uint64_t nEventID1 = 0;
  uint32_t nCombatType2 = 0;
  uint32_t nMarchType3 = 0;
  uint32_t nMarchTime4 = 0;
  uint32_t nTotalTime5 = 0;  // seconds that this leg takes
  uint32_t nPosX6 = 0;       // the target's place
  uint32_t nPosY7 = 0;
  Text<32> szName9{};  // for a resource site: "type*level"
};

// Followed by nNum2 AttackMarchStatus.
struct STC_GAMECMD_GET_ATTACK_MARCH_STATUS_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_GET_DEFEND_MARCH_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_DEFEND_MARCH_STATUS;
};

// A march on the player's city, or on a tile that the player holds.
struct DefendMarchStatus {  // 112 bytes
  uint64_t nEventID1 = 0;   // 0: nothing more is known of the march
  uint32_t nCombatType2 = 0;
  uint32_t nMarchType3 = 0;
  uint32_t nMarchTime4 = 0;
  uint32_t nTotalTime5 = 0;
  uint32_t nPeerPosX6 = 0;  // where the march comes from
  uint32_t nPeerPosY7 = 0;
  uint32_t nCombatPosX8 = 0;
  uint32_t nCombatPosY9 = 0;
  Text<32> szName11{};     // the attacker's name
  Text<32> szDstName13{};  // the target's name
  uint64_t nGuildID14 = 0;
};

// Followed by nNum2 DefendMarchStatus.
struct STC_GAMECMD_GET_DEFEND_MARCH_STATUS_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_GET_COLLECT_MARCH_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_COLLECT_MARCH_STATUS;
};

// Troops collecting at a resource site or a crystal mine.
struct CollectMarchStatus {  // 48 bytes
  uint64_t nEventID1 = 0;
  uint32_t nType2 = 0;  // the type of the resource
  uint32_t nLevel3 = 0;
  uint32_t nPosX4 = 0;
  uint32_t nPosY5 = 0;
  uint32_t nLeftTime6 = 0;
  uint32_t nTotalTime7 = 0;   // starts again when the yield or the load changes
  float fProduction8 = 0;     // per second; crystals: per minute, whole ones only
  uint32_t nLootResNum9 = 0;  // collected before nTotalTime7 began; crystals: so far
  uint32_t nLoad10 = 0;
  uint32_t nCombatType11 = 0;
};

// Followed by nNum2 CollectMarchStatus.
struct STC_GAMECMD_GET_COLLECT_MARCH_STATUS_T {  // 8 bytes
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

// ---- troops in other cities, and other players' troops in the player's

// A city that the player occupies.
struct SelfOccupy {  // 76 bytes
  uint64_t nCharID1 = 0;
  Text<32> szName3{};
  uint32_t nPosX4 = 0;
  uint32_t nPosY5 = 0;
  uint32_t nLoad6 = 0;
  uint32_t nIronProduce7 = 0;  // per nProduceTimeUnit2 seconds: see the head of the list
  uint32_t nOilProduce8 = 0;
  uint32_t nSiliconProduce9 = 0;
  uint32_t nGoldProduce10 = 0;
  uint32_t nLeftTime11 = 0;
  uint32_t nTotalTime12 = 0;
};

// The player's troops that guard an ally's city.
struct SentAssistDefender {  // 52 bytes
  uint64_t nAccountID1 = 0;
  uint32_t nID2 = 0;
  Text<32> szName4{};
  uint32_t nPosX5 = 0;
  uint32_t nPosY6 = 0;
};

// An ally's troops that guard the player's city or are on their way to it.
struct ReceivedAssistDefender {  // 74 bytes
  enum assist_type : uint8_t { type_assist_defender = 1, type_resuce = 2 };
  uint64_t nAccountID1 = 0;
  uint32_t nID2 = 0;  // 0: the troops are still on their way
  Text<32> szName4{};
  uint32_t nArmyForce5 = 0;
  uint32_t nLeftTime6 = 0;
  uint32_t nTotalTime7 = 0;
  uint32_t nPosX8 = 0;
  uint32_t nPosY9 = 0;
  uint8_t nStatus10 = 0;  // 1: the troops are to defend the city
  uint8_t nType11 = 0;
  uint64_t nEventID12 = 0;
};

// ---- who marches

struct CTS_GAMECMD_GET_ARMY_DEPLOY_IN_MARCH_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ARMY_DEPLOY_IN_MARCH;
  uint64_t nEventID3 = 0;
};

// Followed by nNum3 ArmyDeploy.
struct STC_GAMECMD_GET_ARMY_DEPLOY_IN_MARCH_T {  // 16 bytes
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  uint32_t nNum3 = 0;
};

struct CTS_GAMECMD_GET_ARMY_DEPLOY_IN_COLLECT_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ARMY_DEPLOY_IN_COLLECT;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint32_t nCombatType5 = 0;
};

// Followed by nNum4 ArmyDeploy.
struct STC_GAMECMD_GET_ARMY_DEPLOY_IN_COLLECT_T {  // 16 bytes
  int32_t nRst1 = 0;
  uint32_t nPosX2 = 0;
  uint32_t nPosY3 = 0;
  uint32_t nNum4 = 0;
};

struct CTS_GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH;
  uint64_t nEventID3 = 0;
};

// Followed by nNum3 ArmyDeploy.
struct STC_GAMECMD_GET_ATTACKER_ARMY_DEPLOY_IN_MARCH_T {  // 16 bytes
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  int32_t nNum3 = 0;
};

// ---- recalls

// Recalls a march that is on its way out, for diamonds.
struct CTS_GAMECMD_RECALL_ARMY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RECALL_ARMY;
  uint64_t nEventID3 = 0;
};

struct STC_GAMECMD_RECALL_ARMY_T {  // 20 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_EVENT = -1,
    RST_NOT_ADVANCE = -2,
    RST_CANNOT_RECALL = -3,
    RST_RECALL_FAIL = -10,
    RST_DIAMOND_NOT_ENOUGH = -11,
  };
  int32_t nRst1 = 0;
  uint64_t nEventID2 = 0;
  uint32_t nMarchTime3 = 0;  // seconds of the way home
  uint32_t nDiamond4 = 0;
};

struct CTS_GAMECMD_RECALL_ARMY_COLLECT_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RECALL_ARMY_COLLECT;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

struct STC_GAMECMD_RECALL_ARMY_COLLECT_T {  // 24 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NO_EVENT = -1 };
  int32_t nRst1 = 0;
  uint32_t PosX2 = 0;
  uint32_t PosY3 = 0;
  uint64_t nEventID4 = 0;
  uint32_t nMarchTime5 = 0;
};

struct CTS_GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

struct STC_GAMECMD_RECALL_ARMY_COLLECT_DIAMOND_ORE_T {  // 24 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NO_EVENT = -21 };
  int32_t nRst1 = 0;
  uint32_t nPosX2 = 0;
  uint32_t nPosY3 = 0;
  uint64_t nEventID4 = 0;
  uint32_t nMarchTime5 = 0;
};

// ---- pushes

// A march on the player was recalled.
struct STC_GAMECMD_RECALL_ARMY_NOTIFY_T {  // 12 bytes
  uint64_t nEventID1 = 0;
  uint32_t nCombatType2 = 0;
};

// The server has sent one of the player's marches home.
struct STC_GAMECMD_AUTO_RECALL_ARMY_NOTIFY_T {  // 12 bytes
  uint64_t nEventID1 = 0;
  uint32_t nCombatType2 = 0;
};

// The server has sent the player's troops home from a crystal mine.
struct STC_GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE_AUTO_RECALL_T {  // 16 bytes
  uint64_t nEventID1 = 0;
  uint32_t nPosX2 = 0;
  uint32_t nPosY3 = 0;
};

// An attack is on its way: to the player's city, resource site and crystal mine, in this order.
struct STC_GAMECMD_COMBAT_NOTIFY_PVP_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

struct STC_GAMECMD_COMBAT_NOTIFY_WORLDRES_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

struct STC_GAMECMD_COMBAT_NOTIFY_DIAMOND_ORE_T {  // 8 bytes
  uint64_t nEventID1 = 0;
};

// ---- the wall

struct CTS_GAMECMD_CONFIG_WALL_T {  // 10 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CONFIG_WALL;
  uint8_t bAutoSupply3 = 0;
  int32_t nSize4 = 0;
  Bytes nArmyData5{};  // ArmyDeploy rows
};

struct STC_GAMECMD_CONFIG_WALL_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ARMY_POS_TOO_MANY = -1,
    RST_ARMY_POS_ERR = -2,
    RST_REVERT_ERR = -3,
    RST_ARMY_NOT_ENOUGH = -4,
  };
  int32_t nRst1 = 0;
};

// Sets whether an ally who is stronger than the wall's guards defends the city instead of them.
struct CTS_GAMECMD_ASSIST_DEFENDER_SET_AUTO_ASSIST_T {  // 6 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_ASSIST_DEFENDER_SET_AUTO_ASSIST;
  uint8_t bAutoAssist3 = 0;
};

struct STC_GAMECMD_ASSIST_DEFENDER_SET_AUTO_ASSIST_T {  // 5 bytes
  int32_t nRst1 = 0;
  uint8_t bAutoAssist2 = 0;
};

}  // namespace GAMECMD
