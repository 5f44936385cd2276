// How long something still takes, shown every second.
#pragma once
#include <cstdint>
#include <functional>

#include "shell/engine_names.h"

// Calls `show` with the seconds left, the last time with 0, and a second later `done`. Something
// that is over is not shown at all. A component has one countdown; the next takes its place.
void StartCountdown(Component& owner, int64_t end, std::function<void(int32_t left)> show,
                    std::function<void()> done = {});
void StopCountdown(Component& owner);

// Asks the server at once, or after a pause if the owner's window has just done so: else the client
// would ask as fast as it answers, and each row of a list the same. This takes the place of the
// owner's countdown, and stops like one.
void AskForNews(Component& owner, std::function<void()> ask);

// For a time after which the server has news: each then asks for its own. One that is over already
// is shown as 0 and leaves it to AskForNews.
void CountDownToNews(Component& owner, int64_t end, std::function<void(int32_t left)> show,
                     std::function<void()> ask);

float ShareDone(int32_t left, int64_t total);  // for a progress bar
