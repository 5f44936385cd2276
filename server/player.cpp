#include "server/player.h"

#include "config/find.h"
#include "protocol/player.h"
#include "server/account.h"
#include "server/tables.h"

namespace server {

namespace {

constexpr uint32_t Goods::*kKinds[] = {&Goods::iron, &Goods::oil, &Goods::silicon, &Goods::gold,
                                       &Goods::diamonds};

struct Minute {};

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

void PushPlayer(Game& game) {
  const Player& player = game.Get<Player>();
  game.Push(GAMECMD_GET_SIMPLE_CHAR_ATB,
            STC_GAMECMD_GET_SIMPLE_CHAR_ATB_T{.nAccountID2 = kPlayerId,
                                              .nIron3 = player.owned.iron,
                                              .nOil4 = player.owned.oil,
                                              .nSilicon5 = player.owned.silicon,
                                              .nGold6 = player.owned.gold,
                                              .nDiamond7 = player.owned.diamonds,
                                              .nLevel8 = player.level,
                                              .nExp9 = player.exp,
                                              .nEnergy10 = player.energy,
                                              .nEnergyLeftTime11 = 0});
}

namespace {

void Tell(Game& game, const CTS_GAMECMD_GET_CHAR_ATB_T&) {
  // The minutes count from here: one may be left over from the last visit.
  game.Cancel(Minute{});
  game.At(game.Now() + 60, Minute{});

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
                                        .nEnergy33 = player.energy});
}

void Earn(Game& game, const Minute& minute) {
  Player& player = game.Get<Player>();
  for (const auto kind : kKinds) {
    const uint32_t room = player.room.*kind;
    uint32_t& owned = player.owned.*kind;
    if (owned < room) owned = std::min(room, owned + player.made.*kind);
  }
  game.At(game.Now() + 60, minute);
  PushPlayer(game);
}

}  // namespace

void AddPlayer(Game& game) {
  game.Keep<Player>("player");
  game.On(Tell);
  game.OnTime("minute", Earn);
}

}  // namespace server
