#pragma once
#include "shell/engine_names.h"

// A disabled button is grey and takes no touch. `art` is its face when enabled: "button1" is brass,
// for the one thing to do here, "button2" steel.
inline void EnableButton(Button& button, bool on, const std::string& art = "button1") {
  button.Enable(on);
  button.SetArt(on ? art : "button_disable");
  auto* const text = button.object().Below<Label>();
  if (text) text->SetColor(!on ? "off" : art == "button1" ? "dark" : "cream");
}

// An arrow that leads no further is dimmed.
inline void EnableArrow(Button& button, bool on) {
  button.Enable(on);
  button.object().SetAlpha(on ? 1 : .35f);
}
