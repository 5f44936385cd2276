#include "server/features/player/player.h"

#include "protocol/enums.h"
#include "protocol/player.h"
#include "server/features/attacks/attacks.h"
#include "server/features/events/events.h"
#include "server/net/accounts.h"
#include "server/world/bonus.h"
#include "server/world/people.h"
#include "server/world/player.h"

namespace server {

namespace {

struct Minute {};

// What a minute produces beyond whole units. Without this, 5% more of 10 per minute would be lost.
struct Crumbs {
  Goods sixtieths{};
};

uint32_t SecondsToEnergy(Game& game) {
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
          .nEnergyLeftTime11 = SecondsToEnergy(game)};
}

void PushRecord(Game& game, const PlayerChanged&) {
  game.Afterwards([](Game& then) {
    // Otherwise a computer that has slept would send one for each minute of the night.
    then.Withdraw(GAMECMD_GET_SIMPLE_CHAR_ATB);
    then.Push(GAMECMD_GET_SIMPLE_CHAR_ATB, ShortRecord(then));
  });
}

void TellRecord(Game& game, const CTS_GAMECMD_GET_CHAR_ATB_T&) {
  // The minutes are counted from here; one may still be planned from the last visit.
  game.Cancel(Minute{});
  game.At(game.Now() + 60, Minute{});
  RecoverEnergy(game);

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
                                        .szGuildName27 = GetGuild(game, player.guild).name,
                                        .szSignature29 = player.signature,
                                        .nTotalBuildNum30 = player.queues,
                                        .nFriendBuyTimes31 = player.friend_slots_bought,
                                        .bGuideQuestFinished32 = player.guide_quests_done,
                                        .nEnergy33 = player.energy,
                                        .nEnergyLeftTime34 = SecondsToEnergy(game)});
}

void TellShortRecord(Game& game, const CTS_GAMECMD_GET_SIMPLE_CHAR_ATB_T&) {
  game.Reply(ShortRecord(game));
}

void ShowCard(Game& game, const CTS_GAMECMD_GET_PLAYER_CARD_T& request) {
  using Card = STC_GAMECMD_GET_PLAYER_CARD_T;
  const Ruler ruler = GetRuler(game, request.nAccountID3);
  if (ruler.id == 0) return game.Reply(Card{.nRst1 = Card::RST_NOCHAR});
  game.Reply(Card{.nAccountID2 = ruler.id,
                  .szName4 = ruler.name,
                  .nLevel5 = ruler.level,
                  .nHeadID6 = ruler.head,
                  .nVip7 = ruler.vip,
                  .bVipDisplay8 = ruler.shows_vip,
                  .nArmyForce9 = ruler.force,
                  .nGuildID10 = ruler.guild,
                  .szGuildName12 = GetGuild(game, ruler.guild).name});
}

void ListKickedClients(Game& game, const CTS_GAMECMD_GET_KICK_CLIENT_ALL_T&) {
  game.Reply(STC_GAMECMD_GET_KICK_CLIENT_ALL_T{});
}

void AddProduction(Game& game, const Minute& minute) {
  Player& player = game.Get<Player>();
  const Goods before = player.owned;
  for (const auto& [kind, boon] :
       {std::pair(&Goods::iron, Boon::kIron), std::pair(&Goods::oil, Boon::kOil),
        std::pair(&Goods::silicon, Boon::kSilicon), std::pair(&Goods::gold, Boon::kGold)}) {
    const uint32_t room = BoostedAmount(game, Boon::kStorage, player.room.*kind);
    const auto hourly = static_cast<float>(BoostedAmount(game, boon, 60 * player.made.*kind));
    uint32_t& sixtieths = game.Get<Crumbs>().sixtieths.*kind;
    sixtieths += LeftByOccupier(game, static_cast<uint32_t>(hourly * ProductionEventBonus(game)));
    const uint32_t made = sixtieths / 60;
    sixtieths %= 60;
    uint32_t& owned = player.owned.*kind;
    if (owned < room) owned = std::min(room, owned + made);
  }
  RecoverEnergy(game);
  // While the stores are full and the player is offline, the next look is an hour later, when there
  // may be room again: going through every minute of a long absence would slow the start.
  const bool rests = player.owned == before && !game.Registry<Connected>().online;
  game.At(game.Now() + (rests ? 60 * 60 : 60), minute);
  PushPlayer(game);
}

Player NewPlayer() {
  return {.owned = {.iron = 3000, .oil = 3000, .silicon = 3000, .gold = 1500, .diamonds = 50},
          .level = 1,
          .exp = 0,
          .energy = kEnergyMax,
          .vip = 0,
          .vip_points = 0,
          .guide_step = 0,
          .guide_quests_done = false,
          .queues = 1};
}

}  // namespace

void AddPlayer(Game& game) {
  game.Keep("player", game.StartsGrown()
                          ? Player{.guild = kIronDawn, .post = guild_position_vice_chief}
                          : NewPlayer());
  game.Keep<Crumbs>("crumbs");
  Facts(game).selected_server = [&game] { return static_cast<int32_t>(game.world()); };
  Facts(game).level = [&game] { return game.Get<Player>().level; };
  game.Listen(PushRecord);
  game.On(TellRecord);
  game.On(TellShortRecord);
  game.On(ShowCard);
  game.On(ListKickedClients);
  game.SetReplyNumber(CTS_GAMECMD_GET_PLAYERCARD_NAME, CTS_GAMECMD_GET_PLAYERCARD);
  game.OnTime("minute", AddProduction);
}

}  // namespace server
