#include "server/features/quests/quests.h"

#include "protocol/enums.h"
#include "server/core/tables.h"
#include "server/features/city/city.h"
#include "server/features/modes/arena.h"
#include "server/features/modes/campaign.h"
#include "server/world/deeds.h"

namespace server {

namespace {

enum CharQuestType : uint32_t {
  kLevelQuest = 1,
  kTrainQuest,
  kStageQuest,
  kGatherQuest,
  kResearchQuest,
  kGuildQuest,
  kArenaQuest
};

Chain& ChainOf(Game& game, const CharQuestInfo& row) {
  return game.Get<Chains>().of_ruler[row.Type];
}
Chain& ChainOf(Game& game, const BuildQuestInfo& row) {
  return game.Get<Chains>().of_city[row.BuildID];
}

// The row on offer from each chain that has not ended.
template <class Row>
std::vector<const Row*> OfferedRows(Game& game, const std::vector<Row>& table) {
  std::vector<const Row*> offered;
  std::set<const Chain*> served;
  for (const Row& row : table) {
    const Chain& chain = ChainOf(game, row);
    if (std::cmp_greater(row.Target, chain.claimed) && served.insert(&chain).second)
      offered.push_back(&row);
  }
  return offered;
}
auto OfferedCharQuests(Game& game) { return OfferedRows(game, GameTables().CharQuestInfo_List); }
auto OfferedBuildingQuests(Game& game) {
  return OfferedRows(game, GameTables().BuildQuestInfo_List);
}

bool IsReached(Game& game, const CharQuestInfo& row) {
  const Chains& chains = game.Get<Chains>();
  const uint32_t target = row.Target;
  switch (row.Type) {
    case kLevelQuest:
      return game.Get<Player>().level >= target;
    case kTrainQuest:
      return chains.trained >= target;
    case kStageQuest:
      return HasWonLevel(game, target, row.AddTarget);
    case kGatherQuest:
      return chains.gathered >= target;
    case kResearchQuest:
      return chains.researched >= target;
    case kGuildQuest:
      return game.Get<Player>().guild != 0;
    case kArenaQuest:
      return chains.arena_wins >= target;
  }
  return false;
}

bool IsReached(Game& game, const BuildQuestInfo& row) {
  return std::cmp_greater_equal(BuildingLevel(game, row.BuildID), row.Target);
}

// Marks the quests that are finished by now, and returns those that were not marked before.
template <class Row>
std::vector<const Row*> MarkReached(Game& game, std::vector<const Row*> offered) {
  std::erase_if(offered, [&](const Row* row) {
    return !IsReached(game, *row) || std::exchange(ChainOf(game, *row).reached, true);
  });
  return offered;
}

void AnnounceFinishedQuests(Game& game) {
  for (const CharQuestInfo* row : MarkReached(game, OfferedCharQuests(game))) {
    const uint32_t type = row->Type, target = row->Target, added = row->AddTarget;
    game.Push(GAMECMD_NEW_FINISHED_CHAR_QUEST, STC_GAMECMD_NEW_FINISHED_CHAR_QUEST_T{},
              std::vector<FinishedCharQuest>{{type, target, added}});
  }
  for (const BuildQuestInfo* row : MarkReached(game, OfferedBuildingQuests(game))) {
    const uint32_t building = row->BuildID, target = row->Target;
    game.Push(GAMECMD_NEW_FINISHED_BUILDING_QUEST, STC_GAMECMD_NEW_FINISHED_BUILDING_QUEST_T{},
              std::vector<FinishedBuildingQuest>{{building, target}});
  }
}

void CountForChains(Game& game, const Done& done) {
  Chains& chains = game.Get<Chains>();
  const auto count = [&](uint32_t& sum) { sum += std::min(done.count, UINT32_MAX - sum); };
  if (done.deed == Deed::kTrained) count(chains.trained);
  if (done.deed == Deed::kGathered) count(chains.gathered);
  if (done.deed == Deed::kResearched) count(chains.researched);
  if (done.deed == Deed::kWon && done.combat_type == kArenaFight) count(chains.arena_wins);
  game.Afterwards(AnnounceFinishedQuests);
}

// The next quest of a chain may already be finished when it is first offered; that needs no push.
void ListCharQuests(Game& game, const CTS_GAMECMD_GET_CHAR_QUEST_T&) {
  MarkReached(game, OfferedCharQuests(game));
  std::vector<CharQuest> quests;
  for (const CharQuestInfo* row : OfferedCharQuests(game)) {
    const uint32_t type = row->Type, target = row->Target, added = row->AddTarget;
    quests.push_back({type, target, added, ChainOf(game, *row).reached});
  }
  game.Reply(STC_GAMECMD_GET_CHAR_QUEST_T{0, FinishedQuests(game) > 0}, quests);
}

void ListBuildingQuests(Game& game, const CTS_GAMECMD_GET_BUILDING_QUEST_T&) {
  MarkReached(game, OfferedBuildingQuests(game));
  std::vector<BuildingQuest> quests;
  for (const BuildQuestInfo* row : OfferedBuildingQuests(game)) {
    const uint32_t building = row->BuildID, target = row->Target;
    quests.push_back({building, target, ChainOf(game, *row).reached});
  }
  game.Reply(STC_GAMECMD_GET_BUILDING_QUEST_T{0, FinishedQuests(game) > 0}, quests);
}

// Returns false if no finished quest of that chain is on offer.
template <class Row>
bool ClaimOfChain(Game& game, const std::vector<const Row*>& offered, int32_t Row::*key,
                  uint32_t wanted) {
  for (const Row* row : offered) {
    Chain& chain = ChainOf(game, *row);
    if (std::cmp_not_equal(row->*key, wanted) || !chain.reached) continue;
    chain = {.claimed = static_cast<uint32_t>(row->Target)};
    Give(game, QuestRewardOf(*row));
    PushGuideQuest(game);
    return true;
  }
  return false;
}

void RewardCharQuest(Game& game, const CTS_GAMECMD_FINISH_CHAR_QUEST_T& request) {
  using Reply = STC_GAMECMD_FINISH_CHAR_QUEST_T;
  const bool paid =
      ClaimOfChain(game, OfferedCharQuests(game), &CharQuestInfo::Type, request.nType3);
  game.Reply(Reply{paid ? Reply::RST_OK : Reply::RST_NOT_FINISH, request.nType3});
}

void RewardBuildingQuest(Game& game, const CTS_GAMECMD_FINISH_BUILDING_QUEST_T& request) {
  const bool paid = ClaimOfChain(game, OfferedBuildingQuests(game), &BuildQuestInfo::BuildID,
                                 request.nBuildingID3);
  game.Reply(STC_GAMECMD_FINISH_BUILDING_QUEST_T{paid ? 0 : -1, request.nBuildingID3});
}

// The grown city has claimed what it reached long ago; a few of the latest rewards still wait.
void ClaimPastQuests(Game& game) {
  if (!game.StartsGrown()) return;
  Chains& chains = game.Get<Chains>();
  chains.of_ruler = {{kLevelQuest, {5}}, {kStageQuest, {1}}, {kGuildQuest, {1}}};
  for (const auto& [slot, building] : game.Get<City>().buildings) {
    const uint32_t level = BuildingLevel(game, building.type);
    const bool waits = building.type == BuildingSort::CASTLE && level > 0;
    chains.of_city[building.type] = {waits ? level - 1 : level};
  }
}

}  // namespace

uint32_t FinishedQuests(Game& game) {
  // Only quests on offer count: the table may have lost one that a chain had reached.
  const auto reached = [&](const auto* row) { return ChainOf(game, *row).reached; };
  return std::ranges::count_if(OfferedCharQuests(game), reached) +
         std::ranges::count_if(OfferedBuildingQuests(game), reached) +
         std::ranges::count(game.Get<DailyQuests>().offered, 1, &DailyQuest::bFinished4);
}

void PushFinishedQuestNum(Game& game) {
  game.Push(GAMECMD_GET_FINISHED_QUEST_NUM,
            STC_GAMECMD_GET_FINISHED_QUEST_NUM_T{0, FinishedQuests(game)});
}

void AddQuests(Game& game) {
  game.Keep<Chains>("quest_chains");
  game.Once("quest_chains", ClaimPastQuests);
  game.Listen(CountForChains);
  game.On(ListCharQuests);
  game.On(ListBuildingQuests);
  game.On(RewardCharQuest);
  game.On(RewardBuildingQuest);
  AddDailyQuests(game);
  AddGuideQuests(game);
}

}  // namespace server
