// The current newbie quest: what to do, and the reward. The window stores no quest of its own;
// which one it shows follows from the player's record.
#pragma once
#include <cstdint>

#include "config/tables/quest_tables.h"
#include "shell/windows/window.h"

class NewbieQuestWin : public Window {
 public:
  static constexpr const char* kPath = "NewbieQuestWin";  // it lies behind all stacked windows

  void Start() override;
  void NextStep();  // after the last quest it hands over to the adviser
  void Refresh() override { NextStep(); }
  void InitialRewardUI(const NewBieQuestInfo& quest);
  void StartQuest();
  void FinishQuest();
  void DismissPanel() override;
  static void LocateArrow(uint32_t building_sort);
  static void LocatePosition(uint32_t building_sort);

  Field<Label> title_label;
  Field<List> quest_content, reward_obj;
  Field<Object> start_btn, claim_btn;
  BOOST_DESCRIBE_CLASS(NewbieQuestWin, (Window),
                       (NextStep, StartQuest, FinishQuest, title_label, quest_content, reward_obj,
                        start_btn, claim_btn),
                       (), ())

 private:
  void ShowTasks(const std::string& lines, bool done);
};
