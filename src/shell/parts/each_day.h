// What the server counts by the day begins again at midnight, UTC, and it does not tell.
#pragma once
#include <functional>

#include "shell/engine_names.h"

// Calls `ask` whenever a new day has begun, for as long as the owner lives.
void EachDay(Component& owner, std::function<void()> ask);
