#include "social/chat/chat_feature.h"

#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "social/chat/chat_item.h"
#include "social/chat/chat_pop_ups.h"
#include "social/chat/chat_win.h"

void AddChatFeature() {
  engine::Register<ChatManager>("ChatManager");
  engine::Register<ChatWin>("ChatWin");
  engine::Register<ChatItem>("ChatItem");
  engine::Register<SelectCharWin>("SelectCharWin");
  engine::Register<PopWriteChatMsg>("PopWriteChatMsg");

  OnReply<&ChatManager::ProcessPrivateData>(GAMECMD_CHAT_PRIVATE);
  OnReply<&ChatManager::ProcessAllanceData>(GAMECMD_CHAT_GUILD);
  OnReply<&ChatManager::ProcessWorldData>(GAMECMD_CHAT_WORLD);
  OnReply<&ChatManager::ProcessSysData>(GAMECMD_WORLD_NOTIFY);
  OnReply<&ChatManager::ProcessPrivateNoOnline>(GAMECMD_CHAR_IS_ONLINE);
}
