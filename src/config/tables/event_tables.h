#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/common_mb.h"

inline namespace CMNCMD {

namespace EVENT_TYPE {
enum : int32_t {
  FIRST_RECHARGE = 1,
  TOTAL_RECHARGE = 2,
  CAMPAIGNSHIP = 3,
  ARENA_EVENT = 4,
  BT_EVENT = 5,
  ARCHIEVEMENT = 6,
  UNIVERSAL = 7,
  HOLYGRAILWAR = 8,
  VEVURUZOVIVI = 9,
  ALLIANCE_CRYSTAL = 10,
  DRAGON_TAMER = 11,
  DRAGON_SUMMON = 12,
};
}  // namespace EVENT_TYPE

namespace SERVER_EVENT_TYPE {
enum : uint32_t {
  ALLIANCE_CONQUEST = 1,
  CAMPAIGNSHIP = 6,
  ARENAEVENT = 8,
  HOLYGRAILWAR = 9,
  VEVURUZOVIVI = 12,
  ALLIANCE_CRYSTAL = 13,
  DRAGON_TAMER = 14,
  DRAGON_SUMMON = 15,
};
}  // namespace SERVER_EVENT_TYPE

namespace KINGDOM_EVENT_TYPE {
enum : uint32_t { BUILD_TIME_REDUCE = 2, RESOURCE_RATE_ADD = 3 };
}  // namespace KINGDOM_EVENT_TYPE

// The kinds of action that can score points in the "rise of empire" event.
namespace VEVURUZOVIVI_EVENT_TYPE {
enum : uint32_t {
  RESEARCH = 1,
  BUILD = 2,
  TRAINTROOPS = 3,
  LOTTERY = 4,
  SPECAIL_TECH = 5,
  MECH_TROOPS = 6,
};
}  // namespace VEVURUZOVIVI_EVENT_TYPE

}  // namespace CMNCMD

struct EventInfo {
  int32_t ServerID{}, ID{};
  uint32_t ExcelID{};
  int32_t Eventtype{}, TimeLimit{};
  std::string BgName{}, EventStatus{}, EventTitle{}, EventDesc{}, EventReward{};
  int32_t IsOpen{};
  std::string IconName{};
};

struct ServerEventInfo {
  int32_t ServerID{};
  uint32_t ExcelID{};
  std::string BeginTime{}, EndTime{};
  uint32_t EventNum{};
  float FloatNum{};
  std::string EventStr{}, RewardStr{};
  uint32_t PersonalRewardID{}, AllianceRewardID{}, AchieveRewardID{};
};

struct VevuruZoviviDesc {
  int32_t DescID{};
  std::string DescText{};
};

struct DevelopPointDesc {
  uint32_t ID{};
  std::string Title{}, DescText{};
};

struct AchieveReward {
  uint32_t ID{}, Points{};
  std::string RewardStr{};
};

struct UniversalPersonalReward {
  uint32_t ID{}, RankBegin{}, RankEnd{};
  std::string RewardStr{};
};

struct UniversalAllianceReward {
  uint32_t ID{}, RankBegin{}, RankEnd{};
  std::string RewardStr{};
};

namespace PelmCmn {

const DevelopPointDesc& GetDevelopPointDesc(uint32_t ID, const Tables& tables = CommonMB::tables);

// All rows of one reward set, in table order.
std::vector<AchieveReward> GetAchieveRewardList(uint32_t ID,
                                                const Tables& tables = CommonMB::tables);
std::vector<UniversalPersonalReward> GetUniversalPersonalRewardList(
    uint32_t ID, const Tables& tables = CommonMB::tables);
std::vector<UniversalAllianceReward> GetUniversalAllianceRewardList(
    uint32_t ID, const Tables& tables = CommonMB::tables);

// The event's row for the selected server.
const ServerEventInfo& GetServerEventInfo(uint32_t excel_id);

// Whether this kind of action scores points in the "rise of empire" event of the selected server.
bool IsEventOpenOfVevuruZovivi(uint32_t type);

}  // namespace PelmCmn
