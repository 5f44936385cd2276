// A player in a small city.
#pragma once
#include "city/building_manager.h"
#include "player/player_info_manager.h"
#include "server/features/city/city.h"
#include "server/world/player.h"
#include "support/playing.h"

// A castle of level 3, a steel factory of level 2 and a mint of level 1. The test adds what it
// needs and calls EnterGame().
class BeforeSmallCity : public Playing {
 protected:
  BeforeSmallCity() {
    server.game().Get<server::City>().buildings = {{1, {BuildingSort::CASTLE, 3}},
                                                   {3, {BuildingSort::WAREHOUSE, 2}},
                                                   {5, {BuildingSort::BARRACK, 0}},
                                                   {100, {BuildingSort::SteelFactory, 2}},
                                                   {200, {BuildingSort::MINT, 1}}};
  }

  static BuildingManager& city() { return BuildingManager::instance(); }
  static const BuildingStateInfo& On(uint32_t slot) {
    return BuildingManager::Res_Map.at(slot)->state;
  }
  // Does what a tap on the field does, even if the field is off the screen.
  void TapField(uint32_t slot) {
    BuildingManager::Res_Map.at(slot)->OpenPlot();
    Settle();
  }
};

// The same city, with the game already entered.
class InCity : public BeforeSmallCity {
 protected:
  InCity() { EnterGame(); }
};
