#pragma once
#include <filesystem>
#include <string>

#include "engine/platform/files.h"

// A data folder of a test's own, with what the game keeps apart from it; gone at its end.
class DataFolderForTest {
 public:
  DataFolderForTest() {
    std::string name = std::filesystem::temp_directory_path() / "quendirt-test-XXXXXX";
    before_ = engine::DataFolder();
    engine::SetDataFolder(mkdtemp(name.data()));
    setenv("XDG_STATE_HOME", (name + "-state").c_str(), 1);
  }
  ~DataFolderForTest() {
    std::filesystem::remove_all(engine::DataFolder());
    std::filesystem::remove_all(engine::DataFolder() + "-state");
    engine::SetDataFolder(before_);
    setenv("XDG_STATE_HOME", (before_ + "-state").c_str(), 1);
  }
  std::string File(const std::string& name) const { return engine::DataFolder() + "/" + name; }

 private:
  std::string before_;
};
