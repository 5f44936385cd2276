#pragma once

#include <functional>

#include "net/frame.h"
#include "net/link.h"

struct Frame {
  CMN_MSG_HEAD_T head;
  uint8_t Cmd1;
  Body body;
};

// Puts the frames of one connection together, in whatever pieces they arrive.
class FrameReader {
 public:
  // Takes what has arrived and hands over each frame that is whole. False when the other side is
  // gone; throws BadMessage when it sends what cannot be a frame.
  bool Read(Link& link, const std::function<void(const Frame&)>& handle);

 private:
  static constexpr size_t kSocketBuffSize = 1 << 20;

  Bytes buffer_ = Bytes(kSocketBuffSize);
  size_t filled_ = 0;
};
