// The grail war. A holy city's guard keeps its losses from fight to fight. Whoever beats the last
// of it wins the city's grails and rewards; the city sinks, and rises again an hour later. Between
// two wars there are no holy cities.
#include "config/text_format.h"
#include "protocol/championship.h"
#include "server/core/tables.h"
#include "server/features/attacks/war.h"
#include "server/features/events/championship.h"
#include "server/features/social/chat.h"
#include "server/world/bonus.h"
#include "server/world/events.h"

namespace server {

namespace {

constexpr uint32_t kGrailWar = SERVER_EVENT_TYPE::HOLYGRAILWAR;
constexpr uint32_t kSunkenSeconds = 3600;

struct HolyCities {
  std::map<MapPlace, std::vector<ArmyDeploy>> wounded{};  // what attacks have left of the guards
};

struct HolyCityRises {
  Tile tile{};
};

const HolyCityInfo& RowOfCity(const Tile& city) {
  return PelmCmn::GetHolyCityInfo(city.level, GameTables());
}

std::vector<ArmyDeploy> FullGuardOf(const Tile& city) {
  return ParseGuard(RowOfCity(city).ArmyLevelNumStr);
}

std::vector<ArmyDeploy> GuardOf(Game& game, const Tile& city) {
  const auto& wounded = game.Get<HolyCities>().wounded;
  const auto found = wounded.find(city.place);
  return found == wounded.end() ? FullGuardOf(city) : found->second;
}

void SinkCity(Game& game, const Tile& city) {
  game.Get<HolyCities>().wounded.erase(city.place);
  PutLandmark(game, {.place = city.place});
}

void RaiseCity(Game& game, const HolyCityRises& rises) {
  if (!EventRuns(game, kGrailWar))
    return game.At(game.Now() + SecondsToTurn(game, kGrailWar) + 1, rises);
  Tile city = rises.tile;
  city.place = FreeTileNear(game, city.place);
  PutLandmark(game, city);
  ReloadMap(game);
}

void SinkAllCities(Game& game, const RoundEnded& round) {
  if (round.event != kGrailWar) return;
  for (const Tile& city : Landmarks(game, Stands::kHolyCity)) {
    SinkCity(game, city);
    game.At(game.Now() + 60, HolyCityRises{city});
  }
}

void ListHolyCities(Game& game, const CTS_GAMECMD_CUP_WAR_GET_CITY_LIST_T& request) {
  std::vector<Tile> cities = Landmarks(game, Stands::kHolyCity);
  std::ranges::stable_sort(cities, {}, &Tile::level);
  std::vector<CupWarCityListUnit> rows;
  for (const Tile& city : PageOf(cities, request.nPage3, request.nPageSize4)) {
    rows.push_back({.szName2 = RowOfCity(city).CityName,
                    .nPosX3 = city.place.x,
                    .nPosY4 = city.place.y,
                    .nLevel5 = city.level,
                    .nArmyForce6 = ForceOf(game, 0, GuardOf(game, city)),
                    .nTotalArmyForce7 = ForceOf(game, 0, FullGuardOf(city))});
  }
  game.Reply(
      STC_GAMECMD_CUP_WAR_GET_CITY_LIST_T{.nTotalNum2 = static_cast<uint32_t>(cities.size())},
      rows);
}

void ShowHolyCity(Game& game, const CTS_GAMECMD_CUP_WAR_GET_CITY_T& request) {
  using Reply = STC_GAMECMD_CUP_WAR_GET_CITY_T;
  const Tile city = TileAt(game, {request.nPosX3, request.nPosY4});
  if (city.stands != Stands::kHolyCity) return game.Reply(Reply{.nRst1 = -1});
  const std::vector<CombatArmyUnit> guard = ToCombatUnits(GuardOf(game, city));
  game.Reply(Reply{.szName3 = RowOfCity(city).CityName,
                   .nPosX4 = city.place.x,
                   .nPosY5 = city.place.y,
                   .nLevel6 = city.level,
                   .nArmyForce7 = ForceOf(game, 0, ToArmyDeploy(guard)),
                   .nTotalForce8 = ForceOf(game, 0, FullGuardOf(city))},
             guard);
}

void TakeHolyCity(Game& game, const Tile& city, Battle& battle) {
  const HolyCityInfo& row = RowOfCity(city);
  const Reward reward = ParseReward(row.RewardStr);
  Give(game, reward);
  battle.Show(reward);
  AddScore(game, kGrailWar, kPlayerId, row.GrailNum);
  battle.ShowScore(loot_type_cup_war_score, row.GrailNum);
  SinkCity(game, city);
  game.At(game.Now() + kSunkenSeconds, HolyCityRises{city});
  NotifyWorld(game, FormatText("{0} has taken the {1} and its {2} grails.",
                               battle.data.AttackerName, row.CityName, row.GrailNum));
}

}  // namespace

void StormHolyCity(Game& game, March& march) {
  STC_GAMECMD_COMBAT_RESULT_CUP_WAR_T result{march.id, combat_result_none, march.way};
  if (const Tile city = TileAt(game, {march.x, march.y}); city.stands == Stands::kHolyCity) {
    const Side guard{.name = RowOfCity(city).CityName,
                     .level = city.level,
                     .army = ToCombatUnits(GuardOf(game, city))};
    Battle battle = Assault(game, march, combat_type_cup_war, guard);
    game.Get<HolyCities>().wounded[city.place] = ToArmyDeploy(battle.Defenders());
    if (battle.Won()) TakeHolyCity(game, city, battle);
    result.nCombatResult2 = battle.Result();
    Report(game, battle);
  }
  game.Push(GAMECMD_COMBAT_RESULT_CUP_WAR, result);
}

void AddGrailWar(Game& game) {
  game.Keep<HolyCities>("holy_cities");
  AnswerEvent<kGrailWar>(game, kGrailWarMessages);
  game.On(ListHolyCities);
  game.On(ShowHolyCity);
  game.OnTime("holy_city_rises", RaiseCity);
  game.Listen(SinkAllCities);
}

}  // namespace server
