// What single messages of the server change in the army.
#include <gmock/gmock.h>

#include "army/mech_manager.h"
#include "army/soldier_manager.h"
#include "config/combat_rules.h"
#include "player/player_record.h"
#include "support/in_city.h"

namespace {

using CommonData::player_online_info;
using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;
using testing::Pair;

class ArmyReplies : public InCity {
 protected:
  ArmyReplies() {
    Own({});
    engine::SetWallClock([] { return 1'000'000; });
    player_online_info.Diamond = 50;
    player_online_info.Gold = 100;
  }

  void Own(std::vector<ArmyUnit> stacks) {
    Hear(GAMECMD_GET_ARMY, STC_GAMECMD_GET_ARMY_T{0, static_cast<int32_t>(stacks.size()), 0},
         stacks);
  }
  uint32_t Num(uint32_t type, uint32_t level) { return army.GetMySoldierInfo(type, level).nNum3; }

  SoldierManager& army = SoldierManager::instance();
};

TEST_F(ArmyReplies, DamagedListsLeaveWhatThePlayerHad) {
  Own({{1, 1, 30}, {2, 3, 5}});
  const std::vector<ArmyUnit> row{{1, 1, 99}};
  const std::vector<uint8_t> surplus_byte{0};
  for (const auto& [owned, hurt] : {std::pair(2, 0), {-1, 2}, {0, 0}, {0x55555556, 0x55555556}}) {
    const STC_GAMECMD_GET_ARMY_T head{0, owned, hurt};
    EXPECT_THROW(Hear(GAMECMD_GET_ARMY, head, row), std::runtime_error) << owned;
  }
  const STC_GAMECMD_GET_ARMY_T head{0, 1, 0};
  EXPECT_THROW(Hear(GAMECMD_GET_ARMY, head, row, surplus_byte), std::runtime_error);
  Hear(GAMECMD_GET_ARMY, STC_GAMECMD_GET_ARMY_T{-1, 0, 0});
  EXPECT_EQ(Num(1, 1), 30u);
  EXPECT_EQ(Num(2, 3), 5u);

  const STC_GAMECMD_GET_TRAIN_ARMY_TE_T queues{0, 1, 1};
  const std::vector<ArmyTrainingUnit> running{{7}}, other{{9}};
  const std::vector<ArmyWaitUnit> waiting{{8}};
  Hear(GAMECMD_GET_TRAIN_ARMY_TE, queues, running, waiting);
  EXPECT_THROW(Hear(GAMECMD_GET_TRAIN_ARMY_TE, queues, other), std::runtime_error);
  EXPECT_THROW(Hear(GAMECMD_GET_TRAIN_ARMY_TE, queues, other, waiting, surplus_byte),
               std::runtime_error);
  EXPECT_THAT(army.TrainList, ElementsAre(Field(&ArmyTrainingUnit::nEventID1, 7)));
  EXPECT_THAT(army.WaitTrainList, ElementsAre(Field(&ArmyWaitUnit::nID1, 8)));
}

TEST_F(ArmyReplies, OrdersRunOrWait) {
  STC_GAMECMD_CONSCRIPT_ARMY_T order{.nExcelID2 = 1,
                                     .nLevel3 = 2,
                                     .nNum4 = 24,
                                     .nEventID5 = 70,
                                     .nQueueID6 = 1,
                                     .nUseTime7 = 600,
                                     .nGold11 = 150,
                                     .nAutoID12 = 5};
  Hear(GAMECMD_CONSCRIPT_ARMY, order);
  Hear(GAMECMD_CONSCRIPT_ARMY, order);  // sent twice, it is still one order
  EXPECT_EQ(player_online_info.Gold, 0u) << "never below zero";
  order.nEventID5 = 0;
  order.nQueueID6 = 3;
  Hear(GAMECMD_CONSCRIPT_ARMY, order);
  order.nRst1 = STC_GAMECMD_CONSCRIPT_ARMY_T::RST_RES;
  order.nQueueID6 = 4;
  Hear(GAMECMD_CONSCRIPT_ARMY, order);
  ASSERT_THAT(army.TrainList, ElementsAre(Field(&Running<ArmyTrainingUnit>::end, 1'000'600)));
  EXPECT_THAT(army.WaitTrainList, ElementsAre(Field(&ArmyWaitUnit::nID1, 3)));
  EXPECT_EQ(army.GetTrainUnitByBarrack(5).nEventID1, 70u);
  EXPECT_EQ(army.GetTrainUnitByBarrack(4).nEventID1, 0u);

  army.AccTrainRst(70, 500);
  EXPECT_EQ(army.TrainList[0].end, 1'000'100);

  STC_GAMECMD_TRAIN_ARMY_TE_T done{.nEventID1 = 70,
                                   .nExcelID2 = 1,
                                   .nLevel3 = 2,
                                   .nNum4 = 24,
                                   .nNewQueueID5 = 3,
                                   .nNewNum9 = 24,
                                   .nNewEventID10 = 0};
  Hear(GAMECMD_TRAIN_ARMY_TE, done);
  EXPECT_THAT(army.TrainList, IsEmpty());
  EXPECT_EQ(army.WaitTrainList.size(), 1u) << "no event, no start";
  done.nNewEventID10 = 71;
  done.nNewTime11 = 60;
  Hear(GAMECMD_TRAIN_ARMY_TE, done);  // soldiers join even from an unknown order
  EXPECT_EQ(Num(1, 2), 48u);
  EXPECT_THAT(army.TrainList, ElementsAre(Field(&Running<ArmyTrainingUnit>::end, 1'000'060)));
  EXPECT_THAT(army.WaitTrainList, IsEmpty());
}

TEST_F(ArmyReplies, OnlyCancelledUpgradesGiveSoldiersBack) {
  using Cancelled = STC_GAMECMD_CANCEL_TE_TRAIN_ARMY_T;
  Cancelled reply{.nType3 = Cancelled::tarin_army, .nExcelID4 = 2, .nLevel5 = 3, .nNum6 = 20};
  Hear(GAMECMD_CANCEL_TE_TRAIN_ARMY, reply);
  EXPECT_EQ(Num(2, 3), 0u);
  reply.nType3 = Cancelled::upgrade_army;
  Hear(GAMECMD_CANCEL_TE_TRAIN_ARMY, reply);
  EXPECT_EQ(Num(2, 3), 20u);
  reply.nRst1 = Cancelled::RST_NO_EVENT;
  Hear(GAMECMD_CANCEL_TE_TRAIN_ARMY, reply);
  EXPECT_EQ(Num(2, 3), 20u);
}

TEST_F(ArmyReplies, TheHealedJoinTheOthers) {
  Hear(GAMECMD_GET_ARMY, STC_GAMECMD_GET_ARMY_T{0, 0, 1}, std::vector<ArmyUnit>{},
       std::vector<HurtArmyUnit>{{1, 1, 30}});
  STC_GAMECMD_HEAL_ARMY_T reply{
      .nExcelID2 = 1, .nLevel3 = 1, .nNum4 = 10, .nDiamond5 = 3, .nGold6 = 40};
  Hear(GAMECMD_HEAL_ARMY, reply);
  EXPECT_EQ(Num(1, 1), 10u);
  EXPECT_THAT(army.HurtSoldierMap, ElementsAre(Pair("1_1", Field(&HurtArmyUnit::nNum3, 20))));
  reply.nNum4 = 20;
  Hear(GAMECMD_HEAL_ARMY, reply);
  EXPECT_THAT(army.HurtSoldierMap, IsEmpty());
  Hear(GAMECMD_HEAL_ARMY, reply);  // free, as no wounded are known to be left
  EXPECT_EQ(Num(1, 1), 50u);
  EXPECT_EQ(player_online_info.Diamond, 44u);
  EXPECT_EQ(player_online_info.Gold, 20u);
}

TEST_F(ArmyReplies, MachinesBeingUpgradedLeaveTheStockAtOnce) {
  Own({{4, 100, 6}});
  auto& plant = MechManager::instance();
  Hear(GAMECMD_GET_HATCH_ARMY_QUEUE, STC_GAMECMD_GET_HATCH_ARMY_QUEUE_T{0, 1},
       std::vector<TEHatchArmyUnit>{{.nEventID1 = 9,
                                     .nExcelID2 = 4,
                                     .nLevel3 = 100,
                                     .nNum4 = 1,
                                     .nLeftTime5 = 30,
                                     .nTotalTime6 = 60}});
  Hear(GAMECMD_HATCH_ARMY_UPGRADE, STC_GAMECMD_HATCH_ARMY_UPGRADE_T{.nExcelID2 = 4,
                                                                    .nToLevel3 = 105,
                                                                    .nFromLevel4 = 100,
                                                                    .nNum5 = 2,
                                                                    .nEventID6 = 10,
                                                                    .nTime7 = 50});
  EXPECT_EQ(Num(4, 100), 4u);
  EXPECT_THAT(plant.TrainList, ElementsAre(Field(&Running<TEHatchArmyUnit>::end, 1'000'030),
                                           Field(&Running<TEHatchArmyUnit>::end, 1'000'050)));
  EXPECT_THROW(Hear(GAMECMD_GET_HATCH_ARMY_QUEUE, STC_GAMECMD_GET_HATCH_ARMY_QUEUE_T{0, 1 << 30}),
               std::runtime_error);
  EXPECT_EQ(plant.TrainList.size(), 2u);
  Hear(GAMECMD_TE_HATCH_ARMY,
       STC_GAMECMD_TE_HATCH_ARMY_T{.nEventID1 = 10, .nExcelID2 = 4, .nLevel3 = 105, .nNum4 = 2});
  Hear(GAMECMD_CANCEL_TE_HATCH_ARMY,
       STC_GAMECMD_CANCEL_TE_HATCH_ARMY_T{
           .nEventID2 = 9, .nType3 = 1, .nExcelID4 = 4, .nFromLevel5 = 100, .nNum6 = 1});
  EXPECT_EQ(Num(4, 105), 2u);
  EXPECT_EQ(Num(4, 100), 4u);
  EXPECT_THAT(plant.TrainList, IsEmpty());
}

TEST_F(ArmyReplies, ThePlantCopesWithOddReplies) {
  onlooker.Allow("soldier0_0");
  const auto& orders = MechManager::instance().TrainList;
  const std::vector<TEHatchArmyUnit> two{{.nEventID1 = 1}, {.nEventID1 = 2}};
  Hear(GAMECMD_GET_HATCH_ARMY_QUEUE, STC_GAMECMD_GET_HATCH_ARMY_QUEUE_T{0, 2}, two);
  const STC_GAMECMD_GET_HATCH_ARMY_QUEUE_T too_many{0, 3}, one{0, 1};
  EXPECT_THROW(Hear(GAMECMD_GET_HATCH_ARMY_QUEUE, too_many, two), std::runtime_error);
  Hear(GAMECMD_HATCH_ARMY, STC_GAMECMD_HATCH_ARMY_T{.nEventID5 = 0});
  EXPECT_EQ(orders.size(), 2u);
  Hear(GAMECMD_GET_HATCH_ARMY_QUEUE, one, two);
  EXPECT_EQ(orders.size(), 1u) << "some servers send more after the rows";
  Hear(GAMECMD_GET_HATCH_ARMY_QUEUE, STC_GAMECMD_GET_HATCH_ARMY_QUEUE_T{0, 2}, two);
  Hear(GAMECMD_HATCH_ARMY, STC_GAMECMD_HATCH_ARMY_T{.nEventID5 = 3, .nCostItemUnitNum7 = -1});
  EXPECT_EQ(orders.size(), 3u) << "it took no items";
  Hear(GAMECMD_HATCH_ARMY, STC_GAMECMD_HATCH_ARMY_T{.nRst1 = -2, .nCostItemUnitNum7 = 9});
  EXPECT_TRUE(engine::Find("PopWindow/LackVipWin")) << "a refusal needs no items after it";
}

// The local server writes with the client's own records, and so would repeat their mistakes. These
// are the 32-bit words as real servers send them; the id of an event takes two.
TEST_F(ArmyReplies, TheNextOrderIsReadFromItsPlaceOnTheWire) {
  const auto running = [&] {
    const ArmyTrainingUnit order = army.GetTrainUnitByBarrack(5);
    return std::vector<uint64_t>{order.nEventID1, order.nTotalTime4, order.nExcelID5, order.nLevel6,
                                 order.nNum7};
  };
  using Words = std::vector<uint32_t>;
  constexpr uint64_t kHigh = uint64_t{1} << 32;
  Hear(
      GAMECMD_GET_TRAIN_ARMY_TE, int32_t{0},
      Words{
          1,  2, /* runs */ 70, 1, 1, 30, 60, 4, 2, 10, 5, /* wait */ 7, 1, 2, 3, 20, 5, 8, 1, 3, 4,
          40, 5});
  EXPECT_THAT(running(), ElementsAre(kHigh + 70, 60, 4, 2, 10));

  Hear(GAMECMD_TRAIN_ARMY_TE, uint32_t{70},
       Words{1, 4, 2, 10, /* next */ 7, 1, 2, 3, 20, 71, 1, 90, 5});
  EXPECT_THAT(running(), ElementsAre(kHigh + 71, 90, 2, 3, 20));
  EXPECT_EQ(Num(4, 2), 10u);

  Hear(GAMECMD_CANCEL_TE_TRAIN_ARMY, int32_t{0},
       Words{71, 1, 2, 2, 1, 20, /* next */ 72, 1, 8, 1, 120, 3, 4, 40, 5});
  EXPECT_THAT(running(), ElementsAre(kHigh + 72, 120, 3, 4, 40));
  EXPECT_EQ(Num(2, 1), 20u);
  EXPECT_THAT(army.WaitTrainList, IsEmpty());
}

// ---- formations

TEST_F(ArmyReplies, TheStrongestAreSentFirst) {
  const uint32_t room = PelmCmn::GetTotalCom();
  ASSERT_GT(room, 1u);
  Own({{1, 1, 2 * room + 5}, {3, 2, 0}, {1, 5, 1}});
  const auto places = [](const Formation& formation) {
    std::vector<std::string> all;
    for (const ArmyDeploy& row : SoldierManager::ArmyUnitToDeploy(formation)) {
      all.push_back(std::to_string(row.nRow1) + std::to_string(row.nCol2) + ": " +
                    std::to_string(row.nNum5) + " of level " + std::to_string(row.nLevel4));
    }
    return all;
  };
  const std::string full = std::to_string(room) + " of level 1";
  EXPECT_THAT(places(army.MaxForce()),
              ElementsAre("00: " + full, "01: " + full, "02: 1 of level 5", "10: 5 of level 1"));
  EXPECT_EQ(army.GetSoldierNum(), static_cast<int32_t>(2 * room + 6)) << "nobody has left";

  Hear(GAMECMD_GET_WALL, STC_GAMECMD_GET_WALL_T{.nNum4 = 2},
       std::vector<ArmyDeploy>{{1, 1, 1, 5, 2}, {1, 2, 1, 5, 1}});
  EXPECT_THAT(places(army.MaxForceForDefense()), testing::Contains("02: 4 of level 5"));
  EXPECT_EQ(army.GetMyDefenseSoldierInfo(1, 5).nNum3, 3u);

  EXPECT_THAT(places(army.MaxForceBTDefense({{0, 0, 1, 5, 6}})),
              testing::Contains("02: 7 of level 5"));

  std::vector<ArmyUnit> stacks{{1, 3, 1}, {4, 2, 1}, {2, 3, 1}};
  std::ranges::sort(stacks, SoldierCompare);
  EXPECT_THAT(stacks, ElementsAre(Field(&ArmyUnit::nExcelID1, 2), Field(&ArmyUnit::nExcelID1, 1),
                                  Field(&ArmyUnit::nExcelID1, 4)));
}

TEST_F(ArmyReplies, FiguresInTheCityFollowTheArmy) {
  Own({{1, 2, 30}, {2, 7, 5}, {4, 105, 1}});
  const auto stand = [](const engine::Field<Object>& root) {
    std::vector<std::string> names;
    for (const auto& figure : root->children()) {
      if (figure->shown()) names.push_back(figure->name());
    }
    return names;
  };
  EXPECT_THAT(stand(army.troop_root), ElementsAre("Troop1_2", "Troop4_105"));
  army.SubSoldier({{0, 0, 1, 2, 50}, {0, 1, 3, 3, 1}});
  EXPECT_THAT(stand(army.troop_root), ElementsAre("Troop4_105"));
  EXPECT_EQ(Num(1, 2), 0u);

  const std::vector<ArmyDeploy> guard{{1, 1, 4, 110, 3}};
  for (int time = 0; time < 2; ++time) {
    Hear(GAMECMD_GET_WALL, STC_GAMECMD_GET_WALL_T{.nNum4 = 1}, guard);
  }
  EXPECT_THAT(stand(army.defense_troop_root), ElementsAre("Troop2_2"));
  const auto figure = army.defense_troop_root->Child<Object>("Troop2_2");
  EXPECT_EQ(figure->Child<Object>("figure")->position().y, 16);
  EXPECT_EQ(figure->Child<Label>("num_label")->text(), "3");
}

}  // namespace
