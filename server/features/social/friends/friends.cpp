#include "server/features/social/friends/friends.h"

#include "protocol/friends.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/core/page.h"
#include "server/core/tables.h"
#include "server/features/social/friends/shipping.h"
#include "server/world/deeds.h"
#include "server/world/first_people.h"
#include "server/world/mail.h"

namespace server {

namespace {

constexpr uint32_t kAcceptSeconds = 5, kFriendRequestDelaySeconds = 40;
constexpr size_t kMaxUnansweredRequests = 5;

struct FriendAccepts {
  uint64_t ruler = 0;
};
struct SomebodyAsks {};

bool FriendListIsFull(Game& game) {
  const FriendQuotaInfo& quota = GameTables().FriendQuota_Info;
  return game.Get<Friends>().all.size() >=
         quota.FriendBasicNum + uint64_t{game.Get<Player>().friend_slots_bought} * quota.Num;
}

uint32_t FriendSecondsAway(Game& game, const Friend& one) {
  return std::min(SecondsAway(GetRuler(game, one.id)), SecondsSince(game, one.seen));
}

void Befriend(Game& game, uint64_t ruler) {
  Friends& friends = game.Get<Friends>();
  friends.all.push_back({ruler, game.Now()});
  friends.asked.erase(ruler);
}

// ---- friends

void ListFriends(Game& game, const CTS_GAMECMD_GET_FRIEND_LIST_T& request) {
  const auto& all = game.Get<Friends>().all;
  std::vector<FriendUnit> rows;
  for (const Friend& each : PageOf(all, request.nPage3, request.nPageSize4)) {
    const Ruler ruler = GetRuler(game, each.id);
    rows.push_back({.nAccountID1 = ruler.id,
                    .szName3 = ruler.name,
                    .nLevel4 = ruler.level,
                    .nHeadID5 = ruler.head,
                    .bCanWater6 = MayLoadShipOf(game, ruler.id),
                    .nLastLoginTime7 = FriendSecondsAway(game, each),
                    .nTotalArmyForce8 = ruler.total_force,
                    .szGuildName10 = GetGuild(game, ruler.guild).name});
  }
  game.Reply(STC_GAMECMD_GET_FRIEND_LIST_T{0, static_cast<uint32_t>(all.size())}, rows);
}

void RemoveFriend(Game& game, const CTS_GAMECMD_DELETE_FRIEND_T& request) {
  using Reply = STC_GAMECMD_DELETE_FRIEND_T;
  const bool was = std::erase_if(game.Get<Friends>().all,
                                 [&](const Friend& each) { return each.id == request.nFriendID3; });
  game.Reply(Reply{was ? Reply::RST_OK : Reply::RST_NO_EVENT, request.nFriendID3});
}

void BuyFriendPlaces(Game& game, const CTS_GAMECMD_BUY_FRIEND_LIST_T&) {
  using Reply = STC_GAMECMD_BUY_FRIEND_LIST_T;
  const uint32_t price = GameTables().FriendQuota_Info.Price;
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::LACK_DIAMOND});
  ++game.Get<Player>().friend_slots_bought;
  game.Reply(Reply{Reply::RST_OK, price});
}

// ---- the player asks

void AskForFriendship(Game& game, const CTS_GAMECMD_APPLY_FRIEND_T& request) {
  using Reply = STC_GAMECMD_APPLY_FRIEND_T;
  const uint64_t id = request.nObjID3;
  if (id == kPlayerId || GetRuler(game, id).id == 0)
    return game.Reply(Reply{Reply::RST_YOURSELF, id});
  if (IsFriend(game, id)) return game.Reply(Reply{Reply::RST_ALREADY_FRIEND, id});
  if (FriendListIsFull(game)) return game.Reply(Reply{Reply::RST_SELF_MAX_FRIEND, id});
  if (!game.Get<Friends>().asked.insert(id).second)
    return game.Reply(Reply{Reply::RST_ALREADY_EVENT, id});
  game.At(game.Now() + kAcceptSeconds, FriendAccepts{id});
  game.Reply(Reply{Reply::RST_OK, id});
}

void PlanFriendRequest(Game& game) {
  game.Cancel(SomebodyAsks{});
  game.At(game.Now() + kFriendRequestDelaySeconds, SomebodyAsks{});
}

// No push reports a new friend, so the friend writes a letter.
void AcceptPlayer(Game& game, const FriendAccepts& due) {
  if (game.Get<Friends>().asked.erase(due.ruler) == 0 || IsBlocked(game, due.ruler)) return;
  const bool full = FriendListIsFull(game);
  if (!full) Befriend(game, due.ruler);
  SendMail(game, {.title = full ? "Your friend list is full" : "We are friends now",
                  .text = full ? "I would have accepted, but you have no place left for me."
                               : "Gladly, Commander. Load my ship, and I will load yours.",
                  .type = MAIL_TYPE_PRIVATE,
                  .from = due.ruler});
  PlanFriendRequest(game);
}

// ---- the player is asked

void HearOfNewLevel(Game& game, const Done& done) {
  if (done.deed == Deed::kReachedLevel) PlanFriendRequest(game);
}

void AddFriendRequest(Game& game, const SomebodyAsks&) {
  Friends& friends = game.Get<Friends>();
  std::vector<uint64_t> strangers;
  for (const Ruler* each : Others(game)) {
    const uint64_t id = each->id;
    if (!IsFriend(game, id) && !IsBlocked(game, id) && !friends.asked.contains(id) &&
        std::ranges::count(friends.requests, id) == 0)
      strangers.push_back(id);
  }
  if (strangers.empty() || friends.requests.size() >= kMaxUnansweredRequests) return;
  friends.requests.push_back(Dice{game.Now()}.OneOf(strangers));
  game.PushBytes(GAMECMD_NEW_FRIEND_APPLY, {});
}

void ListFriendRequests(Game& game, const CTS_GAMECMD_GET_FRIEND_APPLY_T& request) {
  const auto& all = game.Get<Friends>().requests;
  std::vector<FriendApplyUnit> rows;
  for (const uint64_t id : PageOf(all, request.nPage3, request.nPageSize4)) {
    const Ruler ruler = GetRuler(game, id);
    rows.push_back({id, ruler.name, ruler.level, ruler.head, ruler.total_force});
  }
  game.Reply(STC_GAMECMD_GET_FRIEND_APPLY_T{0, static_cast<uint32_t>(all.size())}, rows);
}

// A request stays until it is answered, even if both have become friends meanwhile.
void ApproveFriend(Game& game, const CTS_GAMECMD_APPROVE_FRIEND_T& request) {
  using Reply = STC_GAMECMD_APPROVE_FRIEND_T;
  const uint64_t id = request.nObjID3;
  auto& requests = game.Get<Friends>().requests;
  if (std::ranges::count(requests, id) == 0) return game.Reply(Reply{Reply::RST_NO_EVENT});
  if (!IsFriend(game, id)) {
    if (FriendListIsFull(game)) return game.Reply(Reply{Reply::RST_MY_FRIEND_MAX});
    Befriend(game, id);
  }
  std::erase(requests, id);
  game.Reply(Reply{Reply::RST_OK, id});
}

void RefuseFriend(Game& game, const CTS_GAMECMD_REFUSE_FRIEND_APPLY_T& request) {
  using Reply = STC_GAMECMD_REFUSE_FRIEND_APPLY_T;
  const bool was = std::erase(game.Get<Friends>().requests, request.nObjID3);
  game.Reply(Reply{was ? Reply::RST_OK : Reply::RST_NO_EVENT, request.nObjID3});
}

// ---- the black list

BlackListUnit BlackListRow(Game& game, uint64_t id) {
  const Ruler ruler = GetRuler(game, id);
  return {.nAccountID1 = id,
          .szName3 = ruler.name,
          .nLevel4 = ruler.level,
          .nHeadID5 = ruler.head,
          .nLastLoginTimeToNowItv6 = SecondsAway(ruler),
          .nTotalArmyForce7 = ruler.total_force,
          .szGuildName9 = GetGuild(game, ruler.guild).name};
}

void ListBlocked(Game& game, const CTS_GAMECMD_BLACK_LIST_GET_T&) {
  std::vector<BlackListUnit> rows;
  for (const uint64_t id : game.Get<Friends>().blocked) rows.push_back(BlackListRow(game, id));
  game.Reply(STC_GAMECMD_BLACK_LIST_GET_T{}, rows);
}

void Block(Game& game, const CTS_GAMECMD_BLACK_LIST_ADD_T& request) {
  using Reply = STC_GAMECMD_BLACK_LIST_ADD_T;
  const uint64_t id = request.nObjID3;
  if (id == kPlayerId || GetRuler(game, id).id == 0)
    return game.Reply(Reply{Reply::RST_OBJ_NOT_EXIST});
  if (IsBlocked(game, id)) return game.Reply(Reply{Reply::RST_ALREADY_EXIST});
  game.Get<Friends>().blocked.push_back(id);
  game.Reply(Reply{}, std::vector{BlackListRow(game, id)});
}

void Unblock(Game& game, const CTS_GAMECMD_BLACK_LIST_DEL_T& request) {
  std::erase(game.Get<Friends>().blocked, request.nObjID3);
  game.Reply(STC_GAMECMD_BLACK_LIST_DEL_T{});
}

// A few guild mates next door, and rulers from far away.
Friends GrownFriends() {
  const Player player;
  Friends friends;
  for (const auto& [id, ruler] : FirstRulers()) {
    const bool far = std::max(ruler.x, player.x) - std::min(ruler.x, player.x) > 40;
    if (ruler.name == "Nia Sol" || ruler.name.starts_with("Maximiliana") ||
        ruler.name == "Θεόδωρος") {
      friends.all.push_back({id});
    } else if (far && id % 7 == 0) {
      if (friends.all.size() < 12) {
        friends.all.push_back({id});
      } else if (friends.requests.size() < 2) {
        friends.requests.push_back(id);
      }
    }
  }
  return friends;
}

}  // namespace

bool IsFriend(Game& game, uint64_t ruler) {
  return std::ranges::count(game.Get<Friends>().all, ruler, &Friend::id) != 0;
}

bool IsBlocked(Game& game, uint64_t ruler) {
  return std::ranges::count(game.Get<Friends>().blocked, ruler) != 0;
}

std::vector<uint64_t> ActiveFriends(Game& game) {
  std::vector<uint64_t> ids;
  for (const Friend& each : game.Get<Friends>().all) {
    if (FriendSecondsAway(game, each) <= kSecondsADay) ids.push_back(each.id);
  }
  return ids;
}

void MarkFriendSeen(Game& game, uint64_t ruler) {
  for (Friend& each : game.Get<Friends>().all) {
    if (each.id == ruler) each.seen = game.Now();
  }
}

void AddFriends(Game& game) {
  game.Keep("friends", game.StartsGrown() ? GrownFriends() : Friends{});
  game.On(ListFriends);
  game.On(RemoveFriend);
  game.On(BuyFriendPlaces);
  game.On(AskForFriendship);
  game.On(ListFriendRequests);
  game.On(ApproveFriend);
  game.On(RefuseFriend);
  game.On(ListBlocked);
  game.On(Block);
  game.On(Unblock);
  game.OnTime("friend_accepts", AcceptPlayer);
  game.OnTime("somebody_asks", AddFriendRequest);
  game.Listen(HearOfNewLevel);
}

}  // namespace server
