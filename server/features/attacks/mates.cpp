// Attacks on the player's guild mates, from the first word in the chat to the last.
//
// Somebody marches on a mate's city and beats the mate's army. The attacker's survivors then meet
// the player's troops, if any are there by now. If nobody stops them, they besiege the city until
// somebody frees it or the siege runs out. What the guild hears about attacks always follows from
// the current state.
#include "config/text_format.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/features/attacks/war.h"
#include "server/features/guild/hall.h"
#include "server/features/social/chat.h"
#include "server/world/bonus.h"

namespace server {

namespace {

// In seconds: the attackers' march to a guild mate, and the pause before the next attack.
constexpr uint32_t kMarchSeconds = 10 * 60, kAttackCooldown = 8 * 60 * 60;

// The current attacks on all members of the player's guild, including the player.
std::vector<Threat> AttacksNow(Game& game) {
  if (OwnGuild(game) == 0) return {};
  std::vector<Threat> all = game.Get<GuildLife>().threats;
  // Earlier versions kept sieges among the threats, too.
  std::erase_if(all,
                [&](const Threat& each) { return each.occupies || !IsAlly(game, each.defender); });
  for (const auto& [id, march] : Incomings(game)) {
    if (IsAttack(march)) all.push_back({march.ruler, kPlayerId});
  }
  for (const Ruler& member : Members(game, OwnGuild(game))) {
    const uint64_t besieger = HolderOf(game, {member.x, member.y}).ruler;
    if (besieger != 0) all.push_back({besieger, member.id, true});
  }
  return all;
}

// ---- who comes

// The force with which the player can help a mate: that of the troops already there, or else of the
// strongest formation at home, if it would be there in time even when sent five minutes late.
uint32_t HelpFor(Game& game, const Ruler& mate) {
  if (const March* const post = StayingAt(game, mate.x, mate.y))
    return ForceOf(game, kPlayerId, post->army);
  const bool in_time = MarchSecondsTo(game, {mate.x, mate.y}) <= int32_t{kMarchSeconds / 2};
  return in_time && MayMarch(game) ? ForceOf(game, kPlayerId, GetRuler(game, kPlayerId).army) : 0;
}

// Attacks that the player can stop: the enemy beats the mate's army, but then has few troops left
// against the player's.
std::vector<Threat> FairAttacks(Game& game, const Ruler& mate) {
  const uint32_t help = HelpFor(game, mate);
  if (help == 0 || mate.shielded || SecondsAway(mate) > kSecondsADay) return {};
  std::vector<Threat> fair;
  for (const Ruler* enemy : Others(game)) {
    if (enemy->guild == mate.guild || SecondsAway(*enemy) > kSecondsADay) continue;
    const Battle battle = Fight(game, combat_type_pvp, RulerSide(game, enemy->id, Losses::kNone),
                                RulerSide(game, mate.id, Losses::kNone));
    const Threat attack{enemy->id, mate.id, false, ToArmyDeploy(battle.Attackers())};
    if (battle.Won() && ForceOf(game, enemy->id, attack.left) < help / 4) fair.push_back(attack);
  }
  return fair;
}

// ---- the fight for the city

// The player's troops in the city fight the enemy; true if they hold it.
bool DefendMate(Game& game, March& post, Garrison& enemy) {
  STC_GAMECMD_COMBAT_RESULT_PVP_T result{.nAttackerID4 = enemy.ruler,
                                         .nDefenderID5 = kPlayerId,
                                         .nObjID6 = post.target,
                                         .nCombatType7 = combat_type_occupy_assist_defender};
  const Battle battle = DefendPost(game, post, result.nCombatType7, SideOf(game, enemy));
  enemy.troops = ToArmyDeploy(battle.Attackers());
  result.nCombatResult2 = battle.Result();
  game.Push(GAMECMD_COMBAT_RESULT_PVP, result);
  return !battle.Won();
}

void Arrive(Game& game, const Threat& attack) {
  std::erase_if(game.Get<GuildLife>().threats,
                [&](const Threat& each) { return each.defender == attack.defender; });
  const Ruler mate = GetRuler(game, attack.defender), enemy = GetRuler(game, attack.attacker);
  const MapPlace city{mate.x, mate.y};
  if (!IsAlly(game, mate.id) || HolderOf(game, city).ruler != 0) return;
  // `attack.left` is empty if an earlier version sent the attackers.
  Garrison besiegers{enemy.id, attack.left, game.Now()};
  March* const post = StayingAt(game, city.x, city.y);
  const bool saved = besiegers.troops.empty() || (post && DefendMate(game, *post, besiegers));
  LogGuildEvent(game, mate.guild, GuildEventKind::guild_event_combat,
                FormatText(saved ? "{0} beat off an attack by {1}." : "{0} was beaten by {1}.",
                           mate.name, enemy.name));
  saved ? game.Tell(WarNews{city}) : Occupy(game, mate.id, besiegers);
}

// ---- what the guild hears

void TellIfAttacked(Game& game, const CTS_GAMECMD_IS_GUILD_MEMBER_IN_COMBAT_T&) {
  game.Reply(STC_GAMECMD_IS_GUILD_MEMBER_IN_COMBAT_T{!AttacksNow(game).empty()});
}

void ListAttacks(Game& game, const CTS_GAMECMD_GET_GUILD_COMBAT_STATUS_T&) {
  std::vector<GuildCombatStatus> rows;
  for (const Threat& each : AttacksNow(game)) {
    rows.push_back(
        {each.occupies ? GuildCombatStatus::status_occupying : GuildCombatStatus::status_marching,
         each.defender, GetRuler(game, each.defender).name, each.attacker,
         GetRuler(game, each.attacker).name});
  }
  game.Reply(STC_GAMECMD_GET_GUILD_COMBAT_STATUS_T{}, rows);
}

void PushAttackStatus(Game& game) {
  if (AttacksNow(game).empty())
    return game.Push(GAMECMD_IS_GUILD_MEMBER_IN_COMBAT, STC_GAMECMD_IS_GUILD_MEMBER_IN_COMBAT_T{});
  game.Push(GAMECMD_GUILD_NEW_COMBAT_NOTIFY, STC_GAMECMD_GUILD_NEW_COMBAT_NOTIFY_T{});
}

// Once the fighting at the player's own city is over, a mate is attacked, so that even a player who
// never opens the guild's hall is called to help. Any earlier, the player might soon be besieged
// and unable to send troops.
void CallAfterWar(Game& game, const WarNews& news) {
  if (news.place == PlayerHome(game)) game.Afterwards(AttackMate);
}

// The mate tells the guild about the state of the city.
void HearOfWar(Game& game, const WarNews& news) {
  game.Afterwards(PushAttackStatus);
  const Ruler mate = GetRuler(game, TileAt(game, news.place).ruler);
  if (!IsAlly(game, mate.id)) return;
  const std::vector<Threat> attacks = AttacksNow(game);
  const auto found = std::ranges::find(attacks, mate.id, &Threat::defender);
  const Threat attack = found != attacks.end() ? *found : Threat{};
  const bool helped = std::ranges::any_of(Marches(game), [&](const auto& march) {
    return march.second.x == mate.x && march.second.y == mate.y;
  });
  const char* text = helped ? "My city is safe again. Thank you!" : "My city is safe again.";
  if (attack.occupies) {
    text = "My city at ({0},{1}) is besieged by {2}. Who can free me?";
  } else if (attack.attacker != 0) {
    text = StayingAt(game, mate.x, mate.y)
               ? "{2} is marching on my city. I am counting on your troops!"
               : "My city at ({0},{1}) needs defenders! {2} will be here in ten minutes.";
  }
  SayToGuild(game, mate.id, FormatText(text, mate.x, mate.y, GetRuler(game, attack.attacker).name));
}

// The member under attack may have joined or left the guild, and so may the player.
void RefreshAttackStatus(Game& game, const ChangedGuild&) { game.Afterwards(PushAttackStatus); }

}  // namespace

void AttackMate(Game& game) {
  GuildLife& life = game.Get<GuildLife>();
  if (game.Now() < life.next_attack || !AttacksNow(game).empty()) return;
  std::vector<Threat> one_on_each;
  for (const Ruler& mate : MatesByDistance(game, kPlayerId)) {
    const std::vector<Threat> fair = FairAttacks(game, mate);
    if (!fair.empty()) one_on_each.push_back(Luck(game).OneOf(fair));
  }
  if (one_on_each.empty()) return;
  const Threat attack = Luck(game).OneOf(one_on_each);
  life.next_attack = game.Now() + kAttackCooldown;
  life.threats.push_back(attack);
  game.At(game.Now() + kMarchSeconds, attack);
  const Ruler mate = GetRuler(game, attack.defender);
  game.Tell(WarNews{{mate.x, mate.y}});
}

void AddMates(Game& game) {
  game.On(TellIfAttacked);
  game.On(ListAttacks);
  game.Listen(CallAfterWar);
  game.Listen(HearOfWar);
  game.Listen(RefreshAttackStatus);
  game.OnTime("guild_raid", Arrive);
}

}  // namespace server
