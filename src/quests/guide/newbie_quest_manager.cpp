#include "quests/guide/newbie_quest_manager.h"

#include "city/building_manager.h"
#include "city/research/technology_manager.h"
#include "city/view/farm_city.h"
#include "city/view/main_city.h"
#include "config/player_facts.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "engine/platform/settings.h"
#include "net/request.h"
#include "player/player_record.h"
#include "protocol/player.h"
#include "protocol/quests.h"
#include "quests/guide/task_manager.h"

using CommonData::player_online_info;

namespace {

template <class T>
T& View() {
  T* const view = engine::FindFirst<T>();
  return view ? *view : engine::Blank<T>();
}

std::string KeyOfPlayer(std::string_view key) {
  return FormatText(key, player_online_info.AccountName);
}

bool KnowsASkill() {
  const auto& skills = CommonMB::tables.SkillInfo_Map;
  return std::any_of(skills.begin(), skills.end(),
                     [](const auto& skill) { return player_facts.skill_level(skill.first) > 0; });
}

}  // namespace

const NewBieQuestInfo* NewbieQuestManager::CurrentQuest() {
  const int32_t claimed = player_online_info.NewbieGuideStep;
  if (claimed == std::numeric_limits<int32_t>::max()) return nullptr;
  const auto& quests = CommonMB::tables.NewBieQuestInfo_Map;
  const auto quest = quests.find(claimed + 1);
  return quest == quests.end() ? nullptr : &quest->second;
}

bool NewbieQuestManager::CheckFinishQuest(int32_t id) {
  switch (id) {
    case 1:
      return WhetherFinishNewbieQuest(train_soldier_key);
    case 2:
      return WhetherFinishNewbieQuest(attack_victorpath_key);
    case 3:
      return BuildingManager::instance().GetBuildingNum(BuildingSort::MINT) > 0;
    case 4:
      return BuildingManager::CastleLevel > 1;
    case 5:
      return BuildingManager::instance().GetBuildingNum(BuildingSort::SteelFactory) > 0;
    case 6:
      return !player_facts.worn_equipment().empty();
    case 7:
      return KnowsASkill();
    case 8:
      return TechnologyManager::instance().CheckIronTech();
    case 9:
      return WhetherFinishNewbieQuest(use_ore_item);
  }
  return false;
}

uint32_t NewbieQuestManager::GetLocateType(int32_t id) {
  using namespace BuildingSort;
  constexpr uint32_t kTaskStarts[] = {
      BARRACK,         ENTER_VP_BTN,    MINT,       CASTLE,         SteelFactory,
      AirCraftCarrier, CHAR_INFO_ENTER, UNIVERSITY, ORE_ITEM_ENTER, QUEST_MENU};
  return id >= 1 && id <= std::ssize(kTaskStarts) ? kTaskStarts[id - 1] : 0;
}

bool NewbieQuestManager::WhetherFinishNewbieQuest(std::string_view key) {
  return engine::settings::Int(KeyOfPlayer(key)) == 1;
}

void NewbieQuestManager::FinishNewbieQuest(std::string_view key) {
  if (!finish_newbie && !WhetherFinishNewbieQuest(key)) Remember(key);
}

void NewbieQuestManager::IronBoostRuns() {
  if (AtQuest(9, false)) FinishNewbieQuest(use_ore_item);
}

void NewbieQuestManager::Remember(std::string_view key) {
  engine::settings::SetInt(KeyOfPlayer(key), 1);
}

bool NewbieQuestManager::IsCurrentDone() {
  const NewBieQuestInfo* const quest = CurrentQuest();
  return quest && CheckFinishQuest(quest->ID);
}

void NewbieQuestManager::WhetherCompleteNowQuest() {
  if (!finish_newbie && IsCurrentDone()) TaskManager::instance().OpenNewbieQuestWinIfNoCover();
}

void NewbieQuestManager::ClaimReward() {
  const auto claimed = static_cast<uint32_t>(player_online_info.NewbieGuideStep);
  Request(CTS_GAMECMD_FINISH_NEWBIE_QUEST_T{.nStep3 = claimed + 1});
}

void NewbieQuestManager::ClaimRewardRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_FINISH_NEWBIE_QUEST_T>(body);
  // The server is further ahead than this client knew. The player's record says how far.
  if (reply.nRst1 == reply.RST_ALREADY_FINISHED) return Ask(CTS_GAMECMD_GET_CHAR_ATB_T{});
  if (reply.nRst1 == reply.RST_OK && CurrentQuest()) ++player_online_info.NewbieGuideStep;
}

bool NewbieQuestManager::IsTrainSoldier() { return AtQuest(1, false); }

void NewbieQuestManager::HidePromptArrow(uint32_t building_sort) {
  if (finish_newbie) return;
  View<MainCity>().RemoveArrow(building_sort);
  View<FarmCity>().RemoveArrow();
}

void NewbieQuestManager::HideUIPromptArrow() {
  if (!finish_newbie) View<MainCity>().HideUIArrow();
}

void NewbieQuestManager::GuideLocateFarm() {
  if (!AtQuest(5, false)) return;
  View<FarmCity>().LocateArrow(BuildingSort::SteelFactory);
  View<FarmCity>().LocatePosition(BuildingSort::SteelFactory);
}

void NewbieQuestManager::GuildeCloseWindow() {
  // The castle's window calls this before the server has answered, so that task is still open.
  Open(4, BuildingSort::CLOSE_KING_INFO_WIN);
  for (const int32_t id : {6, 7, 8}) Done(id, BuildingSort::CLOSE_KING_INFO_WIN);
}

bool NewbieQuestManager::AtQuest(int32_t id, bool done) {
  return player_online_info.NewbieGuideStep == id - 1 && CheckFinishQuest(id) == done;
}

void NewbieQuestManager::Open(int32_t id, uint32_t target) {
  if (AtQuest(id, false)) View<MainCity>().LocateArrow(target);
}

void NewbieQuestManager::Done(int32_t id, uint32_t target) {
  if (AtQuest(id, true)) View<MainCity>().LocateArrow(target);
}
