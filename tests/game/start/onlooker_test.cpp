// The fixture's own checks: each of them must be able to fail.
#include <gtest/gtest-spi.h>

#include "player/player_info_manager.h"
#include "protocol/player.h"
#include "shell/windows/loading_manager.h"
#include "shell/windows/notices.h"
#include "support/playing.h"

namespace {

TEST_F(Playing, FailsForWhatIsAFaultOnAnyScreen) {
  onlooker.takes_pictures = false;
  EnterGame();
  auto& bar = PlayerInfoManager::instance();
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"doesn't know UploadArmyShadow",
       [] { PelmCmn::SendMessage("SoldierManager", "UploadArmyShadow"); }},
      {"message dropped",
       [this] {
         server.game().Push(GAMECMD_GET_CHAR_ATB, uint8_t{0});
         PlayerInfoManager::instance().GetPlayerSmpInfo();
       }},
      {"local server",
       [] { Send(CTS_GAMECMD_GET_CHAR_ATB_T{.nGameCmd2 = GAMECMD_GET_PLAYER_CARD}); }},
      {"no picture", [&] { bar.char_icon->SetArt("nobody"); }},
      {"Lv {0}", [&] { bar.level_label->SetText("Lv {0}"); }},
      {"unknown err", [&] { bar.level_label->SetText("unknown err"); }},
      {"leaves its frame",
       [] {
         PelmCmn::ShowWarnWindow("Out");
         Object& text = hands::The("Button").parent()->Add();
         text.place.width = 400;
         text.Add<Label>().SetText(std::string(40, 'W'));
       }},
      {"can be tapped, but not seen",
       [this] {
         PelmCmn::ShowWarnWindow("Where is it?");
         Settle();
         engine::Find(PopWarnWin::kPath)->SetAlpha(0);
       }},
      {"waits for something", [] { net_hooks.AddLoadingCmd(4711, false); }},
  };
  for (const auto& [fault, commit] : cases) {
    SCOPED_TRACE(fault);
    EXPECT_NONFATAL_FAILURE((commit(), Settle()), fault);
  }
  LoadingManager::instance().HideLoading();
}

TEST_F(Playing, FailsWhenTheClientBelievesSomethingWrong) {
  EnterGame();
  PlayerInfoManager::instance().AddDiamonds(1);
  EXPECT_NONFATAL_FAILURE(TearDown(), "diamonds");
}

}  // namespace
