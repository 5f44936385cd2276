#pragma once

#include "net/hooks.h"

// What the main scene needs from the features. Each feature sets its own.
struct SceneHooks {
  Hook<void()> LoadWorldMap;  // adds the map's scene, "Tiled", which then registers itself

  // ---- the player switches to another view
  Hook<void()> FarmShown;    // the player goes to the farm, with the view button
  Hook<void()> CityShown;    // the player returns to the city from the world map
  Hook<void()> TaggedShown;  // objects that belong to certain views were shown or hidden

  Hook<void()> LoginOver;      // the game is playable
  Hook<void()> LoggedInAgain;  // after a lost connection, in the middle of the game

  Hook<void()> CheckUnreadAnnounce;  // every two seconds
};

inline SceneHooks scene_hooks;
