#include "march/formation/formation.h"

#include <charconv>
#include <ranges>

#include "config/tables/army_tables.h"
#include "config/text_format.h"

std::optional<int32_t> PlaceOf(uint32_t row, uint32_t column) {
  constexpr uint32_t kRows = 2, kColumns = 3;
  if (row >= kRows || column >= kColumns) return std::nullopt;
  return row * kColumns + column;
}

Formation DeployToFormation(const std::vector<ArmyDeploy>& army) {
  Formation formation;
  for (const auto& [row, column, type, level, num] : army) {
    if (const auto place = PlaceOf(row, column)) formation[*place] = {type, level, num};
  }
  return formation;
}

uint64_t LoadOf(const Formation& formation) {
  uint64_t load = 0;
  for (const auto& [type, level, num] : formation | std::views::values) {
    load += uint64_t{num} * std::max(PelmCmn::GetSoldierInfoFromMb(type, level).Traffic, 0);
  }
  return load;
}

std::string FormationToText(const Formation& formation) {
  std::string text;
  for (const auto& [place, unit] : formation) {
    if (!text.empty()) text += ':';
    text += FormatText("{0}*{1}*{2}*{3}", place, unit.nExcelID1, unit.nLevel2, unit.nNum3);
  }
  return text;
}

Formation TextToFormation(std::string_view text) {
  Formation formation;
  for (const auto piece : text | std::views::split(':')) {
    const std::vector<uint32_t> numbers = StarredNumbers({piece.begin(), piece.end()});
    if (numbers.size() < 4 || numbers[0] >= SoldierManager::MaxTroopNum) continue;
    formation[static_cast<int32_t>(numbers[0])] = {numbers[1], numbers[2], numbers[3]};
  }
  return formation;
}

std::vector<uint32_t> StarredNumbers(std::string_view text) {
  std::vector<uint32_t> numbers;
  for (const auto piece : text | std::views::split('*')) {
    const auto [end, error] = std::from_chars(piece.begin(), piece.end(), numbers.emplace_back());
    if (error != std::errc{} || end != piece.end()) return {};
  }
  return numbers;
}
