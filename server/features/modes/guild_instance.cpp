#include "server/features/modes/guild_instance.h"

#include "config/text_format.h"
#include "protocol/guild_instance.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/attacks/war.h"
#include "server/features/guild/guild.h"
#include "server/world/bonus.h"
#include "server/world/fight.h"
#include "server/world/formations.h"

namespace server {

// Another member attacks the stage, unless it is finished by then.
struct TrialFollowed {
  uint64_t guild = 0;
  uint32_t stage = 0;
};

namespace {

struct TrialDay {};

constexpr uint32_t kTriesForSale = 5;  // per day
constexpr uint32_t kFollowDelaySeconds = 10 * 60;
constexpr int32_t kNoSuchTrial = -2;  // these replies have no code of their own for it

const GuildInstanceInfo& TrialRow(uint32_t stage) {
  return PelmCmn::GetGuildInstanceInfo(stage, GameTables());
}

std::vector<ArmyDeploy> FullGarrison(uint32_t stage) {
  return ParseGuard(TrialRow(stage).ArmyLevelStr);
}

// Earlier versions saved which chests the player has had, but not in which guild. They count for
// every guild that has finished their stage.
TrialProgress& ProgressOf(Game& game, uint64_t guild) {
  auto& [guilds, fetched, tries, by_guild] = game.Get<Trials>();
  if (!std::exchange(by_guild, true)) {
    for (auto& [id, each] : guilds)
      each.opened.insert(fetched.begin(), fetched.upper_bound(each.finished));
  }
  return guilds[guild];
}

// Empty for any stage but the one that the guild faces.
std::vector<ArmyDeploy> Garrison(Game& game, uint64_t guild, uint32_t stage) {
  const TrialProgress& progress = ProgressOf(game, guild);
  if (stage != progress.finished + 1) return {};
  return progress.left.empty() ? FullGarrison(stage) : progress.left;
}

void TellTrials(Game& game, const CTS_GAMECMD_GET_ELITE_CHALLENGE_STATUS_T&) {
  const uint64_t guild = game.Get<Player>().guild;
  std::vector<EliteChallengeStageStatus> rows;
  for (uint32_t stage = 1; guild != 0 && TrialRow(stage).ID != 0; ++stage) {
    const bool finished = stage <= ProgressOf(game, guild).finished;
    rows.push_back({stage, ForceOf(game, 0, FullGarrison(stage)),
                    ForceOf(game, 0, Garrison(game, guild, stage)), finished,
                    ProgressOf(game, guild).opened.contains(stage)});
    if (!finished) break;
  }
  const Tries& tries = TrialTries(game);
  game.Reply(STC_GAMECMD_GET_ELITE_CHALLENGE_STATUS_T{0, tries.left, kTriesForSale - tries.refills},
             rows);
}

void TellGarrison(Game& game, const CTS_GAMECMD_GET_ELITE_CHALLENGE_STAGE_INFO_T& request) {
  using Reply = STC_GAMECMD_GET_ELITE_CHALLENGE_STAGE_INFO_T;
  const uint64_t guild = game.Get<Player>().guild;
  if (guild == 0) return game.Reply(Reply{Reply::NOT_IN_GUILD});
  const auto army = ToCombatUnits(Garrison(game, guild, request.nStage3));
  game.Reply(Reply{0, request.nStage3}, army);
}

void OpenTrialChest(Game& game, const CTS_GAMECMD_FETCH_ELITE_CHALLENGE_AWARD_T& request) {
  using Reply = STC_GAMECMD_FETCH_ELITE_CHALLENGE_AWARD_T;
  const uint32_t stage = request.nStage3;
  TrialProgress& progress = ProgressOf(game, game.Get<Player>().guild);
  if (stage == 0 || stage > progress.finished || !progress.opened.insert(stage).second) {
    return game.Reply(Reply{kNoSuchTrial});
  }
  game.Get<Trials>().fetched.insert(stage);
  game.Reply(Reply{.nStage2 = stage});
  Give(game, {.items = ParseItems(TrialRow(stage).ItemStr)});
}

void BuyTrialTry(Game& game, const CTS_GAMECMD_RESET_ELITE_CHALLENGE_T&) {
  using Reply = STC_GAMECMD_RESET_ELITE_CHALLENGE_T;
  const uint32_t price = GameTables().AddGuildInstancePrice;
  Tries& tries = TrialTries(game);
  if (game.Get<Player>().guild == 0) return game.Reply(Reply{kNoSuchTrial});
  if (tries.refills >= kTriesForSale) return game.Reply(Reply{Reply::NO_RESET_NUM_LEFT});
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::DIAMOND_NOT_ENOUGH});
  ++tries.refills;
  ++tries.left;
  game.Reply(Reply{.nDiamond2 = price});
}

Battle StormTrial(Game& game, uint64_t guild, uint32_t stage, const Side& attacker) {
  const Battle battle = Fight(game, combat_type_elite_challenge, attacker,
                              {.name = FormatText("Stage {0}", stage),
                               .level = stage,
                               .army = ToCombatUnits(Garrison(game, guild, stage))});
  TrialProgress& progress = ProgressOf(game, guild);
  progress.left = ToArmyDeploy(battle.Defenders());
  if (battle.Won() || progress.left.empty()) {
    progress.finished = stage;
    progress.left.clear();
    LogGuildEvent(game, guild, GuildEventKind::guild_event_elite_challenge,
                  FormatText("{0} has finished stage {1} of the trials.", attacker.name, stage));
    DevelopGuild(game, guild, TrialRow(stage).Dev);
  }
  return battle;
}

void FightTrial(Game& game, const CTS_GAMECMD_START_COMBAT_ELITECHALLENGE_T& request) {
  using Reply = STC_GAMECMD_START_COMBAT_ELITECHALLENGE_T;
  const uint64_t guild = game.Get<Player>().guild;
  const uint32_t stage = request.nStage3;
  if (guild == 0) return game.Reply(Reply{Reply::RST_NOT_IN_GUILD});
  if (Garrison(game, guild, stage).empty()) return game.Reply(Reply{Reply::RST_NO_LEVEL});
  if (TrialTries(game).left == 0) return game.Reply(Reply{Reply::RST_NO_LEFT_NUM});
  const std::vector<ArmyDeploy> army = ParseFormation(request.nArmyData5);
  if (const Fault fault = CheckFormation(game, army); fault != Fault::kNone) {
    return game.Reply(RefusedFormation<Reply>(fault));
  }
  --TrialTries(game).left;
  game.Reply(Reply{});
  const Battle battle = StormTrial(game, guild, stage, PlayerSide(game, army, Losses::kAtHome));
  game.Push(GAMECMD_COMBAT_RESULT_ELITECHALLENGE, STC_GAMECMD_COMBAT_RESULT_ELITECHALLENGE_T{stage},
            battle.Log());
  Report(game, battle);  // mailed, as no page lists the losses
  if (!battle.Won()) game.At(game.Now() + kFollowDelaySeconds, TrialFollowed{guild, stage});
}

void FollowIntoTrial(Game& game, const TrialFollowed& event) {
  std::vector<Ruler> members = Members(game, event.guild);
  std::erase_if(members,
                [](const Ruler& each) { return each.id == kPlayerId || each.army.empty(); });
  if (members.empty() || Garrison(game, event.guild, event.stage).empty()) return;
  const Ruler& member = members[Luck(game).Between(0, members.size() - 1)];
  StormTrial(game, event.guild, event.stage, RulerSide(game, member.id, Losses::kNone));
}

// On one day in three a member attacks unprompted. More would leave the player nothing to do.
void LetMemberTry(Game& game, const TrialDay&) {
  const uint64_t guild = game.Get<Player>().guild;
  if (guild != 0 && Luck(game).Below(3) == 0)
    FollowIntoTrial(game, {guild, ProgressOf(game, guild).finished + 1});
}

// The player's guild is at the fourth stage, and one chest is still to be opened.
Trials GrownTrials() {
  Trials trials;
  trials.guilds[kIronDawn].finished = 3;
  trials.fetched = {1, 2};
  return trials;
}

}  // namespace

Tries& TrialTries(Game& game) {
  return game.Get<Trials>().tries.Today(game, GameTables().GuildInstanceChallengeNum);
}

void AddGuildInstance(Game& game) {
  game.Keep("trials", game.StartsGrown() ? GrownTrials() : Trials());
  game.On(TellTrials);
  game.On(TellGarrison);
  game.On(OpenTrialChest);
  game.On(BuyTrialTry);
  game.On(FightTrial);
  game.OnTime("trial_followed", FollowIntoTrial);
  game.Daily("members try", LetMemberTry);
}

}  // namespace server
