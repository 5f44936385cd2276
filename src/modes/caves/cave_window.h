// What the windows of the crystal caves share.
#pragma once
#include <functional>
#include <string>

#include "protocol/caves.h"
#include "shell/windows/window.h"

std::string YieldText(const GlobalMine& cave);  // "5/10m": crystals, and how often
std::string PictureOf(const GlobalMine& cave);  // it grows with the level

// The label says `line` of the time left, and at last of "0s"; then the window asks the server,
// once for all its times that are up.
void CountCaveDown(Window& window, Label& label, int64_t end,
                   std::function<std::string(const std::string&)> line);
