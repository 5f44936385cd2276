#pragma once

#include "net/bytes.h"

// The crystal caves: a guild holds a cave with the armies of up to five members, in positions 1 to
// 5. The messages call a cave a "global mine".
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_START_COMBAT_GLOBAL_MINE = 13200,
  GAMECMD_COMBAT_RESULT_GLOBAL_MINE = 13201,
  GAMECMD_RECALL_ARMY_GLOBAL_MINE = 13202,
  GAMECMD_RETURN_ARMY_GLOBAL_MINE = 13203,
  GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE = 13204,
  GAMECMD_DEFEND_GLOBAL_MINE = 13205,
  GAMECMD_COMBAT_RESULT_NOTIFY_GLOBAL_MINE = 13206,

  GAMECMD_GLOBAL_MINE_BEGIN = 34400,
  GAMECMD_GLOBAL_MINE_GET_STATUS = 34401,
  GAMECMD_GLOBAL_MINE_GET_LIST = 34402,
  GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST = 34403,
  GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY = 34404,
  GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC = 34405,
  GAMECMD_GLOBAL_MINE_ARMY_RECALL_NOTIFY = 34406,
  GAMECMD_GLOBAL_MINE_END = 34500,
};

struct GlobalMine {  // 60 bytes
  uint32_t nID1 = 0;
  uint32_t nLevel2 = 0;
  uint64_t nGuildID3 = 0;  // 0: the cave's own garrison holds it
  uint32_t nStatus4 = 0;
  float fAtkBuf5 = 0;  // the garrisons' bonuses; 0.1 is 10 %
  float fDefBuf6 = 0;
  Text<32> szGuildName8{};
};

struct GlobalMinePlayer {  // 56 bytes
  uint64_t nCharID1 = 0;   // 0: the position is free
  Text<32> szName3{};
  uint32_t nHeadID4 = 0;
  uint32_t nPosition5 = 0;
  uint32_t nArmyForce6 = 0;
  uint32_t nAwardItemNum7 = 0;  // crystals that the member has earned here
};

// ---- looking

struct CTS_GAMECMD_GLOBAL_MINE_GET_STATUS_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GLOBAL_MINE_GET_STATUS;
};

struct STC_GAMECMD_GLOBAL_MINE_GET_STATUS_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
  };
  int32_t nRst1 = 0;
  uint32_t nLeftTime2 = 0;
  uint32_t nID3 = 0;  // the cave in which the player holds a position; 0: none
};

struct CTS_GAMECMD_GLOBAL_MINE_GET_LIST_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GLOBAL_MINE_GET_LIST;
};

struct STC_GAMECMD_GLOBAL_MINE_GET_LIST_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ACTIVITY_CLOSED = -1,
  };
  int32_t nRst1 = 0;
  uint32_t nRegenMineLeftTime2 = 0;
  uint32_t nRefreshBufLeftTime3 = 0;
  uint32_t nNum4 = 0;  // how many GlobalMine follow
};

struct CTS_GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST;
  uint32_t nID3 = 0;
};

struct STC_GAMECMD_GLOBAL_MINE_GET_DEFENDER_LIST_T {  // 60 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ACTIVITY_CLOSED = -1,
  };
  int32_t nRst1 = 0;
  int32_t nID2 = 0;
  uint32_t nAwardLeftTime3 = 0;
  uint64_t nGuildID4 = 0;
  Text<32> szGuildName6{};
  uint32_t nMineLevel7 = 0;
  uint32_t nNum8 = 0;  // how many GlobalMinePlayer follow
};

struct CTS_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY;
  uint32_t nID3 = 0;
  uint32_t nPosition4 = 0;
};

struct STC_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_T {  // 60 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ACTIVITY_CLOSED = -1,
  };
  int32_t nRst1 = 0;
  uint32_t nID2 = 0;
  uint32_t nPosition3 = 0;
  uint64_t nCharID4 = 0;
  uint32_t nArmyForce5 = 0;
  Text<32> szName7{};
  uint32_t nNum8 = 0;  // how many ArmyDeploy follow
};

struct CTS_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC;
  uint32_t nID3 = 0;
};

struct STC_GAMECMD_GLOBAL_MINE_GET_ARMY_DEPLOY_NPC_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ACTIVITY_CLOSED = -1,
  };
  int32_t nRst1 = 0;
  uint32_t nID2 = 0;
  uint32_t nArmyForce3 = 0;
  uint32_t nNum4 = 0;  // how many ArmyDeploy follow
};

// ---- attacking

struct CTS_GAMECMD_START_COMBAT_GLOBAL_MINE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_START_COMBAT_GLOBAL_MINE;
  uint32_t nID3 = 0;
  int32_t nSize4 = 0;
  Bytes nArmyData5{};  // ArmyDeploy rows
};

struct STC_GAMECMD_START_COMBAT_GLOBAL_MINE_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ACTIVITY_CLOSED = -1,
    RST_NO_GUILD = -2,
    RST_IN_SAME_GUILD = -3,
    RST_NO_ARMY = -4,
    RST_ERR_ARMY_POSITION = -5,
    RST_MARCH_QUEUE_FULL = -6,
    RST_ARMY_NOT_ENOUGH = -10,
    RST_ADD_EVENT_ERR_1 = -11,
    RST_ADD_EVENT_ERR_2 = -12,
    RST_GUILD_HAVE_MINE = -20,
    RST_COST_ENERGY_FAIL = -200,
  };
  int32_t nRst1 = 0;
};

// Pushed after START_COMBAT was accepted. With reason_none, a combat log follows.
struct STC_GAMECMD_COMBAT_RESULT_GLOBAL_MINE_T {  // 4 bytes
  enum enum_reason : uint32_t {
    reason_none = 0,
    reason_activity_closed = 1,
    reason_no_guild = 2,
    reason_self_guild = 3,
    reason_obj_not_exists = 4,
  };
  uint32_t nNoCombatReason1 = 0;
};

// ---- holding a position

struct CTS_GAMECMD_DEFEND_GLOBAL_MINE_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_DEFEND_GLOBAL_MINE;
  uint32_t nID3 = 0;
  uint32_t nPosition4 = 0;
  int32_t nSize5 = 0;
  Bytes nArmyData6{};  // ArmyDeploy rows
};

struct STC_GAMECMD_DEFEND_GLOBAL_MINE_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_ERR_ARMY_POSITION = -2,
    RST_ERR_POSITION = -3,
    RST_NOT_SELF_GUILD = -4,
    RST_POSITION_OCCUPIED = -5,
    RST_IN_COMBAT = -10,
    RST_OCCUPIED_ONE = -11,
    RST_ARMY_NOT_ENOUGH = -13,
  };
  int32_t nRst1 = 0;
  uint32_t nID2 = 0;
  uint32_t nPosition3 = 0;
};

struct CTS_GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE_T {  // 17 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE;
  uint32_t nID3 = 0;
  uint32_t nPosition4 = 0;
  int32_t nSize5 = 0;
  Bytes nArmyData6{};  // ArmyDeploy rows
};

struct STC_GAMECMD_CHANGE_ARMY_DEPLOY_GLOBAL_MINE_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NO_ARMY = -1,
    RST_ERR_ARMY_POSITION = -2,
    RST_IN_COMBAT = -10,
    RST_NOT_SELF = -11,
    RST_ADD_ARMY_FAIL = -12,
    RST_ARMY_NOT_ENOUGH = -13,
  };
  int32_t nRst1 = 0;
  uint32_t nID2 = 0;
  uint32_t nPosition3 = 0;
};

struct CTS_GAMECMD_RECALL_ARMY_GLOBAL_MINE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RECALL_ARMY_GLOBAL_MINE;
  uint32_t nID3 = 0;
  uint32_t nPosition4 = 0;
};

struct STC_GAMECMD_RECALL_ARMY_GLOBAL_MINE_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_IN_COMBAT = -10,
    RST_NOT_SELF_GUILD = -11,
    RST_NOT_EXISTS = -20,
    RST_ADD_ARMY_FAIL = -21,
    RST_INIT_ERR = -30,
  };
  int32_t nRst1 = 0;
  uint32_t nID2 = 0;
  uint32_t nPosition3 = 0;
};

// With this, a chief sends a member's army home. This client neither sends it nor reads the reply.
struct CTS_GAMECMD_RETURN_ARMY_GLOBAL_MINE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_RETURN_ARMY_GLOBAL_MINE;
  uint32_t nID3 = 0;
  uint32_t nPosition4 = 0;
};

struct STC_GAMECMD_RETURN_ARMY_GLOBAL_MINE_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_NOT_LEADER = -1,
    RST_NOT_SELF_GUILD_1 = -2,
    RST_NOT_EXISTS_1 = -3,
    RST_IN_COMBAT = -10,
    RST_NOT_SELF_GUILD = -11,
    RST_NOT_EXISTS = -20,
    RST_ADD_ARMY_FAIL = -21,
    RST_INIT_ERR = -30,
  };
  int32_t nRst1 = 0;
  uint32_t nID2 = 0;
  uint32_t nPosition3 = 0;
};

// Pushed when the player's position was attacked.
struct STC_GAMECMD_COMBAT_RESULT_NOTIFY_GLOBAL_MINE_T {  // 4 bytes
  uint32_t nCombatResult1 = 0;  // for the attacker; 1: the player's position is lost
};

// Pushed when the player's army was sent home.
struct STC_GAMECMD_GLOBAL_MINE_ARMY_RECALL_NOTIFY_T {};

}  // namespace GAMECMD
