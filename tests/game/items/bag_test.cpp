// The bag and the shop, played by taps.
#include "config/tables/tables.h"
#include "game/items/with_bag.h"
#include "items/buy_items_win.h"
#include "items/change_ruler_wins.h"
#include "items/chest_info_win.h"
#include "items/item_info_win.h"
#include "items/items_win.h"
#include "items/use_item_win.h"
#include "protocol/items.h"
#include "protocol/skills.h"
#include "protocol/use_item.h"
#include "server/world/people.h"
#include "server/world/rewards.h"

namespace {

class InTheBag : public WithBag {
 protected:
  void OpenBag() {
    EnterGame();
    Tap("bag_dock");
  }
  void Rename(const std::string& name) {
    The("new_name_input").Get<TextField>()->SetText(name);
    Tap("use_btn", ChangeNameWin::kPath);
  }
};

TEST_F(InTheBag, ItemsAreSortedByRankWithinTheirCategory) {
  bag().items = {
      {ItemExcelID::MEDAL, 1500}, {ItemExcelID::ORE_ITEM_10K, 2}, {1001, 3}, {2121, 4}, {77, 5}};
  OpenBag();
  EXPECT_THAT(Column(The("shelf_grid"), "cell_label"), ElementsAre("3", "2", "4", "1.5K"));
  EXPECT_FALSE(IsOpen("use_btn")) << "speed-ups are used where the work is shown";
  Tap("res_tab");
  EXPECT_THAT(Column(The("shelf_grid"), "cell_label"), ElementsAre("2", "4"));
  Tap("item01", "shelf_grid");
  EXPECT_EQ(TextOf("title_label", "item_card"), "Oil 10K");
  EXPECT_EQ(TextOf("have_label"), "On hand 4");
  Tap("chest_tab");
  EXPECT_TRUE(IsOpen("empty_label"));
  EXPECT_FALSE(IsOpen("item_card"));
}

TEST_F(InTheBag, AChestIsBoughtLookedIntoAndOpened) {
  bag().items = {{2121, 1}};
  OpenBag();
  Tap("shop_tab");
  Tap("chest_tab");
  Tap("item01", "shelf_grid");
  Tap("info_btn");
  EXPECT_THAT(Column(The("item_root"), "name_label"),
              ElementsAre("Medal", "Iron 150K", "Power cube"));
  EXPECT_EQ(TextOf("num_label", "Pos0"), "x10");
  Tap("close", ChestInfoWin::kPath);
  Tap("buy_btn");
  EXPECT_EQ(Told(), Tip(MB_TEXT::BUY_OK));
  EXPECT_EQ(TextOf("have_label"), "On hand 1");
  EXPECT_EQ(TextOf("diamond_label", ItemsWin::kPath), "910");

  Tap("props_tab");
  Tap("use_btn");
  EXPECT_EQ(Told(), Tip(MB_TEXT::USE_ITEM_OK, "Officer's chest"));
  EXPECT_FALSE(Enabled("use_btn"));
  EXPECT_THAT((std::array{Have(3002), Have(ItemExcelID::MEDAL), Have(ItemExcelID::ORE_ITEM_150K),
                          Have(53001)}),
              ElementsAre(0, 10, 1, 2));

  Tap("res_tab");
  Tap("use_btn");
  Told();
  EXPECT_EQ(player_online_info.Iron, 250000u);
  Tap("use_btn");
  EXPECT_EQ(Have(2121), 1u) << "one tap too many uses nothing else";
  Tap("item00", "shelf_grid");
  EXPECT_TRUE(Enabled("use_btn"));
}

TEST_F(InTheBag, WhatIsDrawnFromAChestIsMarked) {
  bag().items = {{3010, 1}, {3012, 1}};
  OpenBag();
  Tap("info_btn");
  EXPECT_FALSE(The("Pos0").FindChild("random_icon")->shown());
  EXPECT_TRUE(The("Pos1").FindChild("random_icon")->shown());
  EXPECT_EQ(TextOf("name_label", "Pos4"), "Chrome radar");
  Tap("close", ChestInfoWin::kPath);
  Tap("item01", "shelf_grid");
  Tap("info_btn");
  EXPECT_THAT(Column(The("item_root"), "num_label"), ElementsAre("x50", "x40", "x30"));
}

TEST_F(InTheBag, NoMoreMaterialsAreBoughtThanTheDiamondsAllow) {
  owned().diamonds = 30;
  EnterGame();
  ItemsWin::ShowMaterialPanel();
  Settle();
  Tap("item04", "shelf_grid");
  Tap("buy_btn");
  const char* const dialog = BuyEquipMaterialWin::kPath;
  server::Give(server.game(), {.goods = {.diamonds = 5}});
  Settle();
  EXPECT_EQ(TextOf("diamond_caption", dialog), "You have");
  EXPECT_EQ(TextOf("diamond_label", dialog), "35");
  EXPECT_EQ(TextOf("total_label", dialog), "10");
  hands::Tap("field", dialog);
  engine::EntryTarget()->Press(TextField::Key::kBackspace, false);
  server::Give(server.game(), {.items = {{ItemExcelID::MEDAL, 1}}});
  Settle();
  EXPECT_EQ(TextOf("field", dialog), "");  // so that the next digit begins a new number
  EXPECT_EQ(TextOf("total_label", dialog), "0");
  Tap("buy_btn", dialog);
  EXPECT_EQ(Have(53002), 0u);
  hands::Type("field", "7", dialog);
  EXPECT_EQ(TextOf("diamond_caption", dialog), "Cost");
  EXPECT_EQ(TextOf("diamond_label", dialog), "30");
  EXPECT_EQ(TextOf("total_label", dialog), "30");
  Tap("buy_btn", dialog);
  EXPECT_EQ(Told(), Tip(MB_TEXT::BUY_OK));
  EXPECT_FALSE(IsOpen(dialog));
  EXPECT_EQ(Have(53002), 3u);

  sent.clear();
  Tap("buy_btn");
  EXPECT_EQ(TextOf("pop_text"), Tip(MB_TEXT::DIAMOND_NOT_ENOUGH));
  EXPECT_FALSE(IsOpen(dialog));
  EXPECT_THAT(SentNumbers(), testing::Not(testing::Contains(GAMECMD_BUY_ITEM)));
}

TEST_F(InTheBag, MedalsAndAnotherShopsStockHaveTheSameDialog) {
  EnterGame();
  OpenWindow<BuyMedalWin>().InitialShopData(PelmCmn::GetItemInfo(ItemExcelID::MEDAL));
  Settle();
  Tap("buy_btn");
  Told();
  EXPECT_FALSE(IsOpen(BuyMedalWin::kPath));
  EXPECT_EQ(Have(ItemExcelID::MEDAL), 1u);

  uint32_t bought = 0;
  OpenWindow<BuyEquipMaterialWin>().InitialLimitShopData(
      PelmCmn::GetItemInfo(53001), 100, [] { return 3u; }, [&](uint32_t num) { bought = num; });
  Settle();
  hands::Type("field", "9");
  Tap("buy_btn");
  EXPECT_EQ(bought, 3u);
}

TEST_F(InTheBag, ANameIsCheckedByClientAndServerAndKept) {
  bag().items = {{ItemExcelID::MODIFY_CHAR_NAME, 1}};
  OpenBag();
  Tap("use_btn");
  std::string eleven;
  for (int i = 0; i < 11; ++i) eleven += "王";
  sent.clear();
  for (const auto& [name, tip] : {std::pair{"a b" + std::string(40, 'c'), MB_TEXT::BAD_CHAR},
                                  {eleven, MB_TEXT::NAME_TOO_LONG}}) {
    Rename(name);
    EXPECT_EQ(Told(), Tip(tip));
  }
  EXPECT_THAT(SentNumbers(), testing::Not(testing::Contains(GAMECMD_CHANGE_NAME)));
  server::MutableRuler(server.game(), server::Others(server.game()).front()->id).name = "Taken";
  for (const char* name : {"Taken", "Captain.Brandt"}) {
    Rename(name);
    EXPECT_EQ(Told(), Tip(MB_TEXT::CHAR_NAME_DUPLICATE)) << name;
  }
  Rename(std::string(32, 'w'));
  EXPECT_EQ(Told(), Tip(MB_TEXT::MODIFY_CHAR_NAME_OK));
  EXPECT_FALSE(IsOpen(ChangeNameWin::kPath));
  RestartAfter(1);
  EXPECT_EQ(player_online_info.CharName, std::string(32, 'w'));
  EXPECT_EQ(Have(ItemExcelID::MODIFY_CHAR_NAME), 0u);
}

TEST_F(InTheBag, OnlyTheChiefRenamesTheGuild) {
  bag().items = {{ItemExcelID::MODIFY_GUILD_NAME, 1}};
  OpenBag();
  Tap("use_btn");
  Rename("Dusk");
  EXPECT_EQ(Told(), Tip(MB_TEXT::ONLY_CHIEF_MODIY_NAME));
  server::SetGuild(server.game(), server::kPlayerId, server::kIronDawn, guild_position_chief);
  Rename("Dusk");
  EXPECT_EQ(Told(), Tip(MB_TEXT::MODIFY_GUILD_NAME_OK));
  EXPECT_EQ(player_online_info.AllianceName, "Dusk");
  LogInAgain();
  EXPECT_EQ(player_online_info.AllianceName, "Dusk");
}

TEST_F(InTheBag, ThePortraitChangesToAnotherOne) {
  bag().items = {{ItemExcelID::MODIFY_HEAD_ICON, 1}};
  OpenBag();
  Tap("use_btn");
  Tap("head" + std::to_string(player_online_info.nHeadID));
  Tap("use_btn", ChangeHeadWin::kPath);
  EXPECT_EQ(Told(), Tip(MB_TEXT::CAN_NOT_SAME_RULER));
  Tap("head3");
  Tap("use_btn", ChangeHeadWin::kPath);
  EXPECT_EQ(Told(), Tip(MB_TEXT::SELECT_RULER_OK));
  EXPECT_EQ(player_online_info.nHeadID, 3u);
  EXPECT_EQ(TextOf("have_label"), "On hand 0");
}

TEST_F(InTheBag, BatonsThatRaiseTheCommandLeaveTheOpenBag) {
  bag().items = {{ItemExcelID::ADD_COM, 500}};
  server.game().Get<server::Player>().level = 3;
  OpenBag();
  Tap("use_btn");
  Tap("use_btn", UseItemWin::kPath);
  ASSERT_LT(Have(ItemExcelID::ADD_COM), 500u);
  EXPECT_THAT(Column(The("shelf_grid"), "cell_label"),
              ElementsAre(std::to_string(Have(ItemExcelID::ADD_COM))));
  Told();
  Tap("use_btn", UseItemWin::kPath);
  EXPECT_EQ(Told(), Tip(MB_TEXT::SKILL_LEVEL_TOP)) << "the next level needs a higher player level";
  Hear(GAMECMD_GET_SKILL, STC_GAMECMD_GET_SKILL_T{0, 1}, std::vector{SkillUnit{kCommandSkill, 10}});
  EXPECT_EQ(TextOf("need_num_label"), "Highest level");
  EXPECT_FALSE(The(UseItemWin::kPath).FindChild("use_btn")->shown());
}

TEST_F(InTheBag, NewTriesAreOfferedFromTheBagOrForDiamonds) {
  bag().items = {{ItemExcelID::VP_RESET, 1}};
  OpenBag();
  Tap("use_btn");
  const auto shows = [](const char* name) {
    return The(UseItemWin::kPath).FindChild(name)->shown();
  };
  EXPECT_TRUE(shows("use_btn"));
  EXPECT_FALSE(shows("buy_use_btn"));
  OpenWindow<UseItemWin>().InitialBTData();
  Settle();
  EXPECT_FALSE(shows("use_btn"));
  EXPECT_EQ(TextOf("diamond_num_label"), "30");
}

TEST_F(InTheBag, ATooltipClosedWhileItOpensLeavesRoomForTheNext) {
  EnterGame();
  ItemInfoWin::OpenWindow().InitialData(1);
  hands::Frames();
  engine::SendMessage(ItemInfoWin::kPath, "DismissPanel");
  ItemInfoWin::OpenWindow().InitialData(1002);
  Settle();
  hands::Pass(1);
  EXPECT_EQ(TextOf("name_label", ItemInfoWin::kPath), "Busy hands");
  Tap("name_label", ItemInfoWin::kPath);
  EXPECT_FALSE(IsOpen(ItemInfoWin::kPath));
}

// What each item gives is compared with the server's state when the test ends.
TEST_F(InTheBag, EveryItemIsShownAndThoseThatNeedNoQuestionAreUsedUp) {
  for (const auto& [id, item] : CommonMB::tables.ItemInfo_Map) bag().items[id] = 1;
  OpenBag();
  EXPECT_EQ(Column(The("shelf_grid"), "cell_label").size(), CommonMB::tables.ItemInfo_Map.size());
  for (const auto& [id, item] : CommonMB::tables.ItemInfo_Map) {
    if (!std::set<uint32_t>{1, 2, 4, 9, 10, 11}.contains(item.UseType)) continue;
    const uint32_t before = Have(id);
    ItemsManager::instance().UseItem(item, false);
    EXPECT_TRUE(Until([&] { return Have(id) == before - 1; })) << item.Name;
  }
  Settle();
}

}  // namespace
