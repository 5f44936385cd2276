#include "server/features/modes/expedition/expedition.h"

#include "config/tables/army_tables.h"
#include "config/text_format.h"
#include "server/core/days.h"
#include "server/core/tables.h"
#include "server/features/modes/expedition/team.h"
#include "server/features/quests/quests.h"
#include "server/world/bonus.h"
#include "server/world/fight.h"
#include "server/world/mail.h"

namespace server {

namespace {

struct TeamTimeOver {};

uint32_t MemberStatusOf(const Team& team, const TeamMember& member) {
  if (team.level == 0)
    return member.army.empty() ? MemberStatus::kNoTroops : MemberStatus::kDeployed;
  return team.attacker == member.id ? MemberStatus::kAttacking : MemberStatus::kReady;
}

uint32_t ExpeditionResetsLeft(Game& game) {
  const uint32_t allowed = VipRights(game).ResetWCNum;
  return allowed - std::min(allowed, ExpeditionTries(game).refills);
}

void TellExpedition(Game& game, const CTS_GAMECMD_GET_BURIED_TREASURE_STATUS_T&) {
  Team& team = OwnTeam(game);
  const TeamMember* const player = team.Find(kPlayerId);
  game.Reply(STC_GAMECMD_GET_BURIED_TREASURE_STATUS_T{
      .nInstanceID2 = team.id,
      .nMaxStage3 = game.Get<Expeditions>().max_stage,
      .nStatus4 = player ? MemberStatusOf(team, *player) : 0,
      .nLeftNum5 = ExpeditionTries(game).left,
      .nResetNum6 = ExpeditionResetsLeft(game),
      .nStage7 = team.stage,
      .nLevel8 = team.level,
      .nInstanceStatus9 = team.Status(),
      .nCreatorID10 = team.Leader()});
  // At a login the client asks for this status last, and then waits for a push that it never asks
  // for.
  PushFinishedQuestNum(game);
}

void ResetExpeditionTries(Game& game, const CTS_GAMECMD_RESET_BURIED_TREASURE_T& request) {
  using Reply = STC_GAMECMD_RESET_BURIED_TREASURE_T;
  Tries& tries = ExpeditionTries(game);
  if (tries.left != 0) return game.Reply(Reply{Reply::RST_HAVE_LEFT_NUM});
  if (ExpeditionResetsLeft(game) == 0) return game.Reply(Reply{Reply::RST_NO_RESET_NUM});
  const bool buys = request.bUseDiamond3 != 0;
  if (!BuyTries<Reply>(game, ItemExcelID::BT_RESET, buys)) {
    return game.Reply(Reply{buys ? Reply::RST_DIAMOND_NOT_ENOUGH : Reply::RST_ITEM_NOT_ENOUGH});
  }
  tries.left = 1;
  ++tries.refills;
}

void TellTeamMembers(Game& game, const CTS_GAMECMD_GET_BURIED_TREASURE_TEAM_DATA_T& request) {
  using Reply = STC_GAMECMD_GET_BURIED_TREASURE_TEAM_DATA_T;
  const Team team = FindTeam(game, request.nInstanceID3);
  if (team.id == 0) return game.Reply(Reply{kNoSuchTeam});
  std::vector<BuriedTreasureTeam> rows;
  for (const TeamMember& member : team.members) {
    const Ruler ruler = GetRuler(game, member.id);
    rows.push_back({.nAccountID1 = ruler.id,
                    .szName3 = ruler.name,
                    .nLevel4 = ruler.level,
                    .nHeadID5 = ruler.head,
                    .nStatus6 = MemberStatusOf(team, member),
                    .nArmyForce7 = member.force,
                    .nLeftArmyForce8 = MemberForce(game, member),
                    .szGuildName10 = GetGuild(game, ruler.guild).name});
  }
  game.Reply(Reply{0, team.Leader(), team.end - game.Now()}, rows);
}

void TellMemberArmy(Game& game, const CTS_GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY_T& request) {
  using Reply = STC_GAMECMD_GET_BURIED_TREASURE_MEMBER_ARMY_T;
  const TeamMember* const member = OwnTeam(game).Find(request.nObjID3);
  if (!member) return game.Reply(Reply{Reply::RST_NO_IN_TEAM});
  game.Reply(Reply{0, member->id, GetRuler(game, member->id).name, MemberForce(game, *member)},
             ToArmyDeploy(member->army));
}

void DeployForExpedition(Game& game, const CTS_GAMECMD_BURIED_TREASURE_CONFIG_ARMY_T& request) {
  using Reply = STC_GAMECMD_BURIED_TREASURE_CONFIG_ARMY_T;
  TeamMember* const player = OwnTeam(game).Find(kPlayerId);
  if (!player) return game.Reply(Reply{Reply::RST_NOT_IN_INSTANCE});
  if (OwnTeam(game).level != 0) return game.Reply(Reply{Reply::RST_INSTANCE_START});
  const std::vector<ArmyDeploy> army = ParseFormation(request.ArmyBuff4);
  if (const Fault fault = CheckFormation(game, army, ToArmyDeploy(player->army));
      fault != Fault::kNone) {
    return game.Reply(
        Reply{fault == Fault::kTooFew ? Reply::RST_ARMY_NOT_ENOUGH : Reply::RST_ARMY_POS_ERR});
  }
  ReturnArmy(game, ToArmyDeploy(player->army));
  TakeArmy(game, army);
  player->army = ToCombatUnits(army);
  player->force = MemberForce(game, *player);
  game.Reply(Reply{0, kPlayerId, player->force});
  PlanNextMove(game);
}

void StartExpedition(Game& game, const CTS_GAMECMD_START_BURIED_TREASURE_T&) {
  using Reply = STC_GAMECMD_START_BURIED_TREASURE_T;
  const Team& team = OwnTeam(game);
  if (team.Leader() != kPlayerId) return game.Reply(Reply{Reply::RST_NOT_LEADER});
  if (team.level != 0) return game.Reply(Reply{Reply::RST_INSTANCE_START});
  for (const TeamMember& member : team.members) {
    if (member.army.empty()) return game.Reply(Reply{Reply::RST_PLAYER_NOT_READY});
  }
  SetOut(game);
  game.Reply(Reply{});
}

void LeaveExpedition(Game& game, const CTS_GAMECMD_EXIT_BURIED_TREASURE_T& request) {
  using Reply = STC_GAMECMD_EXIT_BURIED_TREASURE_T;
  const Team& team = OwnTeam(game);
  if (team.id == 0) return game.Reply(Reply{Reply::RST_NOT_IN_INSTANCE});
  if (team.level != 0 && request.bForceExit3 == 0) return game.Reply(Reply{Reply::RST_START});
  if (team.attacker == kPlayerId) return game.Reply(Reply{Reply::RST_IN_COMBAT});
  const bool hands_over = team.Leader() == kPlayerId && team.members.size() > 1;
  const std::string losses = LossesInWords(team);
  game.Reply(Reply{0, kPlayerId, hands_over ? team.members[1].id : 0});
  QuitTeam(game, false);
  if (losses.empty()) return;
  SendMail(game, {.title = "Back from the expedition",
                  .text = "You have left your team. Your troops have come home." + losses});
}

void SendMemberAway(Game& game, const CTS_GAMECMD_BURIED_TREASURE_KICK_PLAYER_T& request) {
  using Reply = STC_GAMECMD_BURIED_TREASURE_KICK_PLAYER_T;
  Team& team = OwnTeam(game);
  const uint64_t id = request.nObjID3;
  if (team.Leader() != kPlayerId) return game.Reply(Reply{Reply::RST_NOT_LEADER});
  if (team.level != 0) return game.Reply(Reply{Reply::RST_INSTANCE_START});
  if (id == kPlayerId || !team.Find(id)) return game.Reply(Reply{Reply::RST_NOT_IN_TEAM});
  std::erase_if(team.members, [id](const TeamMember& member) { return member.id == id; });
  team.gone.insert(id);
  game.Reply(Reply{0, id});
  PlanNextMove(game, 10);  // leaves time to start before another joins
}

void DissolveTeam(Game& game, const TeamTimeOver&) {
  // A fight that is already decided still counts, so the team waits for the attacker's return.
  if (const Team& team = OwnTeam(game); team.attacker != 0) {
    return SetTeamEnd(game, std::max(team.back, game.Now()) - game.Now() + 1);
  }
  const std::string losses = LossesInWords(OwnTeam(game));
  game.Push(GAMECMD_DESTROY_BURIED_TREASURE, STC_GAMECMD_DESTROY_BURIED_TREASURE_T{});
  QuitTeam(game, true);
  SendMail(game, {.title = "Your team has broken up",
                  .text = "The expedition's time is over. Your troops have come home." + losses});
}

void CountExplorers(Game& game, const RollCall& call) {
  if (const TeamMember* const player = OwnTeam(game).Find(kPlayerId)) {
    std::ranges::copy(ToArmyDeploy(player->army), std::back_inserter(call.away));
  }
}

}  // namespace

TeamMember* Team::Find(uint64_t ruler) {
  const auto member = std::ranges::find(members, ruler, &TeamMember::id);
  return member != members.end() ? &*member : nullptr;
}

uint32_t Team::Status() const {
  if (level == 0) return TeamStatus::kForming;
  return attacker == 0 ? TeamStatus::kReady : TeamStatus::kAttacking;
}

Tries& ExpeditionTries(Game& game) {
  return game.Get<Expeditions>().tries.Today(game, GameTables().BT_Cfg.BattleNum);
}

uint32_t MemberForce(Game& game, const TeamMember& member) {
  return ForceOf(game, member.id, ToArmyDeploy(member.army));
}

std::string LossesInWords(const Team& team) {
  std::string words;
  for (const auto& [soldier, lost] : team.losses) {
    const auto& [type, level] = soldier;
    words += FormatText("\n{0}: {1} lost ({2} dead)",
                        PelmCmn::GetSoldierDescFromMb(type, level, GameTables()).Name, lost.first,
                        lost.second);
  }
  return words.empty() ? "" : "\n\nYour losses:" + words;
}

void SetTeamEnd(Game& game, uint32_t seconds) {
  game.Cancel(TeamTimeOver{});
  game.At(OwnTeam(game).end = game.Now() + seconds, TeamTimeOver{});
}

void SetOut(Game& game) {
  uint32_t& tries = ExpeditionTries(game).left;
  if (tries > 0) --tries;
  BeginLevel(OwnTeam(game), 1);
  SetTeamEnd(game, 2 * 60 * 60);
  PlanNextMove(game);
}

void QuitTeam(Game& game, bool over) {
  Expeditions& expeditions = game.Get<Expeditions>();
  Team team = std::exchange(expeditions.own, {});
  game.Cancel(TeamTimeOver{});
  if (const TeamMember* const player = team.Find(kPlayerId))
    ReturnArmy(game, ToArmyDeploy(player->army));

  std::erase_if(team.members, [&](const TeamMember& each) { return over || each.id == kPlayerId; });
  team.log.clear();
  team.losses.clear();
  std::erase_if(expeditions.left,
                [&](const auto& each) { return each.second.end + kSecondsADay < game.Now(); });
  expeditions.left[team.id] = team;
}

void AddExpedition(Game& game) {
  game.Keep("expeditions", Expeditions{.max_stage = game.StartsGrown() ? 2u : 0u});
  game.On(TellExpedition);
  game.On(ResetExpeditionTries);
  game.On(TellTeamMembers);
  game.On(TellMemberArmy);
  game.On(DeployForExpedition);
  game.On(StartExpedition);
  game.On(LeaveExpedition);
  game.On(SendMemberAway);
  game.OnTime("team's time over", DissolveTeam);
  game.Listen(CountExplorers);
  AddTeams(game);
  AddLevels(game);
  AddCompanions(game);
}

}  // namespace server
