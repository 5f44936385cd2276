// The other side of war: the first few rulers whom the player attacks on a day strike back.
#include <set>

#include "protocol/assist.h"
#include "protocol/siege.h"
#include "server/core/tables.h"
#include "server/features/army/defense.h"
#include "server/features/attacks/war.h"
#include "server/features/city/city.h"
#include "server/world/bonus.h"
#include "server/world/mail.h"

namespace server {

namespace {

// A ruler whose army was destroyed waits for the new one, which is complete after an hour.
constexpr uint32_t kRevengeDelaySeconds = 45, kRearmSeconds = 3660, kRevengeMarchSeconds = 120;
constexpr size_t kAvengersADay = 3;

struct Grudges {  // the rulers provoked today
  std::set<uint64_t> provoked{};
};
struct GrudgesForgotten {};
struct Revenge {
  uint64_t ruler = 0;
  uint32_t x = 0, y = 0;  // where the ruler was attacked
};

void ForgetGrudges(Game& game, const GrudgesForgotten&) { game.Get<Grudges>() = {}; }

// The besieged ruler strikes back at the occupiers. If that fails, the nearest guild mate sets out.
void StrikeAtOccupiers(Game& game, const Ruler& owner, March& post) {
  if (DefendPost(game, post, combat_type_counter, RulerSide(game, owner.id, Losses::kAtHome))
          .Won()) {
    return game.Push(GAMECMD_COMBAT_NOTIFY_COUNTER_OCCUPIER,
                     STC_GAMECMD_COMBAT_NOTIFY_COUNTER_OCCUPIER_T{owner.id});
  }
  for (const Ruler& mate : MatesByDistance(game, owner.id)) {
    if (mate.army.empty() || HolderOf(game, {mate.x, mate.y}).ruler != 0) continue;
    SendIncoming(game, {.combat_type = combat_type_rescue,
                        .ruler = mate.id,
                        .x = owner.x,
                        .y = owner.y,
                        .name = owner.name,
                        .army = mate.army,
                        .seconds = kRevengeMarchSeconds,
                        .to_free = owner.id});
    return;
  }
}

void MarchOnGatherers(Game& game, const Ruler& enemy, const March& post) {
  const bool mine = post.combat_type == combat_type_diamond_ore;
  const std::string name =
      mine ? post.name
           : PelmCmn::GetWorldResInfo(post.yield.type, post.yield.level, GameTables()).Name;
  SendIncoming(game, {.combat_type = mine ? combat_type_diamond_ore_pvp : combat_type_worldres_pvp,
                      .ruler = enemy.id,
                      .x = post.x,
                      .y = post.y,
                      .name = name,
                      .army = ShareOf(enemy.army, 7),
                      .seconds = kRevengeMarchSeconds});
}

void TakeRevenge(Game& game, const Revenge& revenge) {
  const auto is_attack = [](const auto& march) { return IsAttack(march.second); };
  if (std::ranges::any_of(Incomings(game), is_attack))  // only one attack at a time
    return game.At(game.Now() + kRevengeMarchSeconds, revenge);
  const Ruler enemy = GetRuler(game, revenge.ruler), player = GetRuler(game, kPlayerId);
  if (enemy.army.empty() || IsAlly(game, enemy.id)) return;
  March* const post = StayingAt(game, revenge.x, revenge.y);
  const bool besieged = post && post->combat_type == combat_type_occupy && post->target == enemy.id;
  const bool robbed = post && post->rate > 0;
  // A guild mate is attacked, too, so that even a player who never opens the guild's hall is called
  // to help. If the player's own city is the target, that happens after the fight for it.
  if (besieged || robbed) AttackMate(game);
  if (besieged) {
    StrikeAtOccupiers(game, enemy, *post);
  } else if (robbed) {
    MarchOnGatherers(game, enemy, *post);
  } else if (!player.shielded) {
    const bool occupies = enemy.force > player.force;
    SendIncoming(game, {.combat_type = occupies ? combat_type_occupy : combat_type_pvp,
                        .ruler = enemy.id,
                        .x = player.x,
                        .y = player.y,
                        .name = player.name,
                        .army = enemy.army,
                        .seconds = kRevengeMarchSeconds});
    CallForHelp(game, combat_type_assist_defender, kRevengeMarchSeconds / 2);
  }
}

void SiteIsAttacked(Game& game, const Incoming& march) {
  STC_GAMECMD_COMBAT_RESULT_WORLDRES_T result{.nEventID1 = march.id,
                                              .nCombatResult2 = combat_result_none,
                                              .nMarchTime3 = march.seconds,
                                              .nAttackerID4 = march.ruler,
                                              .nPosX5 = march.x,
                                              .nPosY6 = march.y};
  if (March* const post = StayingAt(game, march.x, march.y)) {
    const Battle battle =
        DefendPost(game, *post, march.combat_type, SideOf(game, {march.ruler, march.army}));
    result.nCombatResult2 = battle.Result();
    if (battle.Won())
      Hold(game, {march.x, march.y}, {march.ruler, ToArmyDeploy(battle.Attackers()), game.Now()});
  }
  const bool mine = march.combat_type == combat_type_diamond_ore_pvp;
  game.Push(mine ? GAMECMD_COMBAT_RESULT_DIAMOND_ORE : GAMECMD_COMBAT_RESULT_WORLDRES, result);
}

// Takes each resource up to a quarter of the load, but not what castle and warehouse protect.
Goods PlunderHome(Game& game, uint32_t load) {
  const CastleInfo& castle =
      PelmCmn::GetCastleInfo(BuildingLevel(game, BuildingSort::CASTLE), GameTables());
  const WareHouseInfo& warehouse =
      PelmCmn::GetWareHouseInfo(BuildingLevel(game, BuildingSort::WAREHOUSE), GameTables());
  const uint32_t stored = BoostedAmount(game, Boon::kStorage, warehouse.Protect);
  const Goods safe{castle.IronProtect, castle.OilProtect, castle.SiliconProtect,
                   castle.GoldProtect};
  const Goods owned = game.Get<Player>().owned;
  Goods taken;
  for (const auto kind : std::span(kGoods).first(4)) {
    taken.*kind = std::min(load / 4, owned.*kind - std::min(owned.*kind, safe.*kind + stored));
  }
  Charge(game, taken);
  return taken;
}

void DefendHome(Game& game, const Incoming& march, STC_GAMECMD_COMBAT_RESULT_PVP_T& result) {
  const bool occupies = march.combat_type == combat_type_occupy;
  const uint32_t ally = DefendingAlly(game);
  Garrison guard{kPlayerId, game.Get<Wall>().guards};
  if (ally != 0) {
    const Reinforcement& help = game.Get<Reinforcements>().arrived.at(ally);
    guard = {help.ruler, help.army};
    result.nCombatType7 =
        occupies ? combat_type_occupy_assist_defender : combat_type_pvp_assist_defender;
  }
  Side defender = SideOf(game, guard);
  StandBehindWall(defender, BuildingLevel(game, BuildingSort::CITYWALL));
  Battle battle =
      Fight(game, result.nCombatType7, SideOf(game, {march.ruler, march.army}), defender);
  result.nCombatResult2 = battle.Result();
  result.nDefenderID5 = guard.ruler;
  if (ally != 0) {
    ReduceReinforcement(game, ally, ToArmyDeploy(battle.Defenders()));
    game.PushBytes(GAMECMD_NOTIFY_ASSIST_DEFENDER, {});
  } else {
    game.Get<Wall>().guards = ToArmyDeploy(battle.Defenders());
    if (!guard.troops.empty() && game.Get<Wall>().guards.empty()) {
      SendMail(game,
               {.title = "Your wall is empty",
                .text = "Your last troops on it have fallen, and no others will take their "
                        "place by themselves. Choose who defends the city under Army, Defence."});
    }
    TellWhoDefends(game);
  }

  const std::vector<ArmyDeploy> survivors = ToArmyDeploy(battle.Attackers());
  if (battle.Won() && occupies) {
    Occupy(game, kPlayerId, {march.ruler, survivors, game.Now()});
    // After a fight against a reinforcement only this push makes the client ask for the occupier.
    if (ally != 0) game.PushBytes(GAMECMD_CITY_OCCUPY_RECALL_ARMY_NOTIFY, {});
  } else if (battle.Won()) {
    battle.Show({.goods = PlunderHome(game, LoadOf(survivors))});
  }
  Report(game, battle, kPlayerId);
}

// A shield turns the attackers back, and so does another ruler's siege.
void HomeIsAttacked(Game& game, const Incoming& march) {
  STC_GAMECMD_COMBAT_RESULT_PVP_T result{.nEventID1 = march.id,
                                         .nCombatResult2 = combat_result_none,
                                         .nMarchTime3 = march.seconds,
                                         .nAttackerID4 = march.ruler,
                                         .nDefenderID5 = kPlayerId,
                                         .nObjID6 = kPlayerId,
                                         .nCombatType7 = march.combat_type};
  const bool barred = GetRuler(game, kPlayerId).shielded || OccupierAtHome(game).ruler != 0;
  if (!barred) DefendHome(game, march, result);
  game.Push(GAMECMD_COMBAT_RESULT_PVP, result);
}

}  // namespace

void Provoke(Game& game, uint64_t ruler, MapPlace place) {
  auto& provoked = game.Get<Grudges>().provoked;
  if (provoked.size() >= kAvengersADay || !provoked.insert(ruler).second) return;
  const bool beaten = GetRuler(game, ruler).army.empty();
  game.At(game.Now() + (beaten ? kRearmSeconds : kRevengeDelaySeconds),
          Revenge{ruler, place.x, place.y});
}

void AddRevenge(Game& game) {
  game.Keep<Grudges>("grudges");
  game.OnTime("revenge", TakeRevenge);
  game.Daily("grudges forgotten", ForgetGrudges);
  OnIncoming(game, combat_type_pvp, HomeIsAttacked);
  OnIncoming(game, combat_type_occupy, HomeIsAttacked);
  OnIncoming(game, combat_type_worldres_pvp, SiteIsAttacked);
  OnIncoming(game, combat_type_diamond_ore_pvp, SiteIsAttacked);
}

}  // namespace server
