// The texts of chests and recipes.
#include <gtest/gtest.h>

#include "config/item_contents.h"

namespace {

TEST(ChestText, IsReadByTheKindOfChest) {
  using enum ChestContent::Kind;
  const ChestContent drawn{ITEM, 1002, 5, 0, true, 10};
  const struct {
    uint32_t use_type;
    const char* text;
    std::vector<ChestContent> contents;
  } cases[] = {
      {2, "1*5000*3*200", {{ITEM, 1, 5000}, {ITEM, 3, 200}}},
      {4, "1*5000*3", {{ITEM, 1, 5000}}},
      {4, "", {}},
      {4, "7*x*8*99999999999*9*-1*10*2", {{ITEM, 10, 2}}},
      {9, "1*1001*2*2*3001*1,10*1*1002*5", {{ITEM, 1001, 2}, {EQUIPMENT, 3001, 1}, drawn}},
      {9, ",10*1*1002*5", {drawn}},
      {9, "3*1*100,", {{UNKNOWN, 1, 100}}},
      {9, "10*1*1002*5", {}},
      {9, "1*1001*2,,10*1*1002*5", {}},
      {10, "5*1*300*6*2*100", {{TROOPS, 5, 300, 1}, {TROOPS, 6, 100, 2}}},
      {11, "1*5000", {}},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(ContentsOf({.UseType = each.use_type, .ItemStr = each.text}), each.contents)
        << each.text;
  }
}

TEST(RecipeText, KeepsMedalsApartFromTheOtherMaterials) {
  const Materials materials = MaterialsOf({.ItemStr = "7*1*8000*2*5*3*8000*4*9"});
  EXPECT_EQ(materials.medals, 4u);
  ASSERT_EQ(materials.others.size(), 2u);
  EXPECT_EQ(materials.others[1].nExcelID1, 5u);
  EXPECT_EQ(materials.others[1].nNum2, 3u);
}

TEST(WorkshopTime, IsCutAndNeverWraps) {
  EXPECT_EQ(WorkshopSeconds(100, 3, .5f), 200);
  EXPECT_EQ(WorkshopSeconds(100, 1, .3f), 76);
  EXPECT_EQ(WorkshopSeconds(100, UINT32_MAX, 0), INT32_MAX);
  EXPECT_EQ(WorkshopSeconds(-5, 3, -1), 0);
}

}  // namespace
