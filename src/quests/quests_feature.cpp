#include "quests/quests_feature.h"

#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "quests/login_reward_win.h"
#include "quests/quest_manager.h"

void AddQuestsFeature() {
  using engine::Register;
  Register<QuestManager>("QuestManager");
  Register<LoginRewardWin>("LoginRewardWin");
  Register<LoginRewardLine>("LoginRewardLine");
  Register<LoginRewardItem>("LoginRewardItem");

  OnReply<&QuestManager::ReqContinuesLoginRewardRst>(GAMECMD_GET_ONLINE_QUEST);
  OnReply<&QuestManager::ClaimContinuesLoginRewardRst>(GAMECMD_FINISH_ONLINE_QUEST);
}
