// Sends another player a friend request, or blocks them.
//
//   SNSWin::OpenWindow(card.nAccountID2);
#pragma once
#include <cstdint>

#include "shell/windows/window.h"

class SNSWin : public Window {
 public:
  static constexpr const char* kPath = "Friend/SNSWin";
  static void OpenWindow(uint64_t account_id);
  void AddFriend();
  void AddBlackList();
  BOOST_DESCRIBE_CLASS(SNSWin, (Window), (AddFriend, AddBlackList), (), ())

 private:
  uint64_t account_id = 0;
};
