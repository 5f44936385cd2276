// Plays the game by itself up to a given window, for pictures of windows with something in them.
#pragma once
#include <string>

// Plays up to the city, as a new player if there is none yet. Throws a std::runtime_error that says
// what is in the way.
void EnterCity();

// Taps whatever has that name or text, or opens the window of that path, and waits until nothing
// moves. Throws like EnterCity(), and also for a window that would be empty.
void OpenInCity(const std::string& name);
