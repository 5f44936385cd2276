// A player in his city, which the local server keeps.
#pragma once
#include "city/building_manager.h"
#include "player/player_info_manager.h"
#include "server/features/city.h"
#include "server/features/player.h"
#include "support/playing.h"

class InCity : public Playing {
 protected:
  // A castle of level 3, a steel factory of level 2 and a mint of level 1.
  InCity() {
    server.game().Get<server::City>().buildings = {{1, {BuildingSort::CASTLE, 3}},
                                                   {3, {BuildingSort::WAREHOUSE, 2}},
                                                   {5, {BuildingSort::BARRACK, 0}},
                                                   {100, {BuildingSort::SteelFactory, 2}},
                                                   {200, {BuildingSort::MINT, 1}}};
    EnterCity();
  }
  void EnterCity() {
    PlayerInfoManager::instance();
    engine::BuildLayout("Main/Base", engine::Canvas(), "BuildingManager");
    Settle();
  }
  // The game is closed, and opened again later.
  void ComeBackAfter(double seconds) {
    GoOffline();
    engine::ClearWorld();
    hands::Pass(seconds);
    net_hooks.ObjectExists = {};
    LogInAgain();
    EnterCity();
  }
  void GoOffline() {
    client.Clear();
    client = TcpMsger();
  }

  static BuildingManager& city() { return BuildingManager::instance(); }
  static const BuildingStateInfo& On(uint32_t slot) {
    return BuildingManager::Res_Map.at(slot)->state;
  }
  // The farm may lie out of sight: this is what a tap on the field does.
  static void TapField(uint32_t slot) { BuildingManager::Res_Map.at(slot)->OpenPlot(); }
};
