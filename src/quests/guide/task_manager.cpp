#include "quests/guide/task_manager.h"

#include "config/tables/tables.h"
#include "player/player_record.h"
#include "quests/guide/newbie_quest_manager.h"
#include "quests/quest_win.h"

bool TaskManager::WhetherFinishNewbieGuide() {
  return CommonData::player_online_info.NewbieGuideStep > 0 ||
         NewbieQuestManager::WhetherFinishNewbieQuest(NEWBIE_GUIDE);
}

bool TaskManager::WhetherFinishNewbieQuest() {
  return CommonData::player_online_info.NewbieGuideStep >=
             std::ssize(CommonMB::tables.NewBieQuestInfo_Map) ||
         NewbieQuestManager::WhetherFinishNewbieQuest(NEWBIE_QUEST);
}

void TaskManager::OpenQuestWin() {
  PelmCmn::SendMessage("CityMap", "HideUIArrow");
  QuestWin::OpenWindow();
}
