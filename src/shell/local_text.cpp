#include "shell/local_text.h"

#include "config/cache_path.h"
#include "engine/files.h"
#include "net/text.h"

namespace PelmCmn {

void WriteText(const std::string& file, const std::string& text) {
  engine::WriteFile(GetCachePath() + file, text);
}

std::string ReadText(const std::string& file) {
  const std::string bytes = engine::ReadFile(GetCachePath() + file).value_or("");
  return DataConvert::BytesToStr({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
}

}  // namespace PelmCmn
