#include "city/research/technology_manager.h"

#include "army/soldier_manager.h"
#include "city/building_manager.h"
#include "city/research/university_win.h"
#include "config/find.h"
#include "config/labels.h"
#include "config/tips.h"
#include "net/codec.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

namespace {

void SayResearched(uint32_t excel_id, uint32_t level) {
  const std::string& name = PelmCmn::GetTechDescFromMb(excel_id).Name;
  PelmCmn::ShowPromptWindow(true, PelmCmn::FormatTip(MB_TEXT::TECH_RESEARCH_OK, level, name));
}

void TellGuideOfResearch() {
  NewbieQuestManager::HideUIPromptArrow();
  NewbieQuestManager::WhetherCompleteNowQuest();
  NewbieQuestManager::GuildeCloseWindow();
}

}  // namespace

// ---- what is known

TechnologyUnit TechnologyManager::GetTopTech(uint32_t excel_id) const {
  return Find(TechMap, excel_id);
}

const TechInfo& TechnologyManager::GetTopTechDetail(uint32_t excel_id) const {
  const TechnologyUnit unit = GetTopTech(excel_id);
  return PelmCmn::GetTechInfoFromMb(unit.nExcelID1, unit.nLevel2);
}

TechInfo TechnologyManager::NextLevel(uint32_t excel_id) const {
  const TechnologyUnit unit = GetTopTech(excel_id);
  TechInfo next = PelmCmn::GetTechInfoFromMb(excel_id, unit.nLevel2 + 1);
  if (next.ExcelID == 0) next.ExcelID = unit.nExcelID1;
  return next;
}

float TechnologyManager::GetTechAddRate(uint32_t id) const {
  switch (id) {
    case TECH_TYPE::STORAGE_TECH:
    case TECH_TYPE::BUILD_ACC:
    case TECH_TYPE::MARCH_ACC:
    case TECH_TYPE::COLLECT_ACC:
      return GetTopTechDetail(id).Effect;
    case BuildingSort::SteelFactory:
      return GetTopTechDetail(TECH_TYPE::IRON_TECH).Effect;
    case BuildingSort::OilRefinery:
      return GetTopTechDetail(TECH_TYPE::OIL_TECH).Effect;
    case BuildingSort::SiliconRefinery:
      return GetTopTechDetail(TECH_TYPE::SILICON_TECH).Effect;
    case BuildingSort::MINT:
      return GetTopTechDetail(TECH_TYPE::GOLD_TECH).Effect;
  }
  return 0;
}

bool TechnologyManager::IsOrdered(uint32_t excel_id) const {
  const auto is_it = [excel_id](const auto& each) { return each.second.nExcelID2 == excel_id; };
  return std::ranges::any_of(ResearchingTechMap, is_it) ||
         std::ranges::any_of(ResearchWaitTechMap, is_it);
}

bool TechnologyManager::CheckIronTech() const {
  return TechMap.contains(TECH_TYPE::IRON_TECH) || IsOrdered(TECH_TYPE::IRON_TECH);
}

void TechnologyManager::UpdateTechMap(uint32_t excel_id, uint32_t level) {
  TechMap[excel_id] = {excel_id, level};
}

void TechnologyManager::Start() {
  GetTechInfo();
  GetResearchingTech();
}

void TechnologyManager::GetTechInfo() { Send(CTS_GAMECMD_GET_TECHNOLOGY_T{}); }

void TechnologyManager::GetTechInfoRst(Body body) {
  // The levels are valid whatever nRst1 says.
  const auto head = DataConvert::Take<STC_GAMECMD_GET_TECHNOLOGY_T>(body);
  const auto levels = DataConvert::TakeRows<TechnologyUnit>(body, head.nNum2);
  TechMap.clear();
  for (const TechnologyUnit& unit : levels) TechMap[unit.nExcelID1] = unit;
}

// ---- what runs and waits

void TechnologyManager::GetResearchingTech() { Send(CTS_GAMECMD_GET_RESEARCH_TE_T{}); }

void TechnologyManager::GetResearchingTechRst(Body body) {
  const auto head = DataConvert::Take<STC_GAMECMD_GET_RESEARCH_TE_T>(body);
  if (head.nRst1 != 0) return;
  // Clear the old data first, so that it is gone even if the rows turn out to be malformed.
  ResearchingTechMap.clear();
  ResearchWaitTechMap.clear();
  CheckResearchPrompt();
  const auto running = DataConvert::TakeRows<ResearchTimeEvent>(body, head.nResearchingNum2);
  const auto waiting = DataConvert::TakeRows<ResearchWaitUnit>(body, head.nWaitNum3);
  if (!body.empty()) throw BadMessage("the university holds more than it says");
  for (const ResearchTimeEvent& research : running) Begin(research);
  for (const ResearchWaitUnit& research : waiting) ResearchWaitTechMap[research.nID1] = research;
  CheckResearchPrompt();
}

void TechnologyManager::Begin(const ResearchTimeEvent& research) {
  ResearchingTechMap.insert({research.nEventID1, {research, EndAfter(research.nLeftTime4)}});
}

void TechnologyManager::Promote(uint32_t queue_id, const ResearchTimeEvent& research) {
  if (queue_id == 0 || research.nEventID1 == 0) return;
  Begin(research);
  ResearchWaitTechMap.erase(queue_id);
}

void TechnologyManager::CheckResearchPrompt() {
  const bool busy = !ResearchingTechMap.empty();
  BuildingManager::instance().UniversityObj->ShowRearchingIcon(
      busy ? ResearchingTechMap.begin()->second.nExcelID2 : 0, busy);
}

void TechnologyManager::AccRearchRst(uint64_t event_id, uint32_t time) {
  if (ResearchingTechMap.contains(event_id)) ResearchingTechMap[event_id].end -= time;
}

void TechnologyManager::ResearchEnd(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_RESEARCH_TE_T>(body);
  ResearchingTechMap.erase(push.nEventID1);
  Promote(push.nNewQueueID5, {.nEventID1 = push.nNewEventID4,
                              .nExcelID2 = push.nNewExcelID7,
                              .nLevel3 = push.nNewLevel8,
                              .nLeftTime4 = push.nNewTime6,
                              .nTotalTime5 = push.nNewTime6});
  UpdateTechMap(push.nExcelID2, push.nLevel3);
  SayResearched(push.nExcelID2, push.nLevel3);
  CheckResearchPrompt();
  SoldierManager::instance().UploadArmyShadow();
}

// ---- what the player does

void TechnologyManager::ReqResearchTech(uint32_t excel_id) {
  Request(CTS_GAMECMD_RESEARCH_T{.nExcelID3 = excel_id});
}

void TechnologyManager::ReqResearchTechRst(Body body) {
  using Reply = STC_GAMECMD_RESEARCH_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::RST_WAIT_QUEUE_FULL) {
    return PelmCmn::ShowLackVipWin(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::RESEARCH_QUEUE_IS_FULL));
  }
  if (reply.nRst1 != Reply::RST_OK) return;

  UniversityWin::ShowResarchTechUI = false;
  PlayerInfoManager& player = PlayerInfoManager::instance();
  player.SubRes(RESOURCE_TYPE::GOLD, reply.nGold10);
  player.SubRes(RESOURCE_TYPE::IRON, reply.nIron7);
  player.SubRes(RESOURCE_TYPE::OIL, reply.nOil8);
  player.SubRes(RESOURCE_TYPE::SILICON, reply.nSilicon9);
  if (reply.nEventID2 != 0) {
    Begin({.nEventID1 = reply.nEventID2,
           .nExcelID2 = reply.nExcelID4,
           .nLevel3 = reply.nLevel5,
           .nLeftTime4 = reply.nTime6,
           .nTotalTime5 = reply.nTime6});
  } else {
    ResearchWaitTechMap.insert(
        {reply.nQueueID3, {reply.nQueueID3, reply.nExcelID4, reply.nLevel5}});
  }
  if (auto* window = engine::FindFirst<UniversityWin>()) window->ChangePanel();
  CheckResearchPrompt();
  TellGuideOfResearch();
}

void TechnologyManager::InstantResearchTech(uint32_t excel_id) {
  Request(CTS_GAMECMD_DIRECT_RESEARCH_T{.nExcelID3 = excel_id});
}

void TechnologyManager::InstantResearchTechRst(Body body) {
  using Reply = STC_GAMECMD_DIRECT_RESEARCH_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::RST_LACK_DIAMOND) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != Reply::RST_OK) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond4);
  UpdateTechMap(reply.nExcelID2, reply.nLevel3);
  SayResearched(reply.nExcelID2, reply.nLevel3);
  TellGuideOfResearch();
  SoldierManager::instance().UploadArmyShadow();
}

void TechnologyManager::CancelResearchTech(uint64_t event_id) {
  Request(CTS_GAMECMD_CANCEL_TE_RESEARCH_T{.nEventID3 = event_id});
}

void TechnologyManager::CancelResearchTechRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CANCEL_TE_RESEARCH_T>(body);
  if (reply.nRst1 != 0) return;
  ResearchingTechMap.erase(reply.nEventID2);
  Promote(reply.nNewQueueID4, {.nEventID1 = reply.nNewEventID3,
                               .nExcelID2 = reply.nNewExcelID6,
                               .nLevel3 = reply.nNewLevel7,
                               .nLeftTime4 = reply.nNewTime5,
                               .nTotalTime5 = reply.nNewTime5});
  CheckResearchPrompt();
}

void TechnologyManager::CancelWaitResearch(uint32_t queue_id) {
  Request(CTS_GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE_T{.nQueueID3 = queue_id});
}

void TechnologyManager::CancelWaitResearchRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE_T>(body);
  if (reply.nRst1 == 0) ResearchWaitTechMap.erase(reply.nQueueID2);
}
