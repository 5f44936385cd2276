// Windows that no tap leads to on an ordinary day. For some, the player has to lose, be besieged or
// get help; others follow a question to which a yes costs something.
#pragma once
#include <functional>
#include <vector>

#include "server/core/game.h"

// Each function opens one such window, the way the game does it and with something in it.
std::vector<std::function<void()>> RareWindows(server::Game& game);
