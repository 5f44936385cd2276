// What the other members of the player's team do.
#include "server/core/tables.h"
#include "server/features/modes/expedition/team.h"
#include "server/world/mail.h"
#include "server/world/people.h"

namespace server {

namespace {

struct TeamMove {};

// A leader waits for the player's troops until the team has only this many seconds left.
constexpr uint32_t kLeaderReserveSeconds = 20 * 60;

// One of the other rulers chooses troops, gives up the lead, or joins. Returns false if none does.
bool GatherTeam(Game& game, Team& team) {
  for (TeamMember& member : team.members) {
    if (member.id == kPlayerId || !member.army.empty()) continue;
    ChooseRulersTroops(game, member);
    if (member.army.empty()) continue;
    game.Push(GAMECMD_BURIED_TREASURE_CONFIG_ARMY,
              STC_GAMECMD_BURIED_TREASURE_CONFIG_ARMY_T{0, member.id, member.force});
    return true;
  }
  if (team.members.size() > 2 && std::exchange(team.fickle_leader, false)) {
    const uint64_t leader = team.Leader();
    team.gone.insert(leader);
    team.members.erase(team.members.begin());
    game.Push(GAMECMD_EXIT_BURIED_TREASURE,
              STC_GAMECMD_EXIT_BURIED_TREASURE_T{0, leader, team.Leader()});
    return true;
  }
  if (team.members.size() >= GameTables().BT_Cfg.MaxPlayerNum) return false;
  const uint64_t newcomer = Volunteer(game, team);
  if (newcomer == 0) return false;
  team.members.push_back({newcomer});
  game.Push(GAMECMD_JOIN_BURIED_TREASURE, STC_GAMECMD_JOIN_BURIED_TREASURE_T{0, newcomer, team.id});
  return true;
}

void StartOrSendPlayerAway(Game& game, Team& team) {
  if (!team.Find(kPlayerId)->army.empty()) {
    SetOut(game);
    return game.Push(GAMECMD_START_BURIED_TREASURE, STC_GAMECMD_START_BURIED_TREASURE_T{});
  }
  const uint32_t patience_ends = team.end - kLeaderReserveSeconds;
  if (game.Now() < patience_ends) return PlanNextMove(game, patience_ends - game.Now());
  const std::string leader = GetRuler(game, team.Leader()).name;
  game.Push(GAMECMD_BURIED_TREASURE_KICK_PLAYER,
            STC_GAMECMD_BURIED_TREASURE_KICK_PLAYER_T{0, kPlayerId});
  QuitTeam(game, false);
  SendMail(game, {.title = "Your team went on without you",
                  .text = leader + " waited in vain for your troops."});
}

// The members take turns, the weakest first, since each level is better defended than the last.
void SendNextMember(Game& game, Team& team) {
  std::vector<TeamMember*> order;
  for (TeamMember& member : team.members) order.push_back(&member);
  std::ranges::stable_sort(order, {}, &TeamMember::force);
  for (size_t i = 0; i < order.size(); ++i) {
    TeamMember& member = *order[(team.attacks + i) % order.size()];
    if (!member.army.empty()) return SendAgainstLevel(game, member);
  }
}

void MakeTeamMove(Game& game, const TeamMove&) {
  Team& team = OwnTeam(game);
  if (team.id == 0) return;
  if (team.attacker != 0) return MarchBack(game);
  if (team.level == 0 && GatherTeam(game, team)) return PlanNextMove(game);
  if (team.Leader() == kPlayerId) return;
  team.level == 0 ? StartOrSendPlayerAway(game, team) : SendNextMember(game, team);
}

}  // namespace

void PlanNextMove(Game& game, uint32_t seconds) {
  game.Cancel(TeamMove{});
  game.At(game.Now() + seconds, TeamMove{});
}

void AddCompanions(Game& game) { game.OnTime("team's move", MakeTeamMove); }

}  // namespace server
