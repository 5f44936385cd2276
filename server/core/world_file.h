#pragma once

#include <sys/types.h>

#include <future>

#include "server/core/game.h"

// The file that a world is saved in: JSON, with one line for each feature's part. Next to it is a
// spare copy (".good"), older by a second or by however long the disk takes. If the file is
// damaged, the game goes on from the spare.
//
// The folder may be on a network drive, and a cloud client may bring what the player has saved at
// another computer. So a save only replaces what this game has read or written itself.
namespace server {

// Told to listeners when a world can no longer be written.
struct NotSaved {
  bool newer_elsewhere = false;  // another computer has saved it since
};

class WorldFile {
 public:
  // Hands `read` the file or, if that is missing or `read` throws, the spare, or else an empty
  // object. With an empty path nothing is saved. Throws if the disk fails; nothing is saved then
  // until the next Open().
  Game::Loaded Open(const std::filesystem::path& path,
                    const std::function<void(const boost::json::object&)>& read);
  bool HasPath() const { return !path_.empty(); }

  void Set(const std::string& name, std::string json);
  // Both write only if something has changed. False: the last writing failed, and is tried again
  // with the next change or the next spare.
  bool Write();
  // Whether another program has written the file since Open(), as a cloud client does when the
  // player goes on at another computer. Theirs is the newer city, so ours isn't saved any more.
  bool HasYielded() const { return yielded_; }
  // Writes the spare in the background, which Open() and the destructor wait for. If the previous
  // spare isn't finished, the `last` waits for it; any other is left to the next call.
  void WriteSpare(bool last);

 private:
  std::string Text() const;
  // Whether a save may replace the file, or be written where there is none. Throws if the disk
  // fails.
  bool MayReplace();
  bool Overwrite();

  std::filesystem::path path_;
  std::map<std::string, std::string> parts_;  // including those of features that this version lacks
  bool changed_ = false, failed_ = false, spare_is_old_ = false;
  std::future<bool> spare_;  // whether the spare could be written

  // By these, MayReplace() knows whose city is there. Our saves begin with the mark: each Open()
  // draws a new one, so no other computer's begin alike.
  std::string mark_;
  std::string opened_;    // the whole file as Open() found it
  dev_t disk_ = 0;        // that Open() found the folder on
  bool yielded_ = false;  // the file was another computer's when it was last read
};

}  // namespace server
