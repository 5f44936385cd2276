#include "social/chat/chat_pop_ups.h"

#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "shell/windows/shortcuts.h"

void SelectCharWin::RevealPanel(const CHAT_DATA& line) {
  now_data = line;
  SetTitle(ChatText(line.szFrom));
}

void SelectCharWin::PrivateChat() {
  DismissPanel();
  ChatManager::instance().WhisperTo(now_data.nCharID, now_data.szFrom);
}

void SelectCharWin::WriteMail() {
  DismissPanel();
  PelmCmn::WritePrivateMail(now_data.szFrom);
}

void SelectCharWin::ShowPlayerInfo() {
  DismissPanel();
  PlayerInfoManager::instance().OpenPlayerCardWin(now_data.nCharID, true);
}

void PopWriteChatMsg::clickButtonToDelegate() {
  ChatManager::instance().SendWorldData(chatInput->text(), {});
  clickButtonCloseDelegate();
}

void PopWriteChatMsg::clickButtonCloseDelegate() {
  DismissPanel();
  if (CommonData::player_online_info.FreeDrawLotteryNum == 0) return;
  if (Object* draw = PelmCmn::GetObjFromPrefab("ZhuanPan")) draw->Call("RevealPanel");
}
