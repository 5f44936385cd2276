#include "quests/quest_manager.h"

#include <algorithm>

#include "config/tables/tables.h"
#include "net/request.h"
#include "player/player_record.h"
#include "quests/guide/task_manager.h"
#include "quests/quest_win.h"

void QuestManager::Created() {
  Object& screen = engine::Root();
  finish_warn_icon = screen.Child<Object>("finish_warn_icon");
  claim_anim = screen.Child<Object>("claim_anim");
  guide_quest_bar = screen.Child<GuideQuestBar>("guide_quest_bar");
  reward_prompt_win = screen.Child<RewardPromptWin>("reward_prompt_win");
}

void QuestManager::Start() {
  ReqCharQuest(false);
  ReqBuildQuest(false);
  ReqContinuesLoginReward(false);
}

void QuestManager::ReqAllQuest() {
  ReqCharQuest(true);
  ReqBuildQuest(true);
  ReqDailyQuest(true);
}

// The guide quest may already be done. Then the bar shows that its reward can be claimed.
void QuestManager::MarkGuideQuest() {
  const GuideQuestInfo& quest = now_quest_info;
  const bool done =
      quest.QuestType == QUEST_TYPE::CHAR
          ? GetCharQuest(quest.SubType, quest.Target, quest.AppendTarget).bFinished4 == 1
          : GetBuildingQuest(quest.SubType, quest.Target).bFinished3 == 1;
  guide_quest_bar->claim_icon->Show(done);
}

void QuestManager::RefreshUI() {
  finish_warn_icon->Show(can_claim_quest);
  MarkGuideQuest();
}

CharQuest QuestManager::GetCharQuest(uint32_t type, uint32_t target, uint32_t append_target) const {
  CharQuest found;
  for (const CharQuest& quest : CharQuestList) {
    if (quest.nType1 == type && quest.nVal2 == target && quest.nExtVal3 == append_target)
      found = quest;
  }
  return found;
}

void QuestManager::ReqCharQuest(bool show_loading) {
  const CTS_GAMECMD_GET_CHAR_QUEST_T request;
  show_loading ? Ask(request) : Send(request);
}

void QuestManager::ReqCharQuestRst(Body body) {
  auto [head, rows] = DataConvert::DecodeRows<STC_GAMECMD_GET_CHAR_QUEST_T, CharQuest>(body);
  if (head.nRst1 == 0) {
    CharQuestList = std::move(rows);
    CharFinishNum = std::ranges::count(CharQuestList, 1, &CharQuest::bFinished4);
    can_claim_quest = head.CanFetch2 == 1;
    std::ranges::sort(CharQuestList, [](auto a, auto b) { return SortCharQuest(a, b) < 0; });
  }
  RefreshUI();
}

int32_t QuestManager::SortCharQuest(CharQuest data1, CharQuest data2) {
  if (data1.bFinished4 != data2.bFinished4) return data1.bFinished4 < data2.bFinished4 ? -1 : 1;
  return (data1.nType1 < data2.nType1) - (data1.nType1 > data2.nType1);
}

void QuestManager::ClaimCharQuest(CharQuest quest, bool show_loading) {
  const CTS_GAMECMD_FINISH_CHAR_QUEST_T request{.nType3 = quest.nType1};
  show_loading ? Request(request) : Send(request);
  claim_char_quest = quest;
}

void QuestManager::ClaimCharQuestRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_FINISH_CHAR_QUEST_T>(body).nRst1 != 0) return;
  ReqCharQuest(true);
  ShowRewardWin(GetRewardStr(QuestRewardOf(claim_char_quest)), true);
}

void QuestManager::NewCharQuestFinish(Body body) {
  const auto push =
      DataConvert::DecodeRows<STC_GAMECMD_NEW_FINISHED_CHAR_QUEST_T, FinishedCharQuest>(body);
  can_claim_quest = true;
  for (const FinishedCharQuest& done : push.rows) {
    for (CharQuest& quest : CharQuestList) {
      if (quest.nType1 == done.nType1 && quest.nVal2 == done.nVal2 &&
          quest.nExtVal3 == done.nExtVal3) {
        quest.bFinished4 = 1;
      }
    }
  }
  RefreshUI();
}

BuildingQuest QuestManager::GetBuildingQuest(uint32_t type, uint32_t target) const {
  BuildingQuest found;
  for (const BuildingQuest& quest : BuildQuestList) {
    if (quest.nBuildingID1 == type && quest.nVal2 == target) found = quest;
  }
  return found;
}

void QuestManager::ReqBuildQuest(bool show_loading) {
  const CTS_GAMECMD_GET_BUILDING_QUEST_T request;
  show_loading ? Ask(request) : Send(request);
}

void QuestManager::ReqBuildQuestRst(Body body) {
  auto [head, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_BUILDING_QUEST_T, BuildingQuest>(body);
  if (head.nRst1 == 0) {
    BuildQuestList = std::move(rows);
    BuildFinishNum = std::ranges::count(BuildQuestList, 1, &BuildingQuest::bFinished3);
    can_claim_quest = head.bCanFetch2 == 1;
    std::ranges::reverse(BuildQuestList);  // the window reverses it again
    std::ranges::stable_sort(BuildQuestList,
                             [](auto a, auto b) { return SortBuildQuest(a, b) < 0; });
  }
  RefreshUI();
}

int32_t QuestManager::SortBuildQuest(BuildingQuest a, BuildingQuest b) {
  return (a.bFinished3 > b.bFinished3) - (a.bFinished3 < b.bFinished3);
}

void QuestManager::ClaimBuildQuest(BuildingQuest quest) {
  Request(CTS_GAMECMD_FINISH_BUILDING_QUEST_T{.nBuildingID3 = quest.nBuildingID1});
  claim_building_quest = quest;
}

void QuestManager::ClaimBuildQuestRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_FINISH_BUILDING_QUEST_T>(body).nRst1 != 0) return;
  ReqBuildQuest(true);
  ShowRewardWin(GetRewardStr(QuestRewardOf(claim_building_quest)), true);
}

void QuestManager::NewBuildingQuestFinish(Body body) {
  const auto push =
      DataConvert::DecodeRows<STC_GAMECMD_NEW_FINISHED_BUILDING_QUEST_T, FinishedBuildingQuest>(
          body);
  can_claim_quest = true;
  for (const FinishedBuildingQuest& done : push.rows) {
    for (BuildingQuest& quest : BuildQuestList) {
      if (quest.nBuildingID1 == done.nBuildingID1 && quest.nVal2 == done.nVal2)
        quest.bFinished3 = 1;
    }
  }
  RefreshUI();
}

void QuestManager::GetGuideQuest() {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const bool known = player.AccountID != 0;  // otherwise the player's record has not arrived yet
  if (known && player.UIGuideID == 0) Send(CTS_GAMECMD_GET_NEXT_GUIDE_QUEST_T{});
}

void QuestManager::GetGuideQuestRst(Body body) {
  const uint32_t id = DataConvert::ByteToStruct<STC_GAMECMD_GET_NEXT_GUIDE_QUEST_T>(body).nID1;
  if (!TaskManager::WhetherFinishNewbieQuest()) return;
  const auto& guide = CommonMB::tables.GuideQuestInfo_Map;
  const auto found = guide.find(id);
  if (found == guide.end()) return guide_quest_bar->HideBar();
  const GuideQuestInfo& row = found->second;
  if (row.QuestType != QUEST_TYPE::CHAR && row.QuestType != QUEST_TYPE::BUILD) return;
  now_quest_info = row;
  guide_quest_bar->ShowBar(row.QuestType == QUEST_TYPE::CHAR
                               ? InfoOf(CharQuest{row.SubType, row.Target, row.AppendTarget}).Desc
                               : InfoOf(BuildingQuest{row.SubType, row.Target}).Desc);
  MarkGuideQuest();
}

void QuestManager::OpenGuideQuestWin() {
  if (now_quest_info.ID == 0) return;
  QuestWin& window = QuestWin::OpenWindow();
  window.ShowBuildingCharPanel = now_quest_info.QuestType == QUEST_TYPE::CHAR;
  window.ShowBuildingQuestPanel = now_quest_info.QuestType == QUEST_TYPE::BUILD;
  window.quest_info = now_quest_info;
}
