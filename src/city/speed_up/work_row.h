// What the rows of running work share: a research, an order of the barracks or of the workshop.
#pragma once
#include <functional>

#include "shell/engine_names.h"

// At the end the row stays, full: only the server says when the work is done.
void CountWorkDown(Component& row, ProgressBar& bar, Label& time, int64_t end, uint32_t total);

void OfferSpeedUp(Button& button, int64_t end, uint32_t total, uint64_t event, uint32_t event_type);

// `runs` and `stop` hold their ids by value: the row may be gone while the player is asked.
void OfferStop(Button& button, int32_t question, std::function<bool()> runs,
               std::function<void()> stop);
std::function<bool()> Runs(uint64_t event, uint32_t event_type);  // of what can be sped up
