// Notes that the desktop shows at a later time, also when the program has ended by then.
//
//   const int32_t id = engine::notifications::Schedule(600, {"Quendirt", "It is ready!"});
#pragma once
#include <cstdint>
#include <functional>
#include <string>

namespace engine::notifications {

struct Note {
  std::string title{}, text{};
  bool sound = true;
};

int32_t Schedule(int64_t seconds, Note note);
void Cancel(int32_t id);  // one that was shown, or never was, is none of its business

void ShowDue();  // once a frame. It never waits, and is silent where no service listens
// At the program's end the player's systemd takes over what is still to come, until the next start
// or his logout. Where there is none, nothing more comes.
void LeaveToDesktop();
void TakeBack();

void ShowNow(const Note& note);  // waits for the desktop to take it: before the program's end

void SetDesktop(std::function<void(const Note&)> show);  // none: the real one

}  // namespace engine::notifications
