// What the windows of the crystal caves share.
#pragma once
#include <functional>
#include <string>

#include "protocol/caves.h"
#include "shell/windows/window.h"

std::string YieldText(const GlobalMine& cave);  // "5/10m": crystals, and how often
std::string PictureOf(const GlobalMine& cave);  // depends on the cave's level

// Shows `line(time left)` in the label, down to `line("0s")`. Then the window asks the server for
// news, once for all of its countdowns that have ended.
void CountCaveDown(Window& window, Label& label, int64_t end,
                   std::function<std::string(const std::string&)> line);
