#include "engine/platform/notifications.h"

#include <libnotify/notify.h>
#include <unistd.h>

#include <filesystem>
#include <map>
#include <mutex>
#include <thread>

#include "engine/platform/clock.h"
#include "engine/platform/platform.h"
#include "engine/platform/resources.h"

namespace engine::notifications {

namespace {

struct Waiting {
  int64_t due;
  Note note;
};
std::map<int32_t, Waiting> waiting;
int32_t last_id = 0;
std::function<void(const Note&)> desktop;

void ShowOnDesktop(const Note& note) {
  static auto& one_at_a_time = *new std::mutex;  // a thread may outlive the statics
  const std::lock_guard lock(one_at_a_time);
  if (!notify_is_initted() && !notify_init("Quendirt")) return;
  gchar* const text = g_markup_escape_text(note.text.c_str(), -1);
  NotifyNotification* const shown = notify_notification_new(note.title.c_str(), text, nullptr);
  notify_notification_set_hint(shown, "suppress-sound", g_variant_new_boolean(!note.sound));
  notify_notification_show(shown, nullptr);
  g_object_unref(shown);
  g_free(text);
}

// Escapes a text for systemd, which replaces $NAME by its value, and for notify-send, which
// replaces \n by a line break.
std::string EscapeNote(const gchar* text) {
  std::string words;
  for (; *text; text++) words.append(*text == '$' || *text == '\\' ? 2 : 1, *text);
  return words;
}

}  // namespace

int32_t Schedule(int64_t seconds, Note note) {
  waiting[++last_id] = {UnixNow() + seconds, std::move(note)};
  return last_id;
}

void Cancel(int32_t id) { waiting.erase(id); }

void ShowDue() {
  std::erase_if(waiting, [](const auto& entry) {
    const auto& [due, note] = entry.second;
    if (due > UnixNow()) return false;
    if (desktop)
      desktop(note);
    else
      std::thread(ShowOnDesktop, note).detach();  // a service that hangs blocks for half a minute
    return true;
  });
}

void ScheduleOnDesktop() {
  // Whoever has deleted the game isn't reminded of it any more.
  const std::string resources = std::filesystem::absolute(ResourcePath(""));
  for (const auto& [id, entry] : waiting) {
    const auto& [due, note] = entry;
    gchar* const text = g_markup_escape_text(note.text.c_str(), -1);
    // The process id makes the name unique, as another game may have left notes of its own.
    StartProgram({"systemd-run", "--user", "--quiet", "--collect",
                  "--unit=quendirt-note-" + std::to_string(getpid()) + "-" + std::to_string(id),
                  "--on-calendar=@" + std::to_string(due),
                  "--timer-property=AccuracySec=1s",  // otherwise the note may be a minute late
                  "--property=ConditionPathExists=" + resources, "notify-send",
                  "--app-name=Quendirt",
                  std::string("--hint=boolean:suppress-sound:") + (note.sound ? "false" : "true"),
                  "--", note.title, EscapeNote(text)});
    g_free(text);
  }
}

void TakeBack() { StartProgram({"systemctl", "--user", "stop", "quendirt-note-*.timer"}); }

void ShowNow(const Note& note) { desktop ? desktop(note) : ShowOnDesktop(note); }

void SetDesktop(std::function<void(const Note&)> show) { desktop = std::move(show); }

}  // namespace engine::notifications
