#pragma once

#include "server/features/modes/expedition/expedition.h"

// Shared by the files of this folder.
namespace server {

constexpr int32_t kNoSuchTeam = -1;  // for the replies that have no code of their own for it

inline Team& OwnTeam(Game& game) { return game.Get<Expeditions>().own; }

// ---- expedition.cpp: the player's own team
void SetTeamEnd(Game& game, uint32_t seconds);
// Takes the player out of the team, and the troops home. The others go on unless it is `over`.
void QuitTeam(Game& game, bool over);
uint32_t MemberForce(Game& game, const TeamMember& member);  // of the troops that are left
std::string LossesInWords(const Team& team);  // to end a letter with; "" if the player has none
void SetOut(Game& game);

// ---- teams.cpp: the teams that there are, and the way into one
std::vector<Team> TeamsAt(Game& game, uint32_t stage);
Team FindTeam(Game& game, uint64_t id);
void ChooseRulersTroops(Game& game, TeamMember& member);
uint64_t Volunteer(Game& game, const Team& team);  // 0: nobody else wants to join
void AddTeams(Game& game);

// ---- levels.cpp: the fights
void BeginLevel(Team& team, uint32_t level);
void SendAgainstLevel(Game& game, TeamMember& member);
void MarchBack(Game& game);
void AddLevels(Game& game);

// ---- companions.cpp: what the other members do
// Plans the next move in the player's team; any that was planned before is dropped.
void PlanNextMove(Game& game, uint32_t seconds = 3);
void AddCompanions(Game& game);

}  // namespace server
