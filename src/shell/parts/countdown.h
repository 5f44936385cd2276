// Countdowns, shown every second.
#pragma once
#include <cstdint>
#include <functional>

#include "shell/engine_names.h"

// Calls `show` every second with the seconds left until `end`, down to 0, and a second later
// `done`. If `end` has already passed, only `done` is called. A component has one countdown; a new
// one takes its place.
void StartCountdown(Component& owner, int64_t end, std::function<void(int32_t left)> show,
                    std::function<void()> done = {});
void StopCountdown(Component& owner);

// Calls `ask`, which asks the server: at once, or after a pause if the owner's window has just done
// so. Otherwise the client would ask again after each reply, and each row of a list would ask the
// same. This takes the place of the owner's countdown, and stops like one.
void AskForNews(Component& owner, std::function<void()> ask);

// Counts down to a time at which the server will have news, and then calls `ask` to fetch them. If
// that time has already passed, shows 0 and calls AskForNews().
void CountDownToRefresh(Component& owner, int64_t end, std::function<void(int32_t left)> show,
                        std::function<void()> ask);

float ElapsedFraction(int32_t left, int64_t total);  // for a progress bar
