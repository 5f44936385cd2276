#pragma once

#include <cstdint>

// The enumerations that several features share. Records carry their values as plain integers.
inline namespace CMNCMD {

// What a time event is about.
enum TIME_EVENT : uint32_t {
  te_type_building = 1,
  te_type_status = 2,
  te_type_produce = 3,
  te_type_research = 4,
  te_type_train_army = 5,
  te_type_combat = 6,  // a march
  te_type_make_item = 7,
  te_type_arena = 9,
  te_type_make_equipment = 10,
  te_type_make_diamond = 22,
  te_type_magic = 37,  // special technology
  te_type_mech = 39,
};

enum COMBAT_TYPE : uint32_t {
  combat_type_pvp = 1,
  combat_type_worldres = 2,
  combat_type_worldres_pvp = 3,
  combat_type_pvp_assist_defender = 4,
  combat_type_pvp_occupier = 5,
  combat_type_occupy = 6,
  combat_type_occupy_assist_defender = 7,
  combat_type_occupy_occupier = 8,
  combat_type_counter = 10,
  combat_type_counter_assist_defender = 11,
  combat_type_victor_path = 100,
  combat_type_world_conquest = 101,
  combat_type_elite_challenge = 102,
  combat_type_bt_deploy = 103,
  combat_type_guildwar = 104,
  combat_type_cup_war = 105,
  combat_type_diamond_ore = 106,
  combat_type_diamond_ore_pvp = 107,
  combat_type_assist_defender = 108,
  combat_type_rescue = 109,
  combat_type_global_mine = 120,
  combat_type_global_mine_pvp = 121,
  combat_type_world_boss = 130,
  combat_type_call_boss = 131,
  combat_type_defense = 200,
  combat_type_alliance_crystal_deploy = 300,
};

// How a fight ended for the attacker.
enum COMBAT_RST : uint32_t {
  combat_result_none = 0,  // there was no fight
  combat_result_win = 1,
  combat_result_lose = 2,
};

enum PVP_TYPE : uint32_t { combat_pvp_mode_loot = 1, combat_pvp_mode_occupy = 2 };

enum MARCH_TYPE : uint32_t {
  march_type_advance = 1,
  march_type_back = 2,
  march_type_back_no_combat = 3,
};

enum AWARD_TYPE : uint32_t {
  award_type_none = 0,
  award_type_diamond = 1,
  award_type_item = 2,
  award_type_equipment = 3,
  award_type_resource = 4,
  award_type_solider = 5,
};

// What a LootUnit is.
enum LOOT_TYPE : uint32_t {
  loot_type_none = 0,
  loot_type_iron = 1,
  loot_type_oil = 2,
  loot_type_silicon = 3,
  loot_type_gold = 4,
  loot_type_diamond = 5,
  loot_type_item = 6,
  loot_type_exp = 7,
  loot_type_equip = 8,
  loot_type_championship_score = 9,
  loot_type_cup_war_score = 10,
  loot_type_world_boss_score = 11,
  loot_type_call_boss_score = 12,
};

// A smaller number ranks higher.
enum GuildPost : uint32_t {
  guild_position_chief = 1,
  guild_position_vice_chief = 2,
  guild_position_elder = 3,
  guild_position_member = 4,
};

// Requests add them up to name a mailbox: 3 is the personal one, 4 the system's.
enum MAIL_TYPE : uint8_t { MAIL_TYPE_PRIVATE = 1, MAIL_TYPE_GUILD = 2, MAIL_TYPE_SYSTEM = 4 };

// What kind of system mail it is, and thus what its extra data holds.
enum MAIL_FLAG : uint8_t {
  MAIL_FLAG_NORMAL = 1,
  MAIL_FLAG_COMBAT = 2,
  MAIL_FLAG_AWARD = 3,
  MAIL_GM = 4,
  MAIL_FLAG_SHOW_LOOT = 5,
  MAIL_FLAG_SCOUT_PLAYER = 6,
  MAIL_FLAG_SCOUT_WORLDRES = 7,
  MAIL_FLAG_SCOUT_CRYSTAL = 8,
};

// Enumerators that are plain words are in a namespace of their own: BuildingSort::CASTLE.

// The types of buildings and, after them, the other things that the newbie guide's arrow points at.
namespace BuildingSort {
enum : uint32_t {
  CASTLE = 1,
  UNIVERSITY = 2,
  WAREHOUSE = 3,
  BARRACK = 4,
  EMBASSY = 5,
  WORKSHOP = 6,
  MARKET = 7,
  CITYWALL = 8,
  MECHPLANT = 9,
  SteelFactory = 100,
  OilRefinery = 101,
  SiliconRefinery = 102,
  MINT = 200,
  AirCraftCarrier = 250,

  BUILD_MINT_PANEL = 300,
  BUILD_MINT_BTN = 301,
  ENTER_VP_BTN = 302,
  ENTER_VP_STAGE = 303,
  ENTER_VP_LEVEL = 304,
  MARCH_MAX_FORCE = 305,
  MARCH_START = 306,
  TRAIN_SOLDIER_TAB = 307,
  SELECT_SOLDIER_TRAIN = 308,
  BUILD_STEEL_PANEL = 309,
  BUILD_STEEL_BTN = 310,
  BUILD_OIL_PANEL = 311,
  BUILD_OIL_BTN = 312,
  BUILD_SILICON_PANEL = 313,
  BUILD_SILICON_BTN = 314,
  CHAR_INFO_ENTER = 315,
  CHAR_SELECT_EQUIP = 316,
  CHAR_EQUIP_BTN = 317,
  CHAR_SKILL_ENTER = 318,
  CHAR_SKILL_TAB = 319,
  CHAR_SKILL_BTN = 320,
  TECH_TAB = 321,
  SELECT_TECH = 322,
  TECH_BTN = 323,
  ORE_ITEM_ENTER = 324,
  ORE_ITEM_SELECT = 325,
  ORE_ITEM_USE = 326,
  TRAIN_SOLDIER_BTN = 327,
  TRAIN_QUIT_BARRACK = 328,
  CLOSE_VP_LOG_WIN = 329,
  CLOSE_VP_STAGE_WIN = 330,
  CLOSE_VP_STAGE_SCENE = 331,
  UPGRADE_CASTLE_BTN = 332,
  CLOSE_KING_INFO_WIN = 333,
  QUEST_MENU = 400,
};
}  // namespace BuildingSort

// Items that the code refers to by their id.
namespace ItemExcelID {
enum : uint32_t {
  ORE_RATE_1DAY = 1020,
  ORE_RATE_WEEK = 1021,
  PROTECT_8_HOURS = 1101,
  PROTECT_1_DAY = 1102,
  PROTECT_3_DAY = 1103,
  ORE_ITEM_10K = 2021,
  ORE_ITEM_30K = 2022,
  ORE_ITEM_150K = 2024,
  ORE_ITEM_2000K = 2026,
  ORE_ITEM_6000K = 2027,
  LOCATE_MOVE_CITY = 6000,
  MODIFY_CHAR_NAME = 7000,
  MODIFY_GUILD_NAME = 7001,
  MODIFY_HEAD_ICON = 7002,
  MEDAL = 8000,
  ADD_COM = 8001,
  DRAW_POINT = 8005,
  VP_RESET = 8006,
  BT_RESET = 8007,
  NORMAL_DRAGON_EGG = 40001,
  HIGH_DRAGON_EGG = 40002,
  BLUE_PRINT = 50000,
  CRYSTAL = 52000,
  ADD_ENERGY = 100001,
};
}  // namespace ItemExcelID

namespace TECH_TYPE {
enum : uint32_t {
  IRON_TECH = 1,
  OIL_TECH = 2,
  SILICON_TECH = 3,
  GOLD_TECH = 4,
  STORAGE_TECH = 5,
  BUILD_ACC = 6,
  MARCH_ACC = 7,
  COLLECT_ACC = 8,
  SWORD_ATK = 100,
  SWORD_DEF = 101,
  ARCHER_ATK = 102,
  ARCHER_DEF = 103,
  CAVALRY_ATK = 104,
  CAVALRY_DEF = 105,
  CATAPULT_ATK = 106,
  CATAPULT_DEF = 107,
};
}  // namespace TECH_TYPE

// What a status does to the player who has it.
namespace STATUS_DETAIL_TYPE {
enum : uint32_t {
  IRON_STATUS = 1,
  OIL_STATUS = 2,
  SILICON_STATUS = 3,
  GOLD_STATUS = 4,
  PROTECT_SHIELD = 5,
  ATK_BOOST = 7,
  DEF_BOOST = 8,
  MARCH_ACC = 9,
  COLLECT_ACC = 10,
  BUILDING_ACC = 11,
  TRAIN_ACC = 12,
  EXP_ACC = 13,
  BAN_CHAT = 1000,
  BAN_MAIL = 1001,
  BAN_GM_MAIL = 1002,
};
}  // namespace STATUS_DETAIL_TYPE

}  // namespace CMNCMD
