#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"

struct WorldResInfo {
  uint32_t Type{}, Level{};
  std::string Name{};
  uint32_t Production{};
};

struct CrystalMineInfo {
  uint32_t Level{}, Production{}, Capcity{}, DetectGold{};
};

struct NanBeizhanMBInfo {
  uint32_t ExcelID{};
  std::string name{};
  int32_t nLevel{}, nCGuard{}, nProf{};
};

struct WorldGoldMineAreaInfo {
  int32_t ExcelID{};
  std::string name{};
};

struct WorldGoldMineInfo {
  int32_t Level{};
  std::string Name{};
  int32_t Num{}, Production{}, ProduceTime{};
};

namespace PelmCmn {

const WorldResInfo& GetWorldResInfo(uint32_t res_type, uint32_t level,
                                    const Tables& tables = CommonMB::tables);
const CrystalMineInfo& GetCrystalMineInfo(uint32_t level, const Tables& tables = CommonMB::tables);
// given
const std::string& GetAreaNameByID(int32_t area_id, const Tables& tables = CommonMB::tables);
// given
const WorldGoldMineInfo& GetWorldGoldMineInfo(int32_t level,
                                              const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
