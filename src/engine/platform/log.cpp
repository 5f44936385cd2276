#include "engine/platform/log.h"

#include <algorithm>
#include <iostream>
#include <mutex>
#include <string>

namespace engine {

static std::function<void(std::string_view)>& Target() {
  static std::function<void(std::string_view)> target;
  return target;
}

void Log(std::string_view line) {
  static std::mutex mutex;
  const std::lock_guard lock(mutex);
  // Some of the text may come from a server, which must not control the player's terminal.
  std::string text(line);
  std::ranges::replace_if(
      text, [](unsigned char c) { return c < ' ' || c == 0x7f; }, '?');
  for (size_t i = 1; i < text.size(); ++i) {  // U+0080 to U+009F are control characters too
    if (text[i - 1] == '\xc2' && static_cast<unsigned char>(text[i]) < 0xa0)
      text[i - 1] = text[i] = '?';
  }
  if (Target()) return Target()(text);
  std::cerr << text + "\n" << std::flush;
}

void SetLog(std::function<void(std::string_view)> log) { Target() = std::move(log); }

}  // namespace engine
