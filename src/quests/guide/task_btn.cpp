#include "quests/guide/task_btn.h"

#include "city/building_manager.h"
#include "city/view/main_city.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "quests/guide/newbie_quest_manager.h"

// If another quest leads into a building, that can be used even while it is being upgraded.
static bool AsksToBuild(int32_t quest) { return quest >= 3 && quest <= 5; }

static bool IsBeingBuilt(uint32_t building_sort) {
  return std::ranges::any_of(BuildingManager::BuildingTeMap, [=](const auto& work) {
    return work.second.nExcelID5 == building_sort;
  });
}

void TaskBtn::LateUpdate() {
  const NewBieQuestInfo* const quest = NewbieQuestManager::CurrentQuest();
  if (!quest) return;
  const bool done = NewbieQuestManager::CheckFinishQuest(quest->ID);
  const bool waits =
      !done && AsksToBuild(quest->ID) && IsBeingBuilt(NewbieQuestManager::GetLocateType(quest->ID));
  step_label->SetText(
      FormatText("Step {0} of {1}", quest->ID, CommonMB::tables.NewBieQuestInfo_Map.size()));
  task_label->SetText(done ? "Claim your reward" : waits ? "Being built…" : quest->Guide);

  // Longer than a view takes to move, or a quest to be noticed.
  constexpr double kLostAfterSeconds = .7;
  const auto* const city = engine::FindFirst<MainCity>();
  const bool covered = engine::TouchedAt(object().OnScreen().at) != &object();
  if (waits || covered || (city && city->IsArrowInView())) last_led_ = engine::Now();
  task_arrow->Show(engine::Now() - last_led_ > kLostAfterSeconds);
}
