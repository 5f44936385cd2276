// Calling the dragon. The player's guild donates until its dragon lands beside the player's city.
// Once that has fallen, a stronger one can be called for more. Everything ends with the round.
#include "config/text_format.h"
#include "protocol/dragon_summon.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/attacks/war.h"
#include "server/features/modes/dragons/dragons.h"
#include "server/features/social/chat.h"

namespace server {

namespace {

constexpr uint32_t kSummonEvent = SERVER_EVENT_TYPE::DRAGON_SUMMON;
constexpr uint32_t kFirstCallNeeds = 100000;

struct Call {
  uint32_t slain = 0;                    // dragons, in this round
  uint32_t gathered = 0;                 // resources toward the next dragon
  std::map<uint64_t, uint32_t> given{};  // resources, in this round, by ruler
};

struct Calls {
  std::map<uint64_t, Call> of{};  // by guild
};

struct MateDonates {
  uint64_t ruler = 0;
};
struct DonationDay {};

uint32_t NeedOf(const Call& call) { return kFirstCallNeeds * (call.slain + 1); }
uint32_t LevelOf(const Call& call) { return call.slain + 2; }

const Dragon* DragonOfGuild(Game& game, uint64_t guild) {
  for (const auto& [place, dragon] : game.Get<Dragons>().at) {
    if (dragon.guild == guild) return &dragon;
  }
  return nullptr;
}

void Summon(Game& game, const Call& call) {
  const uint64_t guild = game.Get<Player>().guild;
  Dragon& dragon = RaiseDragon(game, {PlayerHome(game), Stands::kSummonedDragon, LevelOf(call)});
  dragon.guild = guild;
  NotifyWorld(game, FormatText("{0} has called {1} to {2},{3}.", GetGuild(game, guild).name,
                               dragon.name, dragon.tile.place.x, dragon.tile.place.y));
  SendMatesAgainst(game, dragon.tile.place, 4);
}

void RecordDonation(Game& game, Call& call, uint64_t ruler, uint32_t amount) {
  const uint32_t rate = GameTables().DragonMedalResRate;
  call.gathered += amount;
  call.given[ruler] += amount;
  AddScore(game, kSummonEvent, ruler, rate == 0 ? 0 : amount / rate);
  if (call.gathered == NeedOf(call)) Summon(game, call);
}

void LetMateGive(Game& game, Call& call, uint64_t mate) {
  const uint32_t share = NeedOf(call) / 100 * Luck(game).Between(2, 7);
  const uint32_t amount = std::min(share, NeedOf(call) - call.gathered);
  if (amount != 0) RecordDonation(game, call, mate, amount);
}

// The call of the player's guild. A new one starts with donations from some guild mates.
Call& OwnCall(Game& game) {
  const auto [call, is_new] = game.Get<Calls>().of.try_emplace(game.Get<Player>().guild);
  if (is_new) {
    for (const uint64_t mate : SomeMates(game, 8)) LetMateGive(game, call->second, mate);
  }
  return call->second;
}

void MateFollows(Game& game, const MateDonates& mate) {
  if (EventRuns(game, kSummonEvent) && IsAlly(game, mate.ruler)) {
    LetMateGive(game, OwnCall(game), mate.ruler);
    game.Afterwards(PushCall);
  }
}

void PlanGiftsOfDay(Game& game, const DonationDay&) {
  for (const uint64_t mate : SomeMates(game, 3))
    game.At(game.Now() + Luck(game).Below(kSecondsADay), MateDonates{mate});
}

STC_GAMECMD_CALL_BOSS_GET_GUILD_STATUS_T StatusOfCall(Game& game) {
  using Reply = STC_GAMECMD_CALL_BOSS_GET_GUILD_STATUS_T;
  const uint64_t guild = game.Get<Player>().guild;
  if (guild == 0) return {Reply::NOT_IN_GUILD};
  if (!EventRuns(game, kSummonEvent)) return {Reply::ACTIVITY_NOT_OPEN};
  const Call& call = OwnCall(game);
  Reply reply{.nLevel4 = LevelOf(call), .nMaxResNum7 = NeedOf(call), .nCurResNum8 = call.gathered};
  if (const Dragon* const dragon = DragonOfGuild(game, guild)) {
    reply.nPosX2 = dragon->tile.place.x;
    reply.nPosY3 = dragon->tile.place.y;
    reply.nArmyForce5 = PowerLeft(game, *dragon);
    reply.nTotalArmyForce6 = FullPower(game, *dragon);
    reply.bIsBossGen9 = 1;
  }
  return reply;
}

void TellCall(Game& game, const CTS_GAMECMD_CALL_BOSS_GET_GUILD_STATUS_T&) {
  game.Reply(StatusOfCall(game));
}

// Takes no more than the next dragon still needs.
void DonateForDragon(Game& game, const CTS_GAMECMD_CALL_BOSS_DONATE_T& request) {
  using Reply = STC_GAMECMD_CALL_BOSS_DONATE_T;
  const uint64_t guild = game.Get<Player>().guild;
  if (!EventRuns(game, kSummonEvent)) return game.Reply(Reply{Reply::ACTIVITY_NOT_OPEN});
  if (request.nResType3 < 1 || request.nResType3 > 4) return game.Reply(Reply{Reply::RES_TYPE_ERR});
  if (guild == 0) return game.Reply(Reply{Reply::NOT_IN_GUILD});
  if (DragonOfGuild(game, guild)) return game.Reply(Reply{Reply::BOSS_NOT_DEAD});
  Call& call = OwnCall(game);
  const uint32_t amount = std::min(request.nResNum4, NeedOf(call) - call.gathered);
  Goods cost;
  cost.*kGoods[request.nResType3 - 1] = amount;
  if (amount == 0 || !Charge(game, cost)) return game.Reply(Reply{Reply::SUB_RES_FAIL});

  RecordDonation(game, call, kPlayerId, amount);
  for (const uint64_t mate : SomeMates(game, 2)) {
    game.At(game.Now() + Luck(game).Between(10, 90), MateDonates{mate});
  }
  game.Reply(Reply{.bIsBossGen2 = call.gathered == NeedOf(call),
                   .nScore3 = ScoreOf(game, kSummonEvent, kPlayerId),
                   .nCurResNum4 = call.gathered,
                   .nMaxResNum5 = NeedOf(call)});
}

void ListDonors(Game& game, const CTS_GAMECMD_CALL_BOSS_GET_DONATION_RANK_T&) {
  std::vector<CallBossDonationRank> rows;
  if (game.Get<Player>().guild != 0 && EventRuns(game, kSummonEvent)) {
    for (const auto& [id, amount] : BestFirst(OwnCall(game).given)) {
      const Ruler donor = GetRuler(game, id);
      rows.push_back({id, donor.level, amount, donor.name});
    }
  }
  game.Reply(STC_GAMECMD_CALL_BOSS_GET_DONATION_RANK_T{}, rows);
}

const Dragon* SummonedDragonAt(Game& game, uint32_t x, uint32_t y) {
  const Tile tile = TileAt(game, {x, y});
  return tile.stands == Stands::kSummonedDragon ? &DragonOn(game, tile) : nullptr;
}

void ShowSummonedDragon(Game& game, const CTS_GAMECMD_CALL_BOSS_GET_CITY_T& request) {
  using Reply = STC_GAMECMD_CALL_BOSS_GET_CITY_T;
  const Dragon* const dragon = SummonedDragonAt(game, request.nPosX3, request.nPosY4);
  if (!dragon) return game.Reply(Reply{-1});
  const uint32_t power = PowerLeft(game, *dragon);
  const CallBossCityDetail detail{.szName2 = dragon->name,
                                  .nPosX3 = request.nPosX3,
                                  .nPosY4 = request.nPosY4,
                                  .nLevel5 = dragon->tile.level,
                                  .nArmyForce6 = power,
                                  .nTotalArmyForce7 = FullPower(game, *dragon),
                                  .nLeftScore8 = MedalsIn(power)};
  game.Reply(Reply{}, std::vector{detail});
}

// Sends a page, and after it the player's row if that is on another page.
void ListFighters(Game& game, const CTS_GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER_T& request) {
  using Reply = STC_GAMECMD_CALL_BOSS_CITY_GET_RANK_PLAYER_T;
  const Dragon* const dragon = SummonedDragonAt(game, request.nPosX3, request.nPosY4);
  if (!dragon) return game.Reply(Reply{-1});
  std::vector<CallBossCityRankPlayer> all;
  for (const auto& [id, medals] : BestFirst(dragon->medals)) {
    const Ruler ruler = GetRuler(game, id);
    all.push_back({static_cast<uint32_t>(all.size() + 1), id, medals, ruler.name,
                   GetGuild(game, ruler.guild).name});
  }
  std::vector<CallBossCityRankPlayer> rows = PageOf(all, request.nPage5, request.nPageSize6);
  const auto is_own = [](const auto& row) { return row.nAccountID2 == kPlayerId; };
  if (std::ranges::none_of(rows, is_own))
    std::ranges::copy_if(all, std::back_inserter(rows), is_own);
  game.Reply(Reply{0, static_cast<uint32_t>(all.size())}, rows);
}

void SummonedDragonFell(Game& game, const DragonFell& fell) {
  if (fell.dragon.guild == 0) return;
  Call& call = game.Get<Calls>().of[fell.dragon.guild];
  call.gathered = 0;
  ++call.slain;
}

void BeginCalls(Game& game, const RoundBegan& round) {
  if (round.event == kSummonEvent) game.Afterwards(PushCall);
}

void EndCalls(Game& game, const RoundEnded& round) {
  if (round.event != kSummonEvent) return;
  game.Get<Calls>() = {};
  for (const Tile& tile : Landmarks(game, Stands::kSummonedDragon)) RemoveDragon(game, tile.place);
}

}  // namespace

void PushCall(Game& game) { game.Push(GAMECMD_CALL_BOSS_GET_GUILD_STATUS, StatusOfCall(game)); }

void AddDragonSummon(Game& game) {
  game.Keep<Calls>("dragon_calls");
  AnswerEvent<kSummonEvent>(game, kDragonSummonMessages);
  game.On(TellCall);
  game.On(DonateForDragon);
  game.On(ListDonors);
  game.On(ShowSummonedDragon);
  game.On(ListFighters);
  game.OnTime("mate_donates_for_dragon", MateFollows);
  game.Daily("members give for dragon", PlanGiftsOfDay);
  game.Listen(SummonedDragonFell);
  game.Listen(BeginCalls);
  game.Listen(EndCalls);
}

}  // namespace server
