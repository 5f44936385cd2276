#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"

struct GuildInfo {
  uint32_t GuildLevel{}, GuildDev{}, GuildCap{}, DeputyNum{}, ElderNum{};
};

// A right is granted only if its value is exactly 1.
struct GuildRight {
  uint32_t PostID{};
  uint8_t Abdicate{}, Dismiss{}, AppointDeputy{}, Fire{}, AgreeApply{}, ModifyIntro{},
      ModifyComment{};
};

struct GuildTechInfo {
  uint32_t TechID{};
  std::string TechName{};
  uint32_t TechLevel{}, GuildLevel{}, Dev{};
  float Effect{};
};

struct GuildDonationInfo {
  uint32_t DonateNum{}, DevAdd{}, ResCost{}, DiamondCost{};
  std::string RewardItem{};
};

struct GuildInstanceInfo {
  uint32_t ID{}, Dev{};
  std::string ArmyLevelStr{}, ItemStr{};
  float Scale{}, PosX{}, PosY{};
};

struct AllianceInfo {
  int32_t Level{}, Development{}, MemberNum{}, ViceLeaderNum{}, ManagerNum{};
  float AddBusinessRate{};
  int32_t GuildWarMaxLevel{};
};

struct AllianceCrystalCfg {
  uint32_t StationNum{}, ResetTime{}, RewardTime{}, BuffTime{};
};

struct AllianceCrystalCaveInfo {
  uint32_t Level{}, Production{};
};

struct AllianceCrystalCaveDesc {
  int32_t DescID{};
  std::string EventDesc{};
};

namespace PelmCmn {

const GuildInfo& GetGuildInfo(uint32_t level, const Tables& tables = CommonMB::tables);
const GuildRight& GetGuildRight(uint32_t post_id, const Tables& tables = CommonMB::tables);
const GuildTechInfo& GetGuildTechInfo(uint32_t tech_id, uint32_t level,
                                      const Tables& tables = CommonMB::tables);
const GuildDonationInfo& GetGuildDonationInfo(uint32_t donate_num,
                                              const Tables& tables = CommonMB::tables);
const GuildInstanceInfo& GetGuildInstanceInfo(uint32_t stage,
                                              const Tables& tables = CommonMB::tables);
const AllianceCrystalCaveInfo& GetAllianceCrystalCaveData(uint32_t level,
                                                          const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
