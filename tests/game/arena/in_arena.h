// A player about to enter the arena, with troops that beat the lowest opponents of the ladder.
#pragma once
#include "game/march/afield.h"
#include "modes/arena/arena_manager.h"
#include "server/features/modes/arena.h"
#include "shell/windows/loading_manager.h"
#include "support/reading.h"

using hands::RowsOf;

class InArena : public Afield {
 protected:
  static constexpr const char *kArena = "Arena/ArenaWin", *kLog = "Arena/ChallengeLogWin",
                              *kWon = "Arena/ArenaWonWin", *kLost = "Arena/ArenaLoseWin";

  InArena() {
    game().Get<server::Army>().troops = {{1, 4, 720}, {2, 4, 720}, {3, 4, 720}};
    player().exp = 0;  // so that no new level covers the result
  }

  static ArenaManager& arena() { return ArenaManager::instance(); }
  static bool Waiting() { return LoadingManager::instance().shown(); }

  // Gives the player this rank, and a defence of `tanks` tanks.
  void StandAt(uint32_t rank, uint32_t tanks = 360) {
    server::ArenaLadder(game());
    auto& kept = game().Get<server::Arena>();
    kept.ladder.insert(kept.ladder.begin() + rank - 1, server::kPlayerId);
    kept.defence = {{0, 1, 1, 4, tanks}};
  }
  void OpenArena() {
    Tap("battles_dock");
    sent.clear();
    Tap("arena_dock");
  }
  void EnterArena() {
    EnterGame();
    OpenArena();
  }

  static Object& RowOf(const std::string& grid, size_t index) {
    return *hands::The(grid).children().at(index);
  }
  void Challenge(size_t row) {
    sent.clear();
    Tap(*RowOf("challenge_grid", row).Child<Object>("challenge_btn"));
  }
};
