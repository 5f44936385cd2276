#include "server/features/player.h"

#include "config/find.h"
#include "protocol/enums.h"
#include "protocol/player.h"
#include "server/core/tables.h"
#include "server/features/account.h"
#include "server/features/status.h"
#include "server/world/others.h"

namespace server {

namespace {

constexpr uint32_t Goods::*kKinds[] = {&Goods::iron, &Goods::oil, &Goods::silicon, &Goods::gold,
                                       &Goods::diamonds};

struct Minute {};

constexpr uint32_t kEnergyMax = 20;
constexpr uint32_t kEnergyTime = 10 * 60;

uint32_t UntilEnergy(Game& game) {
  const uint32_t next = game.Get<Player>().next_energy;
  return next > game.Now() ? next - game.Now() : 0;
}

STC_GAMECMD_GET_SIMPLE_CHAR_ATB_T ShortRecord(Game& game) {
  const Player& player = game.Get<Player>();
  return {.nAccountID2 = kPlayerId,
          .nIron3 = player.owned.iron,
          .nOil4 = player.owned.oil,
          .nSilicon5 = player.owned.silicon,
          .nGold6 = player.owned.gold,
          .nDiamond7 = player.owned.diamonds,
          .nLevel8 = player.level,
          .nExp9 = player.exp,
          .nEnergy10 = player.energy,
          .nEnergyLeftTime11 = UntilEnergy(game)};
}

}  // namespace

bool Charge(Game& game, const Goods& cost) {
  Goods& owned = game.Get<Player>().owned;
  for (const auto kind : kKinds) {
    if (owned.*kind < cost.*kind) return false;
  }
  for (const auto kind : kKinds) owned.*kind -= cost.*kind;
  PushPlayer(game);
  return true;
}

void Grant(Game& game, const Goods& gain) {
  for (const auto kind : kKinds) game.Get<Player>().owned.*kind += gain.*kind;
  PushPlayer(game);
}

void GrantExp(Game& game, uint32_t exp) {
  Player& player = game.Get<Player>();
  player.exp += exp;
  const auto needed = [&] {
    return static_cast<uint32_t>(Find(GameTables().CharLevelExp_Map, player.level + 1).Exp);
  };
  for (uint32_t next = needed(); next != 0 && player.exp >= next; next = needed()) {
    player.exp -= next;
    ++player.level;
  }
  PushPlayer(game);
}

void GrantEnergy(Game& game, uint32_t energy) {
  Player& player = game.Get<Player>();
  player.energy += energy;
  if (player.energy >= kEnergyMax) player.next_energy = 0;
  PushPlayer(game);
}

void PushPlayer(Game& game) { game.Push(GAMECMD_GET_SIMPLE_CHAR_ATB, ShortRecord(game)); }

namespace {

void Recover(Game& game) {
  Player& player = game.Get<Player>();
  if (player.next_energy == 0) player.next_energy = game.Now() + kEnergyTime;
  for (; player.energy < kEnergyMax && player.next_energy <= game.Now(); ++player.energy) {
    player.next_energy += kEnergyTime;
  }
  if (player.energy >= kEnergyMax) player.next_energy = 0;
}

void Tell(Game& game, const CTS_GAMECMD_GET_CHAR_ATB_T&) {
  // The minutes count from here: one may be left over from the last visit.
  game.Cancel(Minute{});
  game.At(game.Now() + 60, Minute{});
  Recover(game);

  const Account& account = game.Get<Account>();
  const Player& player = game.Get<Player>();
  game.Reply(STC_GAMECMD_GET_CHAR_ATB_T{.nAccountID2 = kPlayerId,
                                        .szName4 = account.character,
                                        .nIron7 = player.owned.iron,
                                        .nOil8 = player.owned.oil,
                                        .nSilicon9 = player.owned.silicon,
                                        .nGold10 = player.owned.gold,
                                        .nDiamond11 = player.owned.diamonds,
                                        .nTotalDiamond12 = player.diamonds_bought,
                                        .nLevel13 = player.level,
                                        .nExp14 = player.exp,
                                        .nHeadID15 = account.head,
                                        .nPosX16 = player.x,
                                        .nPosY17 = player.y,
                                        .nVip18 = player.vip,
                                        .nVipPoint19 = player.vip_points,
                                        .bVipDisplay20 = player.shows_vip,
                                        .bBinded21 = player.bound,
                                        .nGuideStep23 = player.guide_step,
                                        .nAddBuildNum24 = player.queues_bought,
                                        .nGuildID25 = player.guild,
                                        .szGuildName27 = player.guild_name,
                                        .szSignature29 = player.signature,
                                        .nTotalBuildNum30 = player.queues,
                                        .nFriendBuyTimes31 = player.friend_slots_bought,
                                        .bGuideQuestFinished32 = player.guide_quests_done,
                                        .nEnergy33 = player.energy,
                                        .nEnergyLeftTime34 = UntilEnergy(game)});
}

void TellShortly(Game& game, const CTS_GAMECMD_GET_SIMPLE_CHAR_ATB_T&) {
  game.Reply(ShortRecord(game));
}

void ShowCard(Game& game, const CTS_GAMECMD_GET_PLAYER_CARD_T& request) {
  using Card = STC_GAMECMD_GET_PLAYER_CARD_T;
  if (request.nAccountID3 == kPlayerId) {
    const Account& account = game.Get<Account>();
    const Player& player = game.Get<Player>();
    return game.Reply(Card{.nAccountID2 = kPlayerId,
                           .szName4 = account.character,
                           .nLevel5 = player.level,
                           .nHeadID6 = account.head,
                           .nVip7 = player.vip,
                           .bVipDisplay8 = player.shows_vip,
                           .nArmyForce9 = player.force,
                           .nGuildID10 = player.guild,
                           .szGuildName12 = player.guild_name});
  }
  for (const Other& other : Others()) {
    if (other.id != request.nAccountID3) continue;
    return game.Reply(Card{.nAccountID2 = other.id,
                           .szName4 = other.name,
                           .nLevel5 = other.level,
                           .nHeadID6 = other.head,
                           .nVip7 = other.vip,
                           .bVipDisplay8 = 1,
                           .nArmyForce9 = other.force,
                           .nGuildID10 = other.guild,
                           .szGuildName12 = other.guild_name});
  }
  game.Reply(Card{.nRst1 = Card::RST_NOCHAR});
}

void ListKickedClients(Game& game, const CTS_GAMECMD_GET_KICK_CLIENT_ALL_T&) {
  game.Reply(STC_GAMECMD_GET_KICK_CLIENT_ALL_T{});
}

void Earn(Game& game, const Minute& minute) {
  Player& player = game.Get<Player>();
  for (const auto& [kind, boost] : {std::pair(&Goods::iron, STATUS_DETAIL_TYPE::IRON_STATUS),
                                    std::pair(&Goods::oil, STATUS_DETAIL_TYPE::OIL_STATUS),
                                    std::pair(&Goods::silicon, STATUS_DETAIL_TYPE::SILICON_STATUS),
                                    std::pair(&Goods::gold, STATUS_DETAIL_TYPE::GOLD_STATUS)}) {
    const uint32_t room = player.room.*kind;
    const auto made = static_cast<uint32_t>(player.made.*kind * (1.0 + StatusRate(game, boost)));
    uint32_t& owned = player.owned.*kind;
    if (owned < room) owned = std::min(room, owned + made);
  }
  Recover(game);
  game.At(game.Now() + 60, minute);
  PushPlayer(game);
}

}  // namespace

void AddPlayer(Game& game) {
  game.Keep<Player>("player");
  game.On(Tell);
  game.On(TellShortly);
  game.On(ShowCard);
  game.On(ListKickedClients);
  game.OnTime("minute", Earn);
}

}  // namespace server
