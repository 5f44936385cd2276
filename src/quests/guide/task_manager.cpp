#include "quests/guide/task_manager.h"

#include "config/tables/tables.h"
#include "player/player_record.h"
#include "quests/guide/newbie_guide_win.h"
#include "quests/guide/newbie_quest_manager.h"
#include "quests/guide/newbie_quest_win.h"
#include "quests/quest_manager.h"
#include "quests/quest_win.h"

void TaskManager::Created() { newbie_icon = engine::Root().Child<Object>("NiebieQuest"); }

void TaskManager::CheckNewbie() {
  if (!WhetherFinishNewbieGuide()) {
    NewbieGuideWin::OpenWindow().NextStep1();
    ShowNewBieIcon(false);
  } else if (WhetherFinishNewbieQuest()) {
    NewbieQuestManager::finish_newbie = true;
    ParkIcon();
  } else {
    ShowNewBieIcon(true);
  }
  NewbieQuestManager::WhetherCompleteNowQuest();
}

bool TaskManager::WhetherFinishNewbieGuide() {
  return CommonData::player_online_info.NewbieGuideStep > 0 ||
         NewbieQuestManager::WhetherFinishNewbieQuest(NEWBIE_GUIDE);
}

bool TaskManager::WhetherFinishNewbieQuest() {
  return CommonData::player_online_info.NewbieGuideStep >=
             std::ssize(CommonMB::tables.NewBieQuestInfo_Map) ||
         NewbieQuestManager::WhetherFinishNewbieQuest(NEWBIE_QUEST);
}

void TaskManager::FinishNewbieGuide() { NewbieQuestManager::Remember(NEWBIE_GUIDE); }

void TaskManager::FinishNewbieQuest() {
  NewbieQuestManager::Remember(NEWBIE_QUEST);
  ParkIcon();
  Stop("DelayCheck");
  QuestManager::instance().GetGuideQuest();
}

void TaskManager::OpenNewbieQuestWin() {
  Stop("DelayCheck");
  PelmCmn::GetObjFromPrefab(NewbieQuestWin::kPath);
}

void TaskManager::OpenNewbieQuestWinIfNoCover() {
  if (!newbie_icon || !newbie_icon->shown()) return;  // one of the guide's own windows is open
  if (engine::TouchedAt(newbie_icon->OnScreen().at) == newbie_icon.get())
    return OpenNewbieQuestWin();
  Stop("DelayCheck");
  Run("DelayCheck", DelayCheck());
}

Routine TaskManager::DelayCheck() {
  co_await Wait(.5);
  OpenNewbieQuestWinIfNoCover();
}

void TaskManager::ShowNewBieIcon(bool show) { newbie_icon->Show(show && !parked_); }

void TaskManager::ParkIcon() {
  parked_ = true;
  newbie_icon->Hide();
}

void TaskManager::OpenQuestWin() { QuestWin::OpenWindow(); }
