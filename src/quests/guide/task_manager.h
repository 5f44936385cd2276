// How far a new player has come: the opening of the guide, then the newbie quests.
#pragma once
#include <string_view>

#include "shell/manager.h"

class TaskManager : public Manager<TaskManager> {
 public:
  // The settings that say, by account, that a phase was played to its end on this device.
  static constexpr std::string_view NEWBIE_GUIDE = "{0}:NEWBIEGUIDE";
  static constexpr std::string_view NEWBIE_QUEST = "{0}:NEWBIEQUEST";

  static bool WhetherFinishNewbieGuide();
  static bool WhetherFinishNewbieQuest();

  static void OpenQuestWin();
};
