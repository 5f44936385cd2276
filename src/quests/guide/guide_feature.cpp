#include "quests/guide/guide_feature.h"

#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "protocol/quests.h"
#include "quests/guide/guide_arrow.h"
#include "quests/guide/newbie_guide_win.h"
#include "quests/guide/newbie_quest_manager.h"
#include "quests/guide/newbie_quest_win.h"
#include "quests/guide/task_btn.h"
#include "quests/guide/task_manager.h"

void AddGuideFeature() {
  using engine::Register;
  Register<GuideArrow>("GuideArrow");
  Register<TaskManager>("TaskManager");
  Register<TaskBtn>("TaskBtn");
  Register<NewbieGuideWin>("NewbieGuideWin");
  Register<NewbieQuestWin>("NewbieQuestWin");

  OnReply<&NewbieQuestManager::ClaimRewardRst>(GAMECMD_FINISH_NEWBIE_QUEST);
}
