#pragma once

#include <cstdint>
#include <string>

#include "net/hooks.h"

// What this folder needs of features that know more; each of them sets what it owns.
struct PlayerHooks {
  // Services outside the game, which count installs and pay for watching and trying things.
  Hook<void(const std::string& app_id, const std::string& key)> StartInstallCounter;
  Hook<void(uint64_t account)> NameInstall;
  Hook<void()> StartVideoRewards;
  Hook<void()> StartOfferWall;
};

inline PlayerHooks player_hooks;
