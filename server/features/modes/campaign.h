#pragma once

#include "server/features/modes/tries.h"

// The campaign: levels are won in order, and the fewer troops fall, the more stars a level gives.
namespace server {

struct Campaign {
  std::vector<uint32_t> stars{};  // the most stars for each level won, stage after stage
  Tries tries{};
};

Tries& CampaignTries(Game& game);  // today's
uint32_t CampaignStars(Game& game);
bool HasWonLevel(Game& game, uint32_t stage, uint32_t level);

void AddCampaign(Game& game);

}  // namespace server
