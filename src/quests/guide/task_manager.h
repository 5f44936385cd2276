// A new player's progress: the opening of the guide, then the newbie quests, then done.
#pragma once
#include <string_view>

#include "shell/manager.h"

class TaskManager : public Manager<TaskManager> {
 public:
  // The settings that record, by account, that a phase was completed on this device.
  static constexpr std::string_view NEWBIE_GUIDE = "{0}:NEWBIEGUIDE";
  static constexpr std::string_view NEWBIE_QUEST = "{0}:NEWBIEQUEST";

  void Created() override;
  void CheckNewbie();  // after the login: continues where the player left off

  static bool WhetherFinishNewbieGuide();
  static bool WhetherFinishNewbieQuest();
  static void FinishNewbieGuide();
  void FinishNewbieQuest();

  void OpenNewbieQuestWin();
  void OpenNewbieQuestWinIfNoCover();  // at once, or as soon as no other window is in the way
  void ShowNewBieIcon(bool show);
  static void OpenQuestWin();

  Field<Object> newbie_icon;

 private:
  Routine DelayCheck();
  void ParkIcon();

  bool parked_ = false;  // all tasks are done: the icon stays hidden
};
