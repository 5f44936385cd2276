// Notes that the desktop shows at a later time, even if the program has ended by then.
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
void Cancel(int32_t id);  // does nothing if the note was already shown or never existed

// Call it once per frame. It never waits, and stays silent if there is no notification service.
void ShowDue();
// At the program's end, leaves the notes that are still to come to the player's systemd, which
// shows them until TakeBack, the player's logout or the game's deletion. Without systemd they are
// lost.
void ScheduleOnDesktop();
void TakeBack();  // cancels the notes left to systemd; call it at the next start

void ShowNow(const Note& note);  // waits until the desktop has it: for when the program is ending

void SetDesktop(std::function<void(const Note&)> show);  // empty: the real desktop

}  // namespace engine::notifications
