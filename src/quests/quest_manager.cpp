#include "quests/quest_manager.h"

void QuestManager::Start() { ReqContinuesLoginReward(false); }
