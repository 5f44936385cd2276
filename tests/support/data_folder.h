#pragma once
#include <filesystem>
#include <string>

#include "engine/platform/files.h"
#include "engine/platform/settings.h"

// A data folder for one test, and beside it a folder for what the game stores elsewhere. Both are
// deleted at the end.
class DataFolderForTest {
 public:
  DataFolderForTest() {
    std::string name = std::filesystem::temp_directory_path() / "quendirt-test-XXXXXX";
    before_ = engine::DataFolder();
    engine::SetDataFolder(mkdtemp(name.data()));
    setenv("XDG_STATE_HOME", (name + "-state").c_str(), 1);
    // Otherwise each test that plays would leave a login in the developer's own keyring. With no
    // address at all, SDL would start a second bus on some desktops.
    setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1);
  }
  ~DataFolderForTest() {
    engine::settings::Finish();
    std::filesystem::remove_all(engine::DataFolder());
    std::filesystem::remove_all(engine::DataFolder() + "-state");
    engine::SetDataFolder(before_);
    setenv("XDG_STATE_HOME", (before_ + "-state").c_str(), 1);
  }
  std::string File(const std::string& name) const { return engine::DataFolder() + "/" + name; }

 private:
  std::string before_;
};
