#pragma once

#include "net/bytes.h"

// Expeditions, which the messages call "buried treasure"; a team is an "instance". Stages and
// levels count from 1.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_START_COMBAT_BURIED_TREASURE = 12700,
  GAMECMD_MARCH_BACK_BURIED_TREASURE = 12701,
  GAMECMD_COMBAT_RESULT_BURIED_TREASURE = 12702,
  GAMECMD_GET_COMBAT_LOG_BURIED_TREASURE = 12703,

  GAMECMD_INSTANCE_BEGIN = 14000,
  GAMECMD_CREATE_BURIED_TREASURE = 14300,
  GAMECMD_JOIN_BURIED_TREASURE = 14301,
  GAMECMD_EXIT_BURIED_TREASURE = 14302,
  GAMECMD_BURIED_TREASURE_KICK_PLAYER = 14303,
  GAMECMD_DESTROY_BURIED_TREASURE = 14304,
  GAMECMD_BURIED_TREASURE_CONFIG_ARMY = 14305,
  GAMECMD_START_BURIED_TREASURE = 14306,
  GAMECMD_BURIED_TREASURE_READY = 14307,
  GAMECMD_RESET_BURIED_TREASURE = 14308,
  GAMECMD_GET_BURIED_TREASURE_LIST = 14309,
  GAMECMD_GET_BURIED_TREASURE_STATUS = 14310,
  GAMECMD_GET_BURIED_TREASURE_TEAM_DATA = 14311,
  GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS = 14312,
  GAMECMD_GET_BURIED_TREASURE_DEFENDER_ARMY = 14313,
  GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY = 14314,
  GAMECMD_INSTANCE_END = 15000,
};

inline constexpr uint32_t kExpeditionLevels = 5;  // in each stage

// The status of a team and, while it is under way, also of the level that it has reached.
namespace TeamStatus {
enum : uint32_t { kForming = 0, kReady = 1, kAttacking = 2 };
}  // namespace TeamStatus

namespace MemberStatus {
enum : uint32_t { kNoTroops = 0, kDeployed = 1, kReady = 2, kAttacking = 3 };
}  // namespace MemberStatus

struct BuriedTreasureList {  // 52 bytes
  uint64_t nInstanceID1 = 0;
  uint32_t nPlayerNum2 = 0;
  uint32_t nStatus3 = 0;  // a TeamStatus
  uint32_t nTeamArmyForce4 = 0;
  Text<32> szLeaderName6{};
};

// One member of a team.
struct BuriedTreasureTeam {  // 92 bytes
  uint64_t nAccountID1 = 0;
  Text<32> szName3{};
  uint32_t nLevel4 = 0;
  uint32_t nHeadID5 = 0;
  uint32_t nStatus6 = 0;  // a MemberStatus
  uint32_t nArmyForce7 = 0;
  uint32_t nLeftArmyForce8 = 0;
  Text<32> szGuildName10{};
};

struct BuriedTreasureLoot {  // 16 bytes
  uint32_t nLevel1 = 0;
  uint32_t nType2 = 0;     // a LOOT_TYPE
  uint32_t nExtData3 = 0;  // id of the item or piece of equipment
  uint32_t nNum4 = 0;
};

// ---- where the player stands

struct CTS_GAMECMD_GET_BURIED_TREASURE_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_BURIED_TREASURE_STATUS;
};

struct STC_GAMECMD_GET_BURIED_TREASURE_STATUS_T {  // 48 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint64_t nInstanceID2 = 0;  // 0: the player is in no team
  uint32_t nMaxStage3 = 0;    // the highest stage won
  uint32_t nStatus4 = 0;      // a MemberStatus
  uint32_t nLeftNum5 = 0;     // tries left
  uint32_t nResetNum6 = 0;
  uint32_t nStage7 = 0;
  uint32_t nLevel8 = 0;
  uint32_t nInstanceStatus9 = 0;  // a TeamStatus
  uint64_t nCreatorID10 = 0;
};

struct CTS_GAMECMD_RESET_BURIED_TREASURE_T {  // 6 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RESET_BURIED_TREASURE;
  uint8_t bUseDiamond3 = 0;
};

// Followed by nNum4 ItemUnit that the reset used up; none if it was paid for with diamonds.
struct STC_GAMECMD_RESET_BURIED_TREASURE_T {  // 13 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_HAVE_LEFT_NUM = -1,
    RST_NO_RESET_NUM = -2,
    RST_ITEM_NOT_ENOUGH = -10,
    RST_RESET_FAIL = -11,
    RST_DIAMOND_NOT_ENOUGH = -20,
  };
  int32_t nRst1 = 0;
  uint8_t bUseDiamond2 = 0;
  uint32_t nDiamond3 = 0;
  uint32_t nNum4 = 0;
};

// ---- finding a team

struct CTS_GAMECMD_GET_BURIED_TREASURE_LIST_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_BURIED_TREASURE_LIST;
  uint32_t nStage3 = 0;
};

// Followed by nNum2 BuriedTreasureList, one for each team.
struct STC_GAMECMD_GET_BURIED_TREASURE_LIST_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nNum2 = 0;
};

struct CTS_GAMECMD_CREATE_BURIED_TREASURE_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CREATE_BURIED_TREASURE;
  uint32_t nStage3 = 0;
};

struct STC_GAMECMD_CREATE_BURIED_TREASURE_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_CREATE_FAIL = -10,
    RST_CHANGE_PLAYER_INFO = -11,
    RST_IN_INSTANCE = -1001,
    RST_STAGE_TOO_BIG = -1002,
    RST_NO_LEFT_NUM = -1003,
    RST_INSTANCE_NOT_EXISTS = -1010,
    RST_TEAM_FULL = -1011,
    RST_INSTANCE_START = -1012,
  };
  int32_t nRst1 = 0;
  uint64_t nInstanceID2 = 0;
};

struct CTS_GAMECMD_JOIN_BURIED_TREASURE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_JOIN_BURIED_TREASURE;
  uint64_t nInstanceID3 = 0;
};

// Also pushed to the other members.
struct STC_GAMECMD_JOIN_BURIED_TREASURE_T {  // 20 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NEED_CREATE = -1,
    RST_TEAM_FULL_1 = -10,
    RST_CHANGE_PLAYER_INFO = -11,
    RST_IN_INSTANCE = -1001,
    RST_STAGE_TOO_BIG = -1002,
    RST_NO_LEFT_NUM = -1003,
    RST_INSTANCE_NOT_EXISTS = -1010,
    RST_TEAM_FULL = -1011,
    RST_INSTANCE_START = -1012,
  };
  int32_t nRst1 = 0;
  uint64_t nAccountID2 = 0;
  uint64_t nInstanceID3 = 0;
};

// ---- the team

struct CTS_GAMECMD_GET_BURIED_TREASURE_TEAM_DATA_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_BURIED_TREASURE_TEAM_DATA;
  uint64_t nInstanceID3 = 0;
};

// Followed by nNum4 BuriedTreasureTeam, one for each member.
struct STC_GAMECMD_GET_BURIED_TREASURE_TEAM_DATA_T {  // 20 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint64_t nCreatorID2 = 0;
  uint32_t nEndLeftTime3 = 0;
  uint32_t nNum4 = 0;
};

struct CTS_GAMECMD_BURIED_TREASURE_CONFIG_ARMY_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BURIED_TREASURE_CONFIG_ARMY;
  int32_t nSize3 = 0;
  Bytes ArmyBuff4{};  // ArmyDeploy rows
};

// Also pushed to the other members.
struct STC_GAMECMD_BURIED_TREASURE_CONFIG_ARMY_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_IN_INSTANCE = -1,
    RST_INSTANCE_START = -2,
    RST_ARMY_POS_ERR = -3,
    RST_REVERT_ARMY_FAIL = -10,
    RST_ARMY_NOT_ENOUGH = -11,
    RST_CHANGE_ARMY_DEPLOY = -12,
  };
  int32_t nRst1 = 0;
  uint64_t nAccountID2 = 0;
  uint32_t nArmyForce3 = 0;
};

struct CTS_GAMECMD_START_BURIED_TREASURE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_BURIED_TREASURE;
};

// Also pushed to the other members.
struct STC_GAMECMD_START_BURIED_TREASURE_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_LEADER = -1,
    RST_INSTANCE_START = -2,
    RST_PLAYER_NOT_READY = -3,
    RST_CHANGE_INSTANCE_STATUS = -10,
    RST_GEN_LEVEL_FAIL = -11,
  };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY;
  uint64_t nObjID3 = 0;
};

// Followed by nNum6 ArmyDeploy: the member's troops.
struct STC_GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY_T {  // 52 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NO_IN_TEAM = -1 };
  int32_t nRst1 = 0;
  uint64_t nObjID2 = 0;
  Text<32> szObjName4{};
  uint32_t nLeftArmyForce5 = 0;
  int32_t nNum6 = 0;
};

struct CTS_GAMECMD_EXIT_BURIED_TREASURE_T {  // 6 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_EXIT_BURIED_TREASURE;
  uint8_t bForceExit3 = 0;  // 1: even if the expedition is under way
};

// Also pushed to the other members.
struct STC_GAMECMD_EXIT_BURIED_TREASURE_T {  // 20 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_IN_INSTANCE = -1,
    RST_IN_COMBAT = -2,
    RST_START = -3,
    RST_CHANGE_PLAYER_INFO = -10,
    RST_REVERT_ARMY = -11,
    RST_HEAL_HURT_ARMY = -12,
    RST_CHANGE_PLAYER_NUM = -20,
    RST_DESTROY_INSTANCE = -30,
    RST_CHANGE_LEADER = -40,
  };
  int32_t nRst1 = 0;
  uint64_t PlayerID2 = 0;
  uint64_t NewLeader3 = 0;  // 0: the leader is the same as before
};

struct CTS_GAMECMD_BURIED_TREASURE_KICK_PLAYER_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BURIED_TREASURE_KICK_PLAYER;
  uint64_t nObjID3 = 0;
};

// Also pushed to the other members.
struct STC_GAMECMD_BURIED_TREASURE_KICK_PLAYER_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_LEADER = -1,
    RST_INSTANCE_START = -2,
    RST_NOT_IN_TEAM = -3,
    RST_EXIT_FAIL = -10,
  };
  int32_t nRst1 = 0;
  uint64_t nObjID2 = 0;
};

// This client never sends this request.
struct CTS_GAMECMD_DESTROY_BURIED_TREASURE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DESTROY_BURIED_TREASURE;
};

// Pushed when the team is dissolved.
struct STC_GAMECMD_DESTROY_BURIED_TREASURE_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_IN_COMBAT = -1, RST_EXIT_FAIL = -10 };
  int32_t nRst1 = 0;
};

// ---- under way

struct CTS_GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS;
};

// Followed by nNum6 BuriedTreasureLoot, one for each level won.
struct STC_GAMECMD_GET_BURIED_TREASURE_LEVEL_STATUS_T {  // 24 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t nMarchBackLeftTime2 = 0;
  uint32_t nInstanceStatus3 = 0;  // a TeamStatus
  uint32_t nLevel4 = 0;
  uint32_t nLeftArmyForce5 = 0;  // the enemy's remaining strength
  int32_t nNum6 = 0;
};

struct CTS_GAMECMD_GET_BURIED_TREASURE_DEFENDER_ARMY_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_BURIED_TREASURE_DEFENDER_ARMY;
};

// Followed by nNum3 CombatArmyUnit: what is left of the enemy.
struct STC_GAMECMD_GET_BURIED_TREASURE_DEFENDER_ARMY_T {  // 12 bytes
  enum enum_rst : int32_t { RST_OK = 0 };
  int32_t nRst1 = 0;
  uint32_t Level2 = 0;
  int32_t nNum3 = 0;
};

struct CTS_GAMECMD_START_COMBAT_BURIED_TREASURE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_BURIED_TREASURE;
  uint64_t nObjID3 = 0;  // the member who is to attack
};

struct STC_GAMECMD_START_COMBAT_BURIED_TREASURE_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_LEADER = -1,
    RST_INSTANCE_STATUS = -2,
    RST_OBJ_NOT_IN_TEAM = -3,
    RST_NO_ARMY_LEFT = -4,
    RST_CHG_INSTANCE_STATUS = -10,
    RST_ADD_TE = -11,
    RST_ADD_TE_1 = -12,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
  uint64_t nObjID2 = 0;
};

// Pushed to all members when one has fought.
struct STC_GAMECMD_COMBAT_RESULT_BURIED_TREASURE_T {  // 20 bytes
  uint32_t nCombatResult1 = 0;
  uint32_t nUseTime2 = 0;
  uint64_t nObjID3 = 0;
  uint32_t nLeftArmyForce4 = 0;
};

// Pushed when a member is back from a fight.
struct STC_GAMECMD_MARCH_BACK_BURIED_TREASURE_T {  // 9 bytes
  enum enum_rst : uint32_t {
    destroy_reason_none = 0,
    destroy_reason_win = 1,
    destroy_reason_fail = 2
  };
  uint8_t bDestroyed1 = 0;  // 1: the expedition is over
  uint32_t nDestroyReason2 = 0;
  int32_t nLootLen3 = 0;
  Bytes szLoot4{};  // "type*amount*id,...", one entry for each level
};

struct CTS_GAMECMD_GET_COMBAT_LOG_BURIED_TREASURE_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GET_COMBAT_LOG_BURIED_TREASURE;
};

struct STC_GAMECMD_GET_COMBAT_LOG_BURIED_TREASURE_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NOT_EXISTS = -1 };
  int32_t nRst1 = 0;
  int32_t nCombatLogSize2 = 0;
  Bytes LogBuff3{};
};

}  // namespace GAMECMD
