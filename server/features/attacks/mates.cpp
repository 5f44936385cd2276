// Attacks on the player's guild mates, from the first word in the chat to the last.
//
// Somebody marches on a mate's city and beats the mate's army. What is left of his own then meets
// the player's troops, if they stand there by now. If nobody stops it, it besieges the city until
// somebody frees it or the siege runs out.
#include "config/text_format.h"
#include "protocol/guild.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/features/attacks/war.h"
#include "server/features/guild/hall.h"
#include "server/features/social/chat.h"
#include "server/world/bonus.h"

namespace server {

namespace {

constexpr uint32_t kMarches = 10 * 60, kQuietAfterAttack = 8 * 60 * 60;

// ---- who comes

// The player's troops that can fight for a mate: those that stand there, or else all that he has at
// home, if they are there in time even when he sets out five minutes later.
uint32_t HelpFor(Game& game, const Ruler& mate) {
  if (const March* const post = StayingAt(game, mate.x, mate.y))
    return ForceOf(game, kPlayerId, post->army);
  const bool in_time = MarchSecondsTo(game, {mate.x, mate.y}) <= int32_t{kMarches / 2};
  return in_time && MayMarch(game) ? ForceOf(game, kPlayerId, GetRuler(game, kPlayerId).army) : 0;
}

// By those who beat the mate's army, but have few left then for the player's troops.
std::vector<Threat> FairAttacks(Game& game, const Ruler& mate) {
  const uint32_t help = HelpFor(game, mate);
  if (help == 0 || mate.shielded || SecondsAway(mate) > kSecondsADay) return {};
  const bool called = !StayingAt(game, mate.x, mate.y);  // a city takes one reinforcement
  std::vector<Threat> fair;
  for (const Ruler* enemy : Others(game)) {
    if (enemy->guild == mate.guild || SecondsAway(*enemy) > kSecondsADay) continue;
    const Battle battle = Fight(game, combat_type_pvp, RulerSide(game, enemy->id, Losses::kNone),
                                RulerSide(game, mate.id, Losses::kNone));
    const Threat attack{enemy->id, mate.id, false, called, Unarmed(battle.Attackers())};
    if (battle.Won() && ForceOf(game, enemy->id, attack.left) < help / 4) fair.push_back(attack);
  }
  return fair;
}

// ---- the fight for the city

// The player's troops in the city meet them. True: they have held it.
bool HoldOut(Game& game, March& post, Garrison& enemy) {
  STC_GAMECMD_COMBAT_RESULT_PVP_T result{.nAttackerID4 = enemy.ruler,
                                         .nDefenderID5 = kPlayerId,
                                         .nObjID6 = post.target,
                                         .nCombatType7 = combat_type_occupy_assist_defender};
  const Battle battle = DefendPost(game, post, result.nCombatType7, SideOf(game, enemy));
  enemy.troops = Unarmed(battle.Attackers());
  result.nCombatResult2 = battle.Result();
  game.Push(GAMECMD_COMBAT_RESULT_PVP, result);
  return !battle.Won();
}

void Arrive(Game& game, const Threat& attack) {
  EndThreat(game, attack.attacker, attack.defender);
  const Ruler mate = GetRuler(game, attack.defender), enemy = GetRuler(game, attack.attacker);
  const MapPlace city{mate.x, mate.y};
  if (!IsAlly(game, mate.id) || HolderOf(game, city).ruler != 0) return;
  Garrison besiegers{enemy.id, attack.left, game.Now()};  // none: of an earlier version
  March* const post = StayingAt(game, city.x, city.y);
  const bool saved = besiegers.troops.empty() || (post && HoldOut(game, *post, besiegers));
  LogGuildEvent(game, mate.guild, GuildEventKind::guild_event_combat,
                FormatText(saved ? "{0} beat off an attack by {1}." : "{0} was beaten by {1}.",
                           mate.name, enemy.name));
  saved ? SayToGuild(game, mate.id, "My city is safe again. Thank you!")
        : BesiegeCity(game, mate, besiegers);
}

}  // namespace

void AttackMate(Game& game) {
  GuildLife& life = game.Get<GuildLife>();
  if (game.Now() < life.next_attack || OccupierAtHome(game).ruler != 0) return;
  std::vector<Threat> one_on_each;
  for (const Ruler& mate : MatesByDistance(game, kPlayerId)) {
    const std::vector<Threat> fair = FairAttacks(game, mate);
    if (!fair.empty()) one_on_each.push_back(Luck(game).OneOf(fair));
  }
  if (one_on_each.empty()) return;
  const Threat attack = Luck(game).OneOf(one_on_each);
  life.next_attack = game.Now() + kQuietAfterAttack;
  BeginThreat(game, attack);
  game.At(game.Now() + kMarches, attack);
}

void AddMates(Game& game) { game.OnTime("guild_raid", Arrive); }

}  // namespace server
