// A new ruler on North Gate, before the guide's first word.
#pragma once
#include "game/guide/newcomer.h"
#include "quests/guide/newbie_quest_manager.h"
#include "server/world/player.h"
#include "support/playing.h"

class Guided : public Playing {
 protected:
  Guided() : Playing(server::World::kNorthGate) { player().guide_step = 0; }
  server::Player& player() { return server.game(server::World::kNorthGate).Get<server::Player>(); }

  void EnterAtQuest(uint32_t id) {
    player().guide_step = id - 1;
    EnterGame();
  }

  std::optional<Vec> AwaitNextTap() {
    return newcomer::AwaitNextTap([this] {
      hands::Frames(1, .25);
      Settle();
      if (engine::Find("skip_btn")) Tap("skip_btn");
    });
  }
  // Taps where the guide says. Returns false if it doesn't say where.
  bool Follow(int taps = 1) {
    for (; taps > 0; --taps) {
      const auto at = AwaitNextTap();
      if (!at) return false;
      hands::TapAt(*at);
      Settle();
    }
    return true;
  }
};
