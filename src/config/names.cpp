#include "config/names.h"

#include <algorithm>
#include <random>

#include "config/tables/tables.h"
#include "config/text_length.h"

namespace {

std::string Pick(const NameColumns& names, size_t column, const NameRandom& random) {
  const uint32_t number = random();
  if (column >= names.size() || names[column].empty()) return "";
  return names[column][number % names[column].size()];
}

}  // namespace

NameRandom NewNameRandom() {
  return [engine = std::mt19937(std::random_device()())]() mutable {
    return static_cast<uint32_t>(engine() >> 1);
  };
}

std::string RandomNameEn::gen(bool isBoy, bool isRandSex) {
  if (isRandSex) isBoy = m_rand() % 2 == 0;
  const std::string family = Pick(m_na, 0, m_rand);
  return Pick(m_na, isBoy ? 1 : 2, m_rand) + "." + family;
}

std::string RandomName::gen(bool isBoy) {
  const size_t first = isBoy ? 1 : 4;
  const uint32_t chance = m_rand() % 100;
  std::vector<size_t> parts;
  if (chance >= 85) {
    parts = {0, first + 1};
  } else if (chance >= 80) {
    parts = {0, first + 2};
  } else if (chance >= 40) {
    parts = {0, first, first + 1};
  } else {
    parts = {0, first + 1, first + 1};
  }
  std::string name;
  for (const size_t column : parts) name += Pick(m_na, column, m_rand);
  return name;
}

namespace PelmCmn {

std::string GetRandomNameEn(bool isboy, bool isRandSex) {
  const NameColumns& names = CommonMB::tables.PlayerNamesEn;
  return names.empty() ? "New.Commander" : RandomNameEn(names).gen(isboy, isRandSex);
}

std::string GetRandomName(bool isboy) {
  const NameColumns& names = CommonMB::tables.PlayerNames;
  return names.empty() ? "Commander" : RandomName(names).gen(isboy);
}

bool IsContainBadName(std::string_view check_str, const Tables& tables) {
  const auto& bad = tables.BadNameList;
  return check_str.find_first_of(" \t\"") != std::string_view::npos ||
         std::find(bad.begin(), bad.end(), check_str) != bad.end();
}

std::string ReplaceBadChar(std::string check_str) {
  for (const std::string& bad : CommonMB::tables.BadNameList) {
    if (bad.empty()) continue;
    const std::string stars(Utf16Length(bad) / 2, '*');
    for (size_t at = 0; (at = check_str.find(bad, at)) != std::string::npos; at += stars.size()) {
      check_str.replace(at, bad.size(), stars);
    }
  }
  return check_str;
}

}  // namespace PelmCmn
