// Everything that a login brings lives until ForgetLogin().
//
// A Manager is destroyed then, so its members need no care. The rare value that lives outside any
// object is reset, if it is declared like this:
//   static inline bool& show_skill_panel = PerLogin<bool>();
#pragma once
#include <functional>

// Takes the game back to its start: no connection, no scene, no manager. Classes, handlers, hooks
// and tables stay. Must not be called within a frame.
void ForgetLogin();

void OnForgetLogin(std::function<void()> forget);

template <class T>
T& PerLogin(T at_first = {}) {
  T& value = *new T(at_first);
  OnForgetLogin([&value, at_first] { value = at_first; });
  return value;
}
