#include "server/features/quests.h"

#include "protocol/enums.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/arena.h"
#include "server/features/campaign.h"
#include "server/features/city.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/rewards.h"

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
// What the types of daily quests count, from 1 on.
constexpr Deed kDailyDeeds[] = {Deed::kTrained, Deed::kWon, Deed::kGathered, Deed::kDonated,
                                Deed::kBuilt};

template <class Row>
void GiveQuestReward(Game& game, const Row& row) {
  const auto some = [](int32_t num) { return static_cast<uint32_t>(std::max(num, 0)); };
  Reward reward{.goods = {some(row.Iron), some(row.Oil), some(row.Silicon), some(row.Gold),
                          some(row.Diamond)},
                .exp = some(row.CharExp),
                .items = ItemsOf(row.ItemStr)};
  if constexpr (requires { row.ArmyStr; }) {
    reward.troops = TroopsOf(row.ArmyStr);
    reward.equipment = ItemsOf(row.EquipStr);
  }
  Give(game, reward);
}

bool IsReached(Game& game, const CharQuestInfo& row) {
  const Player& player = game.Get<Player>();
  if (row.Type == kLevelQuest) return int64_t{player.level} >= row.Target;
  if (row.Type == kStageQuest) return HasWonLevel(game, row.Target, row.AddTarget);
  if (row.Type == kGuildQuest) return player.guild != 0;
  return int64_t{game.Get<Quests>().counted[row.Type]} >= row.Target;
}

std::vector<CharQuest> OfferedCharQuests(Game& game) {
  std::vector<CharQuest> offered;
  std::map<uint32_t, uint32_t> place;
  for (const CharQuestInfo& row : GameTables().CharQuestInfo_List) {
    const uint32_t type = row.Type, target = row.Target, added = row.AddTarget;
    if (place[type]++ != game.Get<Quests>().char_claimed[type]) continue;
    offered.push_back({type, target, added, IsReached(game, row)});
  }
  return offered;
}

std::vector<BuildingQuest> OfferedBuildingQuests(Game& game) {
  std::vector<BuildingQuest> offered;
  std::map<uint32_t, uint32_t> place;
  for (const BuildQuestInfo& row : GameTables().BuildQuestInfo_List) {
    const uint32_t type = row.BuildID, target = row.Target;
    if (place[type]++ != game.Get<Quests>().building_claimed[type]) continue;
    if (int64_t{game.Get<Player>().level} < row.NeedCharLevel) continue;
    offered.push_back({type, target, BuildingLevel(game, type) >= target});
  }
  return offered;
}

const DailyQuestInfo& DailyRow(const DailyQuest& quest) {
  return PelmCmn::GetDailyQuestFromMb(quest.nType1, quest.nStar2, GameTables());
}

void DrawDailyQuests(Game& game) {
  std::map<uint32_t, std::vector<uint32_t>> stars;
  for (const DailyQuestInfo& row : GameTables().DailyQuestInfo_List)
    stars[row.Type].push_back(row.Star);
  auto& daily = game.Get<Quests>().daily;
  daily.clear();
  for (const auto& [type, choice] : stars) daily.push_back({type, Luck(game).OneOf(choice)});
}

DailyQuest* AcceptedQuest(Game& game) {
  auto& daily = game.Get<Quests>().daily;
  const auto found = std::ranges::find(daily, 1, &DailyQuest::bAccepted5);
  return found == daily.end() ? nullptr : &*found;
}

// A quest that is under way lasts into the new day.
Quests& QuestsToday(Game& game) {
  Quests& quests = game.Get<Quests>();
  const uint32_t today = game.Now() / (24 * 60 * 60);
  if (std::exchange(quests.day, today) != today) {
    quests.used = quests.resets = 0;
    if (!AcceptedQuest(game)) DrawDailyQuests(game);
  }
  return quests;
}

bool CanClaimAQuest(Game& game) {
  return std::ranges::any_of(OfferedCharQuests(game), &CharQuest::bFinished4) ||
         std::ranges::any_of(OfferedBuildingQuests(game), &BuildingQuest::bFinished3) ||
         std::ranges::any_of(game.Get<Quests>().daily, &DailyQuest::bFinished4);
}

// The first whose quest is on offer; 0 when there is none.
uint32_t NextGuideQuest(Game& game) {
  const auto of_ruler = OfferedCharQuests(game);
  const auto of_city = OfferedBuildingQuests(game);
  for (const auto& [id, row] : GameTables().GuideQuestInfo_Map) {
    for (const CharQuest& quest : of_ruler) {
      if (row.QuestType == 1 && row.SubType == quest.nType1 && row.Target == quest.nVal2 &&
          row.AppendTarget == quest.nExtVal3)
        return id;
    }
    for (const BuildingQuest& quest : of_city) {
      if (row.QuestType == 2 && row.SubType == quest.nBuildingID1 && row.Target == quest.nVal2)
        return id;
    }
  }
  return 0;
}

void PushGuideQuest(Game& game) {
  if (game.Get<Player>().guide_quests_done) return;
  game.Push(GAMECMD_GET_NEXT_GUIDE_QUEST, STC_GAMECMD_GET_NEXT_GUIDE_QUEST_T{NextGuideQuest(game)});
}

void TellGuideQuest(Game& game, const CTS_GAMECMD_GET_NEXT_GUIDE_QUEST_T&) {
  game.Reply(STC_GAMECMD_GET_NEXT_GUIDE_QUEST_T{NextGuideQuest(game)});
}

// The type of character quest that a deed brings on; 0 for none.
uint32_t QuestTypeOf(const Done& done) {
  switch (done.deed) {
    case Deed::kReachedLevel:
      return kLevelQuest;
    case Deed::kTrained:
      return kTrainQuest;
    case Deed::kWonStage:
      return kStageQuest;
    case Deed::kGathered:
      return kGatherQuest;
    case Deed::kResearched:
      return kResearchQuest;
    case Deed::kJoinedGuild:
      return kGuildQuest;
    case Deed::kWon:
      return done.what == kArenaFight ? uint32_t{kArenaQuest} : 0;
    default:
      return 0;
  }
}

void CountForQuests(Game& game, const Done& done) {
  if (const uint32_t type = QuestTypeOf(done)) {
    uint32_t& counted = game.Get<Quests>().counted[type];
    counted += std::min(done.count, UINT32_MAX - counted);
    for (const CharQuest& quest : OfferedCharQuests(game)) {
      if (quest.nType1 != type || !quest.bFinished4) continue;
      game.Push(GAMECMD_NEW_FINISHED_CHAR_QUEST, STC_GAMECMD_NEW_FINISHED_CHAR_QUEST_T{1},
                std::vector<FinishedCharQuest>{{type, quest.nVal2, quest.nExtVal3}});
    }
  }
  if (done.deed == Deed::kBuilt) {
    for (const BuildingQuest& quest : OfferedBuildingQuests(game)) {
      if (quest.nBuildingID1 != done.what || quest.nVal2 != done.level) continue;
      game.Push(GAMECMD_NEW_FINISHED_BUILDING_QUEST, STC_GAMECMD_NEW_FINISHED_BUILDING_QUEST_T{1},
                std::vector<FinishedBuildingQuest>{{done.what, done.level}});
    }
  }
  DailyQuest* quest = AcceptedQuest(game);
  if (!quest || quest->bFinished4 || quest->nType1 - 1 >= std::size(kDailyDeeds)) return;
  if (kDailyDeeds[quest->nType1 - 1] != done.deed) return;
  const uint32_t target = DailyRow(*quest).Target;
  quest->nCurVal3 =
      std::min(target, quest->nCurVal3 + (done.deed == Deed::kGathered ? 1 : done.count));
  if (quest->nCurVal3 < target) return;
  quest->bFinished4 = 1;
  game.Push(GAMECMD_NEW_FINISHED_DAILY_QUEST, STC_GAMECMD_NEW_FINISHED_DAILY_QUEST_T{1},
            std::vector<FinishedDailyQuest>{{quest->nType1, quest->nStar2, target}});
}

void ListCharQuests(Game& game, const CTS_GAMECMD_GET_CHAR_QUEST_T&) {
  const auto rows = OfferedCharQuests(game);
  game.Reply(
      STC_GAMECMD_GET_CHAR_QUEST_T{0, CanClaimAQuest(game), static_cast<int32_t>(rows.size())},
      rows);
}

void ListBuildingQuests(Game& game, const CTS_GAMECMD_GET_BUILDING_QUEST_T&) {
  const auto rows = OfferedBuildingQuests(game);
  game.Reply(
      STC_GAMECMD_GET_BUILDING_QUEST_T{0, CanClaimAQuest(game), static_cast<int32_t>(rows.size())},
      rows);
}

void ListDailyQuests(Game& game, const CTS_GAMECMD_GET_DAILY_QUEST_T&) {
  const Quests& quests = QuestsToday(game);
  game.Reply(STC_GAMECMD_GET_DAILY_QUEST_T{0, CanClaimAQuest(game), quests.used, quests.resets,
                                           static_cast<int32_t>(quests.daily.size())},
             quests.daily);
}

void RewardCharQuest(Game& game, const CTS_GAMECMD_FINISH_CHAR_QUEST_T& request) {
  using Reply = STC_GAMECMD_FINISH_CHAR_QUEST_T;
  for (const CharQuest& quest : OfferedCharQuests(game)) {
    if (quest.nType1 != request.nType3 || !quest.bFinished4) continue;
    ++game.Get<Quests>().char_claimed[quest.nType1];
    GiveQuestReward(
        game, PelmCmn::GetCharQuestFromMb(quest.nType1, quest.nVal2, quest.nExtVal3, GameTables()));
    game.Afterwards(PushGuideQuest);
    return game.Reply(Reply{0, request.nType3});
  }
  game.Reply(Reply{Reply::RST_NOT_FINISH, request.nType3});
}

void RewardBuildingQuest(Game& game, const CTS_GAMECMD_FINISH_BUILDING_QUEST_T& request) {
  using Reply = STC_GAMECMD_FINISH_BUILDING_QUEST_T;
  for (const BuildingQuest& quest : OfferedBuildingQuests(game)) {
    if (quest.nBuildingID1 != request.nBuildingID3 || !quest.bFinished3) continue;
    ++game.Get<Quests>().building_claimed[quest.nBuildingID1];
    GiveQuestReward(game,
                    PelmCmn::GetBuildingQuestFromMb(quest.nBuildingID1, quest.nVal2, GameTables()));
    game.Afterwards(PushGuideQuest);
    return game.Reply(Reply{0, request.nBuildingID3});
  }
  game.Reply(Reply{-1, request.nBuildingID3});
}

void TakeDailyQuest(Game& game, const CTS_GAMECMD_ACCEPT_DAILY_QUEST_T& request) {
  using Reply = STC_GAMECMD_ACCEPT_DAILY_QUEST_T;
  Quests& quests = QuestsToday(game);
  const auto quest = std::ranges::find(quests.daily, request.nType3, &DailyQuest::nType1);
  if (AcceptedQuest(game) || quest == quests.daily.end())
    return game.Reply(Reply{Reply::RST_ACCEPTED});
  if (quests.used >= GameTables().DailyQuestDesc_Info.DailyQuestNumPerDay)
    return game.Reply(Reply{Reply::RST_NO_FREE_TIMES});
  quest->bAccepted5 = 1;
  ++quests.used;
  game.Reply(Reply{0, request.nType3});
}

void CloseDailyQuest(Game& game, DailyQuest quest) {
  DrawDailyQuests(game);
  GiveQuestReward(game, DailyRow(quest));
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
  // One that was finished while its row still offered this costs nothing.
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
  Quests& quests = QuestsToday(game);
  if (AcceptedQuest(game)) return game.Reply(Reply{Reply::RST_REWARD_NOT_FETCH});
  if (quests.used < rules.DailyQuestNumPerDay) return game.Reply(Reply{Reply::RST_FREE_TIMES_LEFT});
  if (quests.resets >= allowed) return game.Reply(Reply{Reply::RST_NO_RESET_TIMES_LEFT});
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::RST_DIAMOND_NOT_ENOUGH});
  quests.used = 0;
  ++quests.resets;
  game.Reply(Reply{0, price});
}

}  // namespace

void AddQuests(Game& game) {
  game.Keep<Quests>("quests");
  game.Listen(CountForQuests);
  game.On(TellGuideQuest);
  game.On(ListCharQuests);
  game.On(ListBuildingQuests);
  game.On(ListDailyQuests);
  game.On(RewardCharQuest);
  game.On(RewardBuildingQuest);
  game.On(TakeDailyQuest);
  game.On(RewardDailyQuest);
  game.On(BuyDailyFinish);
  game.On(AbandonDailyQuest);
  game.On(RedrawDailyQuests);
  game.On(ResetDailyCount);
}

}  // namespace server
