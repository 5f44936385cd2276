#include "quests/guide/newbie_guide_win.h"

#include "config/find.h"
#include "config/tables/tables.h"
#include "quests/guide/newbie_quest_manager.h"
#include "quests/guide/newbie_quest_win.h"
#include "quests/guide/task_manager.h"
#include "quests/quest_manager.h"
#include "replay/battle_manager.h"
#include "shell/windows/window.h"

NewbieGuideWin& NewbieGuideWin::OpenWindow() {
  Object* const window = PelmCmn::GetObjFromPrefab(kPath);
  auto* const guide = window ? window->Get<NewbieGuideWin>() : nullptr;
  return guide ? *guide : engine::Blank<NewbieGuideWin>();
}

const NewbieGuideMBInfo& NewbieGuideWin::GetGuildInfoByID(uint32_t ID) {
  return Find(CommonMB::tables.NewbieGuideMBInfo_Map, ID);
}

void NewbieGuideWin::Start() { TaskManager::instance().ShowNewBieIcon(false); }

void NewbieGuideWin::DismissPanel() {
  object().Destroy();
  TaskManager::instance().ShowNewBieIcon(true);
}

void NewbieGuideWin::Say(uint32_t row, const char* answer, void (NewbieGuideWin::*next)()) {
  guide_content->SetText(GetGuildInfoByID(row).Content);
  operate_btn->SetText(answer);
  operate_btn->on_click = [guide = Ref<NewbieGuideWin>(*this), next] {
    if (guide) std::invoke(next, *guide);
  };
}

void NewbieGuideWin::NextStep1() { Say(1, "Next", &NewbieGuideWin::NextStep2); }

void NewbieGuideWin::NextStep2() { Say(2, "Attack", &NewbieGuideWin::NextStep3); }

void NewbieGuideWin::NextStep3() { BattleManager::LaunchNewBieBattle(); }

void NewbieGuideWin::OnBattleEnd() { Say(3, "Next", &NewbieGuideWin::NextStep4); }

void NewbieGuideWin::NextStep4() { Say(4, "Show me", &NewbieGuideWin::NextStep5); }

void NewbieGuideWin::NextStep5() {
  DismissPanel();
  TaskManager::instance().OpenNewbieQuestWin();
  TaskManager::FinishNewbieGuide();
}

void NewbieGuideWin::LastStep() { Say(5, "Take command", &NewbieGuideWin::FinishNewbieGuide); }

void NewbieGuideWin::FinishNewbieGuide() {
  DismissPanel();
  TaskManager::instance().FinishNewbieQuest();
  NewbieQuestWin::LocateArrow(BuildingSort::QUEST_MENU);
  QuestManager::instance().ReqContinuesLoginReward(true);
  NewbieQuestManager::finish_newbie = true;
}
