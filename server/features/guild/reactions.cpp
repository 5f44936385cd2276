// The other rulers don't think; they react to what the player does, some seconds later.
#include "protocol/guild.h"
#include "server/core/days.h"
#include "server/core/dice.h"
#include "server/features/attacks/war.h"
#include "server/features/guild/hall.h"
#include "server/world/mail.h"

namespace server {

namespace {

constexpr uint32_t kReactionDelaySeconds = 8, kVisitCooldownSeconds = 60 * 60;
constexpr size_t kMaxApplicants = 5;
constexpr uint32_t kDeputyDevelopment = 100;  // development points that make a member a deputy

struct Admission {
  uint64_t guild = 0;
};

// What somebody does about the player's guild, unless the player has left it by then.
struct Reaction {
  enum Kind : uint32_t { kApplies, kWrites, kGives, kRaids, kPromotes, kRebukes } kind = kApplies;
  uint64_t guild = 0;
};

void PlanReaction(Game& game, Reaction::Kind kind, uint32_t seconds = kReactionDelaySeconds) {
  const Reaction reaction{kind, OwnGuild(game)};
  game.Cancel(reaction);
  game.At(game.Now() + seconds, reaction);
}

// One of the other rulers who have been online within a day and are `wanted`; 0 if there is none.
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
  if (OwnGuild(game) != 0 || IsFull(game, due.guild)) return;  // a dissolved guild counts as full
  SetGuild(game, kPlayerId, due.guild);
  LogAbout(game, due.guild, kPlayerId, "{0} joined the guild.");
  game.Push(GAMECMD_IN_GUILD, STC_GAMECMD_IN_GUILD_T{due.guild});
  WriteAsChief(game, due.guild, "Welcome",
               "You are one of " + GetGuild(game, due.guild).name +
                   " now. Donate when you can: those who give the most become my deputies.");
}

void Apply(Game& game) {
  if (IsFull(game, OwnGuild(game))) return;
  auto& applicants = OwnHall(game).applicants;
  for (int i = 0; i < 3 && applicants.size() < kMaxApplicants; ++i) {
    const uint64_t id = Somebody(game, [&](const Ruler& each) {
      return each.guild == 0 && std::ranges::count(applicants, each.id) == 0;
    });
    if (id != 0) applicants.push_back(id);
  }
}

void Reply(Game& game) {
  constexpr const char* kReplies[] = {"Well said.", "Count me in.", "Good to hear from you!",
                                      "I was thinking the same. Who else is with us?"};
  if (const uint64_t author = SomeMember(game))
    WriteComment(game, OwnGuild(game), author, Luck(game).OneOf(kReplies));
}

void Promote(Game& game) {
  const uint64_t guild = OwnGuild(game);
  if (game.Get<Player>().post <= guild_position_vice_chief || !HasFreeDeputyPost(game, guild))
    return;
  SetGuild(game, kPlayerId, guild, guild_position_vice_chief);
  LogAbout(game, guild, kPlayerId, "{0} is a deputy now.");
  game.Push(GAMECMD_NEW_GUILD_POSITION,
            STC_GAMECMD_NEW_GUILD_POSITION_T{guild_position_vice_chief});
  WriteAsChief(game, guild, "A deputy", "You have given a lot. Help me lead the guild.");
}

// A chief warns a deputy who expels a member, and after the third expels the deputy, too.
void WarnOrExpel(Game& game) {
  const uint64_t guild = OwnGuild(game);
  if (game.Get<GuildLife>().expelled < 3)
    return WriteAsChief(game, guild, "Ask me first",
                        "We need every member. A deputy who expels three goes with them.");
  LogAbout(game, guild, kPlayerId, "{0} was expelled.");
  SetGuild(game, kPlayerId, 0);
  game.Push(GAMECMD_EXPELED_FROM_GUILD, STC_GAMECMD_EXPELED_FROM_GUILD_T{});
  WriteAsChief(game, guild, "Expelled", "That was the third. You are no longer one of us.");
}

void Act(Game& game, const Reaction& reaction) {
  if (reaction.guild != OwnGuild(game)) return;
  switch (reaction.kind) {
    case Reaction::kApplies:
      return Apply(game);
    case Reaction::kWrites:
      return Reply(game);
    case Reaction::kGives:
      return GiveGuildGift(game, SomeMember(game));
    case Reaction::kRaids:
      return AttackMate(game);
    case Reaction::kPromotes:
      return Promote(game);
    case Reaction::kRebukes:
      return WarnOrExpel(game);
  }
}

// A player who begins in a guild finds applicants and a gift there.
void FillOwnHall(Game& game) {
  if (OwnGuild(game) == 0) return;
  auto& applicants = OwnHall(game).applicants;
  for (const Ruler& ruler : Members(game, 0)) {
    if (applicants.size() < 2 && ruler.level >= 10) applicants.push_back(ruler.id);
  }
  GiveGuildGift(game, ChiefOf(game, OwnGuild(game)).id);
}

}  // namespace

void ReactToApplication(Game& game, uint64_t guild) {
  game.At(game.Now() + kReactionDelaySeconds, Admission{guild});
}

void ForgetApplication(Game& game, uint64_t guild) { game.Cancel(Admission{guild}); }

void ReactToVisit(Game& game) {
  uint32_t& next = game.Get<GuildLife>().next_stir;
  if (game.Now() < next) return;
  next = game.Now() + kVisitCooldownSeconds;
  PlanReaction(game, Reaction::kApplies);
  PlanReaction(game, Reaction::kRaids, 45);
  const auto lasts = [&](const GuildLife::Gift& gift) { return gift.end > game.Now(); };
  if (std::ranges::none_of(game.Get<GuildLife>().gifts, lasts))
    PlanReaction(game, Reaction::kGives, 60);
}

void ReactToComment(Game& game) { PlanReaction(game, Reaction::kWrites); }

void ReactToDonation(Game& game) {
  if (OwnHall(game).members[kPlayerId].given >= kDeputyDevelopment)
    PlanReaction(game, Reaction::kPromotes);
}

void ReactToExpulsion(Game& game) {
  if (game.Get<Player>().post == guild_position_chief) return;
  ++game.Get<GuildLife>().expelled;
  PlanReaction(game, Reaction::kRebukes);
}

void AddGuildReactions(Game& game) {
  game.Once("guild_hall", FillOwnHall);
  game.OnTime("guild_admission", Admit);
  game.OnTime("guild_stir", Act);
}

}  // namespace server
