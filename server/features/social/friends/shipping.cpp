#include "server/features/social/friends/shipping.h"

#include "config/find.h"
#include "protocol/shipping.h"
#include "server/core/dice.h"
#include "server/features/social/friends/friends.h"
#include "server/world/rewards.h"

namespace server {

namespace {

using LoadReply = STC_GAMECMD_WATER_WISH_TREE_T;

constexpr uint32_t kShipCapacity = 6, kVoyageDiamonds = 2;
constexpr uint32_t kLoadPauseSeconds = 60, kVoyageSeconds = 10 * 60;
constexpr size_t kLoadsLogged = 20;

struct FriendLoads {
  uint64_t ruler = 0;  // 0: any active friend
};
struct ShipReturns {};

struct ShipState {
  uint32_t goods = 0, seconds_left = 0;
  bool back = false;
  LoadReply::enum_rst wait = LoadReply::RST_OK;  // in port: why the player can't load the ship

  LoadReply::enum_rst Refusal() const {
    return back ? LoadReply::ALREADY_RIPE : seconds_left != 0 ? LoadReply::BEGIN_RIPEN : wait;
  }
};

ShipState Voyage(uint32_t now, uint32_t end) {
  return {kShipCapacity, end - std::min(end, now), now >= end};
}

ShipState OwnShip(Game& game) {
  const TradeShip& ship = game.Get<TradeShip>();
  if (ship.back != 0) return Voyage(game.Now(), ship.back);
  return {.goods = static_cast<uint32_t>(ship.loads.size()),
          .wait = game.Now() < ship.next_load ? LoadReply::WATER_IN_CD : LoadReply::RST_OK};
}

// The others' ships make one round an hour, each at its own time, and get a load every seven
// minutes. A load from the player lets one leave earlier.
ShipState ShipOf(Game& game, uint64_t ruler) {
  if (ruler == kPlayerId) return OwnShip(game);
  constexpr uint32_t kRound = 60 * 60, kBetweenLoads = 7 * 60;
  const uint32_t now = game.Now();
  const uint32_t begun = now - (now + Dice{ruler}.Below(kRound)) % kRound;
  const uint32_t loaded = Find(game.Get<TradeShip>().loaded_for, ruler);
  const bool helped = loaded >= begun;
  const uint32_t leaves = helped ? std::max(loaded, begun + (kShipCapacity - 1) * kBetweenLoads)
                                 : begun + kShipCapacity * kBetweenLoads;
  if (now >= leaves) return Voyage(now, leaves + kVoyageSeconds);
  return {.goods = (now - begun) / kBetweenLoads + helped,
          .wait = helped ? LoadReply::ALREADY_WATERED : LoadReply::RST_OK};
}

// Adds a load to the player's ship; returns true if the ship is full now.
bool AddLoadAndCheckFull(Game& game, uint64_t by) {
  TradeShip& ship = game.Get<TradeShip>();
  ship.loads.push_back(by);
  if (ship.loads.size() < kShipCapacity) return false;
  ship.back = game.Now() + kVoyageSeconds;
  game.At(ship.back, ShipReturns{});
  return true;
}

STC_GAMECMD_GET_WISH_TREE_T OwnShipNews(Game& game) {
  const ShipState ship = OwnShip(game);
  const bool pause = ship.Refusal() == LoadReply::WATER_IN_CD;
  return {ship.Refusal() == LoadReply::RST_OK, ship.back, ship.goods, ship.seconds_left,
          pause ? game.Get<TradeShip>().next_load - game.Now() : 0};
}

void TellOwnShip(Game& game, const CTS_GAMECMD_GET_WISH_TREE_T&) {
  game.Get<TradeShip>().visiting = false;
  game.Reply(OwnShipNews(game));
}

void TellOtherShip(Game& game, const CTS_GAMECMD_GET_OTHER_WISH_TREE_T& request) {
  const uint64_t id = request.nObjID3;
  const ShipState ship = ShipOf(game, id);
  game.Get<TradeShip>().visiting = true;
  game.Reply(STC_GAMECMD_GET_OTHER_WISH_TREE_T{id, MayLoadShipOf(game, id), ship.back, ship.goods,
                                               ship.seconds_left, GetRuler(game, id).name});
}

void LoadShip(Game& game, const CTS_GAMECMD_WATER_WISH_TREE_T& request) {
  const uint64_t owner = request.nObjID3;
  const auto refusal =
      GetRuler(game, owner).id == 0 ? LoadReply::BEGIN_RIPEN : ShipOf(game, owner).Refusal();
  game.Reply(LoadReply{refusal, owner});
  if (refusal != LoadReply::RST_OK) return;
  TradeShip& ship = game.Get<TradeShip>();
  if (owner != kPlayerId) {
    ship.loaded_for[owner] = game.Now();
    return game.At(game.Now() + 15, FriendLoads{owner});
  }
  ship.next_load = game.Now() + kLoadPauseSeconds;
  if (AddLoadAndCheckFull(game, kPlayerId)) return;
  for (const uint32_t seconds : {10, 25}) game.At(game.Now() + seconds, FriendLoads{});
}

void LetFriendLoad(Game& game, const FriendLoads& due) {
  TradeShip& ship = game.Get<TradeShip>();
  std::vector<uint64_t> willing = ActiveFriends(game);
  std::erase_if(willing, [&](uint64_t id) {
    return (due.ruler != 0 && id != due.ruler) || std::ranges::count(ship.loads, id) != 0;
  });
  if (ship.back != 0 || willing.empty()) return;
  const uint64_t by = Luck(game).OneOf(willing);
  MarkFriendSeen(game, by);
  ship.log.insert(ship.log.begin(), {by, game.Now()});
  if (ship.log.size() > kLoadsLogged) ship.log.pop_back();
  const bool full = AddLoadAndCheckFull(game, by);
  if (!ship.visiting)  // the player's harbour may be open, and must show the new goods
    game.Push(GAMECMD_GET_WISH_TREE, OwnShipNews(game));
  if (full) game.PushBytes(GAMECMD_WISH_TREE_WAIT_RIPEN, {});
}

void BringShipBack(Game& game, const ShipReturns&) { game.PushBytes(GAMECMD_TE_WISH_TREE, {}); }

void ClaimVoyageReward(Game& game, const CTS_GAMECMD_FETCH_WISH_TREE_T&) {
  using Reply = STC_GAMECMD_FETCH_WISH_TREE_T;
  if (!OwnShip(game).back) return game.Reply(Reply{Reply::NOT_RIPE});
  TradeShip& ship = game.Get<TradeShip>();
  ship.loads.clear();
  ship.back = ship.next_load = 0;
  Give(game, {.goods = {.diamonds = kVoyageDiamonds}});
  game.Reply(Reply{Reply::RST_OK, kVoyageDiamonds});
}

void ListShipLoads(Game& game, const CTS_GAMECMD_GET_WISH_TREE_LOG_T&) {
  std::vector<WishTreeLog> rows;
  for (const ShipLoad& load : game.Get<TradeShip>().log) {
    const Ruler by = GetRuler(game, load.by);
    rows.push_back(
        {by.id, load.time, by.name, GetGuild(game, by.guild).name, MayLoadShipOf(game, by.id)});
  }
  game.Reply(STC_GAMECMD_GET_WISH_TREE_LOG_T{}, rows);
}

}  // namespace

bool MayLoadShipOf(Game& game, uint64_t ruler) {
  return GetRuler(game, ruler).id != 0 && ShipOf(game, ruler).Refusal() == LoadReply::RST_OK;
}

void AddShipping(Game& game) {
  game.Keep<TradeShip>("trade_ship");
  game.On(TellOwnShip);
  game.On(TellOtherShip);
  game.On(LoadShip);
  game.On(ClaimVoyageReward);
  game.On(ListShipLoads);
  game.OnTime("friend_loads", LetFriendLoad);
  game.OnTime("ship_returns", BringShipBack);
}

}  // namespace server
