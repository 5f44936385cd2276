#include "login/version_gate.h"

#include <charconv>
#include <cstdint>
#include <utility>

namespace {

using Version = std::pair<uint32_t, uint32_t>;

Version Read(const std::string& text) {
  Version version{0, 0};
  const char* const end = text.data() + text.size();
  const auto major = std::from_chars(text.data(), end, version.first);
  if (major.ptr != end && *major.ptr == '.') {
    std::from_chars(major.ptr + 1, end, version.second);
  }
  return version;
}

}  // namespace

Gate CheckVersions(const std::string& client, const std::string& server) {
  constexpr uint32_t kNewApplication = 100;
  const Version ours = Read(client), theirs = Read(server);
  if (theirs.first == kNewApplication) return Gate::kUpdateAvailable;
  if (ours == theirs) return Gate::kOpen;
  if (ours > theirs) return Gate::kMaintenance;
  return ours.first == theirs.first ? Gate::kMinorUpdate : Gate::kTooOld;
}
