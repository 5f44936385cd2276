#include "net/frame_reader.h"

#include "net/codec.h"

bool FrameReader::Read(Link& link, const std::function<void(const Frame&)>& handle) {
  const auto arrived = link.Receive(std::span(buffer_).subspan(filled_));
  if (!arrived) return false;
  filled_ += *arrived;

  constexpr size_t kHead = wire::fixed_size<CMN_MSG_HEAD_T>;
  size_t done = 0;
  while (filled_ - done >= kHead) {
    Body rest = Body(buffer_).subspan(done, filled_ - done);
    const auto head = DataConvert::Take<CMN_MSG_HEAD_T>(rest);
    if (head.nSize1 < 1 || static_cast<size_t>(head.nSize1) > buffer_.size() - kHead) {
      throw BadMessage("frame of an impossible size");
    }
    const size_t size = head.nSize1;
    if (rest.size() < size) break;
    handle({head, rest[0], rest.subspan(1, size - 1)});
    done += kHead + size;
  }
  if (done > 0) std::copy(buffer_.begin() + done, buffer_.begin() + filled_, buffer_.begin());
  filled_ -= done;
  return true;
}
