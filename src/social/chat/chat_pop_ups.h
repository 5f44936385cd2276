// The small windows of the chat.
#pragma once
#include "shell/windows/window.h"
#include "social/chat/chat_manager.h"

// What to do with the sender of a line.
class SelectCharWin : public Window {
 public:
  static constexpr const char* kPath = "Chat/SelectCharWin";
  void RevealPanel(const CHAT_DATA& line);
  void PrivateChat();
  void WriteMail();
  void ShowPlayerInfo();

  CHAT_DATA now_data;
  BOOST_DESCRIBE_CLASS(SelectCharWin, (Window), (PrivateChat, WriteMail, ShowPlayerInfo), (), ())
};

// Writes one line to the world. Whether it is sent or not, free draws come next if there are any.
class PopWriteChatMsg : public Window {
 public:
  static constexpr const char* kPath = "Chat/PopWriteChatMsg";
  void Depth(float depth) { object().SetDepth(depth); }
  void Popup1(float depth) { Depth(depth); }
  void clickButtonToDelegate();
  void clickButtonCloseDelegate();

  Field<TextField> chatInput;
  BOOST_DESCRIBE_CLASS(PopWriteChatMsg, (Window),
                       (clickButtonToDelegate, clickButtonCloseDelegate, chatInput), (), ())
};
