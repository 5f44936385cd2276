// Daily quests: one of each type is on offer, with a random number of stars. Accepting one uses up
// a try of the day, and however it ends, new ones are offered.
#include "protocol/enums.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/city/city.h"
#include "server/features/guild/guild.h"
#include "server/features/quests/quests.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"

namespace server {

namespace {

// What each type counts, from type 1 on.
constexpr Deed kDailyDeeds[] = {Deed::kTrained, Deed::kWon, Deed::kGathered, Deed::kDonated,
                                Deed::kBuilt};
constexpr uint32_t kDonateQuest = 4, kBuildQuest = 5;

const DailyQuestInfo& DailyRow(const DailyQuest& quest) {
  return PelmCmn::GetDailyQuestFromMb(quest.nType1, quest.nStar2, GameTables());
}

// A city at its last levels has nothing left to build.
bool CanBuild(Game& game) {
  return std::ranges::any_of(game.Get<City>().buildings, [](const auto& each) {
    const auto& [type, level] = each.second;
    return type != BuildingSort::CITYWALL &&
           PelmCmn::GetBuildingInfoFromMb(type, level + 1, GameTables()).ID != 0;
  });
}

void DrawDailyQuests(Game& game) {
  std::map<uint32_t, std::vector<uint32_t>> stars;
  for (const DailyQuestInfo& row : GameTables().DailyQuestInfo_List)
    stars[row.Type].push_back(row.Star);
  auto& offered = game.Get<DailyQuests>().offered;
  offered.clear();
  for (const auto& [type, choice] : stars) {
    if (type == kBuildQuest && !CanBuild(game)) continue;
    if (type == kDonateQuest && !CanDonate(game)) continue;
    offered.push_back({type, Luck(game).OneOf(choice)});
  }
}

DailyQuest* AcceptedQuest(Game& game) {
  auto& offered = game.Get<DailyQuests>().offered;
  const auto found = std::ranges::find(offered, 1, &DailyQuest::bAccepted5);
  return found == offered.end() ? nullptr : &*found;
}

// A new day brings new tries. Returns false if it is still the same day.
bool RenewTries(Game& game) {
  DailyQuests& quests = game.Get<DailyQuests>();
  if (NewDays(game, quests.day) == 0) return false;
  quests.used = quests.resets = 0;
  return true;
}

// An accepted quest lasts into the new day. If the table no longer has it, its try is given back.
DailyQuests& QuestsToday(Game& game) {
  DailyQuests& quests = game.Get<DailyQuests>();
  const DailyQuest* const accepted = AcceptedQuest(game);
  const bool lost = accepted && DailyRow(*accepted).Type == 0;
  const bool new_day = RenewTries(game);
  if (lost && quests.used > 0) --quests.used;
  if (lost || (new_day && !accepted)) DrawDailyQuests(game);
  return quests;
}

STC_GAMECMD_GET_DAILY_QUEST_T DailyListHead(Game& game) {
  const DailyQuests& quests = game.Get<DailyQuests>();
  return {.bCanFetch2 = FinishedQuests(game) > 0,
          .nUsedNum3 = quests.used,
          .nResetNum4 = quests.resets};
}

// For a player who has the list open: no other message changes its rows.
void PushDailyQuests(Game& game) {
  game.Push(GAMECMD_GET_DAILY_QUEST, DailyListHead(game), game.Get<DailyQuests>().offered);
}

void CountForDailyQuest(Game& game, const Done& done) {
  DailyQuest* quest = AcceptedQuest(game);
  if (!quest || quest->bFinished4 || quest->nType1 - 1 >= std::size(kDailyDeeds)) return;
  if (kDailyDeeds[quest->nType1 - 1] != done.deed) return;
  const uint32_t target = DailyRow(*quest).Target;
  const uint64_t gain = done.deed == Deed::kGathered ? 1 : done.count;  // marches, not their loads
  quest->nCurVal3 = std::min<uint64_t>(target, quest->nCurVal3 + gain);
  if (quest->nCurVal3 < target) return;
  quest->bFinished4 = 1;
  game.Push(GAMECMD_NEW_FINISHED_DAILY_QUEST, STC_GAMECMD_NEW_FINISHED_DAILY_QUEST_T{},
            std::vector<FinishedDailyQuest>{{quest->nType1, quest->nStar2, target}});
  PushDailyQuests(game);
}

void ListDailyQuests(Game& game, const CTS_GAMECMD_GET_DAILY_QUEST_T&) {
  const DailyQuests& quests = QuestsToday(game);
  game.Reply(DailyListHead(game), quests.offered);
}

void TakeDailyQuest(Game& game, const CTS_GAMECMD_ACCEPT_DAILY_QUEST_T& request) {
  using Reply = STC_GAMECMD_ACCEPT_DAILY_QUEST_T;
  DailyQuests& quests = game.Get<DailyQuests>();
  const auto quest = std::ranges::find(quests.offered, request.nType3, &DailyQuest::nType1);
  if (AcceptedQuest(game) || quest == quests.offered.end())
    return game.Reply(Reply{Reply::RST_ACCEPTED});
  RenewTries(game);  // without a new draw: the quest on the screen may be from before midnight
  if (quests.used >= GameTables().DailyQuestDesc_Info.DailyQuestNumPerDay)
    return game.Reply(Reply{Reply::RST_NO_FREE_TIMES});
  quest->bAccepted5 = 1;
  ++quests.used;
  game.Reply(Reply{0, request.nType3});
}

void CloseDailyQuest(Game& game, DailyQuest quest) {
  DrawDailyQuests(game);
  Give(game, QuestRewardOf(DailyRow(quest)));
}

void RewardDailyQuest(Game& game, const CTS_GAMECMD_FINISH_DAILY_QUEST_T&) {
  using Reply = STC_GAMECMD_FINISH_DAILY_QUEST_T;
  const DailyQuest* quest = AcceptedQuest(game);
  if (!quest) return game.Reply(Reply{Reply::RST_UPDATE_QUEST_FAIL});
  if (!quest->bFinished4) return game.Reply(Reply{Reply::RST_NOT_FINISH});
  CloseDailyQuest(game, *quest);
  game.Reply(Reply{});
}

void BuyDailyFinish(Game& game, const CTS_GAMECMD_DIRECT_FINISH_DAILY_QUEST_T&) {
  using Reply = STC_GAMECMD_DIRECT_FINISH_DAILY_QUEST_T;
  const DailyQuest* quest = AcceptedQuest(game);
  if (!quest) return game.Reply(Reply{Reply::RST_NOT_ACCEPT});
  // Free if the quest was finished while the client still offered this.
  const uint32_t price =
      quest->bFinished4 ? 0 : GameTables().DailyQuestDesc_Info.FinishDailyQuestCost * quest->nStar2;
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::RST_DIAMOND_NOT_ENOUGH});
  CloseDailyQuest(game, *quest);
  game.Reply(Reply{0, price});
}

void AbandonDailyQuest(Game& game, const CTS_GAMECMD_ABANDON_DAILY_QUEST_T&) {
  using Reply = STC_GAMECMD_ABANDON_DAILY_QUEST_T;
  const DailyQuest* quest = AcceptedQuest(game);
  if (!quest) return game.Reply(Reply{Reply::RST_NO_ACCEPTED_QUEST});
  if (quest->bFinished4) return game.Reply(Reply{Reply::RST_REWARD_NOT_FETCH});
  DrawDailyQuests(game);
  game.Reply(Reply{});
}

void RedrawDailyQuests(Game& game, const CTS_GAMECMD_REFRESH_DAILY_QUEST_T&) {
  using Reply = STC_GAMECMD_REFRESH_DAILY_QUEST_T;
  const uint32_t price = GameTables().DailyQuestDesc_Info.RereshDailyQuestCost;
  if (AcceptedQuest(game)) return game.Reply(Reply{Reply::RST_REWARD_NOT_FETCH});
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::RST_DIAMOND_NOT_ENOUGH});
  DrawDailyQuests(game);
  game.Reply(Reply{0, price});
}

void ResetDailyCount(Game& game, const CTS_GAMECMD_RESET_DAILY_QUEST_T&) {
  using Reply = STC_GAMECMD_RESET_DAILY_QUEST_T;
  const DailyQuestDescInfo& rules = GameTables().DailyQuestDesc_Info;
  const uint32_t price = rules.ResetDailyQuestCost;
  const int64_t allowed = VipRights(game).ResetDailyQuestNum;
  DailyQuests& quests = QuestsToday(game);
  if (AcceptedQuest(game)) return game.Reply(Reply{Reply::RST_REWARD_NOT_FETCH});
  if (quests.used < rules.DailyQuestNumPerDay) {
    // The player still sees yesterday's list, which the refusal alone would not explain.
    game.Reply(Reply{Reply::RST_FREE_TIMES_LEFT});
    return PushDailyQuests(game);
  }
  if (quests.resets >= allowed) return game.Reply(Reply{Reply::RST_NO_RESET_TIMES_LEFT});
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::RST_DIAMOND_NOT_ENOUGH});
  quests.used = 0;
  ++quests.resets;
  game.Reply(Reply{0, price});
}

}  // namespace

void AddDailyQuests(Game& game) {
  game.Keep<DailyQuests>("daily_quests");
  game.Listen(CountForDailyQuest);
  game.On(ListDailyQuests);
  game.On(TakeDailyQuest);
  game.On(RewardDailyQuest);
  game.On(BuyDailyFinish);
  game.On(AbandonDailyQuest);
  game.On(RedrawDailyQuests);
  game.On(ResetDailyCount);
}

}  // namespace server
