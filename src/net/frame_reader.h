#pragma once

#include <functional>

#include "net/frame.h"
#include "net/link.h"

struct Frame {
  CMN_MSG_HEAD_T head;
  uint8_t Cmd1;
  Body body;
};

// Reassembles the frames of one connection, whatever pieces they arrive in.
class FrameReader {
 public:
  // Reads what has arrived and passes each complete frame to `handle`. Returns false once the other
  // side is gone; throws BadMessage if it has sent what cannot be a frame.
  bool Read(Link& link, const std::function<void(const Frame&)>& handle);

 private:
  static constexpr size_t kSocketBuffSize = 1 << 20;

  Bytes buffer_ = Bytes(kSocketBuffSize);
  size_t filled_ = 0;
};
