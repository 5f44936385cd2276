// For windows that may be open already.
#pragma once
#include "shell/windows/window.h"

// Returns the open window of that kind without moving it to the front, or opens a new one.
template <class T>
T& OpenInPlace() {
  T* const open = engine::FindFirst<T>();
  return open ? *open : OpenWindow<T>();
}

// Called after a lost connection was restored, and at the server's midnight.
inline void AskWindowsAgain() {
  for (const auto& window : PelmCmn::OpenWindows())
    if (window) window->AskAgain();
}
