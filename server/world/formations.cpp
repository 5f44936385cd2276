#include "server/world/formations.h"

#include <set>

#include "config/number_groups.h"
#include "config/tables/army_tables.h"
#include "server/core/tables.h"
#include "server/world/army.h"
#include "server/world/bonus.h"

namespace server {

namespace {

using Counts = std::map<std::pair<uint32_t, uint32_t>, uint32_t>;  // by type and level

Counts StockWith(Game& game, const std::vector<ArmyDeploy>& more) {
  Counts counts;
  for (const auto& [type, level, num] : game.Get<Army>().troops) counts[{type, level}] += num;
  for (const auto& [row, column, type, level, num] : more) counts[{type, level}] += num;
  return counts;
}

}  // namespace

std::vector<ArmyDeploy> ParseFormation(const Bytes& data) {
  return DataConvert::ByteToStructArray<ArmyDeploy>(
      data, std::ssize(data) / PelmCmn::GetSizeofSimpleStructure<ArmyDeploy>());
}

std::vector<ArmyDeploy> ParseGuard(std::string_view text) {
  std::vector<ArmyDeploy> guard;
  for (uint32_t place = 0; const auto& [level, num] : ReadGroups<2>(text)) {
    guard.push_back({.nRow1 = place / 3,
                     .nCol2 = place % 3,
                     .nExcelID3 = place % 4 + 1,
                     .nLevel4 = level,
                     .nNum5 = num});
    ++place;
  }
  return guard;
}

Fault CheckFormation(Game& game, const std::vector<ArmyDeploy>& army,
                     const std::vector<ArmyDeploy>& standing) {
  if (army.empty()) return Fault::kEmpty;
  Counts free = StockWith(game, standing);
  std::set<uint32_t> places;
  for (const auto& [row, column, type, level, num] : army) {
    if (row > 1 || column > 2 || !places.insert(row * 3 + column).second) return Fault::kBadPlace;
    if (num == 0 || num > Command(game)) return Fault::kBadPlace;
    if (free[{type, level}] < num) return Fault::kTooFew;
    free[{type, level}] -= num;
  }
  return Fault::kNone;
}

void TakeArmy(Game& game, const std::vector<ArmyDeploy>& army, bool push) {
  for (const auto& [row, column, type, level, num] : army) TakeTroops(game, type, level, num);
  if (push) PushArmy(game);
}

void ReturnArmy(Game& game, const std::vector<ArmyDeploy>& army) {
  for (const auto& [row, column, type, level, num] : army) AddTroops(game, type, level, num);
  PushArmy(game);
}

uint32_t LoadOf(const std::vector<ArmyDeploy>& army) {
  uint32_t load = 0;
  for (const auto& [row, column, type, level, num] : army) {
    load += num * PelmCmn::GetSoldierInfoFromMb(type, level, GameTables()).Traffic;
  }
  return load;
}

std::vector<ArmyUnit> AllTroops(Game& game) {
  std::vector<ArmyDeploy> away;
  game.Tell(RollCall{away});
  std::vector<ArmyUnit> all;
  for (const auto& [kind, num] : StockWith(game, away)) {
    all.push_back({kind.first, kind.second, num});
  }
  return all;
}

}  // namespace server
