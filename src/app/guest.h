// A game that nobody has to play first: for pictures of windows with something in them.
#pragma once
#include <string>

// Plays up to the city, as a new player unless there is one. Throws std::runtime_error with what
// stands in the way.
void EnterCity();

// Taps what has that name or text, or opens the window of that path, and waits until
// all stands still. Throws as well, also for a window that would be empty.
void OpenInCity(const std::string& name);
