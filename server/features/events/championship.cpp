// The championship: beating soldiers of other rulers earns points, except those of guild mates.
#include "server/features/events/championship.h"

#include "config/find.h"
#include "protocol/championship.h"
#include "server/core/tables.h"
#include "server/world/events.h"
#include "server/world/fight.h"

namespace server {

namespace {

constexpr uint32_t kChampionship = SERVER_EVENT_TYPE::CAMPAIGNSHIP;

uint32_t PointsForBeating(const std::vector<CombatLogArmyUnit>& army) {
  uint32_t points = 0;
  for (const CombatLogArmyUnit& troop : army) {
    const auto is_it = [&](const ChampionSoldierScore& row) {
      return std::cmp_equal(row.ExcelID, troop.nExcelID3) &&
             std::cmp_equal(row.Level, troop.nLevel4);
    };
    points += (troop.nHurtNum8 + troop.nDeadNum9) *
              FindFirst(GameTables().ChampionSoldierScoreList, is_it).Score;
  }
  return points;
}

void ScoreBattle(Game& game, const PlayerFought& fought) {
  const uint64_t guild = game.Get<Player>().guild;
  if (fought.enemy.id == 0 || fought.enemy.losses == Losses::kNone) return;
  if (guild != 0 && GetRuler(game, fought.enemy.id).guild == guild) return;
  const CombatData& data = fought.battle.data;
  const bool attacks = data.AttackerAccountID == kPlayerId;
  const uint32_t won = PointsForBeating(attacks ? *data.DefenderArmyArray : *data.AttackArmyArray);
  const uint32_t lost = PointsForBeating(attacks ? *data.AttackArmyArray : *data.DefenderArmyArray);
  if (!AddScore(game, kChampionship, kPlayerId, won)) return;
  AddScore(game, kChampionship, fought.enemy.id, lost);
  fought.battle.ShowScore(loot_type_championship_score, won);
}

}  // namespace

void DeductSiegePoints(Game& game) {
  const uint32_t scheduled = ScheduleOf(game, kChampionship).EventNum;
  const int64_t lost = scheduled != 0 ? scheduled : GameTables().Champion_Cfg.OccupiedLostScore;
  AddScore(game, kChampionship, kPlayerId, -lost);
}

void AddChampionship(Game& game) {
  AnswerEvent<kChampionship>(game, kChampionshipMessages);
  game.Listen(ScoreBattle);
  AddGrailWar(game);
}

}  // namespace server
