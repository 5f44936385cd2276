#pragma once

#include <future>

#include "server/core/game.h"

// The file that a world is kept in: JSON, one line for each feature's part. Beside it lies a spare
// copy (".good"), older by a second or by what the disk takes, from which the game goes on when the
// file is damaged.
namespace server {

// Told when a world could not be written.
struct NotSaved {};

class WorldFile {
 public:
  // Hands the file to `read`, which throws when it cannot use it; then the spare; then nothing.
  // With an empty path nothing is kept.
  Game::Loaded Open(const std::filesystem::path& path,
                    const std::function<void(const boost::json::object&)>& read);
  bool HasPlace() const { return !path_.empty(); }

  void Set(const std::string& name, std::string json);
  // Both write only what has changed. False: it failed, and is tried again with the next change or
  // the next spare.
  bool Write();
  // Goes on by itself until it is done, which Open() and the end wait for. A change that comes
  // meanwhile is left to the next spare, unless this is the last.
  void WriteSpare(bool last);

 private:
  std::string Text() const;

  std::filesystem::path path_;
  std::map<std::string, std::string> parts_;  // also those of features that are not there now
  bool changed_ = false, failed_ = false, spare_is_old_ = false;
  std::future<bool> spare_;  // whether it could be written
};

}  // namespace server
