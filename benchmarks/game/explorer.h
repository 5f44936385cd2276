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

  // Visits all windows that it finds. Each further call visits them again, and tries whatever the
  // earlier ones have missed there.
  void Explore();
  void GoHome();  // closes all windows, and returns to the city

 private:
  using Way = std::vector<std::string>;  // the controls to tap, from the main screen on

  void NoteControls(const Way& here);
  Component* Reach(const Way& way);
  void Tap(Ref<Component> control);
  bool CloseNearest();

  Hand hand_;
  std::vector<Way> ahead_;  // ways still to try, the next one last
  std::set<std::string> windows_;
  // Names of controls: those found so far, those not found again, and those that led to a window.
  std::set<std::string> noted_, lost_, doors_;
  std::map<std::string, std::set<std::string>> of_kind_;
};
