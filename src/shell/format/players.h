// What lists of players write about them.
#pragma once
#include <cstdint>
#include <string>

#include "engine/widgets/label.h"
#include "net/bytes.h"

std::string Written(Body text);  // a name or text of some player's, fit for a label

// By the seconds since his last login: "Last 24 hours", "3d ago" ..., in green for the first.
void ShowLastSeen(engine::Label& label, uint32_t seconds);
