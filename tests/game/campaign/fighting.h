// A player with an army that no early stage withstands.
#pragma once
#include "game/march/afield.h"
#include "modes/stage_map.h"
#include "shell/windows/loading_manager.h"
#include "support/reading.h"

using hands::ArtOf;

class Fighting : public Afield {
 protected:
  Fighting() {
    Muster({{1, 4, 720}, {2, 4, 720}, {3, 4, 720}});
    player().exp = 0;  // no new level covers the result
  }

  void Muster(const std::vector<ArmyUnit>& troops) { game().Get<server::Army>().troops = troops; }

  // From the open deployment window to what follows the replay.
  void Fight() {
    Tap("MaxForce", kDeploy);
    sent.clear();
    Tap("StartBattle", kDeploy);
    EXPECT_FALSE(LoadingManager::instance().shown());
    SkipReplay();
  }

  static StageMap& Map() { return *hands::The("stage_map").Get<StageMap>(); }
};
