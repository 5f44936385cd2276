#pragma once

// The world map, its windows, scouting and bookmarks.
void AddWorldFeature();
