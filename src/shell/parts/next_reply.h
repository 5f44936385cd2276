// What a manager notes for the next reply of its kind: that it is to open a window.
//
//   OpenGuildInfoWin = true;                            // when it is asked for
//   if (std::exchange(OpenGuildInfoWin, false)) Open();  // when it has come
//
// A lost connection takes the answer with it, so the note ends there too. Else the window would
// come unasked, behind some later reply.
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
