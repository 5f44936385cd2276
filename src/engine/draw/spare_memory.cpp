#include "engine/draw/spare_memory.h"

#include <unistd.h>

#include <chrono>
#include <future>
#include <memory>

namespace engine {

void KeepSpareMemory() {
  constexpr size_t kSpare = 12 << 20, kPage = 4096;  // the frames of a window that fills the screen
  static std::future<void> touching;
  static const void* heap_end = nullptr;
  if (sbrk(0) == heap_end) return;
  if (touching.valid() && touching.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
    return;
  }
  // Taken here, because each thread has a heap of its own; it goes back to this one, and stays.
  auto spare = std::make_unique_for_overwrite<char[]>(kSpare);
  heap_end = sbrk(0);
  touching = std::async(std::launch::async, [spare = std::move(spare)]() mutable {
    volatile char* const bytes = spare.get();
    for (size_t at = 0; at < kSpare; at += kPage) bytes[at] = 0;
    spare.reset();
  });
}

}  // namespace engine
