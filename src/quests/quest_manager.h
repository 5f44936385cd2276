// The player's quests and rewards, as last reported by the server. The client never completes a
// quest by itself.
#pragma once
#include <functional>
#include <vector>

#include "net/bytes.h"
#include "protocol/calendar.h"
#include "protocol/units.h"
#include "quests/guide_quest_bar.h"
#include "quests/quest_reward.h"
#include "quests/reward_prompt_win.h"
#include "shell/manager.h"

class QuestManager : public Manager<QuestManager> {
 public:
  bool can_claim_quest = false;

  void Created() override;
  void Start() override;
  void ReqAllQuest();
  void RefreshUI();  // only the main screen's: open windows refresh themselves

  // ---- character quests
  std::vector<CharQuest> CharQuestList;  // the finished ones last
  int32_t CharFinishNum = 0;

  CharQuest GetCharQuest(uint32_t type, uint32_t target, uint32_t append_target) const;
  void ReqCharQuest(bool show_loading);
  void ReqCharQuestRst(Body body);
  static int32_t SortCharQuest(CharQuest data1, CharQuest data2);
  void ClaimCharQuest(CharQuest quest, bool show_loading);
  void ClaimCharQuestRst(Body body);
  void NewCharQuestFinish(Body body);

  // ---- building quests
  std::vector<BuildingQuest> BuildQuestList;  // the finished ones last
  int32_t BuildFinishNum = 0;

  BuildingQuest GetBuildingQuest(uint32_t type, uint32_t target) const;
  void ReqBuildQuest(bool show_loading);
  void ReqBuildQuestRst(Body body);
  static int32_t SortBuildQuest(BuildingQuest a, BuildingQuest b);
  void ClaimBuildQuest(BuildingQuest quest);
  void ClaimBuildQuestRst(Body body);
  void NewBuildingQuestFinish(Body body);

  // ---- daily quests
  std::vector<DailyQuest> DailyQuestList;
  int32_t DailyFinishNum = 0, DailyUsedNumToday = 0;
  bool IsAcceptDailyQuest = false;
  DailyQuest AcceptedDailyQuest;  // the last one accepted, even if it is over
  DailyQuest claim_daily_quest;   // whose reward is shown after a claim or a paid finish

  static int32_t QuestsPerDay();
  static uint32_t RefreshPrice();
  static uint32_t ResetPrice();
  uint32_t FinishPrice() const;  // of the accepted daily quest

  void ReqDailyQuest(bool show_loading);
  void ReqDailyQuestRst(Body body);
  void ClaimDailyQuest(DailyQuest quest);
  void ClaimDailyQuestRst(Body body);
  void OfferInstantFinish(std::function<void()> agreed) const;
  void SrueFinishDailyByDiamond();
  void SrueFinishDailyByDiamondRst(Body body);
  void NewDailyQuestFinish(Body body);
  void AcceptDailyQuest(DailyQuest quest);
  void AcceptDailyQuestRst(Body body);
  void GiveUpDailyQuest();
  void GiveUpDailyQuestRst(Body body);
  void RefreshDailyQuest();
  void RefreshDailyQuestRst(Body body);
  void ResetDailyQuest();
  void ResetDailyQuestRst(Body body);

  // ---- the guide quest in the bar of the main screen
  GuideQuestInfo now_quest_info;

  void GetGuideQuest();
  void GetGuideQuestRst(Body body);
  void MarkGuideQuest();
  void OpenGuideQuestWin();

  // ---- the line that tells of a reward
  static std::string GetRewardStr(const QuestReward& reward);
  static std::string GetRewardStr(const std::vector<ItemUnit>& items);
  static std::string GetRewardDiamondStr(const std::vector<ItemUnit>& items, uint32_t diamond);
  void ShowRewardWin(const std::string& str, bool auto_close);
  void CloseRewardWin();
  bool ShowsReward(const std::string& str) const;  // whether that line is showing or sliding in

  // ---- the login calendar
  OnlineQuest LoginQuestStatus;
  std::vector<OnlineQuestRecord> LoginQuestRewardList;  // the days to be claimed

  void ReqContinuesLoginReward(bool openwin);
  void ReqContinuesLoginRewardRst(Body body);
  void ClaimContinuesLoginReward(uint32_t day);
  void ClaimContinuesLoginRewardRst(Body body);
  void ControlLoginRewardAnim(bool show);
  void HideLoginRewardIcon() {}  // given; the way to the calendar is always there

 private:
  // Parts of the main screen.
  Field<Object> finish_warn_icon, claim_anim;
  Field<GuideQuestBar> guide_quest_bar;
  Field<RewardPromptWin> reward_prompt_win;

  CharQuest claim_char_quest;
  BuildingQuest claim_building_quest;
  bool open_loginreward_win = false;
};
