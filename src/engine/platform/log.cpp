#include "engine/platform/log.h"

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
  if (Target()) return Target()(line);
  std::cerr << std::string(line) + "\n" << std::flush;
}

void SetLog(std::function<void(std::string_view)> log) { Target() = std::move(log); }

}  // namespace engine
