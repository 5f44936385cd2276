// One quest with its rewards, shown in place of the list.
#pragma once
#include "quests/quest_reward.h"
#include "shell/engine_names.h"

class QuestWin;

class QuestDetailPanel : public Component {
 public:
  void RevealPanel(CharQuest quest);
  void RevealPanel(BuildingQuest quest);
  void RevealPanel(DailyQuest quest);
  void Refresh();  // closes if its quest is gone
  void InitialCharQuestAwardUI(const QuestReward& reward);
  void ClaimQuest();
  void ClosePanel();

  Field<Label> quest_title_label, open_label;
  Field<Sprite> quest_icon;
  Field<List> reward_obj;
  Field<Object> claim_btn, done_label;
  Field<Tween> fade;
  BOOST_DESCRIBE_CLASS(QuestDetailPanel, (),
                       (ClaimQuest, ClosePanel, quest_title_label, quest_icon, reward_obj,
                        claim_btn, done_label, open_label, fade),
                       (), ())

 private:
  QuestWin& quest_win() const;
  template <class Quest>
  void Reveal(const Quest& quest, bool finished, Object& list);

  QUEST_TYPE::Type quest_type = QUEST_TYPE::NONE;
  CharQuest now_char_quest;
  BuildingQuest now_building_quest;
  DailyQuest now_daily_quest;
};
