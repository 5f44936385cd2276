#pragma once

#include <ostream>

#include "battle/guildwar/guild_battle.h"

// The parts of a war as text, for debugging.
namespace Brackfold {

std::ostream& operator<<(std::ostream& out, const Position& position);
std::ostream& operator<<(std::ostream& out, const Warrior& warrior);
std::ostream& operator<<(std::ostream& out, const BattleWarrior& warrior);
std::ostream& operator<<(std::ostream& out, const VitalityTickArgs& args);
std::ostream& operator<<(std::ostream& out, const PositionTickArgs& args);

}  // namespace Brackfold
