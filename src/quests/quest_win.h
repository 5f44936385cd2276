#pragma once

#include <variant>

#include "quests/quest_reward.h"
#include "shell/windows/window.h"

using AnyQuest = std::variant<CharQuest, BuildingQuest, DailyQuest>;

// One quest with what it brings, in the place of the list.
class QuestDetailPanel : public Component {
 public:
  void RevealPanel(const AnyQuest& quest);
  void ClaimQuest();
  void ClosePanel();

  Field<Label> quest_title_label;
  Field<Sprite> quest_icon;
  Field<List> reward_obj;
  Field<Object> claim_btn;
  BOOST_DESCRIBE_CLASS(QuestDetailPanel, (),
                       (ClaimQuest, ClosePanel, quest_title_label, quest_icon, reward_obj,
                        claim_btn),
                       (), ())

 private:
  void InitialCharQuestAwardUI(const QuestReward& reward);

  AnyQuest now_quest;
};

// Character, building and daily quests, a tab for each.
class QuestWin : public Window {
 public:
  static constexpr const char* kPath = PrefabName::QuestWin;

  // The next redraw of that tab shows the guide quest.
  bool ShowBuildingQuestPanel = false, ShowBuildingCharPanel = false;
  GuideQuestInfo quest_info;

  static QuestWin& OpenWindow();
  void Update() override;
  void InitialData();
  void ChangePanel();
  void ShowDetail(bool on);
  void GiveUpDailyQuest();
  void RefreshDailyQuest();
  void ResetDailyQuest();

  Field<Tab> char_tab, build_tab, daily_tab;
  Field<Object> char_finish_icon, build_finish_icon, daily_finish_icon;
  Field<Object> list_obj, daily_obj, empty_label;
  Field<Scroll> quest_panel;
  Field<List> quest_grid;
  Field<QuestDetailPanel> quest_detail_panel;
  Field<Object> refresh_daily_btn, giveup_daily_btn, reset_daily_btn;
  Field<Label> today_daily_num, refresh_price, reset_price;
  BOOST_DESCRIBE_CLASS(QuestWin, (Window),
                       (InitialData, ChangePanel, GiveUpDailyQuest, RefreshDailyQuest,
                        ResetDailyQuest, char_tab, build_tab, daily_tab, char_finish_icon,
                        build_finish_icon, daily_finish_icon, list_obj, daily_obj, empty_label,
                        quest_panel, quest_grid, quest_detail_panel, refresh_daily_btn,
                        giveup_daily_btn, reset_daily_btn, today_daily_num, refresh_price,
                        reset_price),
                       (), ())

 private:
  void FillList();
  void RevealGuideQuest();
  void RefreshWarnUI();

  bool ShowQuestDeatialPanel = false, refresh = false;
};

class QuestItem : public Component {
 public:
  void InitialData(const AnyQuest& shown);
  void OpenQuestDetailPanel();
  void ClaimReward();
  void AcceptQuest();
  void InstantFinish();

  Field<Object> claim_btn, instant_finish_btn, accept_btn, star_obj;
  Field<Sprite> quest_icon;
  Field<Label> desc_label, star_label, progress_label, finish_price;
  BOOST_DESCRIBE_CLASS(QuestItem, (),
                       (OpenQuestDetailPanel, ClaimReward, AcceptQuest, InstantFinish, claim_btn,
                        instant_finish_btn, accept_btn, star_obj, quest_icon, desc_label,
                        star_label, progress_label, finish_price),
                       (), ())

 private:
  AnyQuest quest;
};
