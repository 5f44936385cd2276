// Whole orders of the barracks and the machine plant, with the windows that the player uses.
#include "army/mech_manager.h"
#include "army/soldier_manager.h"
#include "army/troop_order.h"
#include "game/in_city.h"
#include "items/items_manager.h"
#include "login/selected_server.h"
#include "player/player_record.h"

namespace {

using hands::Tap;
using hands::Text;

class ArmyOrders : public InCity {
 protected:
  ArmyOrders() {
    auto& buildings = server.game().Get<server::City>().buildings;
    buildings[4] = {BuildingSort::BARRACK, 6};
    buildings[9] = {BuildingSort::MECHPLANT, 5};
    CommonData::select_server.ServerID = 1;  // where the machine plant is open
    EnterCity();
  }
  ~ArmyOrders() override { CommonData::select_server = {}; }
  void EnterCity() {
    city().Start();
    SoldierManager::instance();
    ItemsManager::instance();
    Settle();
  }
  void OpenBarracks() {
    city().BarrackObj1->OpenBuildingInfoWin();
    hands::Frames();
  }
  void Choose(const std::string& tab) {
    for (const auto& each : hands::The("tab_obj").children()) {
      if (each->Below<Label>()->text() == tab) Tap(*each);
    }
  }
  void Order(const std::string& row, const std::string& count) {
    Choose("Soldiers");
    Tap(row, "soldier_grid");
    hands::Pass(.3);
    hands::The("field").Get<TextField>()->SetText("");
    hands::Type("field", count);
    Tap("train_btn");
    Settle();
  }
  static uint32_t Owned(uint32_t type, uint32_t level) {
    return SoldierManager::instance().GetMySoldierInfo(type, level).nNum3;
  }
};

TEST_F(ArmyOrders, SoldiersAreTrainedFromTheSliderToTheirFirstDay) {
  const uint32_t before = Owned(1, 2), iron = CommonData::player_online_info.Iron;
  const uint32_t force = SoldierManager::instance().max_force;
  OpenBarracks();
  Choose("Soldiers");
  Tap("item04");
  hands::Pass(.3);
  const engine::Vec knob = hands::Middle(hands::The("slider")) - engine::Vec{60, 0};
  hands::Drag(knob, {-25, 0});
  EXPECT_GT(std::stoi(Text("field")), 0);
  hands::The("field").Get<TextField>()->SetText("");
  hands::Type("field", "10");
  EXPECT_EQ(Text("need_label", "iron_row"), "920");
  EXPECT_EQ(Text("train_time_label"), "1m33s");
  Tap("train_btn");
  Settle();

  EXPECT_EQ(Text("soldier_name", "training_grid"), "Battle tank");
  EXPECT_EQ(Text("train_num_label"), "Batch of 10");
  EXPECT_EQ(CommonData::player_online_info.Iron, iron - 920);
  EXPECT_TRUE(city().BarrackObj1->produce_obj->shown());
  EXPECT_EQ(Owned(1, 2), before);

  hands::Pass(60);
  EXPECT_EQ(Text("train_time_label").substr(0, 1), "3") << "seconds";
  hands::Pass(32);
  ASSERT_TRUE(Until([&] { return Owned(1, 2) == before + 10; }));
  EXPECT_EQ(Text("pop_text"), "Ready for duty: Battle tank");
  EXPECT_TRUE(hands::The("training_grid").children().empty());
  EXPECT_FALSE(city().BarrackObj1->produce_obj->shown());
  Settle();
  EXPECT_GT(SoldierManager::instance().max_force, force);
}

TEST_F(ArmyOrders, TheNextOrderFollowsOneThatIsCancelled) {
  OpenBarracks();
  Order("item00", "60");
  Order("item01", "50");
  EXPECT_EQ(Text("train_time_label", "item01"), "Waiting");

  Tap("cancel_btn", "item00");
  Tap("Button1");
  Settle();
  EXPECT_EQ(hands::The("training_grid").children().size(), 1u);
  EXPECT_EQ(Text("soldier_name", "item00"), "Field gun");
  EXPECT_NE(Text("train_time_label", "item00"), "Waiting");
  hands::Pass(200);
  EXPECT_TRUE(Until([] { return Owned(2, 1) == 310; }));
  EXPECT_EQ(Owned(1, 1), 320u);
}

TEST_F(ArmyOrders, ACancelMeansTheOrderThatWasAskedAbout) {
  OpenBarracks();
  Order("item00", "10");
  Order("item01", "50");
  Tap("cancel_btn", "item00");
  hands::Pass(60);  // the first one is done meanwhile, and the second has its row
  Settle();
  EXPECT_EQ(Text("soldier_name", "item00"), "Field gun");
  Tap("Button1");
  Settle();
  EXPECT_EQ(SoldierManager::instance().TrainList.size(), 1u);
  EXPECT_EQ(Owned(1, 1), 330u);
}

TEST_F(ArmyOrders, ASecondStartFindsTheTrainingWhereItIs) {
  OpenBarracks();
  Order("item00", "60");
  Order("item00", "20");
  const uint32_t end = SoldierManager::instance().TrainList.at(0).nLeftTime3;
  ComeBackAfter(100);
  EnterCity();
  const auto& soldiers = SoldierManager::instance();
  ASSERT_EQ(soldiers.TrainList.size(), 1u);
  EXPECT_NEAR(soldiers.TrainList[0].nLeftTime3, end, 1);
  EXPECT_EQ(soldiers.WaitTrainList.size(), 1u);
  EXPECT_TRUE(city().BarrackObj1->produce_obj->shown());
  hands::Pass(end - now());
  EXPECT_TRUE(Until([] { return Owned(1, 1) == 380; }));
}

TEST_F(ArmyOrders, UpgradesTakeTheSoldiersAtOnceAndGiveThemBack) {
  OpenBarracks();
  Choose("Soldiers");
  Tap("item00");
  hands::Pass(.3);
  Tap("upgrade_btn");
  hands::Pass(.3);
  hands::The("field", "Army/UpgradeSoldierWin").Get<TextField>()->SetText("");
  hands::Type("field", "9999", "Army/UpgradeSoldierWin");
  EXPECT_EQ(Text("field", "Army/UpgradeSoldierWin"), "320") << "no more than there are";
  Tap("upgrade_btn", "Army/UpgradeSoldierWin");
  Settle();
  EXPECT_EQ(engine::Find("Army/UpgradeSoldierWin"), nullptr);
  EXPECT_EQ(Text("soldier_name", "item00"), "Battle tank");
  EXPECT_EQ(Owned(1, 1), 0u);
  Tap("cancel_btn");
  Tap("Button1");
  Settle();
  EXPECT_EQ(Owned(1, 1), 320u);
  EXPECT_EQ(Owned(1, 2), 146u);
}

TEST_F(ArmyOrders, MachinesTakeItemsAndJoinTheArmy) {
  city().MechPlant->OpenBuildingInfoWin();
  Choose("Machines");
  Tap("item00");
  hands::Pass(.3);
  EXPECT_EQ(Text("now_label", "medal_row"), "260");
  hands::The("field").Get<TextField>()->SetText("");
  hands::Type("field", "2");
  const uint32_t iron = CommonData::player_online_info.Iron;
  Tap("train_btn");
  Settle();
  EXPECT_EQ(CommonData::player_online_info.Iron, iron - 2600);
  EXPECT_EQ(ItemsManager::instance().GetItem(8000).nNum2, 250u);
  EXPECT_EQ(Text("train_num_label", "training_grid"), "Batch of 2");
  EXPECT_TRUE(city().MechPlant->produce_obj->shown());
  hands::Pass(480);
  EXPECT_TRUE(Until([] { return Owned(4, 100) == 8; }));
  EXPECT_TRUE(MechManager::instance().TrainList.empty());
}

TEST_F(ArmyOrders, WhatThePlayerCanPayForIsTheMost) {
  OpenBarracks();
  Choose("Soldiers");
  Tap("item00");
  hands::Pass(.3);
  auto& order = *hands::The("troop_order").Get<TroopOrder>();
  auto& train = *hands::The("train_btn").Get<Button>();
  auto& player = CommonData::player_online_info;
  player.Iron = player.Oil = player.Silicon = player.Gold = 1000;
  const auto red = [](const char* row) {
    return hands::The(row).Child<Label>("now_label")->look.color == engine::NamedColor("red");
  };

  order.InitialData({.iron = 100, .oil = 200, .silicon = 300, .gold = 400}, train);
  order.num_chooser->Slid(1);
  EXPECT_EQ(Text("field"), "2");
  EXPECT_EQ(Text("need_label", "gold_row"), "800");
  EXPECT_TRUE(red("gold_row")) << "there is not enough for a third";
  EXPECT_FALSE(red("iron_row"));

  // Short of something: the price of one shows of what.
  player.Gold = 399;
  order.InitialData({.iron = 100, .oil = 200, .silicon = 300, .gold = 400}, train);
  EXPECT_FALSE(train.enabled());
  EXPECT_EQ(Text("field"), "1");
  EXPECT_TRUE(red("gold_row"));
  EXPECT_FALSE(red("silicon_row"));
}

}  // namespace
