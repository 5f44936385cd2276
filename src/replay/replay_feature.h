#pragma once

// Battles on the screen, and their reports.
void AddReplayFeature();
