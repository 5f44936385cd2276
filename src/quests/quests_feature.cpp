#include "quests/quests_feature.h"

#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "quests/login_reward_win.h"
#include "quests/quest_item.h"
#include "quests/quest_manager.h"
#include "quests/quest_win.h"

void AddQuestsFeature() {
  using engine::Register;
  Register<QuestManager>("QuestManager");
  Register<QuestWin>("QuestWin");
  Register<QuestItem>("QuestItem");
  Register<QuestDetailPanel>("QuestDetailPanel");
  Register<RewardPromptWin>("RewardPromptWin");
  Register<GuideQuestBar>("GuideQuestBar");
  Register<LoginRewardWin>("LoginRewardWin");
  Register<LoginRewardLine>("LoginRewardLine");
  Register<LoginRewardItem>("LoginRewardItem");

  OnReply<&QuestManager::ReqCharQuestRst>(GAMECMD_GET_CHAR_QUEST);
  OnReply<&QuestManager::ClaimCharQuestRst>(GAMECMD_FINISH_CHAR_QUEST);
  OnReply<&QuestManager::NewCharQuestFinish>(GAMECMD_NEW_FINISHED_CHAR_QUEST);
  OnReply<&QuestManager::ReqBuildQuestRst>(GAMECMD_GET_BUILDING_QUEST);
  OnReply<&QuestManager::ClaimBuildQuestRst>(GAMECMD_FINISH_BUILDING_QUEST);
  OnReply<&QuestManager::NewBuildingQuestFinish>(GAMECMD_NEW_FINISHED_BUILDING_QUEST);
  OnReply<&QuestManager::ReqDailyQuestRst>(GAMECMD_GET_DAILY_QUEST);
  OnReply<&QuestManager::ClaimDailyQuestRst>(GAMECMD_FINISH_DAILY_QUEST);
  OnReply<&QuestManager::AcceptDailyQuestRst>(GAMECMD_ACCEPT_DAILY_QUEST);
  OnReply<&QuestManager::RefreshDailyQuestRst>(GAMECMD_REFRESH_DAILY_QUEST);
  OnReply<&QuestManager::ResetDailyQuestRst>(GAMECMD_RESET_DAILY_QUEST);
  OnReply<&QuestManager::GiveUpDailyQuestRst>(GAMECMD_ABANDON_DAILY_QUEST);
  OnReply<&QuestManager::SrueFinishDailyByDiamondRst>(GAMECMD_DIRECT_FINISH_DAILY_QUEST);
  OnReply<&QuestManager::NewDailyQuestFinish>(GAMECMD_NEW_FINISHED_DAILY_QUEST);
  OnReply<&QuestManager::GetGuideQuestRst>(GAMECMD_GET_NEXT_GUIDE_QUEST);
  OnReply<&QuestManager::ReqContinuesLoginRewardRst>(GAMECMD_GET_ONLINE_QUEST);
  OnReply<&QuestManager::ClaimContinuesLoginRewardRst>(GAMECMD_FINISH_ONLINE_QUEST);
  // The server sends this by itself, after its reply about the expeditions.
  AwaitAtStart({GAMECMD_GET_FINISHED_QUEST_NUM});
}
