// All that a login brings has one lifetime, and ForgetLogin() ends it.
//
// What a Manager keeps in its members goes with it; there is nothing more to do. The rare value
// that lives outside any object says so where it is declared:
//   static inline bool& show_skill_panel = OfThisLogin<bool>();
#pragma once
#include <functional>

// Afterwards the game is as at its start: no connection, no scene, no manager. Classes, handlers,
// hooks and tables stay. Not from within a frame.
void ForgetLogin();

void WhenLoginIsForgotten(std::function<void()> forget);

template <class T>
T& OfThisLogin(T at_first = {}) {
  T& value = *new T(at_first);
  WhenLoginIsForgotten([&value, at_first] { value = at_first; });
  return value;
}
