// What the rows of running work share: a research, an order of the barracks or of the workshop.
#pragma once
#include <functional>

#include "shell/engine_names.h"

// At the end the row stays, full: only the server says when the work is done.
void CountWorkDown(Component& row, ProgressBar& bar, Label& time, int64_t end, uint32_t total);

void OfferSpeedUp(Button& button, int64_t end, uint32_t total, uint64_t event, uint32_t event_type);

// `stop` holds its ids by value: the row may be gone when the player has answered `question`.
void OfferStop(Button& button, int32_t question, std::function<void()> stop);
