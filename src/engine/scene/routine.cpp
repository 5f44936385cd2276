#include "engine/scene/routine.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/scene/inside.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

struct Running {
  std::string name;
  Ref<Component> owner;
  Component* key;  // the owner's address, good until the end of the frame that destroys it
  Routine routine;
  uint64_t frame = 0;  // the routine doesn't go on before this frame
  bool stopped = false;
};

// Sorts by the microsecond in which a wait ends, so that rounding doesn't separate those that are
// due together, and then by the order in which the waits began.
struct Due {
  int64_t at;
  uint64_t order;
  auto operator<=>(const Due&) const = default;
};

std::map<Due, std::unique_ptr<Running>> waiting;
std::vector<Running*> on_the_way;  // the routines running right now, the innermost last
uint64_t waits = 0;

int64_t Microseconds(double seconds) { return std::llround(seconds * 1e6); }

void Resume(std::unique_ptr<Running> running) {
  if (!running->owner) return;  // the owner was destroyed earlier in this frame
  const auto handle = running->routine.handle();
  auto& promise = handle.promise();
  if (std::exchange(promise.next_frame, false)) promise.due = Now();
  on_the_way.push_back(running.get());
  handle.resume();
  std::erase(on_the_way, running.get());
  if (promise.error)
    RunGuarded(running->key->object(), [&] { std::rethrow_exception(promise.error); });
  if (handle.done() || running->stopped || !running->owner) return;
  if (promise.next_frame) {
    promise.due = Now();
    running->frame = FrameNumber() + 1;
  }
  waiting.emplace(Due{Microseconds(promise.due), ++waits}, std::move(running));
}

}  // namespace

void Component::Run(std::string_view name, Routine routine) {
  if (!alive() || !routine.handle()) return;
  routine.handle().promise().due = Now();
  Resume(std::make_unique<Running>(Running{std::string(name), *this, this, std::move(routine)}));
}

void Component::Stop(std::string_view name) {
  for (Running* running : on_the_way)
    if (running->key == this && running->name == name) running->stopped = true;
  std::erase_if(waiting, [&](auto& entry) {
    return entry.second->key == this && entry.second->name == name;
  });
}

void StepRoutines() {
  const int64_t now = Microseconds(Now());
  const auto next = [&] {
    return std::ranges::find_if(waiting, [&](auto& entry) {
      return entry.first.at > now || entry.second->frame <= FrameNumber();
    });
  };
  for (auto due = next(); due != waiting.end() && due->first.at <= now; due = next())
    Resume(std::move(waiting.extract(due).mapped()));
}

void EndOrphanedRoutines() {
  std::erase_if(waiting, [](auto& entry) { return !entry.second->owner; });
}

}  // namespace engine
