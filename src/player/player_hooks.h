#pragma once

#include <cstdint>
#include <string>

#include "net/hooks.h"
#include "shell/windows/ways.h"

// What this folder needs of features that know more; each of them sets what it owns.
struct PlayerHooks {
  Hook<float()> ProductionEventRate;  // of the event that lets the whole server produce more
  Hook<bool()> Besieged;

  // What a player's card leads to.
  Way<void(uint64_t player, const std::string& name)> ChatWith;
  Way<void(uint64_t player)> Befriend;   // or block
  Way<void(uint64_t player)> LoadGoods;  // onto this player's ship; 0: the own one

  // Services outside the game, which count installs and pay for watching and trying things.
  Hook<void(const std::string& app_id, const std::string& key)> StartInstallCounter;
  Hook<void(uint64_t account)> NameInstall;
  Hook<void()> StartVideoRewards;
  Hook<void()> StartOfferWall;
};

inline PlayerHooks player_hooks;
