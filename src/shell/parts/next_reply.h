// A note that a manager keeps for the next reply of a kind: that it should open a window.
//
//   OpenGuildInfoWin = true;                             // when asking
//   if (std::exchange(OpenGuildInfoWin, false)) Open();  // when the reply has come
//
// If the connection is lost, so is the reply, and the note expires. Otherwise the window would open
// unasked, after some later reply.
#pragma once
#include "net/tcp_msger.h"

class ForNextReply {
 public:
  ForNextReply(bool noted = false) : session_(noted ? Session() : 0) {}
  operator bool() const { return session_ != 0 && session_ == Session(); }

 private:
  static uint32_t Session() { return TcpMsger::instance().sessions; }

  uint32_t session_;
};
