#include "engine/platform/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace engine {

constexpr const char* kUnfinished = ".unfinished-";

static std::error_code not_made;  // why there is no data folder

static std::string& Chosen() {
  static std::string folder;
  return folder;
}

static std::string Environment(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

// Where desktops want it: below the folder that the variable names, or else below `in_home` in the
// home folder.
static std::string XdgFolder(const char* variable, const char* in_home) {
  std::string folder = Environment(variable);
  if (!folder.starts_with('/')) folder = Environment("HOME") + in_home;
  return folder + "/quendirt";
}

static std::string DefaultFolder() {
  const std::string own = Environment("QUENDIRT_DATA");
  return own.empty() ? XdgFolder("XDG_DATA_HOME", "/.local/share") : own;
}

std::string StateFolder() { return XdgFolder("XDG_STATE_HOME", "/.local/state"); }
std::string CacheFolder() { return XdgFolder("XDG_CACHE_HOME", "/.cache"); }

// Whether the file belongs to the player and has none of the permissions in `but`. A link is judged
// itself, not its target, unless a slash follows its name.
static bool IsOurs(const std::string& file, mode_t but = 0) {
  struct stat now;
  return lstat(file.c_str(), &now) == 0 && now.st_uid == geteuid() && !(now.st_mode & but);
}

const std::string& DataFolder() {
  if (Chosen().empty()) SetDataFolder(DefaultFolder());
  return Chosen();
}

void SetDataFolder(std::string folder) {
  while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
  Chosen() = std::move(folder);
  std::filesystem::create_directories(Chosen(), not_made);  // if it fails, writing will say why
  // Cities, letters and logins are private, so the folder is closed to others. But one that is
  // meant for all, such as /tmp, stays open, and so does a home, where others may have business.
  std::error_code ignored;
  if (IsOurs(Chosen() + "/", S_ISVTX) &&
      !std::filesystem::equivalent(Chosen(), Environment("HOME"), ignored))
    chmod(Chosen().c_str(), S_IRWXU);
}

// Network drives of the SMB kind say EACCES where others say EWOULDBLOCK.
static bool IsLocked(int file) {
  return flock(file, LOCK_EX | LOCK_NB) != 0 && (errno == EWOULDBLOCK || errno == EACCES);
}

// Whether a process of the player has locked the file. The system lists each lock in a line such as
// "1: FLOCK  ADVISORY  WRITE 4711 08:01:815 0 EOF", with the process and the file's number.
static bool IsLockedByUs(int file) {
  struct stat now;
  if (!IsLocked(file) || fstat(file, &now) != 0) return false;
  const std::string number = std::to_string(now.st_ino);
  std::ifstream locks("/proc/locks");
  for (std::string line; std::getline(locks, line);) {
    std::istringstream in(line);
    std::string skipped, process, place;
    in >> skipped >> skipped >> skipped >> skipped >> process >> place;
    if (place.ends_with(':' + number) && IsOurs("/proc/" + process)) return true;
  }
  return false;
}

// The system releases the lock when the process ends, however it ends. The lock is on a file that
// only the player can open, because anyone who can open a file can lock it. Earlier versions lock
// the folder instead, so that is locked too.
DataFolderLock::DataFolderLock() : folder_(open(DataFolder().c_str(), O_RDONLY | O_CLOEXEC)) {
  const std::string file = DataFolder() + "/lock";
  if (IsOurs(DataFolder() + "/") && !IsOurs(file)) unlink(file.c_str());  // it is another user's
  file_ = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC | O_NOFOLLOW, S_IRUSR | S_IWUSR);
  // A game that was closed just now keeps its lock for a moment. In a folder that is meant for all,
  // the file may belong to another user, whose lock means nothing.
  for (int tries = 20; (IsOurs(file) && IsLocked(file_)) || IsLockedByUs(folder_); --tries) {
    if (tries == 0) {
      close(file_);
      close(folder_);
      throw std::runtime_error("The game is already running or still saving, with its files in " +
                               DataFolder());
    }
    usleep(50'000);
  }
  std::error_code ignored;
  for (const auto& entry : std::filesystem::directory_iterator(DataFolder(), ignored)) {
    if (entry.path().filename().string().find(kUnfinished) != std::string::npos)
      std::filesystem::remove(entry, ignored);
  }
}

DataFolderLock::~DataFolderLock() {
  close(file_);
  close(folder_);
}

static std::optional<std::string> ReadOnce(const std::string& file) {
  std::error_code ignored;
  if (!std::filesystem::is_regular_file(file, ignored)) return std::nullopt;  // a pipe never ends
  std::ifstream in(file, std::ios::binary | std::ios::ate);
  if (!in) return std::nullopt;
  const std::streamoff size = in.tellg();
  if (size < 0) return std::nullopt;
  std::string bytes(static_cast<size_t>(size), '\0');
  in.seekg(0);
  in.read(bytes.data(), size);
  if (in.gcount() != size) return std::nullopt;
  return bytes;
}

std::optional<std::string> ReadFile(const std::string& file) {
  if (auto bytes = ReadOnce(file)) return bytes;
  return ReadOnce(file);  // a network drive that connects again fails once
}

void WriteFile(const std::string& file, std::string_view bytes, bool wait) {
  std::string beside = file + kUnfinished + "XXXXXX";
  const int out = mkstemp(beside.data());
  const auto fail = [&](int error) {
    if (out >= 0) unlink(beside.c_str());
    throw WriteError("Cannot write " + file + ": " +
                     (error == EISDIR ? "there is a folder with that name. Please move it."
                                      : std::strerror(error)));
  };
  if (out < 0) fail(errno == ENOENT && not_made ? not_made.value() : errno);
  int error = 0;
  while (!bytes.empty() && !error) {
    const ssize_t written = write(out, bytes.data(), bytes.size());
    if (written >= 0)
      bytes.remove_prefix(static_cast<size_t>(written));
    else if (errno != EINTR)
      error = errno;
  }
  if (!error && wait && fdatasync(out) != 0) error = errno;
  if (close(out) != 0 && !error) error = errno;
  if (!error && rename(beside.c_str(), file.c_str()) != 0) error = errno;
  if (error) fail(error);
}

}  // namespace engine
