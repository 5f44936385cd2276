// Windows to which no tap leads on an ordinary day: for some the player must lose, be besieged or
// get help, others come after a question that costs him something.
#pragma once
#include <functional>
#include <vector>

#include "server/core/game.h"

// Each opens one, as the game does it, with something in it.
std::vector<std::function<void()>> RareWindows(server::Game& game);
