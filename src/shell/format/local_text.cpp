#include "shell/format/local_text.h"

#include <filesystem>
#include <stdexcept>

#include "config/update/cache_path.h"
#include "engine/platform/files.h"

namespace PelmCmn {

void WriteText(const std::string& file, const std::string& text) {
  engine::WriteFile(GetCachePath() + file, text);
}

std::string ReadText(const std::string& file) {
  const std::string path = GetCachePath() + file;
  if (!std::filesystem::exists(path)) return "";
  const auto bytes = engine::ReadFile(path);
  if (!bytes) throw std::runtime_error("Cannot read " + path);
  return bytes->substr(0, bytes->find('\0'));
}

}  // namespace PelmCmn
