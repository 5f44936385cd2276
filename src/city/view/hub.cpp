#include "city/view/hub.h"

#include "city/research/university_win.h"
#include "guild/guild_manager.h"
#include "march/march_manager.h"
#include "quests/guide/task_manager.h"
#include "quests/quest_manager.h"
#include "social/chat/chat_manager.h"
#include "social/friends/friend_manager.h"

void Hub::OpenGuildWin() { GuildManager::instance().OpenGuildWin(); }

void Hub::OpenResearch() { UniversityWin::OpenAtTechnologies(); }

void Hub::OpenFriendWin() { FriendManager::instance().OpenFriendWin(); }

void Hub::OpenChatWin() { ChatManager::OpenChatWin(); }

void Hub::OpenQuestWin() { TaskManager::OpenQuestWin(); }

void Hub::OpenGuideQuestWin() { QuestManager::instance().OpenGuideQuestWin(); }

void Hub::OpenNewbieQuestWin() { TaskManager::instance().OpenNewbieQuestWin(); }

void Hub::OpenDefenseWarnWin() { MarchManager::instance().OpenDefenseWarnWin(); }

void Hub::OpenAssistWarnWin() { MarchManager::instance().OpenAssistWarnWin(); }

void Hub::OpenBesiegedWarnWin() { MarchManager::instance().OpenBesiegedWarnWin(); }
