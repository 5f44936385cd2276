#pragma once

// All features and tables as the game has them at its start, whatever a test has made of them.
void LoadWholeGame();
