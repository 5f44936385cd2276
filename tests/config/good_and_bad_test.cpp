#include <gmock/gmock.h>

#include <algorithm>

#include "config/load/load.h"
#include "config/tables/tables.h"

using testing::HasSubstr;

namespace {

// The rows below the header, with "|" between their cells. An "x" fills a cell that nobody reads.
struct Case {
  const char* table;
  size_t columns;
  const char *good, *bad, *message;
};

constexpr const char* kNoRow = "has no such row";
constexpr const char* kRepeats = "line 3: repeats an earlier key";

// Every table that is more than numbers and texts under a key, with what is special about it.
const Case kCases[] = {
    {"MB/Config", 2, "APPID|1\n\nAMAZONID", "APPID|1\nAPPID|2", kRepeats},
    {"MB/BigVersion", 1, "\n7", "1.0", "application id"},
    {"MB/BigVersion", 1, "1.0\n7", "1.0\nten", "line 3, column 0"},
    {"MB/Term", 1, "Be kind", "", kNoRow},
    {"version", 2, "-7", "|1.0", "column 0"},
    {"char_template", 8, "x|x|x|x|x|200\nx|x|x|x|x|x", "", kNoRow},
    {"server_list", 8, "Home", "|127.0.0.1", "column 0"},
    {"server_list", 8, "Home\nhome", "Home\nHome", kRepeats},
    {"vip_right", 13, "-1\n0", "1\n1", kRepeats},
    {"warn_err_tips", 2, "7", "x|Text", "column 0"},
    {"building", 12, "1||3|||||||x\n1||4", "1||3\n1||3", kRepeats},
    {"castle", 16, "1|1|1|1|1|1|1|1|1|1|1|1|1|1|0|1", "1|1|1|1|1|1|1|1|1|1|1|1|1|1||1",
     "column 14"},
    {"storage", 3, "1", "1|-1", "column 1"},
    {"diamond_recipe", 2, "", "10", "column 1"},
    {"diamond_recipe", 2, "10|x", "10|52000*x", "column 1"},
    {"market_resource", 5, "", "600|||x", "column 3"},
    {"market_resource", 5, "600|x|1|0.5|2", "600||x", "column 2"},
    {"res_building", 4, "100||5|5", "100|1|5", "column 3"},
    {"res_building", 4, "100|1|5|5\n100|10|5|5", "100|1|5|5\n100|01|5|5", kRepeats},
    {"worldres_cfg", 4, "1|1||5\n1|1||5", "1|1|A", "column 3"},
    {"army", 24, "1|1\n1|1", "1", "column 1"},
    {"army_desc", 5, "1|1\n1|1", "|1", "column 0"},
    {"hatch_army", 9, "4|100|||||||x*x*x", "4|100", "column 8"},
    {"hatch_army", 9, "4|100|||||||7000*x*2*3", "4|100|||||||8000*x*2*3", "column 8"},
    {"hatch_army", 9, "4|100|||||||***", "4|100|||||||x*1*2*3", "column 8"},
    {"accelerate_cost", 2, "60|1", "", kNoRow},
    {"accelerate_cost", 2, "0.5|1", "60", "must not be empty"},
    {"accelerate_cost_discount", 2, "100|0.8", "100", "must not be empty"},
    {"skill", 7, "1|1\n1|2|||||x", "1|1|||||8000*x", "column 6"},
    {"skill_cfg", 1, "50\nx", "", kNoRow},
    {"technology", 12, "1|A|1\n1|A|2", "1|A|1\n1|B|1", kRepeats},
    {"item", 12, "1|||x|x||x|-1", "1\n1", kRepeats},
    {"equipment", 12, "1||1\n1||1", "1||-1", "column 2"},
    {"equipment_recipe", 10, "1||||||||0", "1", "column 8"},
    {"item_recipe", 7, "1|x|x|x|||x*2", "1", "column 6"},
    {"status", 8, "1\n2||||101*102", "1||||101*102*", "column 4"},
    {"guild_cfg", 2, "10000", "", kNoRow},
    {"guild_position_right", 12, "1|x|x|255|||x||x", "1|||256", "column 3"},
    {"guild_tech", 6, "1||1\n1||10", "1||1\n01||1", kRepeats},
    {"guild_donation", 5, "1|0", "1", "column 1"},
    {"elite_challenge", 16, "1|x|x||x|x|x|x|x|x|||x", "1|||||||||||||x", "column 13"},
    {"elite_challenge_cfg", 2, "3", "", kNoRow},
    {"lottery_cfg", 5, "1|||x*20\n2", "1|||8005*", "column 3"},
    {"buried_treasure_level", 12, "1|1|1|1*2|||||||x", "1|1||1*2", "column 2"},
    {"buried_treasure_level", 12, "1|1|1|1", "1|1|1", "column 3"},
    {"buried_treasure_cfg", 4, "3", "", kNoRow},
    {"world_conquest", 12, "1|x|1|1*2", "1||1*|1*2", "column 2"},
    {"world_conquest", 12, "1||1|1*2||||||||x*5*x*6", "1||1|1*2||||||||1*x", "column 11"},
    {"world_conquest_cfg", 4, "0", "", kNoRow},
    {"shadow", 3, "x|x", "", kNoRow},
    {"cmndef", 3, "2|0.5\n3", "2\n2", kRepeats},
    {"recharge_diamond", 9, "4.99\n4.98", "4.99\n4.990", kRepeats},
    {"recharge_diamond", 9, "1||||255", "1||||256", "column 4"},
    {"recharge_diamond", 9, "1e2", "nan", "column 0"},
    {"arena", 6, "x|x|5", "", kNoRow},
    {"newbie_quest", 13, "a|1\na|2", "a|1\nb|1", kRepeats},
    {"char_quest", 14, "|1\n|1", "|x", "column 1"},
    {"building_quest", 12, "|1\n|1", "|x", "column 1"},
    {"daily_quest", 12, "|1\n|1", "|x", "column 1"},
    {"online_quest", 6, "|1|1\n|1|1", "|1|-1", "column 2"},
    {"daily_quest_cfg", 5, "5|||x", "", kNoRow},
    {"badname_ingame", 1, "a\n\na", "a|b", "more cells"},
    {"victor_path", 11, "1|1||1|1*2", "1|1||1|1**2", "column 4"},
    {"victor_path", 11, "1|1||1|1\n1|2||1|1", "1|1||1|1\n01|1||1|1", kRepeats},
    {"victor_path_desc", 4, "1|1\n1|2", "1|1\n1|01", kRepeats},
    {"victor_path_cfg", 3, "10", "", kNoRow},
    {"event_cfg", 11, "1\n1", "1||-1", "column 2"},
    {"activity", 13, "1|2|||x|x", "1|2|||||x", "column 6"},
    {"first_recharge_award", 3, "x|100", "", kNoRow},
    {"championship_cfg", 2, "10", "", kNoRow},
    {"cup_war_city", 15, "1|||x|x||x||x|x|x|x|x|x|1", "1||||||||||||||x", "column 14"},
    {"diamond_ore", 6, "1|x|x", "1|||x", "column 3"},
    {"server_control", 3, "1|8|3\n1|8|0", "-1", "column 0"},
    {"friend_list", 3, "20\nx", "", kNoRow},
    {"global_mine_cfg", 4, "5", "", kNoRow},
    {"global_mine", 3, "1|x", "1||x", "column 2"},
    {"city_occupy", 2, "x|0.3", "", kNoRow},
    {"world_boss", 3, "2.5|x|7200", "2.5||0.5", "column 2"},
    {"army_dead_hurt_rate", 6, "0|1|1|1\n0|1|1|1", "0|1|1|1|x", "column 4"},
    {"call_boss", 1, "100", "", kNoRow},
    {"magic_desc", 5, "1", "1\n1", kRepeats},
    {"magic", 15, "3||2\n3||02", "3||2\n3||2", kRepeats},
    {"magic", 15, "3||2|||||||x*1*x*2", "3||2|||||||1*x*1*2", "column 9"},
    {"hatch_army_upgrade", 10, "4|105\n04|105", "4|105\n4|105", kRepeats},
    {"hatch_army_upgrade", 10, "4|105||||||||x*1*2*3", "4|105||||||||1*1*x*3", "column 9"},
    {"player_name_en", 3, "A|B|C\nD", "", "has no names"},
    {"player_name", 7, "A|B|C|D|E|F|G\n||H", "", "has no names"},

    // Tables that nothing loads.
    {"building_num_limit", 4, "1|1|1|0", "1|1|1", "column 3"},
    {"hero_grow", 1, "x\n2.5", "2.5\nx", "line 3"},
    {"nanzhengbeizhan_cli", 5, "||1|1|1", "1||1|1", "column 4"},
    {"instance", 6, "1|x|x|x|x|-1", "1|||||x", "column 5"},
    {"combat_raid", 8, "1|||x|x|3005*x", "1|||||x*2", "column 5"},
};

std::string Outcome(const char* table, size_t columns, std::string rows) {
  std::ranges::replace(rows, '|', '\t');
  const std::string text = std::string(columns - 1, '\t') + "\n" + rows;
  try {
    Tables tables;
    LoadTable(
        table, [&](const std::string&) { return text; }, tables);
    return "loads";
  } catch (const TableError& error) {
    return error.what();
  }
}

}  // namespace

TEST(GoodAndBad, EachTableTakesWhatItShouldAndNoMore) {
  for (const auto& [table, columns, good, bad, message] : kCases) {
    SCOPED_TRACE(std::string(table) + ": " + good);
    EXPECT_EQ(Outcome(table, columns, good), "loads");
    EXPECT_THAT(Outcome(table, columns, bad), HasSubstr(message));
    if (columns == 1) continue;
    EXPECT_THAT(Outcome(table, columns - 1, "1"),
                HasSubstr("needs " + std::to_string(columns) + " columns"));
  }
}
