#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"

// Effects are fractions, except for skill 100, which adds a number of soldiers.
struct SkillInfo {
  uint32_t ExcelID{}, SkillLevel{};
  std::string Name{};
  uint32_t CharLevel{};
  float Effect{};
  uint32_t Diamond{}, ItemID{}, ItemNum{};
};

struct SkillDesc {
  uint32_t SkillID{};
  std::string Name{}, Desc{}, IconName{};
};

struct TechInfo {
  uint32_t ExcelID{};
  std::string Name{};
  uint32_t TechLevel{}, UniversityLevel{};
  int32_t ResearchTime{};
  uint32_t Iron{}, Oil{}, Silicon{}, Gold{};
  float Effect{};
  uint32_t Diamond{};
  float DevelopPoint{};
};

struct TechDesc {
  uint32_t ExcelID{};
  std::string Name{}, Desc{}, IconName{};
};

struct SpecialTechDesc {
  uint32_t ID{};
  std::string Name{}, SimpleDesc{}, Desc{}, TechIcon{};
};

struct SpecialTechInfo {
  std::string KeyID{};
  uint32_t ID{};
  std::string TechName{};
  uint32_t TechLevel{}, CastleLevel{}, ResearchTime{}, Oil{}, Silicon{}, Iron{}, Gold{}, Medal{},
      BluePrint{}, Attack{};
  float Rate{};
  uint32_t Force{}, InstantGems{}, DevelopScore{};
};

namespace PelmCmn {

const SkillInfo& GetSkillInfoFromMb(uint32_t ID, uint32_t Level,
                                    const Tables& tables = CommonMB::tables);
const SkillDesc& GetSkillDescFromMb(uint32_t ID, const Tables& tables = CommonMB::tables);  // given
const TechInfo& GetTechInfoFromMb(uint32_t ID, uint32_t Level,
                                  const Tables& tables = CommonMB::tables);
const TechDesc& GetTechDescFromMb(uint32_t ID, const Tables& tables = CommonMB::tables);
const SpecialTechInfo& GetSpecialTechInfoFromMb(uint32_t ID, uint32_t Level,
                                                const Tables& tables = CommonMB::tables);
const SpecialTechDesc& GetSpecialTechDescFromMb(uint32_t ID,
                                                const Tables& tables = CommonMB::tables);

// What a technology adds at the level that the player has researched, as a fraction. `ID` is a
// TECH_TYPE.
float GetTechEffect(uint32_t ID);

}  // namespace PelmCmn
