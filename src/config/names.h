#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "config/common_mb.h"

// The columns of a table of names. Their lengths may differ.
using NameColumns = std::vector<std::vector<std::string>>;

// Draws a number from 0 to 2^31 - 1.
using NameRandom = std::function<uint32_t()>;
NameRandom NewNameRandom();

// Makes names like "Given.Family" from three columns: family, male and female names.
class RandomNameEn {
 public:
  explicit RandomNameEn(const NameColumns& names, NameRandom random = NewNameRandom())
      : m_na(names), m_rand(std::move(random)) {}
  std::string gen(bool isBoy, bool isRandSex);

 private:
  const NameColumns& m_na;
  NameRandom m_rand;
};

// Makes names of syllables in one of four patterns. Column 0 holds the family names, 1 to 3 are for
// male names, 4 to 6 for female ones.
class RandomName {
 public:
  explicit RandomName(const NameColumns& names, NameRandom random = NewNameRandom())
      : m_na(names), m_rand(std::move(random)) {}
  std::string gen(bool isBoy);

 private:
  const NameColumns& m_na;
  NameRandom m_rand;
};

namespace PelmCmn {

// A name for a new player, which is always the same if there is no table of names.
std::string GetRandomNameEn(bool isboy, bool isRandSex);
std::string GetRandomName(bool isboy);  // given

// Whether this is a forbidden name, or contains a space, a tab or a quotation mark.
bool IsContainBadName(std::string_view check_str, const Tables& tables = CommonMB::tables);
std::string ReplaceBadChar(std::string check_str);  // given

}  // namespace PelmCmn
