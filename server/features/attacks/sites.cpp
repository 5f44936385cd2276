// Marches on resource sites and crystal mines, where troops gather, and on holy cities and dragons.
#include "config/text_format.h"
#include "server/core/tables.h"
#include "server/features/attacks/war.h"
#include "server/features/events/championship.h"
#include "server/features/modes/dragons/dragons.h"

namespace server {

namespace {

std::string TargetName(Game& game, const Tile& tile) {
  switch (tile.stands) {
    case Stands::kSite:
      return FormatText("{0}*{1}", tile.resource, tile.level);
    case Stands::kMine:
      return "Crystal mine";
    case Stands::kHolyCity:
      return PelmCmn::GetHolyCityInfo(tile.level, GameTables()).CityName;
    default:
      return DragonOn(game, tile).name;
  }
}

// The five requests have the same layout, and so do their replies.
template <Stands kKind, uint32_t kCombatType>
void AttackTile(Game& game, const CTS_GAMECMD_START_COMBAT_WORLDRES_T& request) {
  using Reply = STC_GAMECMD_START_COMBAT_CALL_BOSS_T;
  const Tile tile = TileAt(game, {request.nPosX3, request.nPosY4});
  if (OccupierAtHome(game).ruler != 0) return game.Reply(Reply{Reply::RST_CITY_OCCUPIED});
  if (tile.stands != kKind) return game.Reply(Reply{Reply::RST_OBJ_NOT_EXIST});
  if (kKind == Stands::kSummonedDragon && game.Get<Player>().guild == 0)
    return game.Reply(Reply{Reply::RST_NO_GUILD});
  const Departure left =
      SendMarch(game, {kCombatType, request.nPosX3, request.nPosY4, TargetName(game, tile), 0,
                       ParseFormation(request.ArmyData6)});
  game.Reply(Reply{left.result, left.seconds});
}

// ---- sites and mines

Yield YieldOf(const Tile& tile) {
  if (tile.stands == Stands::kMine) {
    const CrystalMineInfo& mine = PelmCmn::GetCrystalMineInfo(tile.level, GameTables());
    return {0, tile.level, static_cast<float>(mine.Production), mine.Capcity};
  }
  const WorldResInfo& site = PelmCmn::GetWorldResInfo(tile.resource, tile.level, GameTables());
  return {tile.resource, tile.level, static_cast<float>(site.Production) / 60};
}

uint32_t TakeSite(Game& game, March& march, bool mine) {
  const Tile tile = TileAt(game, {march.x, march.y});
  const Garrison holder = HolderOf(game, tile.place);
  if (!(YieldOf(tile).rate > 0) || holder.ruler == kPlayerId || IsAlly(game, holder.ruler)) {
    return combat_result_none;
  }
  if (holder.ruler != 0) {
    const Battle battle =
        Assault(game, march, mine ? combat_type_diamond_ore_pvp : combat_type_worldres_pvp,
                SideOf(game, holder));
    Report(game, battle);
    Provoke(game, holder.ruler, tile.place);
    if (!battle.Won()) {
      ReduceHolder(game, tile.place, ToArmyDeploy(battle.Defenders()));
      return combat_result_lose;
    }
  }
  Hold(game, tile.place, {kPlayerId, march.army, game.Now()});
  Gather(game, march, YieldOf(tile));
  return combat_result_win;
}

void ReachSite(Game& game, March& march) {
  const bool mine = march.combat_type == combat_type_diamond_ore;
  const uint32_t result = TakeSite(game, march, mine);
  game.Push(mine ? GAMECMD_COMBAT_RESULT_DIAMOND_ORE : GAMECMD_COMBAT_RESULT_WORLDRES,
            STC_GAMECMD_COMBAT_RESULT_WORLDRES_T{.nEventID1 = march.id,
                                                 .nCombatResult2 = result,
                                                 .nMarchTime3 = march.way,
                                                 .nAttackerID4 = kPlayerId,
                                                 .nPosX5 = march.x,
                                                 .nPosY6 = march.y});
}

void LeaveSite(Game& game, March& march) { Hold(game, {march.x, march.y}, {}); }

}  // namespace

void AddSiteAttacks(Game& game) {
  using enum Stands;
  game.On(AttackTile<kSite, combat_type_worldres>);
  game.On(AttackTile<kMine, combat_type_diamond_ore>, GAMECMD_START_COMBAT_DIAMOND_ORE);
  game.On(AttackTile<kHolyCity, combat_type_cup_war>, GAMECMD_START_COMBAT_CUP_WAR);
  game.On(AttackTile<kWorldDragon, combat_type_world_boss>, GAMECMD_START_COMBAT_WORLD_BOSS);
  game.On(AttackTile<kSummonedDragon, combat_type_call_boss>, GAMECMD_START_COMBAT_CALL_BOSS);
  OnMarch(game, combat_type_worldres,
          {ReachSite, LeaveSite, TellReturnAndLoot<GAMECMD_MARCH_BACK_WORLDRES>});
  OnMarch(game, combat_type_diamond_ore,
          {ReachSite, LeaveSite, TellReturnAndLoot<GAMECMD_MARCH_BACK_DIAMOND_ORE>});
  OnMarch(game, combat_type_cup_war,
          {.arrive = StormHolyCity, .home = TellReturn<GAMECMD_MARCH_BACK_CUP_WAR>});
  OnMarch(game, combat_type_world_boss,
          {.arrive = FightDragon, .home = TellReturn<GAMECMD_MARCH_BACK_WORLD_BOSS>});
  OnMarch(game, combat_type_call_boss,
          {.arrive = FightDragon, .home = TellReturn<GAMECMD_MARCH_BACK_CALL_BOSS>});
}

}  // namespace server
