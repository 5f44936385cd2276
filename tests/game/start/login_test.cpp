// What the client asks for when it comes, and what it forgets when it goes.
#include <gmock/gmock.h>

#include "army/mech_manager.h"
#include "city/building_manager.h"
#include "login/setting_win.h"
#include "player/player_info_manager.h"
#include "server/features/player.h"
#include "support/beliefs.h"
#include "support/playing.h"

namespace {

using testing::Contains;

class Login : public Playing {
 protected:
  // Other features' requests may lie between them.
  void ExpectInOrder(const std::vector<uint32_t>& numbers) {
    std::vector<uint32_t> asked;
    for (const uint32_t number : SentNumbers()) {
      if (std::ranges::count(numbers, number) && !std::ranges::count(asked, number))
        asked.push_back(number);
    }
    EXPECT_EQ(asked, numbers);
  }
};

TEST_F(Login, AsksInItsOrderTheFirstTimeAndAfterALostConnection) {
  EnterGame();
  ExpectInOrder({1006, 15001, 15004, 2003, 2004, 3003, 3004, 3100, 2006, 5001, 16001, 19001});
  sent.clear();
  LogInAgain();
  ExpectInOrder({1006, 2003, 2004, 5001, 16001, 3003, 3004, 3100, 2006, 15001, 15004});
  EXPECT_THAT(SentNumbers(), testing::Not(Contains(19001)));
}

TEST_F(Login, IsForgottenWithAllThatItBrought) {
  const Beliefs at_the_start = WhatTheClientBelieves();
  EnterGame();
  ASSERT_NE(WhatTheClientBelieves(), at_the_start);
  SettingWin::OpenHelpArena = true;
  ForgetLogin();
  EXPECT_TRUE(engine::Canvas().children().empty());
  EXPECT_EQ(WhatTheClientBelieves(), at_the_start);
  EXPECT_EQ(BuildingManager::CastleLevel, 0u);
  EXPECT_EQ(CommonData::player_online_info.AccountPass, "");
  EXPECT_FALSE(SettingWin::OpenHelpArena);
  EXPECT_FALSE(client.InSession());
}

TEST_F(Login, ANewLevelSendsTheArmysShadowAgain) {
  EnterGame();
  sent.clear();
  server::GrantExp(server.game(), 100'000);
  PlayerInfoManager::instance().GetPlayerSmpInfo();
  Settle();
  EXPECT_THAT(SentNumbers(), Contains(19001));
}

}  // namespace
