#include "quests/quest_win.h"

#include <functional>

#include "city/view/main_city.h"
#include "config/count_text.h"
#include "config/tips.h"
#include "player/player_record.h"
#include "quests/quest_item.h"
#include "quests/quest_manager.h"
#include "shell/parts/rows.h"
#include "shell/parts/spend.h"
#include "shell/windows/question.h"

// The manager's lists end with the finished quests, which belong on top.
template <class Quest>
static std::vector<Quest> LastFirst(const std::vector<Quest>& quests) {
  return {quests.rbegin(), quests.rend()};
}

QuestWin& QuestWin::OpenWindow() {
  QuestWin& window = ::OpenWindow<QuestWin>();
  window.refresh = true;
  // The guide's last arrow points here. The guide is over by then, and doesn't remove it.
  if (auto* const city = engine::FindFirst<MainCity>()) city->HideUIArrow();
  return window;
}

void QuestWin::Created() {
  RefreshTopRes();
  RefreshWarnUI();
}

void QuestWin::Update() {
  if (!std::exchange(refresh, false)) return;
  QuestManager::instance().ReqAllQuest();
  if (ShowBuildingQuestPanel) build_tab->Set(true);
  if (ShowBuildingCharPanel) char_tab->Set(true);
}

void QuestWin::Refresh() {
  InitialData();
  if (ShowQuestDeatialPanel) quest_detail_panel->Refresh();
  RefreshTopRes();
}

void QuestWin::AskAgain() { QuestManager::instance().ReqDailyQuest(false); }

void QuestWin::InitialData() {
  if (char_tab->on()) ShowCharQuests();
  if (build_tab->on()) ShowBuildingQuests();
  if (daily_tab->on()) ShowDailyQuests();
  RefreshWarnUI();
}

void QuestWin::ShowList(Object& page, bool empty) {
  page.Show();
  page.Child<Object>("empty_label")->Show(empty);
  quest_detail_panel->object().Hide();
}

void QuestWin::ShowCharQuests() {
  const QuestManager& quests = QuestManager::instance();
  if (!ShowQuestDeatialPanel) {
    ShowList(*char_quest_obj, quests.CharQuestList.empty());
    FillRows<QuestItem>(*char_quest_grid, LastFirst(quests.CharQuestList),
                        std::mem_fn(&QuestItem::InitialCharQuest));
  }
  if (!std::exchange(ShowBuildingCharPanel, false)) return;
  const CharQuest quest =
      quests.GetCharQuest(quest_info.SubType, quest_info.Target, quest_info.AppendTarget);
  if (quest.nType1 != 0) quest_detail_panel->RevealPanel(quest);
}

void QuestWin::ShowBuildingQuests() {
  const QuestManager& quests = QuestManager::instance();
  if (!ShowQuestDeatialPanel) {
    ShowList(*build_quest_obj, quests.BuildQuestList.empty());
    FillRows<QuestItem>(*build_quest_grid, LastFirst(quests.BuildQuestList),
                        std::mem_fn(&QuestItem::InitialBuildQuest));
  }
  if (!std::exchange(ShowBuildingQuestPanel, false)) return;
  const BuildingQuest quest = quests.GetBuildingQuest(quest_info.SubType, quest_info.Target);
  if (quest.nBuildingID1 != 0) quest_detail_panel->RevealPanel(quest);
}

void QuestWin::ShowDailyQuests() {
  if (ShowQuestDeatialPanel) return;
  const QuestManager& quests = QuestManager::instance();
  ShowList(*daily_quest_obj, quests.DailyQuestList.empty());
  FillRows<QuestItem>(*daily_quest_grid, quests.DailyQuestList,
                      std::mem_fn(&QuestItem::InitialDailyQuest));

  const int32_t used = quests.DailyUsedNumToday, allowed = QuestManager::QuestsPerDay();
  today_daily_num->SetText(PelmCmn::FormatTip(MB_TEXT::DAILY_QUEST_NUM_FOR_TODAY, used, allowed));
  // Once it is done, its reward has to be claimed.
  giveup_daily_btn->Show(quests.IsAcceptDailyQuest && quests.AcceptedDailyQuest.bFinished4 != 1);
  reset_daily_btn->Show(!quests.IsAcceptDailyQuest && used == allowed);
  refresh_daily_btn->Show(!quests.IsAcceptDailyQuest && used != allowed);
  refresh_price->SetText(std::to_string(QuestManager::RefreshPrice()));
  reset_price->SetText(std::to_string(QuestManager::ResetPrice()));
}

void QuestWin::RefreshWarnUI() {
  const QuestManager& quests = QuestManager::instance();
  char_finish_icon->Show(quests.CharFinishNum > 0);
  build_finish_icon->Show(quests.BuildFinishNum > 0);
  daily_finish_icon->Show(quests.DailyFinishNum > 0);
}

// The window covers the top bar, and the player should see what a claim brings.
void QuestWin::RefreshTopRes() {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  iron_label->SetText(PelmCmn::GetNumStr(player.Iron));
  oil_label->SetText(PelmCmn::GetNumStr(player.Oil));
  silicon_label->SetText(PelmCmn::GetNumStr(player.Silicon));
  gold_label->SetText(PelmCmn::GetNumStr(player.Gold));
}

void QuestWin::ChangePanel() {
  ShowQuestDeatialPanel = false;
  InitialData();
  (char_tab->on()    ? char_quest_panel
   : build_tab->on() ? build_quest_panel
                     : daily_quest_panel)
      ->ToStart();
}

void QuestWin::GiveUpDailyQuest() {
  PopConfirmWin::instance().ShowPopWin(
      PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SURE_GIVEUP_THIS_QUEST), SureGiveUpDailyQuest);
}

void QuestWin::SureGiveUpDailyQuest() { QuestManager::instance().GiveUpDailyQuest(); }

void QuestWin::RefreshDailyQuest() {
  const uint32_t price = QuestManager::RefreshPrice();
  PopConfirmWin::instance().AskToPay(
      PelmCmn::FormatTip(MB_TEXT::SPEND_DIAMOND_REFRESH_QUEST, price), price,
      SureRefreshDailyQuest);
}

void QuestWin::SureRefreshDailyQuest() {
  Spend(QuestManager::RefreshPrice(), [] { QuestManager::instance().RefreshDailyQuest(); });
}

void QuestWin::ResetDailyQuest() {
  const uint32_t price = QuestManager::ResetPrice();
  PopConfirmWin::instance().AskToPay(PelmCmn::FormatTip(MB_TEXT::SPEND_DIAMOND_RESET_DAILY, price),
                                     price, SureResetDailyQuest);
}

void QuestWin::SureResetDailyQuest() {
  Spend(QuestManager::ResetPrice(), [] { QuestManager::instance().ResetDailyQuest(); });
}
