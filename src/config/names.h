#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "config/common_mb.h"

// The columns of a table of names; each is as long as it likes.
using NameColumns = std::vector<std::vector<std::string>>;

// Numbers from 0 up to 2^31 - 1.
using NameRandom = std::function<uint32_t()>;
NameRandom NewNameRandom();

// "Given.Family" from the columns family, male and female names.
class RandomNameEn {
 public:
  explicit RandomNameEn(const NameColumns& names, NameRandom random = NewNameRandom())
      : m_na(names), m_rand(std::move(random)) {}
  std::string gen(bool isBoy, bool isRandSex);

 private:
  const NameColumns& m_na;
  NameRandom m_rand;
};

// One of four patterns of syllables: column 0 is the family name, 1 to 3 are male, 4 to 6 female.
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

// A name for a new player. Without a table of names it is a fixed one.
std::string GetRandomNameEn(bool isboy, bool isRandSex);
std::string GetRandomName(bool isboy);  // given

// Whole forbidden names, and those with a space, a tab or a quotation mark inside.
bool IsContainBadName(std::string_view check_str, const Tables& tables = CommonMB::tables);
std::string ReplaceBadChar(std::string check_str);  // given

}  // namespace PelmCmn
