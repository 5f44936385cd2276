#pragma once

#include "net/hooks.h"

// What the main scene needs of the features; each of them sets what it owns.
struct SceneHooks {
  Hook<void()> LoadWorldMap;  // adds the map's scene, "Tiled", which then registers itself

  // ---- the player comes to another view
  Hook<void()> FarmShown;    // by the view button
  Hook<void()> CityShown;    // from the world
  Hook<void()> TaggedShown;  // what belongs to one view was shown or hidden

  Hook<void()> LoginOver;  // the game is playable

  Hook<void()> CheckUnreadAnnounce;  // every two seconds
};

inline SceneHooks scene_hooks;
