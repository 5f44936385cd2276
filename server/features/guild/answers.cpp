// The other rulers don't think; they answer what the player does, some seconds later.
#include "config/text_format.h"
#include "protocol/guild.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/features/attacks/war.h"
#include "server/features/guild/hall.h"
#include "server/features/social/chat.h"
#include "server/world/bonus.h"
#include "server/world/fight.h"
#include "server/world/mail.h"

namespace server {

namespace {

constexpr uint32_t kAnswerTakes = 8, kRaidMarches = 10 * 60, kQuietAfterStir = 60 * 60;
constexpr size_t kMostApplicants = 5;
constexpr uint32_t kGivenByDeputies = 100;  // development

struct Admission {
  uint64_t guild = 0;
};

// What somebody does in a guild, if the player is still in it by then.
struct Stir {
  enum Kind : uint32_t { kApplies, kWrites, kGives, kRaids, kPromotes, kRebukes } kind = kApplies;
  uint64_t guild = 0;
};

void PlanStir(Game& game, Stir::Kind kind, uint32_t seconds = kAnswerTakes) {
  const Stir stir{kind, OwnGuild(game)};
  game.Cancel(stir);
  game.At(game.Now() + seconds, stir);
}

// One of the others who is around; 0 when none is as wanted.
uint64_t Somebody(Game& game, const std::function<bool(const Ruler&)>& wanted) {
  std::vector<uint64_t> ids;
  for (const Ruler* each : Others(game)) {
    if (SecondsAway(*each) <= kSecondsADay && wanted(*each)) ids.push_back(each->id);
  }
  return ids.empty() ? 0 : Luck(game).OneOf(ids);
}

uint64_t SomeMember(Game& game) {
  return Somebody(game, [own = OwnGuild(game)](const Ruler& each) { return each.guild == own; });
}

void WriteAsChief(Game& game, uint64_t guild, const std::string& title, const std::string& text) {
  SendMail(game, {title, text, MAIL_TYPE_PRIVATE, MAIL_FLAG_NORMAL, ChiefOf(game, guild).id});
}

void Admit(Game& game, const Admission& due) {
  game.Get<GuildLife>().applied.erase(due.guild);
  if (OwnGuild(game) != 0 || IsFull(game, due.guild)) return;  // one that is gone has no room
  SetGuild(game, kPlayerId, due.guild);
  LogAbout(game, due.guild, kPlayerId, "{0} joined the guild.");
  game.Push(GAMECMD_IN_GUILD, STC_GAMECMD_IN_GUILD_T{due.guild});
  WriteAsChief(game, due.guild, "Welcome",
               "You are one of " + GetGuild(game, due.guild).name +
                   " now. Donate when you can: those who give most become my deputies.");
}

void Apply(Game& game) {
  if (IsFull(game, OwnGuild(game))) return;
  auto& applicants = OwnHall(game).applicants;
  for (int i = 0; i < 3 && applicants.size() < kMostApplicants; ++i) {
    const uint64_t id = Somebody(game, [&](const Ruler& each) {
      return each.guild == 0 && std::ranges::count(applicants, each.id) == 0;
    });
    if (id != 0) applicants.push_back(id);
  }
}

void Reply(Game& game) {
  constexpr const char* kReplies[] = {"Well said.", "Count me in.", "Good to hear from you!",
                                      "I thought the same. Who else is with us?"};
  if (const uint64_t author = SomeMember(game))
    WriteComment(game, OwnGuild(game), author, Luck(game).OneOf(kReplies));
}

// The force with which the player could be there in time, even if he sets out five minutes later.
uint32_t HelpFor(Game& game, const Ruler& member) {
  constexpr int32_t kNear = kRaidMarches / 2;
  const bool can_come = MayMarch(game) && OccupierAtHome(game).ruler == 0 &&
                        MarchSecondsTo(game, {member.x, member.y}) <= kNear;
  return can_come ? ForceOf(game, kPlayerId, GetRuler(game, kPlayerId).army) : 0;
}

// Whether the member falls to this enemy, but leaves so few that this help beats them easily.
bool NeedsHelp(Game& game, const Ruler& member, const Ruler& enemy, uint32_t help) {
  const Battle battle = Fight(game, combat_type_pvp, RulerSide(game, enemy.id, Losses::kNone),
                              RulerSide(game, member.id, Losses::kNone));
  return battle.Won() && ForceOf(game, enemy.id, Unarmed(battle.Attackers())) < help / 4;
}

// A member calls the player if there is an enemy against whom he would make the difference. Else
// somebody weaker comes, so that nobody is ruined who goes there uncalled.
void Raid(Game& game) {
  const Ruler member = GetRuler(game, SomeMember(game));
  const bool besieged = HolderOf(game, {member.x, member.y}).ruler != 0;
  if (member.id == 0 || member.shielded || besieged) return;
  const uint32_t help = HelpFor(game, member);
  const uint64_t match = Somebody(game, [&](const Ruler& each) {
    return help != 0 && each.guild != member.guild && NeedsHelp(game, member, each, help);
  });
  const uint64_t weaker = Somebody(game, [&](const Ruler& each) {
    return each.guild != member.guild && each.force < member.force;
  });
  const Threat threat{
      .attacker = match != 0 ? match : weaker, .defender = member.id, .called = match != 0};
  if (threat.attacker == 0) return;
  BeginThreat(game, threat);
  game.At(game.Now() + kRaidMarches, threat);
}

void EndRaid(Game& game, const Threat& raid) {
  const Ruler member = GetRuler(game, raid.defender);
  const uint64_t besieger = HolderOf(game, {member.x, member.y}).ruler;
  if (besieger != raid.attacker) EndThreat(game, raid.attacker, raid.defender);
  if (besieger != 0) return;  // there is nothing left to plunder, and he calls for rescue by now
  const Side attacker = RulerSide(game, raid.attacker, Losses::kNone);
  const Side defender = RulerSide(game, raid.defender, Losses::kAtHome);
  const bool lost = RaidMate(game, attacker, defender).Won();
  LogGuildEvent(game, GetRuler(game, raid.defender).guild, GuildEventKind::guild_event_combat,
                FormatText(lost ? "{0} was beaten by {1}." : "{0} beat off an attack by {1}.",
                           defender.name, attacker.name));
  if (raid.called && IsAlly(game, raid.defender))
    SayToGuild(
        game, raid.defender,
        lost ? attacker.name + " has plundered my city." : "My city is safe again. Thank you!");
}

void Promote(Game& game) {
  const uint64_t guild = OwnGuild(game);
  if (game.Get<Player>().post <= guild_position_vice_chief || !HasFreeDeputyPost(game, guild))
    return;
  SetGuild(game, kPlayerId, guild, guild_position_vice_chief);
  LogAbout(game, guild, kPlayerId, "{0} is a deputy now.");
  game.Push(GAMECMD_NEW_GUILD_POSITION,
            STC_GAMECMD_NEW_GUILD_POSITION_T{guild_position_vice_chief});
  WriteAsChief(game, guild, "A deputy", "You have given much. Help me lead the guild.");
}

// A chief lets his deputy expel two members, and warns him each time.
void Rebuke(Game& game) {
  const uint64_t guild = OwnGuild(game);
  if (game.Get<GuildLife>().expelled < 3)
    return WriteAsChief(game, guild, "Ask me first",
                        "We need every member. A deputy who expels three follows them.");
  LogAbout(game, guild, kPlayerId, "{0} was expelled.");
  SetGuild(game, kPlayerId, 0);
  game.Push(GAMECMD_EXPELED_FROM_GUILD, STC_GAMECMD_EXPELED_FROM_GUILD_T{});
  WriteAsChief(game, guild, "Expelled", "That was the third. You are no longer one of us.");
}

void Act(Game& game, const Stir& stir) {
  if (stir.guild != OwnGuild(game)) return;
  switch (stir.kind) {
    case Stir::kApplies:
      return Apply(game);
    case Stir::kWrites:
      return Reply(game);
    case Stir::kGives:
      return GiveGuildGift(game, SomeMember(game));
    case Stir::kRaids:
      return Raid(game);
    case Stir::kPromotes:
      return Promote(game);
    case Stir::kRebukes:
      return Rebuke(game);
  }
}

// Whoever begins in a guild finds work and a gift there.
void FillOwnHall(Game& game) {
  if (OwnGuild(game) == 0) return;
  auto& applicants = OwnHall(game).applicants;
  for (const Ruler& ruler : Members(game, 0)) {
    if (applicants.size() < 2 && ruler.level >= 10) applicants.push_back(ruler.id);
  }
  GiveGuildGift(game, ChiefOf(game, OwnGuild(game)).id);
}

}  // namespace

void AnswerApplication(Game& game, uint64_t guild) {
  game.At(game.Now() + kAnswerTakes, Admission{guild});
}

void ForgetApplication(Game& game, uint64_t guild) { game.Cancel(Admission{guild}); }

void AnswerVisit(Game& game) {
  uint32_t& next = game.Get<GuildLife>().next_stir;
  if (game.Now() < next) return;
  next = game.Now() + kQuietAfterStir;
  PlanStir(game, Stir::kApplies);
  PlanStir(game, Stir::kRaids, 45);
  const auto lasts = [&](const GuildLife::Gift& gift) { return gift.end > game.Now(); };
  if (std::ranges::none_of(game.Get<GuildLife>().gifts, lasts)) PlanStir(game, Stir::kGives, 60);
}

void AnswerComment(Game& game) { PlanStir(game, Stir::kWrites); }

void AnswerDonation(Game& game) {
  if (OwnHall(game).members[kPlayerId].given >= kGivenByDeputies) PlanStir(game, Stir::kPromotes);
}

void AnswerExpulsion(Game& game) {
  if (game.Get<Player>().post == guild_position_chief) return;
  ++game.Get<GuildLife>().expelled;
  PlanStir(game, Stir::kRebukes);
}

void AddGuildAnswers(Game& game) {
  game.Once("guild_hall", FillOwnHall);
  game.OnTime("guild_admission", Admit);
  game.OnTime("guild_stir", Act);
  game.OnTime("guild_raid", EndRaid);
}

}  // namespace server
