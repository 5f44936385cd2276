#pragma once

#include <set>

#include "server/features/modes/tries.h"

// The guilds' trials. A guild faces one stage at a time, whose army keeps its losses from fight to
// fight. A while after the player has attacked a stage in vain, another member attacks it, too.
namespace server {

struct TrialProgress {
  uint32_t finished = 0;           // how many stages
  std::vector<ArmyDeploy> left{};  // of the next stage's army; empty: not fought yet
  std::set<uint32_t> opened{};     // stages whose chest the player has had
};

struct Trials {
  std::map<uint64_t, TrialProgress> guilds{};
  // Stages whose chest the player has had in any guild: all that earlier versions know.
  std::set<uint32_t> fetched{};
  Tries tries{};
  bool by_guild = false;  // whether `opened` is filled in; earlier versions save neither
};

Tries& TrialTries(Game& game);  // today's

void AddGuildInstance(Game& game);

}  // namespace server
