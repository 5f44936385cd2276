#pragma once

#include <string>

// What a client of one version may do when the servers expect another.
enum class Gate {
  kOpen,
  kRenew,        // a new application is out; this one still plays
  kRenewLittle,  // the same for a small step
  kTooOld,
  kMaintenance,  // the client is ahead of the servers
};

// Versions are "major.minor.point"; what is missing or no number counts as 0.
Gate CheckVersions(const std::string& client, const std::string& server);
