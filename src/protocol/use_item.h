#pragma once

#include "net/bytes.h"

// Using an item from the bag, or with bBuyFirst one that is bought for diamonds on the spot. A
// reply says what was spent; what the item gives arrives in other messages. The client ignores the
// rows that may follow a reply.
inline namespace GAMECMD {

enum : uint32_t {
  GAMECMD_ITEM_BEGIN = 5000,
  GAMECMD_USE_ITEM_STATUS = 5100,
  GAMECMD_USE_ITEM_RESOURCE = 5101,
  GAMECMD_USE_ITEM_BOX = 5103,
  GAMECMD_USE_ITEM_MOVE = 5104,
  GAMECMD_USE_ITEM_MOVE_RAND = 5105,
  GAMECMD_CHANGE_NAME = 5106,
  GAMECMD_USE_ITEM_BOX_RAND = 5107,
  GAMECMD_USE_ITEM_ARMY = 5108,
  GAMECMD_USE_ITEM_EXP = 5109,
  GAMECMD_CHANGE_GUILD_FLAG = 5110,
  GAMECMD_CHANGE_HEAD_ID = 5111,
  GAMECMD_USE_ITEM_ENERGY = 5113,
  GAMECMD_ITEM_END = 6000,
};

struct CTS_GAMECMD_USE_ITEM_STATUS_T {  // 14 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_STATUS;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
  uint8_t bBuyFirst5 = 0;
};

// Followed by nStatusUnitNum6 StatusUnit.
struct STC_GAMECMD_USE_ITEM_STATUS_T {  // 21 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    ITEM_NUM_NOT_ENOUGH = -10,
    RST_LACK_DIAMOND = -20,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint8_t bBuyFirst4 = 0;
  uint32_t nDiamond5 = 0;
  uint32_t nStatusUnitNum6 = 0;
};

struct CTS_GAMECMD_USE_ITEM_RESOURCE_T {  // 14 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_RESOURCE;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
  uint8_t bBuyFirst5 = 0;
};

struct STC_GAMECMD_USE_ITEM_RESOURCE_T {  // 17 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    ITEM_NUM_NOT_ENOUGH = -10,
    RST_LACK_DIAMOND = -20,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint8_t bBuyFirst4 = 0;
  uint32_t nDiamond5 = 0;
};

struct CTS_GAMECMD_USE_ITEM_EXP_T {  // 14 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_EXP;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
  uint8_t bBuyFirst5 = 0;
};

struct STC_GAMECMD_USE_ITEM_EXP_T {  // 17 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    ITEM_NUM_NOT_ENOUGH = -10,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint8_t bBuyFirst4 = 0;
  uint32_t nDiamond5 = 0;
};

struct CTS_GAMECMD_USE_ITEM_ENERGY_T {  // 14 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_ENERGY;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
  uint8_t bBuyFirst5 = 0;
};

struct STC_GAMECMD_USE_ITEM_ENERGY_T {  // 17 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    ITEM_NUM_NOT_ENOUGH = -10,
    BUY_FAIL = -20,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint8_t bBuyFirst4 = 0;
  uint32_t nDiamond5 = 0;
};

// ---- chests

struct CTS_GAMECMD_USE_ITEM_BOX_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_BOX;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
};

// Followed by nItemUnitNum4 ItemUnit.
struct STC_GAMECMD_USE_ITEM_BOX_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    ITEM_NUM_NOT_ENOUGH = -10,
    ADD_ITEM_FAIL = -11,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint32_t nItemUnitNum4 = 0;
};

struct CTS_GAMECMD_USE_ITEM_BOX_RAND_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_BOX_RAND;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
};

// Followed by nItemUnitNum4 ItemUnit and nEquipUnitNum5 EquipUnit.
struct STC_GAMECMD_USE_ITEM_BOX_RAND_T {  // 20 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    ITEM_CFG_ERR = -3,
    ITEM_NUM_NOT_ENOUGH = -10,
    ADD_ITEM_FAIL = -11,
    ADD_EQUIP_FAIL = -12,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
  uint32_t nItemUnitNum4 = 0;
  uint32_t nEquipUnitNum5 = 0;
};

struct CTS_GAMECMD_USE_ITEM_ARMY_T {  // 13 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_ARMY;
  uint32_t nExcelID3 = 0;
  uint32_t nNum4 = 0;
};

struct STC_GAMECMD_USE_ITEM_ARMY_T {  // 12 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    ITEM_NUM_NOT_ENOUGH = -10,
    ADD_ARMY_FAIL = -11,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nNum3 = 0;
};

// ---- moving the city

struct CTS_GAMECMD_USE_ITEM_MOVE_T {  // 18 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_MOVE;
  uint32_t nExcelID3 = 0;
  uint32_t nPosX4 = 0;
  uint32_t nPosY5 = 0;
  uint8_t bBuyFirst6 = 0;
};

struct STC_GAMECMD_USE_ITEM_MOVE_T {  // 21 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    NO_AVAIL_POS = -3,
    ITEM_NUM_NOT_ENOUGH = -10,
    RST_CITY_OCCUPIED = -99,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
  uint8_t bBuyFirst5 = 0;
  uint32_t nDiamond6 = 0;
};

struct CTS_GAMECMD_USE_ITEM_MOVE_RAND_T {  // 9 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_USE_ITEM_MOVE_RAND;
  uint32_t nExcelID3 = 0;
};

struct STC_GAMECMD_USE_ITEM_MOVE_RAND_T {  // 16 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_NOT_EXIST = -1,
    ITEM_TYPE_ERR = -2,
    NO_AVAIL_POS = -3,
    ITEM_NUM_NOT_ENOUGH = -10,
    RST_CITY_OCCUPIED = -99,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint32_t nPosX3 = 0;
  uint32_t nPosY4 = 0;
};

// ---- name and portrait

struct CTS_GAMECMD_CHANGE_NAME_T {  // 41 bytes
  enum enum_rst : uint32_t {
    type_char_name = 1,
    type_guild_name = 2,
  };
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CHANGE_NAME;
  uint32_t nType3 = 0;  // whose name changes
  Text<32> szName5{};
};

struct STC_GAMECMD_CHANGE_NAME_T {  // 44 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_ERR = -1,
    ITEM_NOT_ENOUGH = -2,
    CHAR_NAME_EXIST = -10,
    NOT_GUILD_LEADER = -20,
    GUILD_NAME_EXIST = -21,
    NAME_INVALID = -1000,
  };
  int32_t nRst1 = 0;
  uint32_t nType2 = 0;
  Text<32> szName4{};
  uint32_t nItemExcelID5 = 0;
};

struct CTS_GAMECMD_CHANGE_HEAD_ID_T {  // 14 bytes
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_CHANGE_HEAD_ID;
  uint32_t nExcelID3 = 0;
  uint32_t nHeadID4 = 0;
  uint8_t bBuyFirst5 = 0;
};

struct STC_GAMECMD_CHANGE_HEAD_ID_T {  // 17 bytes
  enum enum_rst : int32_t {
    RST_OK = 0,
    ITEM_ERR = -1,
    ITEM_NOT_ENOUGH = -2,
    ITEM_NUM_NOT_ENOUGH = -10,
    CHANGE_FAIL = -11,
    BUY_FAIL = -20,
  };
  int32_t nRst1 = 0;
  uint32_t nExcelID2 = 0;
  uint8_t bBuyFirst3 = 0;
  uint32_t nDiamond4 = 0;
  uint32_t nHeadID5 = 0;
};

}  // namespace GAMECMD
