#include "config/labels.h"

#include <gtest/gtest.h>

#include "config/count_text.h"
#include "config/names.h"
#include "config/player_facts.h"
#include "config/tables/tables.h"

namespace {

struct Labels : testing::Test {
  void SetUp() override {
    CommonMB::tables = {};
    player_facts = {};
    tables.Warn_Err_Tips_Map = {{25, "Iron"}, {26, "Oil"},      {27, "Silicon"}, {28, "Gold"},
                                {44, "K"},    {29, "Diamonds"}, {46, "M"},       {54, "Oil well"}};
  }
  Tables& tables = CommonMB::tables;
};

// Gives the numbers one after another.
NameRandom Numbers(std::vector<uint32_t> numbers) {
  return [numbers, next = size_t{0}]() mutable { return numbers.at(next++); };
}

}  // namespace

TEST_F(Labels, CountsAreShortened) {
  const std::pair<uint64_t, const char*> cases[] = {
      {999, "999"},     {1000, "1K"},       {1500, "1.5K"},   {1005, "1.01K"},
      {12345, "12.3K"}, {20010, "20K"},     {999999, "999K"}, {3000000000, "3000M"},
      {9999000, "10M"}, {1234567, "1.23M"}, {123456, "123K"},
  };
  for (const auto& [count, text] : cases) EXPECT_EQ(PelmCmn::GetNumStr(count), text);
  EXPECT_EQ(PelmCmn::GetFloatStr(3, 2), "3");
  EXPECT_EQ(PelmCmn::GetFloatStr(3, 1), "3.0");
  EXPECT_EQ(PelmCmn::GetFloatStr(10, 3), "10");
}

TEST_F(Labels, ResourcesHaveNames) {
  EXPECT_EQ(PelmCmn::GetResName(0), "All");
  EXPECT_EQ(PelmCmn::GetResName(4), "Gold");
  EXPECT_EQ(PelmCmn::GetResName(5), "");
  EXPECT_EQ(PelmCmn::GetWorldResName(2), "Oil well");
  EXPECT_EQ(PelmCmn::GetResType("All"), RESOURCE_TYPE::ALL);
  EXPECT_EQ(PelmCmn::GetResType("Silicon"), RESOURCE_TYPE::SILICON);
  EXPECT_EQ(PelmCmn::GetResType(""), RESOURCE_TYPE::IRON);
  player_facts.resource = [](uint32_t type) { return type * 100; };
  EXPECT_EQ(PelmCmn::GetOwnResNumByBuilding(200), 400u);
  EXPECT_EQ(PelmCmn::GetOwnResNumByBuilding(1), 0u);
}

TEST_F(Labels, LootNamesWhatWasWon) {
  tables.ItemInfo_Map[2001] = {.ExcelID = 2001, .Name = "Shield"};
  tables.EquipDescInfo_Map[9] = {.ExcelID = 9, .Name = "Helmet", .IconName = "helmet"};
  EXPECT_EQ(PelmCmn::GetNameFromLootUnit({1, 0, 1500}), "Iron*1.5K");
  EXPECT_EQ(PelmCmn::GetNameFromLootUnit({5, 0, 1500}), "Diamonds*1500");
  EXPECT_EQ(PelmCmn::GetNameFromLootUnit({6, 2001, 3}), "Shield*3");
  EXPECT_EQ(PelmCmn::GetNameFromLootUnit({7, 0, 1500}), "EXP+1.5K");
  EXPECT_EQ(PelmCmn::GetNameFromLootUnit({8, 9, 1}), "Helmet");
  EXPECT_EQ(PelmCmn::GetNameFromLootUnit({9, 0, 1}), "");

  EXPECT_EQ(PelmCmn::GetItemDetailByID(2).IconName, "oilicon");
  EXPECT_EQ(PelmCmn::GetItemDetailByID(2).ExcelID, 0u);
  EXPECT_EQ(PelmCmn::GetItemDetailByID(1, 2001).ExcelID, 2001u);
  EXPECT_EQ(PelmCmn::GetItemDetailByID(2, 9).IconName, "helmet");
  EXPECT_EQ(PelmCmn::GetItemDetailByID(3, 9).Name, "");
}

TEST_F(Labels, NamesAreDrawnFromTheirColumns) {
  const NameColumns english = {{"A", "B"}, {"X", "Y", "Z"}, {"V"}};
  EXPECT_EQ(RandomNameEn(english, Numbers({3, 4})).gen(true, false), "Y.B");
  EXPECT_EQ(RandomNameEn(english, Numbers({1, 0, 0})).gen(true, true), "V.A");

  const NameColumns syllables = {{"0"}, {"1"}, {"2"}, {"3"}, {"4"}, {"5"}, {"6"}};
  const std::pair<uint32_t, const char*> patterns[] = {
      {185, "05"}, {84, "06"}, {40, "045"}, {39, "055"}};
  for (const auto& [number, name] : patterns) {
    EXPECT_EQ(RandomName(syllables, Numbers({number, 0, 0, 0})).gen(false), name);
  }
  EXPECT_FALSE(PelmCmn::GetRandomNameEn(true, false).empty());
  tables.PlayerNamesEn = {{"A"}, {"X"}, {"V"}};
  EXPECT_EQ(PelmCmn::GetRandomNameEn(false, false), "V.A");
}

TEST_F(Labels, ForbiddenNames) {
  tables.BadNameList = {"damn", "\u00f6de", "x"};
  for (const char* name : {"a b", "a\tb", "a\"b", "damn"}) {
    EXPECT_TRUE(PelmCmn::IsContainBadName(name)) << name;
  }
  for (const char* name : {"Damn", "damned", ""}) {
    EXPECT_FALSE(PelmCmn::IsContainBadName(name)) << name;
  }
  EXPECT_EQ(PelmCmn::ReplaceBadChar("damned damn \u00f6dex!"), "**ed ** *!");
}
