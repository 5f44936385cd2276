#pragma once
#include <cstdlib>
#include <ctime>
#include <string>

// Sets the time zone for as long as this lives.
class TimeZone {
 public:
  explicit TimeZone(const char* name) { Set(name); }
  ~TimeZone() { Set(before_.c_str()); }

 private:
  static void Set(const char* name) {
    setenv("TZ", name, 1);
    tzset();
  }
  const std::string before_ = getenv("TZ") ? getenv("TZ") : "";
};
