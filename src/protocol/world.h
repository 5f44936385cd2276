// The world map: what stands on it, scouting and bookmarks.
#pragma once

#include "net/bytes.h"

inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_BROWSE_WORLD = 1008,
  GAMECMD_SCOUT_PLAYER = 1012,
  GAMECMD_SCOUT_WORLDRES = 1013,
  GAMECMD_SCOUT_DIAMOND_ORE = 1022,

  GAMECMD_POSITION_MARK_ADD_RECORD = 8001,
  GAMECMD_POSITION_MARK_DEL_RECORD = 8002,
  GAMECMD_POSITION_MARK_GET_RECORD = 8003,
};

// ---- what stands on the map

struct CTS_GAMECMD_BROWSE_WORLD_T {  // 21 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BROWSE_WORLD;
  uint32_t nPosXBegin3 = 0;
  uint32_t nPosYBegin4 = 0;
  uint32_t nPosXEnd5 = 0;  // one past the last column
  uint32_t nPosYEnd6 = 0;
};

// Followed by nCityNum6 SimpleCityCard, nResNum7 WorldResSimpleInfo and nExtTileUnitNum8
// ExtTileUnit: the cities, the resource sites and the special tiles.
struct STC_GAMECMD_BROWSE_WORLD_T {  // 32 bytes
  enum enum_rst : int32_t { RST_OK = 0, POSITION_ERR = -1 };
  int32_t nRst1 = 0;
  uint32_t nPosXBegin2 = 0;
  uint32_t nPosYBegin3 = 0;
  uint32_t nPosXEnd4 = 0;
  uint32_t nPosYEnd5 = 0;
  uint32_t nCityNum6 = 0;
  uint32_t nResNum7 = 0;
  uint32_t nExtTileUnitNum8 = 0;
};

struct SimpleCityCard {  // 91 bytes
  uint64_t nAccountID1 = 0;
  Text<32> szName3{};
  Text<32> szGuildName5{};
  uint32_t nPosX6 = 0;
  uint32_t nPosY7 = 0;
  uint8_t bProtected8 = 0;
  uint32_t CharLevel9 = 0;
  uint32_t nTotalArmyForce10 = 0;
  uint8_t bOccupied11 = 0;
  uint8_t Friend12 = 0;
};

struct WorldResSimpleInfo {  // 17 bytes
  enum state_type : uint8_t { state_occupy_none, state_occupy_self, state_occupy_other };
  uint32_t nPosX1 = 0;
  uint32_t nPosY2 = 0;
  uint32_t nType3 = 0;  // WORLD_RESOURCE
  uint32_t nLevel4 = 0;
  uint8_t State5 = 0;
};

struct ExtTileUnit {  // 15 bytes
  enum city_type : uint8_t {
    type_char_city = 1,
    type_worldres = 2,
    type_cup_war_city = 3,
    type_diamond_ore = 4,
    type_world_boss = 5,
    type_world_summon_dragon = 6,
  };
  uint32_t nPosX1 = 0;
  uint32_t nPosY2 = 0;
  uint8_t nType3 = 0;
  int16_t nExtData4 = 0;  // the level of a holy city or a crystal mine
  int16_t nExtData5 = 0;  // 1: the player's troops hold the mine
  int16_t nExtData6 = 0;
};

// ---- scouting. Each report is followed by the defenders: as many ArmyDeploy as its last field
// says. The player also gets both as the extra data of a mail.

struct CTS_GAMECMD_SCOUT_PLAYER_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_SCOUT_PLAYER;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

struct STC_GAMECMD_SCOUT_PLAYER_T {  // 150 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    OBJ_NOT_EXIST = -1,
    GOLD_NOT_ENOUGH = -2,
    OBJ_CANNOT_SCOUT = -3,
  };
  enum city_status_rst : uint8_t {
    defender_type_self = 1,
    defender_type_assist = 2,
    defender_type_occupier = 3,
  };
  int32_t nRst1 = 0;
  uint32_t nGoldCost2 = 0;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  // The next four describe whoever defends the city.
  uint64_t nAccountID5 = 0;
  Text<32> szName7{};
  uint32_t nLevel8 = 0;
  Text<32> szGuildName10{};
  uint32_t nIron11 = 0;
  uint32_t nOil12 = 0;
  uint32_t nSilicon13 = 0;
  uint32_t nGold14 = 0;
  uint8_t OpenHolyGrailWar15 = 0;
  uint32_t nHolyGrailNum16 = 0;
  uint8_t bAssistDefender17 = 0;  // a city_status_rst
  Text<32> szObjName19{};         // the city's owner
  int32_t nNum20 = 0;
};

struct CTS_GAMECMD_SCOUT_WORLDRES_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_SCOUT_WORLDRES;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

struct STC_GAMECMD_SCOUT_WORLDRES_T {  // 108 bytes
  enum enum_rst : int32_t { RST_OK = 0, OBJ_NOT_EXIST = -1, GOLD_NOT_ENOUGH = -2 };
  int32_t nRst1 = 0;
  uint32_t nGoldCost2 = 0;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint32_t nResType5 = 0;
  uint32_t nResLevel6 = 0;
  uint32_t nResNum7 = 0;     // gathered so far
  uint64_t nAccountID8 = 0;  // 0: nobody holds the site
  Text<32> szName10{};
  uint32_t nLevel11 = 0;
  Text<32> szGuildName13{};
  int32_t nNum14 = 0;
};

struct CTS_GAMECMD_SCOUT_DIAMOND_ORE_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_SCOUT_DIAMOND_ORE;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

struct STC_GAMECMD_SCOUT_DIAMOND_ORE_T {  // 108 bytes
  enum enum_rst : int32_t { RST_OK = 0, OBJ_NOT_EXIST = -1, GOLD_NOT_ENOUGH = -2 };
  int32_t nRst1 = 0;
  uint32_t nGoldCost2 = 0;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint32_t nLevel5 = 0;
  uint32_t nItemNum6 = 0;  // mined so far
  uint32_t nCapacity7 = 0;
  uint64_t nAccountID8 = 0;  // 0: nobody holds the mine
  Text<32> szName10{};
  uint32_t nPlayerLevel11 = 0;
  Text<32> szGuildName13{};
  int32_t nNum14 = 0;
};

// ---- bookmarks

struct PositionMark {  // 16 bytes
  enum mark_type : uint32_t { res = 1, friend_ = 2, enemy = 3 };
  uint32_t nPosX1 = 0;
  uint32_t nPosY2 = 0;
  uint32_t nType3 = 0;  // 0: no type was chosen
  int32_t nLength4 = 0;
  Bytes szName5{};
};

struct CTS_GAMECMD_POSITION_MARK_GET_RECORD_T {  // 5 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_POSITION_MARK_GET_RECORD;
};

struct STC_GAMECMD_POSITION_MARK_GET_RECORD_T {  // 8 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_DB_ERR = -200, RST_SQL_ERR = -201 };
  int32_t nRst1 = 0;
  int32_t nNum2 = 0;  // how many PositionMark follow
};

// If the place already has a bookmark, this changes it.
struct CTS_GAMECMD_POSITION_MARK_ADD_RECORD_T {  // 21 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_POSITION_MARK_ADD_RECORD;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint32_t nType5 = 0;
  int32_t nLength6 = 0;
  Bytes szName7{};
};

struct STC_GAMECMD_POSITION_MARK_ADD_RECORD_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_FULL = -1, RST_PROMPT_TOO_LONG = -220 };
  int32_t nRst1 = 0;
};

struct CTS_GAMECMD_POSITION_MARK_DEL_RECORD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_POSITION_MARK_DEL_RECORD;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

struct STC_GAMECMD_POSITION_MARK_DEL_RECORD_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_FAIL = -1, RST_PROMPT_TOO_LONG = -220 };
  int32_t nRst1 = 0;
};

}  // namespace GAMECMD

inline namespace CMNCMD {

namespace WORLD_RESOURCE {
enum : uint32_t { IRON_MINE = 1, OIL_MINE = 2, SILICON_MINE = 3, GOLDCITY = 4 };
}  // namespace WORLD_RESOURCE

}  // namespace CMNCMD

// ---- an older generation, with numbers of its own. No handler is called for its replies.

inline namespace CTSCMD {

constexpr uint32_t CTS_GAMECMD_GET_WORLD_RES_CARD = 76, CTS_GAMECMD_OPERATE_MOVE_CITY = 177;

struct CTS_GAMECMD_GET_WORLD_RES_CARD_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_GET_WORLD_RES_CARD;
  uint64_t nID3 = 0;
};

struct CTS_GAMECMD_OPERATE_MOVE_CITY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = CTS_GAMECMD_OPERATE_MOVE_CITY;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

}  // namespace CTSCMD

inline namespace STCCMD {

constexpr uint32_t STC_GAMECMD_GET_WORLD_RES_CARD = 76, STC_GAMECMD_OPERATE_MOVE_CITY = 177,
                   STC_GAMECMD_WORLD_RES_CLEAR = 351;

struct STC_GAMECMD_GET_WORLD_RES_CARD_T {  // 4 bytes
  enum enum_rst : int32_t { RST_OK = 0, RST_NOT_EXIST = -1 };
  int32_t nRst1 = 0;
};

struct STC_GAMECMD_OPERATE_MOVE_CITY_T {  // 4 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    RST_ALREADY_PLAYER = -1,
    RST_NO_ITEM = -2,
    RST_DEL_ITEM_FAIL = -3,
    RST_CHG_POSITION_FAIL = -4,
    RST_DB_ERR = -200,
    RST_SQL_ERR = -201,
    RST_ALREADY_BOOKED = -220,
    RST_CANNOT_BUILD_CITY = -221,
    RST_INVALID_POSITION = -222,
    RST_CANNOT_MOVE_CITY = -223,
  };
  int32_t nRst1 = 0;
};

struct STC_GAMECMD_WORLD_RES_CLEAR_T {  // 8 bytes
  uint32_t nPosX1 = 0;
  uint32_t nPosY2 = 0;
};

}  // namespace STCCMD
