// How players appear in lists.
#pragma once
#include <cstdint>
#include <string>

#include "engine/widgets/label.h"
#include "net/bytes.h"

std::string Written(Body text);  // what a player wrote, with its colour marks shown as text

// `seconds` since the player's last login: "Last 24 hours" in green, or "3d ago" and so on.
void ShowLastSeen(engine::Label& label, uint32_t seconds);
