// A game that nobody has to play first: for pictures of windows with something in them.
#pragma once
#include <string>

// Plays up to the city, as a new player unless there is one. Throws std::runtime_error with what
// stands in the way.
void EnterCity();

// A window by its path, or something in the city to tap, as "CastleObj".
void OpenInCity(const std::string& name);
