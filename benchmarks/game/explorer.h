// Finds the game's windows as a curious player would: it taps whatever it hasn't tapped yet, but
// never answers a question with yes.
#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "shell/engine_names.h"

// Windows and pop-ups, the one in front last.
std::vector<Object*> OpenWindows();

class Explorer {
 public:
  // Does the deed, and returns when the game has come to rest.
  using Hand = std::function<void(const std::function<void()>& deed)>;
  explicit Explorer(Hand hand) : hand_(std::move(hand)) {}

  // Each further call visits the windows again, and tries whatever it has missed there.
  void Explore();
  void GoHome();  // to the city, with all windows closed

 private:
  using Way = std::vector<std::string>;  // the controls to tap, from the main screen on

  void NoteControls(const Way& here);
  Component* Reach(const Way& way);
  void Tap(Ref<Component> control);
  bool CloseNearest();

  Hand hand_;
  std::vector<Way> ahead_;  // the next one last
  std::set<std::string> windows_;
  std::set<std::string> noted_, lost_, doors_;  // controls; the doors have led to a window
  std::map<std::string, std::set<std::string>> of_kind_;
};
