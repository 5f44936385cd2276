// For windows that may be open already.
#pragma once
#include "shell/windows/window.h"

// The open window of that kind, where it stands; or a new one in front.
template <class T>
T& OpenInPlace() {
  T* const open = engine::FindFirst<T>();
  return open ? *open : OpenWindow<T>();
}

// After a new login and at midnight.
inline void AskWindowsAgain() {
  for (const auto& window : PelmCmn::OpenWindows())
    if (window) window->AskAgain();
}
