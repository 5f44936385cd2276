#pragma once
#include <filesystem>
#include <string>

#include "engine/platform/files.h"

// A data folder of a test's own; gone at its end.
class DataFolderForTest {
 public:
  DataFolderForTest() {
    std::string name = std::filesystem::temp_directory_path() / "quendirt-test-XXXXXX";
    before_ = engine::DataFolder();
    engine::SetDataFolder(mkdtemp(name.data()));
  }
  ~DataFolderForTest() {
    std::filesystem::remove_all(engine::DataFolder());
    engine::SetDataFolder(before_);
  }
  std::string File(const std::string& name) const { return engine::DataFolder() + "/" + name; }

 private:
  std::string before_;
};
