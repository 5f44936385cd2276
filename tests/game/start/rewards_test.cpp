#include "server/world/rewards.h"

#include "army/soldier_manager.h"
#include "items/items_manager.h"
#include "player/player_record.h"
#include "support/playing.h"

namespace {

class OnNorthGate : public Playing {
 protected:
  OnNorthGate() : Playing(server::World::kNorthGate) { EnterGame(); }
};

TEST_F(OnNorthGate, ANewRulerHearsOfEveryGiftOnce) {
  EXPECT_EQ(CommonData::player_online_info.Level, 1u);
  server::Give(server.game(server::World::kNorthGate), {.goods = {.iron = 500},
                                                        .exp = 70,
                                                        .items = {{1002, 2}},
                                                        .equipment = {{201, 1}},
                                                        .troops = {{2, 1, 20}}});
  Settle();
  EXPECT_EQ(CommonData::player_online_info.Iron, 3500u);
  EXPECT_EQ(CommonData::player_online_info.Level, 2u);
  EXPECT_EQ(ItemsManager::instance().GetItem(1002).nNum2, 2u);
  EXPECT_EQ(ItemsManager::instance().GetEquipNum(201), 1u);
  EXPECT_EQ(SoldierManager::instance().GetMySoldierInfo(2, 1).nNum3, 20u);
}

}  // namespace
