// The player plunders or occupies another ruler's city.
#include "server/features/attacks/war.h"
#include "server/world/status.h"

namespace server {

namespace {

using CityReply = STC_GAMECMD_START_COMBAT_PVP_T;

// Checked when the march sets out, and again when it arrives.
int32_t WhyNotAttack(Game& game, MapPlace city) {
  const Ruler owner = GetRuler(game, TileAt(game, city).ruler);
  if (owner.id == 0 || owner.id == kPlayerId) return CityReply::RST_OBJ_NOT_EXIST;
  if (IsAlly(game, owner.id)) return CityReply::RST_CAN_NOT_ATTACK_GUILD;
  if (owner.shielded) return CityReply::RST_OBJ_IN_PROTECT;
  if (StayingAt(game, city.x, city.y)) return CityReply::RST_OBJ_OCCUPIED_BY_SELF;
  return IsAlly(game, HolderOf(game, city).ruler) ? CityReply::RST_OBJ_OCCUPIED_BY_ALLY
                                                  : CityReply::RST_OK;
}

void AttackCity(Game& game, const CTS_GAMECMD_START_COMBAT_PVP_T& request) {
  const MapPlace city{request.nPosX3, request.nPosY4};
  const Ruler owner = GetRuler(game, TileAt(game, city).ruler);
  if (const uint64_t occupier = OccupierAtHome(game).ruler) {
    return game.Reply(CityReply{occupier == owner.id ? CityReply::RST_CANNOT_ATTACK_OCCUPIER
                                                     : CityReply::RST_CITY_OCCUPIED});
  }
  if (const int32_t refusal = WhyNotAttack(game, city)) return game.Reply(CityReply{refusal});
  const bool occupies = request.nMode5 == combat_pvp_mode_occupy;
  const Departure left =
      SendMarch(game, {occupies ? combat_type_occupy : combat_type_pvp, city.x, city.y, owner.name,
                       owner.id, ParseFormation(request.ArmyData7)});
  game.Reply(CityReply{left.result, left.seconds});
  if (left.result == Departure::kOk) EndStatus(game, STATUS_DETAIL_TYPE::PROTECT_SHIELD);
}

// Takes a fifth of each store, but of no resource more than a quarter of the load.
Goods Plunder(Game& game, uint64_t ruler, uint32_t load) {
  Goods taken;
  Goods& owned = MutableRuler(game, ruler).owned;
  for (const auto kind : std::span(kGoods).first(4)) {
    taken.*kind = std::min(load / 4, owned.*kind / 5);
    owned.*kind -= taken.*kind;
  }
  return taken;
}

void StormCity(Game& game, March& march, STC_GAMECMD_COMBAT_RESULT_PVP_T& result) {
  const MapPlace city{march.x, march.y};
  const Ruler owner = GetRuler(game, march.target);
  const Garrison enemy = DefendersAt(game, city);
  const bool occupies = march.combat_type == combat_type_occupy;
  const bool held = HolderOf(game, city).ruler != 0;
  if (held) result.nCombatType7 = occupies ? combat_type_occupy_occupier : combat_type_pvp_occupier;

  Side defender = held ? SideOf(game, enemy) : RulerSide(game, owner.id, Losses::kAtHome);
  if (!held) StandBehindWall(defender, owner.castle);
  Battle battle = Assault(game, march, result.nCombatType7, defender);
  const std::vector<ArmyDeploy> left = ToArmyDeploy(battle.Defenders());
  if (held) battle.Won() ? Occupy(game, owner.id, {}) : ReduceHolder(game, city, left);

  if (battle.Won() && occupies) {
    OccupyCity(game, march);
  } else if (battle.Won()) {
    march.loot.goods = Plunder(game, owner.id, LoadOf(march.army));
    battle.Show(march.loot);
  }
  result.nCombatResult2 = battle.Result();
  result.nDefenderID5 = enemy.ruler;
  Report(game, battle, owner.id);
  Provoke(game, enemy.ruler, city);
}

void ReachCity(Game& game, March& march) {
  STC_GAMECMD_COMBAT_RESULT_PVP_T result{.nEventID1 = march.id,
                                         .nCombatResult2 = combat_result_none,
                                         .nMarchTime3 = march.way,
                                         .nAttackerID4 = kPlayerId,
                                         .nDefenderID5 = march.target,
                                         .nObjID6 = march.target,
                                         .nCombatType7 = march.combat_type};
  if (WhyNotAttack(game, {march.x, march.y}) == 0) StormCity(game, march, result);
  game.Push(GAMECMD_COMBAT_RESULT_PVP, result);
}

void ReturnFromCity(Game& game, const March& march) {
  game.Push(GAMECMD_MARCH_BACK_PVP, STC_GAMECMD_MARCH_BACK_PVP_T{march.id, kPlayerId});
  if (march.combat_type == combat_type_occupy) ReportLoad(game, march);
}

}  // namespace

void AddCityAttacks(Game& game) {
  game.On(AttackCity);
  OnMarch(game, combat_type_pvp, {.arrive = ReachCity, .home = ReturnFromCity});
  OnMarch(game, combat_type_occupy, {ReachCity, LeaveCity, ReturnFromCity});
}

}  // namespace server
