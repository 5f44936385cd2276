// What a quest brings, and the line that tells of it.
#pragma once

#include <string>

#include "config/tables/quest_tables.h"
#include "protocol/quests.h"
#include "shell/engine_names.h"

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

// Slides in at the top of the screen.
class RewardPromptWin : public Component {
 public:
  void ShowRewardWin(const std::string& reward_str, bool auto_close);
  void SlideOut();

  Field<Label> pop_text;
  BOOST_DESCRIBE_CLASS(RewardPromptWin, (), (pop_text), (), ())

 private:
  Routine CloseCountdown();
};
