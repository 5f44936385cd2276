#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"

struct NewBieQuestInfo {
  int32_t ID{};  // the step of the guide, from 1
  std::string Title{}, Desc{}, Guide{};
  int32_t CharExp{}, Iron{}, Oil{}, Silicon{}, Gold{}, Diamond{};
  std::string ArmyStr{}, ItemStr{}, EquipStr{};
};

struct NewbieGuideMBInfo {
  uint32_t ID{};
  std::string Content{};
};

struct CharQuestInfo {
  std::string Desc{};
  int32_t Type{}, Target{}, AddTarget{}, CharExp{}, Iron{}, Oil{}, Silicon{}, Gold{}, Diamond{};
  std::string ItemStr{}, ArmyStr{}, EquipStr{}, IconName{};
};

struct BuildQuestInfo {
  std::string Desc{};
  int32_t BuildID{}, Target{}, NeedCharLevel{}, CharExp{}, Iron{}, Oil{}, Silicon{}, Gold{},
      Diamond{};
  std::string ItemStr{}, IconName{};
};

struct DailyQuestInfo {
  std::string Desc{};
  int32_t Type{}, Target{}, Star{}, CharExp{}, Iron{}, Oil{}, Silicon{}, Gold{}, Diamond{};
  std::string ItemStr{}, IconName{};
};

// Points to a character quest (QuestType 1) or a building quest (2).
struct GuideQuestInfo {
  uint32_t ID{}, QuestType{}, SubType{}, Target{}, AppendTarget{};
};

struct ContinuesLoginReward {
  std::string QuestDesc{};
  uint32_t QuestType{}, ComplexIndex{}, VipPoint{};  // ComplexIndex is the day
  std::string ItemStr{};
  uint32_t GemReward{};
};

struct DailyQuestDescInfo {
  int32_t DailyQuestNumPerDay{}, RereshDailyQuestCost{}, ResetDailyQuestCost{},
      FinishDailyQuestCost{};
};

namespace PelmCmn {

const CharQuestInfo& GetCharQuestFromMb(int32_t Subtype, int32_t Target, int32_t AddTarget,
                                        const Tables& tables = CommonMB::tables);
const BuildQuestInfo& GetBuildingQuestFromMb(int32_t BuildID, int32_t Target,
                                             const Tables& tables = CommonMB::tables);
const DailyQuestInfo& GetDailyQuestFromMb(int32_t Subtype, int32_t Star,
                                          const Tables& tables = CommonMB::tables);
// The reward for a day, or the first row if the calendar lacks that day.
const ContinuesLoginReward& GetNextDayReward(uint32_t day, const Tables& tables = CommonMB::tables);

}  // namespace PelmCmn
