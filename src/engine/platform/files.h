// The player's files: settings, caches, accounts.
#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

// The folder that holds them, without a slash at the end. Created if it is missing, and closed to
// all other users.
const std::string& DataFolder();
void SetDataFolder(std::string folder);  // default: $QUENDIRT_DATA, or the desktop's usual place

// For what must not be kept with the data: $XDG_STATE_HOME/quendirt, usually
// ~/.local/state/quendirt.
std::string StateFolder();
std::string CacheFolder();  // the same for what can be made anew

// Reserves the data folder for this game as long as the lock exists, and clears away half-written
// files of a game that was killed. Throws std::runtime_error if another game is using the folder.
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

// Writes all or nothing: a crash or a full disk leaves the old file as it was. Only the player can
// read the file. Throws WriteError. `wait`: until the disk has it; false if it may be lost in a
// power cut.
void WriteFile(const std::string& file, std::string_view bytes, bool wait = true);

}  // namespace engine
