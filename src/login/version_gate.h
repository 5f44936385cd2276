#pragma once

#include <string>

// What a client of one version may do when the servers expect another.
enum class Gate {
  kOpen,
  kUpdateAvailable,  // a new application is out; this one still plays
  kMinorUpdate,      // a minor update is out; this version still plays
  kTooOld,
  kMaintenance,  // the client is ahead of the servers
};

// Of a version, "major.minor.point", only the first two numbers count. A missing one is 0, and so
// is anything that isn't a number.
Gate CheckVersions(const std::string& client, const std::string& server);
