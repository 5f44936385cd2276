#pragma once
#include <gmock/gmock.h>

#include "config/load.h"
#include "hands.h"
#include "shell/depth.h"
#include "shell/loading_manager.h"
#include "shell/shell.h"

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
  ~ShellTest() override {
    engine::ClearWorld();
    CommonData::ClearDepths();
    LoadingManager::err = 2;
  }

  static bool Open(const std::string& window) { return engine::Find(window) != nullptr; }
};
