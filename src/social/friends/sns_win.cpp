#include "social/friends/sns_win.h"

#include "social/friends/friend_manager.h"

void SNSWin::OpenWindow(uint64_t account_id) { ::OpenWindow<SNSWin>().account_id = account_id; }

void SNSWin::AddFriend() {
  FriendManager::instance().AddFriend(account_id);
  DismissPanel();
}

void SNSWin::AddBlackList() {
  FriendManager::instance().AddBlackList(account_id);
  DismissPanel();
}
