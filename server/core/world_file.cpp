#include "server/core/world_file.h"

#include <sys/stat.h>

#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>
#include <cerrno>
#include <chrono>
#include <fstream>
#include <iostream>
#include <optional>
#include <random>
#include <stdexcept>
#include <system_error>

#include "engine/platform/files.h"

namespace server {

namespace {

namespace fs = std::filesystem;

fs::path With(fs::path path, const std::string& ending) { return path += ending; }

// Returns the file, or no more than its first bytes, or nothing if there is none. Throws
// std::system_error if the disk fails, as when a network drive is away.
std::optional<std::string> Read(const fs::path& path, size_t most = std::string::npos) {
  const fs::file_type type = fs::status(path).type();  // reading a pipe would never end
  if (type == fs::file_type::not_found || type == fs::file_type::fifo) return std::nullopt;
  if (type == fs::file_type::directory) throw std::runtime_error("it is a folder");
  std::ifstream in(path);
  if (!in) throw std::system_error(errno, std::generic_category());
  std::string text;
  char part[1 << 16];
  while (const auto size = in.rdbuf()->sgetn(part, std::min(sizeof part, most - text.size())))
    text.append(part, static_cast<size_t>(size));
  // Some drives end early instead of failing.
  if (text.size() < std::min(most, fs::file_size(path)))
    throw std::system_error(EIO, std::generic_category());
  return text;
}

dev_t DiskOf(const fs::path& path) {
  struct stat folder {};
  stat(path.parent_path().c_str(), &folder);
  return folder.st_dev;
}

bool Replace(const fs::path& path, const std::string& text, bool wait) {
  try {
    engine::WriteFile(path, text, wait);
    return true;
  } catch (const engine::WriteError&) {
    return false;
  }
}

void SetAside(const fs::path& path, const std::string& why) {
  std::error_code ignored;
  fs::path aside = With(path, ".broken");
  for (int i = 2; fs::exists(aside, ignored); ++i)
    aside = With(path, ".broken" + std::to_string(i));
  fs::rename(path, aside, ignored);
  std::clog << "local server: cannot read " << aside.string() << ": " << why << std::endl;
}

}  // namespace

Game::Loaded WorldFile::Open(const fs::path& path,
                             const std::function<void(const boost::json::object&)>& read) {
  *this = {};
  path_ = path;
  disk_ = DiskOf(path);
  mark_ = R"({"session": )" + std::to_string(std::random_device()() | 1u << 31);  // ten digits
  bool damaged = false;
  std::string unread;  // why the disk gave no more of a file
  // The file is tried twice, as a network drive that connects again fails once.
  for (const fs::path& each : {path, path, With(path, ".good")}) {
    if (!HasPath()) break;
    try {
      const auto text = Read(each);
      if (!text) continue;
      if (each == path) opened_ = *text;
      boost::json::parse_options options;
      options.allow_invalid_utf8 = true;  // a name may have been cut off inside a character
      const boost::json::value json = boost::json::parse(*text, {}, options);
      read(json.as_object());
      for (const auto& [name, part] : json.as_object()) parts_[name] = boost::json::serialize(part);
      parts_.erase("session");
      if (each != path && !unread.empty()) SetAside(path, unread);
      changed_ = each != path;
      spare_is_old_ = true;
      return each == path ? Game::Loaded::kWhole : Game::Loaded::kLastGood;
    } catch (const std::system_error& error) {
      unread = error.code().message();
    } catch (const std::exception& error) {
      SetAside(each, error.what());
      damaged = true;
    }
  }
  if (!unread.empty()) {
    path_.clear();  // the files may be intact, or another user's: no new city must replace them
    throw std::runtime_error("Cannot read " + path.string() + ": " + unread);
  }
  read({});
  return damaged ? Game::Loaded::kLost : Game::Loaded::kNew;
}

void WorldFile::Set(const std::string& name, std::string json) {
  std::string& part = parts_[name];
  if (part == json) return;
  part = std::move(json);
  changed_ = true;
}

std::string WorldFile::Text() const {
  std::string text = mark_;
  for (const auto& [name, json] : parts_) {
    text += ",\n" + boost::json::serialize(boost::json::string_view(name)) + ": ";
    text += json;
  }
  return text + "\n}\n";
}

bool WorldFile::MayReplace() {
  if (fs::is_symlink(path_)) return true;  // a link is not from another computer
  const auto found = Read(path_, mark_.size());
  // A cloud client deletes a city just before it brings a newer one. A network drive that is away
  // may leave an empty folder of the local disk in its place.
  if (!found) return !yielded_ && DiskOf(path_) == disk_;
  // A network drive may still show the city that was opened.
  yielded_ = *found != mark_ && Read(path_) != opened_;
  return !yielded_;
}

bool WorldFile::Overwrite() {
  try {
    return MayReplace() && Replace(path_, Text(), /*wait=*/false);
  } catch (const std::exception&) {
    return false;  // what cannot be read may be newer
  }
}

bool WorldFile::Write() {
  if (!std::exchange(changed_, false)) return !failed_;
  spare_is_old_ = true;
  // A network drive that connects again fails once.
  failed_ = !Overwrite() && !Overwrite();
  return !failed_;
}

// A city is saved too often to wait for the disk each time, so a power cut may destroy the file.
// The spare does wait, on a thread of its own, since a busy disk may take seconds.
void WorldFile::WriteSpare(bool last) {
  if (failed_) failed_ = !Overwrite();
  // It must not replace the spare of a newer city, nor be left alone where a drive is away.
  std::error_code ignored;
  if (failed_ || !fs::exists(path_, ignored)) return;
  if (spare_.valid()) {
    if (!last && spare_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    if (!spare_.get()) spare_is_old_ = true;
  }
  if (std::exchange(spare_is_old_, false))
    spare_ = std::async(std::launch::async, Replace, With(path_, ".good"), Text(), /*wait=*/true);
}

}  // namespace server
