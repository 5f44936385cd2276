#include "quests/quest_item.h"

#include "config/text_format.h"
#include "config/tips.h"
#include "quests/quest_manager.h"
#include "quests/quest_win.h"
#include "shell/windows/question.h"

template <class Quest>
void QuestItem::Describe(const Quest& quest, bool claimable) {
  desc_label->SetText(InfoOf(quest).Desc);
  quest_icon->SetArt(InfoOf(quest).IconName);
  claim_btn->Show(claimable);
  if (auto* plate = object().Get<Sprite>()) plate->SetArt(claimable ? "row_on" : "row");
}

void QuestItem::InitialCharQuest(CharQuest quest) {
  quest_type = QUEST_TYPE::CHAR;
  char_quest = quest;
  Describe(quest, quest.bFinished4 == 1);
}

void QuestItem::InitialBuildQuest(BuildingQuest quest) {
  quest_type = QUEST_TYPE::BUILD;
  build_quest = quest;
  Describe(quest, quest.bFinished3 == 1);
}

void QuestItem::InitialDailyQuest(DailyQuest quest) {
  quest_type = QUEST_TYPE::DAILY;
  daily_quest = quest;
  const QuestManager& quests = QuestManager::instance();
  const int32_t target = InfoOf(quest).Target;
  const bool accepted = quest.bAccepted5 == 1, reached = int64_t{quest.nCurVal3} >= target;
  Describe(quest, accepted && reached);
  star_obj->Show();
  star_label->SetText(std::to_string(quest.nStar2));
  progress_label->SetText(accepted ? FormatText("{0}/{1}", quest.nCurVal3, target) : "");
  progress_bar->object().Show(accepted);
  progress_bar->Set(reached ? 1 : static_cast<float>(quest.nCurVal3) / static_cast<float>(target));
  accept_btn->Show(!accepted && !quests.IsAcceptDailyQuest);
  instant_finish_btn->Show(accepted && !reached);
  finish_price->SetText(std::to_string(quests.FinishPrice()));
}

void QuestItem::OpenQuestDetailPanel() {
  const QuestWin* const window = object().Above<QuestWin>();
  if (!window) return;
  if (quest_type == QUEST_TYPE::CHAR) window->quest_detail_panel->RevealPanel(char_quest);
  if (quest_type == QUEST_TYPE::BUILD) window->quest_detail_panel->RevealPanel(build_quest);
  if (quest_type == QUEST_TYPE::DAILY) window->quest_detail_panel->RevealPanel(daily_quest);
}

void QuestItem::ClaimReward() {
  QuestManager& quests = QuestManager::instance();
  if (quest_type == QUEST_TYPE::CHAR) quests.ClaimCharQuest(char_quest, true);
  if (quest_type == QUEST_TYPE::BUILD) quests.ClaimBuildQuest(build_quest);
  if (quest_type == QUEST_TYPE::DAILY) quests.ClaimDailyQuest(daily_quest);
}

void QuestItem::AcceptQuest() {
  QuestManager& quests = QuestManager::instance();
  if (quests.DailyUsedNumToday < QuestManager::QuestsPerDay())
    return quests.AcceptDailyQuest(daily_quest);
  const uint32_t price = QuestManager::ResetPrice();
  PopConfirmWin::instance().AskToPay(
      PelmCmn::FormatTip(MB_TEXT::DAILY_QUEST_USEDUP_SPEND_RESET, price), price,
      SureResetDailyQuest);
}

void QuestItem::SureResetDailyQuest() { QuestWin::SureResetDailyQuest(); }

void QuestItem::InstantFinish() {
  QuestManager::instance().OfferInstantFinish([quest = daily_quest] { SrueInstantFinish(quest); });
}

void QuestItem::SrueInstantFinish(DailyQuest quest) {
  QuestManager& quests = QuestManager::instance();
  quests.claim_daily_quest = quest;
  quests.SrueFinishDailyByDiamond();
}
