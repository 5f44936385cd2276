// Files of the player: settings, caches, accounts.
#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

// Where they lie, without a slash at the end. Made when missing, and shut to all other users.
const std::string& DataFolder();
void SetDataFolder(std::string folder);  // else $QUENDIRT_DATA, else what the desktop says

// For what must not lie with the data: $XDG_STATE_HOME/quendirt, as a rule ~/.local/state/quendirt.
std::string StateFolder();
std::string CacheFolder();  // the same for what can be made anew

// Makes the data folder this game's alone while it lives, and clears away the half-written files of
// one that was killed. Throws std::runtime_error when another game has it.
class DataFolderLock {
 public:
  DataFolderLock();
  ~DataFolderLock();
  DataFolderLock(const DataFolderLock&) = delete;

 private:
  int folder_, file_;
};

std::optional<std::string> ReadFile(const std::string& file);  // none: it cannot be read

struct WriteError : std::runtime_error {  // in words for the player
  using std::runtime_error::runtime_error;
};

// Whole or not at all: a crash or a full disk leaves the old file as it was. Nobody but the player
// can read it. Throws WriteError. Waits for the disk, unless what a power cut may cost is small.
void WriteFile(const std::string& file, std::string_view bytes, bool wait = true);

}  // namespace engine
