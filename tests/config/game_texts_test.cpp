#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "config/game_tables.h"
#include "protocol/tip_numbers.h"

namespace {

using namespace MB_TEXT;

// The tips that have placeholders, by how many they have. All others must have none.
const std::map<size_t, std::set<int32_t>> kPlaceholders = {
    {1,
     {HAVE_NUMBER,
      TRAIN_NUMBER,
      LORD_VIP,
      CASTLE_TITLE,
      UNIVERSITY_TITLE,
      WAREHOUSE_TITLE,
      BARRACK_TITLE,
      WORKSHOP_TITLE,
      MARKET_TITLE,
      STEEL_TITLE,
      OIL_TITLE,
      SILICON_TITLE,
      MINTE_TITLE,
      USE_ITEM_OK,
      MARCH_GO,
      MARCH_RETURN,
      WORLD_RES_PRODUCTION,
      MAIL_FROM,
      WC_TRY_NUM,
      TARGET,
      TRANSPORT,
      MARCH_TIME,
      CHAR_NAME,
      SKILL_NEED_CHAR_LEVEL,
      SKILL_NEED_MEDAL,
      SURE_RESET_CHAR_SKILL,
      STRONG_VS,
      WEAK_VS,
      NO_ITEM_USE,
      SURE_DETECT_TARGET,
      DEFEND_PLAYER,
      UNLOCK_SOLDIER_NEED_LEVEL,
      UNLOCK_TECH_NEED_LEVEL,
      CITYWALL_TITLE,
      EQUIP_MAX_LEVEL,
      SPEND_DIAMOND_FINISH_QUEST,
      SPEND_DIAMOND_REFRESH_QUEST,
      SPEND_DIAMOND_RESET_DAILY,
      DAILY_QUEST_USEDUP_SPEND_RESET,
      CREATE_GUILD_MONEY,
      OWN_GOLD,
      XX_DAY_AGO,
      ADD_GUILD_DEV,
      GUILD_DONATE_OK_NO_MEDAL,
      GUILD_TECH_NEED_DEV,
      WHO_SAY_TO_ME,
      ME_SAY_TO_WHO,
      FREE_DRAW_DESC,
      SPEND_DRAW_DESC,
      ADD_VIP_POINT,
      XX_DAY,
      NEED_NUM,
      COM_NEED_CHAR_LEVEL,
      WAREHOUSE_PROTECT_DESC,
      ARMY_DETAIL_TRANSPORT,
      BUILD_BUILDING_OK,
      UPGRAGE_BUILDING_OK,
      MAKE_ITEM_OK,
      TRAIN_SOLDIER_OK,
      DRAW_RESULT,
      BUY_BUILDQUEUE_VIP_LEVEL,
      BUY_BUILDINGQUEUE_OK,
      SURE_BUY_BUILD_QUEUE,
      WC_NEED_PLAYER_LEVEL,
      GUILD_TECH_DESC,
      EQUIP_EXP_TOTAL,
      VIP_POINTS,
      STAGE_TITLE,
      OPEN_ARENA_LEVEL_LIMIT,
      WATER_OTHER_LEVEL_LIMIT,
      WORK_SHOP_LEVEL_LIMIT,
      CAN_MANUFACTURE_EQUIP,
      FORCE_TITLE,
      SURE_ADD_GUILD_CHALLENGE,
      GOT_GEM_REARD,
      TOTAL_BUY_TITLE,
      NEED_BUY_TITLE,
      EVENT_WAIT_TITLE,
      EVENT_ARENA_SCORE,
      PRODUCT_MINUTE,
      SURE_RECALL_TROOPS,
      NOT_ENOUGH_RES_TRADE,
      SURE_CHANGE_RES_TYPE,
      CARAVAN_NEXT_MARKET_LEVEL,
      CAVE_RESET_TIME,
      RES_DECREASE_UNDER_SIEGE,
      DEATH_RATE,
      DRAGON_REFRESH_TIME,
      TOTAL_OUTPUT,
      UNLOCK_BARRACK_TERMS,
      COUNTER_BESIEGER_WON,
      COUNTER_BESIEGER_LOST,
      MECH_PLANT_TITLE,
      UNLOCK_MINT_TERM,
      UNLOCK_MECH_NEED_PLANT}},
    {2,
     {TRAIN_FINISH,
      WORLD_RES_TITLE,
      MARCH_COLLECT,
      MARCH_QUEUE,
      WORLD_RES_COLLECT,
      DEFENDER_COLLECT_NUM,
      DAILY_QUEST_NUM_FOR_TODAY,
      COLLECT_RATE,
      GUILD_DONATE_OK,
      DONATE_INTRO_NO_MEDAL,
      COM_NEXT_LEVEL,
      TECH_RESEARCH_OK,
      MARCH_OK,
      RANDOM_MOVE_OK,
      LOCATE_MOVE_OK,
      BATTLE_LOG_LOSS,
      ROUND_TITLE,
      TROOPS_GIFT_STR,
      FORWARD_BATTLE_LOG,
      SURE_BUY_FRIEND_QUOTA,
      RECHARGE_SUCCESS_NO_GIFT,
      COLLECT_CRYSTAL_RATE,
      MARCH_MINING,
      CRYSTAL_MINING_DESC,
      GARRISON_ATK_BUFF,
      GARRISON_DEF_BUFF,
      EACH_RESOURCE_LOOT_SPEED,
      MARCH_LOOTING,
      FORWARD_BESIEGE_LOG,
      DESTROYER_NEXT_LEVEL_DESC}},
    {3,
     {TECH_UPGRADE_DESC, DONATE_INTRO_HAVE_MEDAL, RECHARGE_SUCCESS, ATTACK_WON, ATTACK_LOST,
      CRYSTAL_RES_COLLECT, PLAYER_CRYSTAL_COLLECT, ASSIST_TARGET, BESIEGE_WON, BESIEGE_LOST}},
    {4, {MARCH_TARGET}},
};

// The numbers of all placeholders; 99 for a brace that belongs to none.
std::set<int> Placeholders(const std::string& text) {
  std::set<int> found;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '{' && text[i] != '}') continue;
    const bool whole =
        i + 2 < text.size() && text[i] == '{' && std::isdigit(text[i + 1]) && text[i + 2] == '}';
    found.insert(whole ? text[i + 1] - '0' : 99);
    if (whole) i += 2;
  }
  return found;
}

void ExpectPlaceholders(const std::string& text, size_t count, const std::string& where) {
  std::set<int> wanted;
  for (size_t i = 0; i < count; ++i) wanted.insert(static_cast<int>(i));
  EXPECT_EQ(Placeholders(text), wanted) << where << ": " << text;
}

size_t PlaceholderCount(int32_t tip) {
  for (const auto& [count, tips] : kPlaceholders) {
    if (tips.contains(tip)) return count;
  }
  return 0;
}

}  // namespace

TEST(GameTexts, EveryTipIsThereWithItsPlaceholders) {
  const auto& tips = GameTables().Warn_Err_Tips_Map;
  std::vector<int32_t> numbers = {500, 703, 704, 709, 710, 711, 712};
  for (int32_t tip = 0; tip <= VUNGLE_NOT_AVAILABLE; ++tip) numbers.push_back(tip);
  for (const int32_t tip : numbers) {
    const std::string where = "tip " + std::to_string(tip);
    ASSERT_TRUE(tips.contains(tip)) << where;
    EXPECT_NE(tips.at(tip), "0") << where;
    ExpectPlaceholders(tips.at(tip), PlaceholderCount(tip), where);
  }
}

TEST(GameTexts, TipsThatAreReadBackDiffer) {
  const auto& tips = GameTables().Warn_Err_Tips_Map;
  const std::set<std::string> resources = {"All", tips.at(IRON), tips.at(OIL), tips.at(SILICON),
                                           tips.at(GOLD)};
  EXPECT_EQ(resources.size(), 5u);
  EXPECT_TRUE(tips.at(TAPJOY_WEB_LINK).starts_with("http"));
}

TEST(GameTexts, DescriptionsHaveTheirPlaceholders) {
  const Tables& game = GameTables();
  for (const auto& [id, desc] : game.TechDesc_Map) ExpectPlaceholders(desc.Desc, 1, desc.Name);
  for (const auto& [id, desc] : game.SkillDesc_Map) {
    const bool percent = id < 100;  // skill 100 adds troops instead
    ExpectPlaceholders(desc.Desc, percent ? 1 : 0, desc.Name);
  }
  ExpectPlaceholders(game.ChampionDesc_Map.at(2).DescText, 1, "championship");
  const std::map<int32_t, size_t> buildings = {{3, 1},   {7, 3},   {100, 2},
                                               {101, 2}, {102, 2}, {200, 2}};
  for (const auto& [id, desc] : game.BuildingDesc_Map) {
    const auto several = buildings.find(id);
    ExpectPlaceholders(desc.NextLevelDesc, several == buildings.end() ? 1 : several->second,
                       desc.Name);
  }
}

TEST(GameTexts, EveryPictureExists) {
  const Tables& game = GameTables();
  std::map<std::string, std::string> pictures;  // with the table that names each
  const auto collect = [&](const auto& rows, auto picture, const char* table) {
    for (const auto& row : rows) pictures[picture(row)] = table;
  };
  const auto icon = [](const auto& row) { return row.second.IconName; };
  const auto icon_of_row = [](const auto& row) { return row.IconName; };
  collect(game.ItemInfo_Map, icon, "item");
  collect(game.EquipDescInfo_Map, icon, "equipment_desc");
  collect(game.EquipMakeInfo_Map, icon, "equipment_recipe");
  collect(game.TechDesc_Map, icon, "technology_desc");
  collect(game.SkillDesc_Map, icon, "skill_desc");
  collect(game.StatusInfo_Map, icon, "status");
  collect(game.BTDesc_Map, icon, "buried_treasure_stage");
  collect(game.FreeGemInfo_Map, icon, "free_gem");
  collect(game.EventInfo_List, icon_of_row, "event_cfg");
  collect(game.CharQuestInfo_List, icon_of_row, "char_quest");
  collect(game.BuildQuestInfo_List, icon_of_row, "building_quest");
  collect(game.DailyQuestInfo_List, icon_of_row, "daily_quest");
  collect(
      game.SpecialTechDesc_Map, [](const auto& row) { return row.second.TechIcon; }, "magic_desc");
  collect(
      game.EventInfo_List, [](const auto& row) { return row.BgName; }, "event_cfg");
  for (const auto& [picture, table] : pictures) {
    EXPECT_TRUE(std::filesystem::exists("resources/art/" + picture + ".svg"))
        << "table " << table << ": " << picture;
  }
  for (const auto& [price, pack] : game.RechargeDiamond_Map) {
    if (pack.GiftPic.empty()) continue;
    EXPECT_TRUE(std::filesystem::exists("resources/art/" + pack.GiftPic + ".svg")) << pack.GiftPic;
  }
}
