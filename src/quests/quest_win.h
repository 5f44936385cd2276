// Character, building and daily quests, a tab for each.
#pragma once
#include "quests/quest_detail_panel.h"
#include "shell/windows/window.h"

class QuestWin : public Window {
 public:
  static constexpr const char* kPath = "Quest/QuestWin";

  bool ShowQuestDeatialPanel = false;  // while it is open, redraws leave the lists alone
  // The next redraw of that tab shows the guide quest.
  bool ShowBuildingQuestPanel = false, ShowBuildingCharPanel = false;
  GuideQuestInfo quest_info;

  static QuestWin& OpenWindow();
  void Created() override;
  void Update() override;
  void InitialData();
  void Refresh() override;
  void AskAgain() override;
  void RefreshWarnUI();
  void RefreshTopRes();
  void ChangePanel();
  void OpenQuestDetailPanel() {}  // does nothing: the rows open the panel

  // Each asks first. The window may be gone by the time the player answers.
  void GiveUpDailyQuest();
  void RefreshDailyQuest();
  void ResetDailyQuest();
  static void SureGiveUpDailyQuest();
  static void SureRefreshDailyQuest();
  static void SureResetDailyQuest();

  Field<Tab> char_tab, build_tab, daily_tab;
  Field<Object> char_finish_icon, build_finish_icon, daily_finish_icon;
  Field<Object> char_quest_obj, build_quest_obj, daily_quest_obj;
  Field<Scroll> char_quest_panel, build_quest_panel, daily_quest_panel;
  Field<List> char_quest_grid, build_quest_grid, daily_quest_grid;
  Field<QuestDetailPanel> quest_detail_panel;
  Field<Object> refresh_daily_btn, giveup_daily_btn, reset_daily_btn;
  Field<Label> today_daily_num, refresh_price, reset_price;
  Field<Label> iron_label, oil_label, silicon_label, gold_label;
  BOOST_DESCRIBE_CLASS(QuestWin, (Window),
                       (InitialData, ChangePanel, OpenQuestDetailPanel, GiveUpDailyQuest,
                        RefreshDailyQuest, ResetDailyQuest, char_tab, build_tab, daily_tab,
                        char_finish_icon, build_finish_icon, daily_finish_icon, char_quest_obj,
                        build_quest_obj, daily_quest_obj, char_quest_panel, build_quest_panel,
                        daily_quest_panel, char_quest_grid, build_quest_grid, daily_quest_grid,
                        quest_detail_panel, refresh_daily_btn, giveup_daily_btn, reset_daily_btn,
                        today_daily_num, refresh_price, reset_price, iron_label, oil_label,
                        silicon_label, gold_label),
                       (), ())

 private:
  void ShowCharQuests();
  void ShowBuildingQuests();
  void ShowDailyQuests();
  void ShowList(Object& page, bool empty);

  bool refresh = false;  // the next frame asks for the lists
};
