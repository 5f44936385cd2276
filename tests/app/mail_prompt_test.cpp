// A player who has something to lose is asked for an e-mail address, once per login.
#include <gtest/gtest.h>

#include "config/build_variant.h"
#include "engine/scene/world.h"
#include "login/selected_server.h"
#include "player/player_record.h"
#include "shell/scene/scene_manager.h"
#include "support/whole_game.h"

namespace {

TEST(MailPrompt, ComesWithDiamondsBoughtOrTheTenthLevel) {
  LoadWholeGame();
  constexpr const char* kPrompt = "Setting/RegisterAccountWin";
  struct Case {
    VERSION_TYPE version;
    uint32_t level, bought;
    uint8_t bound;
    bool asked, own_server = false;
  };
  const Case cases[] = {
      {GOOGLE_PLAY, 9, 0, 0, false},     {GOOGLE_PLAY, 10, 0, 0, true},
      {AMAZON_STORE, 1, 50, 0, true},    {GOOGLE_PLAY, 30, 50, 1, false},
      {VERSION_INNER, 30, 50, 0, false}, {GOOGLE_PLAY, 30, 50, 0, false, /*own_server=*/true},
  };
  for (const Case& c : cases) {
    CommonData::VERSION = c.version;
    CommonData::own_server = c.own_server;
    CommonData::player_online_info = {
        .AccountID = 1, .Level = c.level, .TotalDiamond = c.bought, .BindMail = c.bound};
    auto& scenes = engine::Canvas().Add("SceneManager").Add<SceneManager>();
    scenes.LoginOver();
    EXPECT_EQ(engine::Find(kPrompt) != nullptr, c.asked) << c.version << " " << c.level;
    if (Object* prompt = engine::Find(kPrompt)) prompt->Destroy();
    scenes.LoginOver();
    EXPECT_FALSE(engine::Find(kPrompt));
    ForgetLogin();
  }
  CommonData::VERSION = GOOGLE_PLAY;
  CommonData::own_server = false;
}

}  // namespace
