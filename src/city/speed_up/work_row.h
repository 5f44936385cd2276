// Shared by the rows that show running work: research, and orders of the barracks and the workshop.
#pragma once
#include <functional>

#include "shell/engine_names.h"

// At the end the row stays, with its bar full: only the server says when the work is done.
void CountWorkDown(Component& row, ProgressBar& bar, Label& time, int64_t end, uint32_t total);

void OfferSpeedUp(Button& button, int64_t end, uint32_t total, uint64_t event, uint32_t event_type);

// `runs` and `stop` must hold ids by value: the row may be gone before the player has answered.
void OfferStop(Button& button, int32_t question, std::function<bool()> runs,
               std::function<void()> stop);
// Returns a function that tells whether the event is still under way. Only for types with an owner
// in AccelerateManager.
std::function<bool()> Runs(uint64_t event, uint32_t event_type);
