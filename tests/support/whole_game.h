#pragma once

// Restores all features and tables to those of a freshly started game, whatever earlier tests did.
void LoadWholeGame();
