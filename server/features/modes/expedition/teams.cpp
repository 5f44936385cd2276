// The teams that there are, and the way into one.
#include "config/combat_rules.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features/modes/expedition/team.h"
#include "server/world/fight.h"

namespace server {

namespace {

constexpr uint32_t kTeamPeriod = 60 * 60;  // how often the others form new teams

// The other rulers' teams, the same for every stage and hour.
constexpr struct {
  uint32_t members, level;
} kOthersTeams[] = {{3, 0}, {4, 0}, {5, 2}, {1, 0}, {5, 0}, {2, 0}, {4, 4}};

// Rulers whose armies suit the stage, in this hour's order. The teams take the first ones.
std::vector<uint64_t> TreasureHunters(Game& game, uint32_t stage) {
  const BTMBInfo& last = PelmCmn::GetBTLevelInfoFromMb(stage, kExpeditionLevels, GameTables());
  const double wanted = 1. + PelmCmn::GetBTLevelForce(last, GameTables());
  const auto misfit = [wanted](const Ruler* ruler) {
    return std::max(wanted / (1. + ruler->force), ruler->force / wanted);
  };
  std::vector<const Ruler*> rulers = Others(game);
  std::ranges::stable_sort(rulers, {}, misfit);
  std::vector<uint64_t> ids;
  Dice dice{uint64_t{game.Now() / kTeamPeriod} * 1000 + stage};
  for (size_t i = 0; i < std::min<size_t>(rulers.size(), 40); ++i) {
    ids.insert(ids.begin() + dice.Below(i + 1), rulers[i]->id);
  }
  return ids;
}

uint64_t TeamId(uint32_t hour, uint32_t stage, uint32_t number) {
  return uint64_t{hour} << 32 | (stage & 0xffff) << 16 | (number & 0xffff);
}

uint32_t StageOfTeam(uint64_t id) { return id >> 16 & 0xffff; }

// Why the player can't found or join any team of the stage. Both replies have the same codes.
int32_t TeamRefusal(Game& game, uint32_t stage) {
  using Reply = STC_GAMECMD_CREATE_BURIED_TREASURE_T;
  const Expeditions& expeditions = game.Get<Expeditions>();
  if (expeditions.own.id != 0) return Reply::RST_IN_INSTANCE;
  if (stage > expeditions.max_stage + 1 || !GameTables().BTDesc_Map.contains(stage)) {
    return Reply::RST_STAGE_TOO_BIG;
  }
  if (ExpeditionTries(game).left == 0) return Reply::RST_NO_LEFT_NUM;
  return Reply::RST_OK;
}

void EnterTeam(Game& game, Team team) {
  team.members.push_back({kPlayerId});
  game.Get<Expeditions>().left.erase(team.id);
  OwnTeam(game) = std::move(team);
  SetTeamEnd(game, 30 * 60);
  PlanNextMove(game);
}

void TellTeams(Game& game, const CTS_GAMECMD_GET_BURIED_TREASURE_LIST_T& request) {
  std::vector<BuriedTreasureList> rows;
  for (const Team& team : TeamsAt(game, request.nStage3)) {
    uint32_t force = 0;
    for (const TeamMember& member : team.members) force += member.force;
    rows.push_back({team.id, static_cast<uint32_t>(team.members.size()), team.Status(), force,
                    GetRuler(game, team.Leader()).name});
  }
  game.Reply(STC_GAMECMD_GET_BURIED_TREASURE_LIST_T{}, rows);
}

void FoundTeam(Game& game, const CTS_GAMECMD_CREATE_BURIED_TREASURE_T& request) {
  using Reply = STC_GAMECMD_CREATE_BURIED_TREASURE_T;
  const uint32_t stage = request.nStage3;
  if (const int32_t code = TeamRefusal(game, stage)) return game.Reply(Reply{code});
  const uint64_t id = TeamId(0, stage, ++game.Get<Expeditions>().founded);
  EnterTeam(game, {.id = id, .stage = stage});
  game.Reply(Reply{0, id});
}

void JoinOthersTeam(Game& game, const CTS_GAMECMD_JOIN_BURIED_TREASURE_T& request) {
  using Reply = STC_GAMECMD_JOIN_BURIED_TREASURE_T;
  Team team = FindTeam(game, request.nInstanceID3);
  if (team.id == 0) return game.Reply(Reply{Reply::RST_INSTANCE_NOT_EXISTS});
  if (team.level != 0) return game.Reply(Reply{Reply::RST_INSTANCE_START});
  if (team.members.size() >= GameTables().BT_Cfg.MaxPlayerNum) {
    return game.Reply(Reply{Reply::RST_TEAM_FULL});
  }
  if (const int32_t code = TeamRefusal(game, team.stage)) return game.Reply(Reply{code});
  team.fickle_leader = team.members.size() == 1;
  EnterTeam(game, team);
  game.Reply(Reply{0, kPlayerId, team.id});
}

}  // namespace

void ChooseRulersTroops(Game& game, TeamMember& member) {
  member.army = RulerSide(game, member.id, Losses::kNone).army;
  member.force = MemberForce(game, member);
}

std::vector<Team> TeamsAt(Game& game, uint32_t stage) {
  if (!GameTables().BTDesc_Map.contains(stage)) return {};
  std::map<uint64_t, Team> by_id;
  const uint32_t hour = game.Now() / kTeamPeriod;
  std::vector<uint64_t> hunters = TreasureHunters(game, stage);
  auto next = hunters.begin();
  for (const auto [members, level] : kOthersTeams) {
    const uint64_t id = TeamId(hour, stage, static_cast<uint32_t>(by_id.size()));
    Team& team =
        by_id[id] = {.id = id, .stage = stage, .end = (hour + 1) * kTeamPeriod, .level = level};
    while (team.members.size() < members && next != hunters.end()) {
      ChooseRulersTroops(game, team.members.emplace_back(TeamMember{*next++}));
    }
  }
  const Expeditions& expeditions = game.Get<Expeditions>();
  for (const auto& [id, team] : expeditions.left) by_id[id] = team;
  by_id[expeditions.own.id] = expeditions.own;

  std::vector<Team> teams;
  for (const auto& [id, team] : by_id) {
    if (team.stage == stage && !team.members.empty() && team.end > game.Now())
      teams.push_back(team);
  }
  return teams;
}

Team FindTeam(Game& game, uint64_t id) {
  if (id == OwnTeam(game).id) return OwnTeam(game);
  for (const Team& team : TeamsAt(game, StageOfTeam(id))) {
    if (team.id == id) return team;
  }
  return {};
}

uint64_t Volunteer(Game& game, const Team& team) {
  std::set<uint64_t> taken = team.gone;
  for (const Team& each : TeamsAt(game, team.stage)) {
    for (const TeamMember& member : each.members) taken.insert(member.id);
  }
  std::vector<uint64_t> free = TreasureHunters(game, team.stage);
  std::erase_if(free,
                [&](uint64_t id) { return taken.contains(id) || GetRuler(game, id).army.empty(); });
  return free.empty() ? 0 : Luck(game).OneOf(free);
}

void AddTeams(Game& game) {
  game.On(TellTeams);
  game.On(FoundTeam);
  game.On(JoinOthersTeam);
}

}  // namespace server
