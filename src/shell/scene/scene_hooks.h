#pragma once

#include <cstdint>

#include "net/hooks.h"

// What the main scene needs of the features; each of them sets what it owns.
struct SceneHooks {
  // Adds the map's scene, "Tiled", which then registers itself. While nobody does, the view button
  // goes between city and farm.
  Hook<void()> LoadWorldMap;

  // ---- the player comes to another view
  Hook<void()> FarmShown;  // by the view button
  Hook<void()> CityShown;  // from the world

  // ---- after the login, once all that was asked for has come. They run in this order.
  Hook<void()> CheckResStatus;    // colours the resources from now on
  Hook<void()> CheckNewbie;       // begins the guide or goes on with it
  Hook<void()> ReqRecentChat;     // of the guild, then of the world
  Hook<void()> GetGuideQuest;     // if one is left
  Hook<void()> GetShopData;       // of the timed store
  Hook<void()> UploadArmyShadow;  // for those who attack while the player is away
  Hook<void()> CheckPrompt;       // expeditions
  Hook<void()> GetEventStatus;    // the first thing each day; the open events show themselves
  Hook<void()> GetDevelopment;    // the last reply that the player waits for

  // ---- what decides whether events and the e-mail window show
  Hook<bool()> WhetherFinishNewbieGuide;
  Hook<uint32_t()> TotalDiamond;  // ever bought
  Hook<bool()> PurchaseEventOpen;
  Hook<bool()> BindMail;
};

inline SceneHooks scene_hooks;
