#include "config/load/load.h"

#include <gmock/gmock.h>

#include "config/tables/tables.h"
#include "engine/platform/files.h"
#include "net/scrambler.h"
#include "support/data_folder.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A line of `columns` cells, empty but for the given ones.
std::string Line(size_t columns, const std::map<size_t, std::string>& cells = {}) {
  std::string line;
  for (size_t column = 0; column < columns; ++column) {
    const auto cell = cells.find(column);
    if (cell != cells.end()) line += cell->second;
    line += column + 1 < columns ? '\t' : '\n';
  }
  return line;
}

void Load(const std::string& table, const std::string& text, Tables& tables) {
  LoadTable(
      table, [&](const std::string&) { return text; }, tables);
}

Tables Load(const std::string& table, const std::string& text) {
  Tables tables;
  Load(table, text, tables);
  return tables;
}

std::string Failure(const std::string& table, const std::string& text) {
  try {
    Load(table, text);
    return "loads";
  } catch (const TableError& error) {
    return error.what();
  }
}

}  // namespace

TEST(Load, SaysWhatIsWrongAndWhere) {
  const std::string pair = "k\tv\n";
  const struct {
    std::string table, text, message;
  } cases[] = {
      {"scout", pair + "1\t12abc\n",
       "table scout: line 2, column 1 (v): \"12abc\" is not a number that fits here"},
      {"scout", pair + "1\t-1\n", "line 2, column 1 (v)"},
      {"scout", pair + "1\t4294967296\n", "line 2, column 1 (v)"},
      {"scout", pair + "1\t5\n2\t5\n1\t6\n", "line 4: repeats an earlier key"},
      {"scout", "k\n1\n", "needs 2 columns and has 1"},
      {"scout", "", "empty"},
      {"scout", pair + "1\t+-1\n", "line 2, column 1 (v)"},
      {"scout", pair + "1\t1 2\n", "line 2, column 1 (v)"},
  };
  for (const auto& [table, text, message] : cases) {
    EXPECT_THAT(Failure(table, text), HasSubstr(message)) << table << "\n" << text;
  }
  EXPECT_THROW(LoadTable("scout", PlainTables("no such folder")), TableError);
}

TEST(Load, AbsentCellsAreZeroOrEmpty) {
  const auto item = Load("item", Line(12) + Line(12, {{0, "5"}, {3, "any"}})).ItemInfo_Map.at(5);
  EXPECT_EQ(item.Use, 0u);
  EXPECT_EQ(item.Name, "");
  EXPECT_EQ(Load("warn_err_tips", "id\ttext\n7\n").Warn_Err_Tips_Map.at(7), "0");
  EXPECT_EQ(Load("version", "id\tv\n7\n").ServerVersion_Map.at(7).Version, "0");
  EXPECT_THAT(Load("badname_ingame", "a\tb\nx\ty\n\tz\n").BadNameList, ElementsAre("x", "0"));
  const auto quest = Load("char_quest", Line(14) + Line(14, {{1, "3"}})).CharQuestInfo_List.at(0);
  EXPECT_EQ(quest.Desc, "0");
  EXPECT_EQ(quest.ItemStr, "");
}

TEST(Load, PairsInACellFillTheirFields) {
  const auto mech = [](const char* cost) {
    return Load("hatch_army", Line(9) + Line(9, {{0, "4"}, {1, "100"}, {8, cost}}))
        .MechMBInfo_List.at(0);
  };
  EXPECT_EQ(mech("8000*50*30001*2").Medal, 50);
  EXPECT_EQ(mech("7000*50*30001*2").Medal, 0);
  EXPECT_EQ(mech("7000*50*30001*2").CubeID, 30001u);
  EXPECT_EQ(mech("8000**30001*").CubeNum, 0);
  EXPECT_EQ(mech("8000*50*30001").CubeID, 0u);

  const auto skill = [](const char* cost) {
    return Load("skill", Line(7) + Line(7, {{0, "1"}, {1, "1"}, {6, cost}}))
        .SkillInfo_Map.at(1)
        .at(1);
  };
  EXPECT_EQ(skill("2001*3").ItemNum, 3u);
  EXPECT_EQ(skill("2001 * +3").ItemNum, 3u);
  EXPECT_EQ(skill("2001*").ItemID, 2001u);
  EXPECT_EQ(skill("2001*3*4").ItemID, 0u);

  const auto lottery = [](const char* points) {
    return Load("lottery_cfg", Line(5) + Line(5, {{0, "1"}, {3, points}})).LotteryInfo_Map.at(1);
  };
  EXPECT_EQ(lottery("8005*20").DrawPointNum, 20u);
  EXPECT_EQ(lottery("20").DrawPointNum, 0u);

  const auto recipe = Load("item_recipe", Line(7) + Line(7, {{0, "1"}, {6, "8000*20"}}));
  EXPECT_EQ(recipe.WorkShopItem_List.at(0).Medal, 20u);
  const auto upgrade =
      Load("hatch_army_upgrade", Line(10) + "4\t105\t100\t\t\t\t\t\t\t0*50*7001*3\n");
  EXPECT_EQ(upgrade.UpgradeMechInfo_Map.at("4_105").CubeNum, 3u);
}

TEST(Load, ListsInACellBecomeTroops) {
  const auto stage = Load("victor_path", Line(11) + "1\t02\tGate\t101*102\t1*500*2*600*3\n")
                         .VictorPathInfo_Map.at("1_2");
  EXPECT_THAT(stage.ArmyList, ElementsAre(101, 102));
  EXPECT_THAT(stage.ArmyLevelList, ElementsAre(1, 2, 3));
  EXPECT_THAT(stage.ArmyNumList, ElementsAre(500, 600));

  const auto statuses = Load("status", Line(8) + Line(8, {{0, "1"}, {4, "103*101"}}) + "2\n");
  EXPECT_THAT(statuses.StatusInfo_Map.at(1).ItemList, ElementsAre(103, 101));
  EXPECT_THAT(statuses.StatusInfo_Map.at(2).ItemList, ElementsAre());

  const auto conquest =
      Load("world_conquest", Line(12) + "1\t\t1\t1*1\t\t\t\t\t\t\t\t1*5001*1*5002\n");
  EXPECT_THAT(conquest.WorldConquestInfo_Map.at(1).DropEquipList, ElementsAre(5001, 5002));
}

TEST(Load, TextKeysKeepTheirLeadingZeros) {
  const auto techs = Load("magic", Line(15) + "3\tMissile\t2\n" + "3\tMissile\t03\n");
  EXPECT_TRUE(techs.SpecialTechInfo_Map.contains("3_2"));
  EXPECT_TRUE(techs.SpecialTechInfo_Map.contains("3_03"));
}

TEST(Load, TablesThatMayLackRowsOrColumns) {
  Tables tables;
  tables.MarketConfig_Cfg.MinBenefit = 0.5f;
  tables.WorkShopCrystalItem_Info.MakeTime = 10;
  tables.CmnDefineMBInfo_Map[3].num = 5;
  Load("market_resource", Line(5), tables);
  Load("diamond_recipe", Line(2), tables);
  LoadTable("cmndef", PlainTables("no such folder"), tables);
  EXPECT_EQ(tables.MarketConfig_Cfg.MinBenefit, 0.5f);
  EXPECT_EQ(tables.WorkShopCrystalItem_Info.MakeTime, 0);
  EXPECT_TRUE(tables.CmnDefineMBInfo_Map.empty());

  Load("event_cfg", Line(11) + Line(11, {{0, "1"}}), tables);
  EXPECT_EQ(tables.EventInfo_List.at(0).IconName, "");
  Load("event_cfg", Line(12) + Line(12, {{0, "1"}, {11, "icon"}}), tables);
  EXPECT_EQ(tables.EventInfo_List.at(0).IconName, "icon");
}

TEST(Load, LoadingAgainReplacesTheRows) {
  Tables tables;
  Load("worldres_cfg", Line(4) + "1\t1\tA\t5\n1\t1\tB\t6\n", tables);
  Load("scout", "k\tv\n1\t5\n", tables);
  EXPECT_THROW(Load("scout", "k\tv\n2\t5\n2\t6\n", tables), TableError);
  Load("scout", "k\tv\n3\t5\n", tables);
  Load("worldres_cfg", Line(4) + "1\t1\tA\t5\n1\t1\tB\t6\n", tables);
  EXPECT_EQ(tables.WorldResInfo_List.size(), 2u);
  EXPECT_THAT(tables.DetectInfo_Map, ElementsAre(std::pair(3, 5)));
}

TEST(Load, AFailureStopsTheLoadInItsOrder) {
  Tables tables;
  std::vector<std::string> asked;
  const TableSource source = [&](const std::string& table) -> std::optional<std::string> {
    asked.push_back(table);
    if (table == "server_list") return std::nullopt;
    return Line(8) + Line(8, {{0, "Terms"}, {5, "200"}});
  };
  EXPECT_THROW(CommonMB::InitialMB(source, source, tables), TableError);
  EXPECT_THAT(asked, ElementsAre("MB/Term", "char_template", "server_list"));
  EXPECT_EQ(tables.TermText, "Terms");
  EXPECT_EQ(tables.CharTemplate_Info.BaseCom, 200u);
}

TEST(Load, BadTablesOfNamesKeepNobodyOut) {
  const TableSource source = [](const std::string& table) -> std::optional<std::string> {
    if (table.starts_with("player_name")) return "a\tb\n1\t2\t3\n";
    return PlainTables("resources/MB/Update")(table);
  };
  Tables tables;
  EXPECT_NO_THROW(CommonMB::InitialMB(PlainTables("resources"), source, tables));
}

TEST(Load, TheCacheIsScrambled) {
  const DataFolderForTest folder;
  const std::string plain = "level\tgold\n1\t50\n2\t80\n";
  std::string scrambled = plain;
  CSM::EncodeTable({reinterpret_cast<uint8_t*>(scrambled.data()), scrambled.size()});
  Tables tables;
  const auto load = [&](const std::string& file) {
    engine::WriteFile(folder.File("scout.txt"), file);
    LoadTable("scout", ScrambledTables(engine::DataFolder()), tables);
  };
  load(scrambled);
  EXPECT_EQ(tables.DetectInfo_Map.at(2), 80u);
  EXPECT_THROW(load(plain), TableError);
  EXPECT_THROW(load(scrambled.substr(0, 10)), TableError);
  EXPECT_THROW(load(""), TableError);
}
