#pragma once

#include "protocol/quests.h"
#include "server/world/rewards.h"

// Character and building quests are chains, one for each type and each building: the row with the
// lowest target that is not claimed yet is on offer. Daily quests are drawn at random, and progress
// only after they are accepted. The guide leads through the newbie quests, then along the chains.
namespace server {

struct Chain {
  uint32_t claimed = 0;  // the target of the last quest whose reward was claimed
  bool reached = false;  // the next quest's target; stays true even if a building is torn down
};

struct Chains {
  std::map<uint32_t, Chain> of_ruler{}, of_city{};  // by quest type; by building type
  uint32_t trained = 0, gathered = 0, researched = 0, arena_wins = 0;
};

struct DailyQuests {
  uint32_t day = 0;
  int32_t used = 0, resets = 0;  // on `day`
  std::vector<DailyQuest> offered{};
};

// The reward in a row of any table of quests.
template <class Row>
Reward QuestRewardOf(const Row& row) {
  const auto some = [](int32_t num) { return static_cast<uint32_t>(std::max(num, 0)); };
  Reward reward{.goods = {some(row.Iron), some(row.Oil), some(row.Silicon), some(row.Gold),
                          some(row.Diamond)},
                .exp = some(row.CharExp),
                .items = ParseItems(row.ItemStr)};
  if constexpr (requires { row.ArmyStr; }) {
    reward.troops = ParseTroops(row.ArmyStr);
    reward.equipment = ParseItems(row.EquipStr);
  }
  return reward;
}

uint32_t FinishedQuests(Game& game);  // of all three kinds, still to be claimed
// The client never asks for this push, but its login waits for it after the expeditions' status.
void PushFinishedQuestNum(Game& game);
void PushGuideQuest(Game& game);  // call it after a claim: the quest may have been the guide's

void AddQuests(Game& game);  // calls the two below
void AddDailyQuests(Game& game);
void AddGuideQuests(Game& game);

}  // namespace server
