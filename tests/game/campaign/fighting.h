// A player with an army that beats every early stage.
#pragma once
#include "game/march/afield.h"
#include "modes/stage_map.h"
#include "replay/battle_log_win.h"
#include "server/world/mail.h"
#include "shell/windows/loading_manager.h"
#include "support/reading.h"

using hands::ArtOf;
using testing::HasSubstr;

class Fighting : public Afield {
 protected:
  Fighting() {
    Muster({{1, 4, 720}, {2, 4, 720}, {3, 4, 720}});
    player().exp = 0;  // so that no new level covers the result
  }

  void Muster(const std::vector<ArmyUnit>& troops) { game().Get<server::Army>().troops = troops; }

  // Plays from the open deployment window to the screen after the replay.
  void Fight() {
    Tap("MaxForce", kDeploy);
    sent.clear();
    Tap("StartBattle", kDeploy);
    EXPECT_FALSE(LoadingManager::instance().shown());
    SkipReplay();
  }

  // The losses in the newest report, as the player reads them.
  std::string ReadReport() {
    const auto& mails = game().Get<server::Mailbox>().mails;
    BattleLogWin& report = BattleLogWin::OpenWindow();
    report.InitialByMail(mails.rbegin()->second.unit, false);
    EXPECT_FALSE(report.locate_btn->enabled());
    const std::string losses = Words(report.losses->object());
    report.DismissPanel();
    Settle();
    return losses;
  }

  static StageMap& Map() { return *hands::The("stage_map").Get<StageMap>(); }
};
