#include "engine/draw/spare_memory.h"

#include <array>
#include <chrono>
#include <future>
#include <memory>

namespace engine {

static constexpr size_t kPiece = 4 << 20;  // bytes: the frame of a window that fills the screen
static size_t used = kPiece;               // bytes that pictures took since the last refill

void UseSpareMemory(size_t bytes) { used += bytes; }

void KeepSpareMemory() {
  constexpr size_t kPage = 4096;
  static std::future<void> touching;
  if (used < kPiece / 2) return;
  if (touching.valid() && touching.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
    return;
  }
  // Allocated here, because each thread has a heap of its own: once freed, the memory returns to
  // this one and stays there. In pieces, so that each is back as soon as it has been touched.
  std::array<std::unique_ptr<char[]>, 4> spare;
  for (auto& piece : spare) piece = std::make_unique_for_overwrite<char[]>(kPiece);
  used = 0;
  touching = std::async(std::launch::async, [spare = std::move(spare)]() mutable {
    for (auto& piece : spare) {
      volatile char* const bytes = piece.get();
      for (size_t at = 0; at < kPiece; at += kPage) bytes[at] = 0;
      piece.reset();
    }
  });
}

}  // namespace engine
