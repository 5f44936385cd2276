// The rewards of a quest, from its row in the tables.
#pragma once

#include <string>

#include "config/tables/quest_tables.h"
#include "protocol/quests.h"

struct QuestReward {
  int32_t CharExp = 0, Iron = 0, Oil = 0, Silicon = 0, Gold = 0, Diamond = 0;
  std::string ItemStr{}, ArmyStr{}, EquipStr{};
};

inline const CharQuestInfo& InfoOf(const CharQuest& quest) {
  return PelmCmn::GetCharQuestFromMb(quest.nType1, quest.nVal2, quest.nExtVal3);
}
inline const BuildQuestInfo& InfoOf(const BuildingQuest& quest) {
  return PelmCmn::GetBuildingQuestFromMb(quest.nBuildingID1, quest.nVal2);
}
inline const DailyQuestInfo& InfoOf(const DailyQuest& quest) {
  return PelmCmn::GetDailyQuestFromMb(quest.nType1, quest.nStar2);
}

template <class Quest>
QuestReward QuestRewardOf(const Quest& quest) {
  const auto& row = InfoOf(quest);
  QuestReward reward{row.CharExp, row.Iron,    row.Oil,    row.Silicon,
                     row.Gold,    row.Diamond, row.ItemStr};
  if constexpr (requires { row.ArmyStr; }) {
    reward.ArmyStr = row.ArmyStr;
    reward.EquipStr = row.EquipStr;
  }
  return reward;
}
