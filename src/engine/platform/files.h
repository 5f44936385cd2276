// The player's files: settings, caches, accounts.
#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

// The folder that holds the player's files, without a slash at the end. Created if it is missing,
// and closed to all other users.
const std::string& DataFolder();
void SetDataFolder(std::string folder);  // default: $QUENDIRT_DATA, or the desktop's usual place

// The folder for the key to the saved login, which isn't kept with the data, so that a copy of the
// data doesn't give the login away: $XDG_STATE_HOME/quendirt, usually ~/.local/state/quendirt.
std::string StateFolder();
// The folder for files that can be made anew: $XDG_CACHE_HOME/quendirt, usually ~/.cache/quendirt.
std::string CacheFolder();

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

std::optional<std::string> ReadFile(const std::string& file);  // nullopt: it cannot be read

struct WriteError : std::runtime_error {  // what() is in words for the player
  using std::runtime_error::runtime_error;
};

// Writes all or nothing: a crash or a full disk leaves the old file as it was. Only the player can
// read the file. Throws WriteError. `wait`: until the disk has it; false if it may be lost in a
// power cut.
void WriteFile(const std::string& file, std::string_view bytes, bool wait = true);

}  // namespace engine
