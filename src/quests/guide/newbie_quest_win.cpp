#include "quests/guide/newbie_quest_win.h"

#include "city/view/main_city.h"
#include "config/count_text.h"
#include "config/number_groups.h"
#include "config/tables/tables.h"
#include "quests/guide/newbie_guide_win.h"
#include "quests/guide/newbie_quest_manager.h"
#include "quests/guide/task_manager.h"
#include "shell/format/icons.h"
#include "shell/parts/rows.h"
#include "shell/scene/scene_manager.h"

void NewbieQuestWin::Start() {
  TaskManager::instance().ShowNewBieIcon(false);
  NewbieQuestManager::HideUIPromptArrow();  // otherwise the arrow would look for its button here
  NextStep();
}

void NewbieQuestWin::NextStep() {
  const NewBieQuestInfo* const quest = NewbieQuestManager::CurrentQuest();
  if (!quest) {
    DismissPanel();
    return NewbieGuideWin::OpenWindow().LastStep();
  }
  const bool done = NewbieQuestManager::CheckFinishQuest(quest->ID);
  if (auto* frame = object().Get<engine::WindowFrame>()) {
    frame->SetTitle(
        FormatText("Step {0} of {1}", quest->ID, CommonMB::tables.NewBieQuestInfo_Map.size()));
  }
  title_label->SetText(quest->Title);
  ShowTasks(quest->Desc, done);
  claim_btn->Show(done);
  start_btn->Show(!done);
  const uint32_t begins = NewbieQuestManager::GetLocateType(quest->ID);
  LocateArrow(begins);  // even if it is done: only the last target's arrow can be removed
  if (done) NewbieQuestManager::HidePromptArrow(begins);
  InitialRewardUI(*quest);
}

void NewbieQuestWin::ShowTasks(const std::string& lines, bool done) {
  quest_content->Clear();
  std::vector<std::string> tasks(1);
  for (const char letter : lines) {
    if (letter == '|')
      tasks.emplace_back();
    else
      tasks.back() += letter;
  }
  for (size_t i = 0; i < tasks.size(); ++i) {
    Object& row = quest_content->AddRow(FormatText("item{0:D2}", i));
    const Field<Label> label = row.Child<Label>("task_text");
    label->SetText(tasks.size() > 1 ? FormatText("{0}. {1}", i + 1, tasks[i]) : tasks[i]);
    if (done) label->SetColor("green");
    row.Child<Object>("tick")->Show(done);
  }
}

void NewbieQuestWin::InitialRewardUI(const NewBieQuestInfo& quest) {
  using namespace PelmCmn;
  reward_obj->Clear();
  int cells = 0;
  const auto add = [&](const std::string& icon, int64_t num, bool in_short = false) {
    if (num <= 0) return;
    Object& cell = reward_obj->AddRow(FormatText("item{0:D2}", cells++));
    cell.Child<Sprite>("Icon")->SetArt(icon);
    cell.Child<Label>("Num")->SetText(in_short ? GetNumStr(static_cast<uint64_t>(num))
                                               : std::to_string(num));
  };
  add(GetExpIconName(), quest.CharExp);
  add(GetIronIconName(), quest.Iron, true);
  add(GetOilIconName(), quest.Oil, true);
  add(GetSiliconIconName(), quest.Silicon, true);
  add(GetGoldIconName(), quest.Gold, true);
  add(GetDiamondIconName(), quest.Diamond);
  for (const auto [id, num] : ReadGroups<2>(quest.ItemStr)) add(GetItemInfo(id).IconName, num);
  for (const auto [id, num] : ReadGroups<2>(quest.EquipStr)) add(GetEquipDesc(id).IconName, num);
}

void NewbieQuestWin::StartQuest() {
  if (const NewBieQuestInfo* const quest = NewbieQuestManager::CurrentQuest()) {
    NewbieQuestManager::HideUIPromptArrow();
    LocatePosition(NewbieQuestManager::GetLocateType(quest->ID));
    // If the player is not there yet, the switch to the farm does this.
    if (SceneManager::now_scene == FARM_CITY) NewbieQuestManager::GuideLocateFarm();
  }
  DismissPanel();
}

void NewbieQuestWin::FinishQuest() { NewbieQuestManager::ClaimReward(); }

void NewbieQuestWin::DismissPanel() {
  Window::DismissPanel();
  TaskManager::instance().ShowNewBieIcon(true);
}

void NewbieQuestWin::LocateArrow(uint32_t building_sort) {
  if (auto* const city = engine::FindFirst<MainCity>()) city->LocateArrow(building_sort);
}

void NewbieQuestWin::LocatePosition(uint32_t building_sort) {
  if (auto* const city = engine::FindFirst<MainCity>()) city->LocatePosition(building_sort);
}
