// Complete orders at the barracks and the machine plant, given in the player's windows.
#include "army/barrack_win.h"
#include "army/mech_manager.h"
#include "army/soldier_manager.h"
#include "army/troop_order.h"
#include "army/upgrade_win.h"
#include "config/count_text.h"
#include "items/items_manager.h"
#include "player/player_record.h"
#include "server/world/army.h"
#include "server/world/status.h"
#include "shell/windows/question.h"
#include "support/in_city.h"

namespace {

using hands::TextOf;

class ArmyOrders : public BeforeSmallCity {
 protected:
  ArmyOrders() {
    auto& buildings = server.game().Get<server::City>().buildings;
    buildings[4] = {BuildingSort::BARRACK, 6};
    buildings[9] = {BuildingSort::MECHPLANT, 5};
    EnterGame();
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
    Choose("Troops");
    Tap(row, "soldier_grid");
    hands::Pass(.3);
    hands::Type("field", count);
    Tap("train_btn");
    Settle();
  }
  static uint32_t Owned(uint32_t type, uint32_t level) {
    return SoldierManager::instance().GetMySoldierInfo(type, level).nNum3;
  }
};

TEST_F(ArmyOrders, SoldiersAreOrderedTrainedAndJoinTheArmy) {
  const uint32_t before = Owned(1, 2), iron = CommonData::player_online_info.Iron;
  const uint32_t force = SoldierManager::instance().max_force;
  OpenBarracks();
  Choose("Troops");
  hands::Drag(hands::Middle(hands::The("item03")), {0, 60});
  hands::Pass(1);
  Tap("item04");
  hands::Pass(.3);
  const engine::Vec knob = hands::Middle(hands::The("slider"));
  hands::Drag(knob, {-25, 0});
  const int slid = std::stoi(TextOf("field"));
  EXPECT_GT(slid, 0);
  for (const char* step : {"step_up", "step_up", "step_down"}) Tap(step);
  EXPECT_EQ(std::stoi(TextOf("field")), slid + 1);
  Tap("all_btn");
  Tap("step_up");
  EXPECT_EQ(hands::The("slider").Get<Slider>()->value(), 1);
  hands::The("field").Get<TextField>()->SetText("");
  hands::Type("field", "10");
  EXPECT_EQ(TextOf("need_label", "iron_row"), "920");
  EXPECT_EQ(TextOf("train_time_label"), "1m33s");
  Tap("train_btn");
  Settle();

  EXPECT_EQ(TextOf("soldier_name", "training_grid"), "Battle tank");
  EXPECT_EQ(TextOf("train_num_label"), "Batch of 10");
  EXPECT_EQ(CommonData::player_online_info.Iron, iron - 920);
  EXPECT_TRUE(city().BarrackObj1->produce_obj->shown());
  EXPECT_EQ(Owned(1, 2), before);

  hands::Pass(60);
  EXPECT_EQ(TextOf("train_time_label").substr(0, 1), "3") << "seconds";
  hands::Pass(32);
  ASSERT_TRUE(Until([&] { return Owned(1, 2) == before + 10; }));
  EXPECT_EQ(TextOf("pop_text"), "Ready for duty: Battle tank");
  EXPECT_TRUE(hands::The("training_grid").children().empty());
  EXPECT_FALSE(city().BarrackObj1->produce_obj->shown());
  Settle();
  EXPECT_GT(SoldierManager::instance().max_force, force);
}

TEST_F(ArmyOrders, TheBuildingPageShowsWhatAnOrderHasLeft) {
  OpenBarracks();
  Order("item00", "200");
  Choose("Building");
  EXPECT_EQ(TextOf("now_label", "iron_row"),
            PelmCmn::GetNumStr(CommonData::player_online_info.Iron));
}

TEST_F(ArmyOrders, FallenSoldiersAreNoLongerOfferedForUpgrades) {
  BarrackWin::AutoID = 4;
  OpenWindow<UpgradeSoldierWin>().InitialData(1, 1);
  const uint32_t owned = SoldierManager::instance().GetMySoldierInfo(1, 1).nNum3;
  Tap("all_btn", UpgradeSoldierWin::kPath);
  server::TakeTroops(server.game(), 1, 1, owned - 3);
  server::PushArmy(server.game());
  Settle();
  EXPECT_EQ(TextOf("have_num"), "On hand 3");
  EXPECT_EQ(TextOf("field", UpgradeSoldierWin::kPath), "3");
}

TEST_F(ArmyOrders, TheNextOrderFollowsOneThatIsCancelled) {
  OpenBarracks();
  Order("item00", "60");
  Order("item01", "50");
  EXPECT_EQ(TextOf("train_time_label", "item01"), "Waiting");

  Tap("cancel_btn", "item00");
  Tap("Button1");
  Settle();
  EXPECT_EQ(hands::The("training_grid").children().size(), 1u);
  EXPECT_EQ(TextOf("soldier_name", "item00"), "Field gun");
  EXPECT_NE(TextOf("train_time_label", "item00"), "Waiting");
  hands::Pass(200);
  EXPECT_TRUE(Until([] { return Owned(2, 1) == 310; }));
  EXPECT_EQ(Owned(1, 1), 320u);
}

TEST_F(ArmyOrders, TheQuestionWhetherToCancelClosesWhenTheyBeginOrEnd) {
  OpenBarracks();
  Order("item00", "10");
  Order("item01", "50");
  const auto asks = [] { return engine::Find(PopConfirmWin::kPath) != nullptr; };
  for (const char* row : {"item01", "item00"}) {  // an order that waits, then the running one
    Tap("cancel_btn", row);
    EXPECT_TRUE(asks()) << row;
    hands::Pass(row == std::string("item01") ? 60 : 300);
    Settle();
    EXPECT_FALSE(asks()) << row;
  }
  EXPECT_EQ(Owned(1, 1), 330u);
  EXPECT_EQ(Owned(2, 1), 310u);
}

TEST_F(ArmyOrders, TrainingGoesOnWhileTheGameIsClosed) {
  OpenBarracks();
  Order("item00", "60");
  Order("item00", "20");
  const int64_t end = SoldierManager::instance().TrainList.at(0).end;
  ComeBackAfter(100);
  const auto& soldiers = SoldierManager::instance();
  ASSERT_EQ(soldiers.TrainList.size(), 1u);
  EXPECT_NEAR(soldiers.TrainList[0].end, end, 1);
  EXPECT_EQ(soldiers.WaitTrainList.size(), 1u);
  EXPECT_TRUE(city().BarrackObj1->produce_obj->shown());
  hands::Pass(end - now());
  EXPECT_TRUE(Until([] { return Owned(1, 1) == 380; }));
}

TEST_F(ArmyOrders, UpgradesTakeTheSoldiersAtOnceAndReturnThemWhenCancelled) {
  const uint32_t& force = SoldierManager::instance().max_force;
  const uint32_t before = force;
  OpenBarracks();
  Choose("Troops");
  Tap("item00");
  hands::Pass(.3);
  Tap("upgrade_btn");
  hands::Pass(.3);
  hands::The("field", "Army/UpgradeSoldierWin").Get<TextField>()->SetText("");
  hands::Type("field", "9999", "Army/UpgradeSoldierWin");
  EXPECT_EQ(TextOf("field", "Army/UpgradeSoldierWin"), "320") << "no more than there are";
  Tap("upgrade_btn", "Army/UpgradeSoldierWin");
  Settle();
  EXPECT_EQ(engine::Find("Army/UpgradeSoldierWin"), nullptr);
  EXPECT_EQ(TextOf("soldier_name", "item00"), "Battle tank");
  EXPECT_EQ(Owned(1, 1), 0u);
  EXPECT_LT(force, before);
  Tap("cancel_btn");
  Tap("Button1");
  Settle();
  EXPECT_EQ(force, before);
  EXPECT_EQ(Owned(1, 1), 320u);
  EXPECT_EQ(Owned(1, 2), 146u);
}

TEST_F(ArmyOrders, MachinesTakeItemsAndJoinTheArmy) {
  city().MechPlant->OpenBuildingInfoWin();
  Choose("Machines");
  Tap("item00");
  hands::Pass(.3);
  EXPECT_EQ(TextOf("now_label", "medal_row"), "260");
  hands::The("field").Get<TextField>()->SetText("");
  hands::Type("field", "2");
  const uint32_t iron = CommonData::player_online_info.Iron;
  Tap("train_btn");
  Settle();
  EXPECT_EQ(CommonData::player_online_info.Iron, iron - 2600);
  EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::MEDAL).nNum2, 258u);
  EXPECT_EQ(TextOf("train_num_label", "training_grid"), "Batch of 2");
  EXPECT_TRUE(city().MechPlant->produce_obj->shown());
  Tap("speed_up_btn", "training_grid");
  Tap("instant_btn", "AccelerateWin/AccelerateWin");
  EXPECT_TRUE(Until([] { return Owned(4, 100) == 8; }));
  EXPECT_TRUE(MechManager::instance().TrainList.empty());
}

TEST_F(ArmyOrders, TheSliderEndsAtWhatThePlayerCanPayFor) {
  Pretend();
  OpenBarracks();
  Choose("Troops");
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
  EXPECT_EQ(TextOf("field"), "2");
  EXPECT_EQ(TextOf("need_label", "gold_row"), "800");
  EXPECT_TRUE(red("gold_row")) << "there is not enough for a third";
  EXPECT_FALSE(red("iron_row"));

  // If even one is too dear, its price shows what is lacking.
  player.Gold = 399;
  order.InitialData({.iron = 100, .oil = 200, .silicon = 300, .gold = 400}, train);
  EXPECT_FALSE(train.enabled());
  EXPECT_EQ(TextOf("field"), "1");
  EXPECT_TRUE(red("gold_row"));
  EXPECT_FALSE(red("silicon_row"));
}

TEST_F(ArmyOrders, TheListSaysWhatIsLockedAndWhatIsUnderWay) {
  hands::The("farm_scene").Hide();
  Tap("more_dock");
  Tap("train_dock");
  Settle();
  EXPECT_EQ(hands::The("soldier_grid").children().size(), 20u) << "machines have their own plant";
  Object& locked = hands::The("item12");
  EXPECT_EQ(locked.Child<Label>("unlock_label")->text(), "Needs barracks Lv.7");
  locked.Call("OpenTrainSoldierWin");
  EXPECT_FALSE(engine::Find("train_soldier_panel"));
  EXPECT_TRUE(engine::Find("idle_obj"));

  Order("item01", "5");
  Choose("Troops");
  EXPECT_EQ(TextOf("soldier_name", "running_item"), "Field gun");
  EXPECT_FALSE(engine::Find("idle_obj"));

  // The order ends while the player is choosing the next soldiers.
  Tap("item01");
  hands::Pass(.3);
  hands::Type("field", "7");
  hands::Pass(20);
  Settle();
  EXPECT_EQ(TextOf("have_soldier_label"), "On hand 265");
  EXPECT_EQ(TextOf("field"), "7");
}

TEST_F(ArmyOrders, EachBarracksHasItsOwnOrders) {
  server.game().Get<server::City>().buildings[5] = {BuildingSort::BARRACK, 1};
  EnterGame();
  OpenBarracks();
  Order("item00", "60");
  PelmCmn::SendMessage("Army/BarrackWin", "DismissPanel");

  city().BarrackObj2->OpenBuildingInfoWin();
  Choose("Troops");
  EXPECT_EQ(TextOf("unlock_label", "item02"), "Needs barracks Lv.2");
  Order("item01", "10");
  EXPECT_EQ(hands::The("training_grid").children().size(), 1u);
  EXPECT_EQ(TextOf("soldier_name", "item00"), "Field gun");
  EXPECT_EQ(SoldierManager::instance().GetTrainUnitByBarrack(5).nTotalTime4, 48u)
      << "at the pace of a level 1 barracks";
  EXPECT_TRUE(city().BarrackObj2->produce_obj->shown());
}

TEST_F(ArmyOrders, SoldiersWhoCameWhileTheLineWasDownCountInThePower) {
  const uint32_t force = SoldierManager::instance().max_force;
  SoldierManager::instance().TrainSoldier(1, 4, 2, 10);
  Settle();
  GoOffline();
  Skip(600);
  LogInAgain();
  EXPECT_GT(SoldierManager::instance().max_force, force);
}

TEST_F(ArmyOrders, TheOtherBarracksLocksNothingAndSetsNoPace) {
  // The time that the window promises must allow for faster training.
  server::GiveStatus(server.game(), STATUS_DETAIL_TYPE::TRAIN_ACC, 3600);
  OpenBarracks();
  LogInAgain();  // lists the second barracks, which isn't built, last
  Choose("Troops");
  PelmCmn::SendMessage("Army/BarrackWin", "RefreshData");
  Tap("item01", "soldier_grid");
  ASSERT_TRUE(engine::Find("train_soldier_panel")) << "it is locked";
  hands::Type("field", "10");
  const std::string promised = TextOf("train_time_label", "troop_order");
  EXPECT_TRUE(hands::The("upgrade_btn").Get<Button>()->enabled());
  Tap("train_btn");
  const uint32_t taken = SoldierManager::instance().GetTrainUnitByBarrack(4).nTotalTime4;
  EXPECT_NEAR(std::stoi(promised), taken, 1);
}

TEST_F(ArmyOrders, DetailsSayWhichTroopsATroopBeats) {
  OpenBarracks();
  Choose("Troops");
  Tap("item00");
  hands::Pass(.3);
  Tap("details_btn");
  const std::string details = "March/ArmyDetailInfoWin";
  EXPECT_EQ(TextOf("strong_label", details), "Strong against Guns");
  EXPECT_EQ(TextOf("weak_label", details), "Weak against Rockets");
  EXPECT_EQ(TextOf("def_label", details), "60[00FF00]+2.4") << "with the guild's 4 %";
}

TEST_F(ArmyOrders, DiamondsBuySoldiersAtOnce) {
  const uint32_t diamonds = CommonData::player_online_info.Diamond;
  OpenBarracks();
  Choose("Troops");
  Tap("item01");
  hands::Pass(.3);
  Tap("instant_btn");
  EXPECT_EQ(TextOf("pop_text"), "Enter how many you want.");
  Tap("Button");
  hands::Pass(.5);

  hands::Type("field", "30");
  EXPECT_EQ(TextOf("instant_diamond_label"), "4") << "3.3, rounded up";
  Tap("instant_btn");
  Tap("Button1");
  Settle();
  EXPECT_EQ(TextOf("have_soldier_label"), "On hand 290");
  EXPECT_EQ(CommonData::player_online_info.Diamond, diamonds - 4);

  hands::Pass(2);
  Tap("upgrade_btn");
  hands::Pass(.3);
  hands::Type("field", "100", "Army/UpgradeSoldierWin");
  Tap("instant_btn", "Army/UpgradeSoldierWin");
  Settle();
  EXPECT_FALSE(engine::Find("Army/UpgradeSoldierWin"));
  EXPECT_EQ(TextOf("have_soldier_label"), "On hand 190");
  EXPECT_EQ(Owned(2, 2), 190u);
}

TEST_F(ArmyOrders, AnInstantUpgradeThatIsTooDearLeadsToTheStore) {
  server.game().Get<server::Player>().owned.diamonds = 0;
  EnterGame();
  OpenBarracks();
  OpenWindow<UpgradeSoldierWin>().InitialData(2, 1);
  hands::Type("field", "100", "Army/UpgradeSoldierWin");
  sent.clear();
  Tap("instant_btn", "Army/UpgradeSoldierWin");
  EXPECT_EQ(SentNumbers(), std::vector<uint32_t>{GAMECMD_DIRECT_UPGRADE_ARMY});
  EXPECT_EQ(TextOf("pop_text"), "Not enough diamonds.");
  EXPECT_TRUE(engine::Find("Army/UpgradeSoldierWin"));
  EXPECT_EQ(Owned(2, 1), 260u);
}

TEST_F(ArmyOrders, TheWoundedAreHealedForGoldOrDiamonds) {
  const auto before = CommonData::player_online_info;
  EXPECT_TRUE(engine::Find("march_warn_icon"));
  SoldierManager::instance().OpenArmyWin();
  Settle();
  Tap("treat_tab");
  EXPECT_EQ(TextOf("soldier_name", "item00"), "Long gun");
  EXPECT_EQ(TextOf("gold_treat_label"), "352") << "all of them: 12 at 10, 58 at 4";
  EXPECT_EQ(TextOf("diamond_treat_label"), "5") << "1.2 and 2.9, each rounded up";

  hands::The("item00").Below<CountChooser>()->Slid(0);
  hands::The("item01").Below<CountChooser>()->Slid(.5f);
  EXPECT_EQ(TextOf("gold_treat_label"), "116");
  Tap("gold_btn");
  Settle();
  EXPECT_EQ(CommonData::player_online_info.Gold, before.Gold - 116);
  EXPECT_EQ(TextOf("hurt_num", "item00"), "12");
  EXPECT_EQ(TextOf("hurt_num", "item01"), "29");

  hands::Pass(2);
  Tap("diamond_btn");
  Settle();
  EXPECT_EQ(CommonData::player_online_info.Diamond, before.Diamond - 4);
  EXPECT_EQ(Owned(1, 1), 378u);
  EXPECT_EQ(Owned(2, 2), 102u);
  EXPECT_TRUE(engine::Find("no_wounded_obj"));
  EXPECT_FALSE(engine::Find("march_warn_icon"));
}

TEST_F(ArmyOrders, AFullWaitingListIsReportedAndCostsNothing) {
  auto& soldiers = SoldierManager::instance();
  for (int order = 0; order < 5; ++order) soldiers.TrainSoldier(1, 4, 1, 100);
  ASSERT_TRUE(Until([&] { return soldiers.WaitTrainList.size() == 4; }));
  Settle();
  const uint32_t iron = CommonData::player_online_info.Iron;
  soldiers.TrainSoldier(1, 4, 1, 100);
  Settle();
  EXPECT_TRUE(engine::Find("PopWindow/LackVipWin"));
  EXPECT_EQ(soldiers.WaitTrainList.size(), 4u);
  EXPECT_EQ(CommonData::player_online_info.Iron, iron);
}

TEST_F(ArmyOrders, ThePlantTakesMoreWithAHigherVipLevel) {
  auto& plant = MechManager::instance();
  for (int order = 0; order < 6; ++order) plant.TrainMech(4, 100, 1);
  Settle();
  EXPECT_EQ(plant.TrainList.size(), 5u) << "VIP 6";
  EXPECT_TRUE(engine::Find("PopWindow/LackVipWin")) << "which says so";
}

// A store holds more than it has room for once its owner opens the packs that he has saved.
TEST_F(ArmyOrders, AFullStoreBuysAsManyAsTheSliderOffers) {
  server.game().Get<server::Player>().owned = {50'000'000, 30'000'000, 20'000'000, 10'000'000, 0};
  EnterGame();
  OpenBarracks();
  Choose("Troops");
  Tap("item00");
  hands::Pass(.3);
  Tap("all_btn");
  Tap("train_btn");
  Settle();
  EXPECT_EQ(TextOf("train_num_label", "training_grid"), "Batch of 1250000");
}

TEST_F(ArmyOrders, WhatIsTakenOffTheWaitingListComesBackWhole) {
  auto& soldiers = SoldierManager::instance();
  const server::Goods& owned = server.game().Get<server::Player>().owned;
  soldiers.TrainSoldier(1, 4, 1, 100);
  Settle();
  const server::Goods before = owned;
  soldiers.TrainSoldier(2, 4, 2, 30);
  soldiers.UpgradeSoldier(1, 4, 1, 2, 50);
  Settle();
  EXPECT_LT(owned.iron, before.iron);
  const std::vector<ArmyWaitUnit> waiting = soldiers.WaitTrainList;
  ASSERT_EQ(waiting.size(), 2u);
  for (const auto& order : waiting) soldiers.CancelWaitTrainSoldier(order.nAutoID6, order.nID1);
  Settle();
  EXPECT_TRUE(soldiers.WaitTrainList.empty());
  EXPECT_TRUE(owned == before);
  EXPECT_EQ(CommonData::player_online_info.Iron, before.iron);
  Skip(24 * 3600);
  EXPECT_EQ(Owned(1, 1), 420u);
  EXPECT_EQ(Owned(2, 2), 90u);
}

TEST_F(ArmyOrders, AnUpgradeRaisesMachinesFiveLevels) {
  const uint32_t& force = SoldierManager::instance().total_force;
  const uint32_t before = force;
  city().MechPlant->OpenBuildingInfoWin();
  Choose("Machines");
  Tap("item00");
  hands::Pass(.3);
  Tap("upgrade_btn");
  hands::Pass(.3);
  hands::Type("field", "50", "Mech/UpgradeMechWin");
  Tap("upgrade_btn", "Mech/UpgradeMechWin");
  Settle();
  EXPECT_EQ(TextOf("train_num_label", "training_grid"), "Batch of 6");
  EXPECT_EQ(Owned(4, 100), 0u);
  EXPECT_LT(force, before);
  EXPECT_EQ(ItemsManager::instance().GetItem(ItemExcelID::MEDAL).nNum2, 248u);
  hands::Pass(MechManager::instance().TrainList.at(0).nTotalTime6);
  EXPECT_TRUE(Until([] { return Owned(4, 105) == 6; }));
  EXPECT_TRUE(engine::Find("no_orders_obj"));
}

}  // namespace
