#pragma once
#include <gmock/gmock.h>

#include "config/load/load.h"
#include "shell/shell.h"
#include "shell/windows/loading_manager.h"
#include "support/hands.h"

// Each test begins in an empty scene, with the texts of the game.
class ShellTest : public testing::Test {
 protected:
  ShellTest() {
    static const bool once = [] {
      RegisterShell();
      LoadTable("warn_err_tips", PlainTables("resources/MB/Update"));
      return true;
    }();
    (void)once;
  }
  ~ShellTest() override { ForgetLogin(); }

  static bool Open(const std::string& window) { return engine::Find(window) != nullptr; }
};
