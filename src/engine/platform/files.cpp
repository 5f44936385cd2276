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
#include <stdexcept>

namespace engine {

constexpr const char* kUnfinished = ".unfinished-";

static std::string& Chosen() {
  static std::string folder;
  return folder;
}

static std::string Environment(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

static std::string UsualFolder() {
  if (std::string own = Environment("QUENDIRT_DATA"); !own.empty()) return own;
  std::string data = Environment("XDG_DATA_HOME");
  if (!data.starts_with('/')) data = Environment("HOME") + "/.local/share";
  return data + "/quendirt";
}

const std::string& DataFolder() {
  if (Chosen().empty()) SetDataFolder(UsualFolder());
  return Chosen();
}

void SetDataFolder(std::string folder) {
  while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
  Chosen() = std::move(folder);
  std::error_code ignored;  // writing there will say what is wrong
  std::filesystem::create_directories(Chosen(), ignored);
}

// The system takes the lock back when the process ends, however it does.
DataFolderLock::DataFolderLock() : folder_(open(DataFolder().c_str(), O_RDONLY | O_CLOEXEC)) {
  // A game that was closed just now holds on to the folder for a moment.
  for (int tries = 20; flock(folder_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; --tries) {
    if (tries == 0) {
      close(folder_);
      throw std::runtime_error("The game is open already, with its files in " + DataFolder());
    }
    usleep(50'000);
  }
  std::error_code ignored;
  for (const auto& entry : std::filesystem::directory_iterator(DataFolder(), ignored)) {
    if (entry.path().filename().string().find(kUnfinished) != std::string::npos)
      std::filesystem::remove(entry, ignored);
  }
}

DataFolderLock::~DataFolderLock() { close(folder_); }

std::optional<std::string> ReadFile(const std::string& file) {
  std::ifstream in(file, std::ios::binary | std::ios::ate);
  if (!in) return std::nullopt;
  const std::streamoff size = in.tellg();
  if (size < 0 || std::filesystem::is_directory(file)) return std::nullopt;
  std::string bytes(static_cast<size_t>(size), '\0');
  in.seekg(0);
  in.read(bytes.data(), size);
  if (in.gcount() != size) return std::nullopt;
  return bytes;
}

void WriteFile(const std::string& file, std::string_view bytes, bool own) {
  std::string beside = file + kUnfinished + "XXXXXX";
  const int out = mkstemp(beside.data());
  const auto fail = [&](int error) {
    if (out >= 0) unlink(beside.c_str());
    throw WriteError("Cannot write " + file + ": " +
                     (error == EISDIR ? "a folder is in its place. Please move it away."
                                      : std::strerror(error)));
  };
  if (out < 0) fail(errno);
  int error = 0;
  while (!bytes.empty() && !error) {
    const ssize_t written = write(out, bytes.data(), bytes.size());
    if (written >= 0)
      bytes.remove_prefix(static_cast<size_t>(written));
    else if (errno != EINTR)
      error = errno;
  }
  if (!error && !own && fchmod(out, 0644) != 0) error = errno;
  if (!error && fdatasync(out) != 0) error = errno;
  if (close(out) != 0 && !error) error = errno;
  if (!error && rename(beside.c_str(), file.c_str()) != 0) error = errno;
  if (error) fail(error);
}

}  // namespace engine
