#pragma once
#include <gmock/gmock.h>

#include "config/load/load.h"
#include "net/game_logic.h"
#include "shell/shell.h"
#include "shell/windows/loading_manager.h"
#include "support/hands.h"

// Each test begins in an empty scene, with the texts of the game.
// What the features ask for when the main scene starts; 7900 comes unasked behind 14310.
constexpr uint32_t kAtTheStart[] = {1006,  6004,  15001, 2003,  2004, 3003, 3004, 2006,
                                    12001, 12002, 12003, 5001,  6003, 9001, 9002, 16001,
                                    5005,  4003,  8003,  14001, 8102, 14310};

class ShellTest : public testing::Test {
 protected:
  ShellTest() {
    static const bool once = [] {
      RegisterShell();
      for (uint32_t asked_for : kAtTheStart) GameLogicMsg::Register(asked_for, "", [](Body) {});
      LoadTable("warn_err_tips", PlainTables("resources/MB/Update"));
      return true;
    }();
    (void)once;
  }
  ~ShellTest() override { ForgetLogin(); }

  static bool Open(const std::string& window) { return engine::Find(window) != nullptr; }
};
