// A row of the quest window. Only daily quests have stars, progress and more than one button.
#pragma once
#include "protocol/quests.h"
#include "shell/engine_names.h"

class QuestItem : public Component {
 public:
  void InitialCharQuest(CharQuest quest);
  void InitialBuildQuest(BuildingQuest quest);
  void InitialDailyQuest(DailyQuest quest);

  void OpenQuestDetailPanel();
  void ClaimReward();
  void AcceptQuest();
  void InstantFinish();
  // Called if the player agrees to one of the two questions. The row may be gone by then.
  static void SureResetDailyQuest();
  static void SrueInstantFinish(DailyQuest quest);

  Field<Object> claim_btn, instant_finish_btn, accept_btn, star_obj;
  Field<Sprite> quest_icon;
  Field<Label> desc_label, star_label, progress_label, finish_price;
  Field<ProgressBar> progress_bar;
  BOOST_DESCRIBE_CLASS(QuestItem, (),
                       (OpenQuestDetailPanel, ClaimReward, AcceptQuest, InstantFinish, claim_btn,
                        instant_finish_btn, accept_btn, star_obj, quest_icon, desc_label,
                        star_label, progress_label, finish_price, progress_bar),
                       (), ())

 private:
  template <class Quest>
  void Describe(const Quest& quest, bool claimable);

  QUEST_TYPE::Type quest_type = QUEST_TYPE::NONE;
  CharQuest char_quest;
  BuildingQuest build_quest;
  DailyQuest daily_quest;
};
