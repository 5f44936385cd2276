// A player with a small army, whose marches the test starts on the server.
#pragma once
#include <gmock/gmock.h>

#include "march/defense/defense_manager.h"
#include "march/deploy/soldier_deploy_win.h"
#include "march/march_manager.h"
#include "player/player_record.h"
#include "server/features/army/defense.h"
#include "server/world/army.h"
#include "server/world/marches.h"
#include "support/playing.h"
#include "support/reading.h"

using hands::TextOf;
using hands::Words;
using testing::ElementsAre;
using testing::IsEmpty;

// The player commands 360 troops per place and up to five marches; a tile takes 12 seconds.
class Afield : public Playing {
 protected:
  static constexpr const char *kDeploy = "March/SoldierDeployWin", *kArmy = "March/ArmyInfoWin",
                              *kDetail = "March/MarchDetailWin";

  Afield() {
    game().Get<server::Army>() = {.troops = {{1, 1, 500}, {2, 1, 100}, {1, 2, 40}}};
    game().Get<server::Wall>() = {};
    player().x = player().y = 100;
    player().level = 9;
    player().vip = 6;
    player().energy = 50;  // so much that none is added meanwhile
  }

  server::Game& game() { return server.game(); }
  server::Player& player() { return game().Get<server::Player>(); }
  static MarchManager& marches() { return MarchManager::instance(); }
  static uint32_t Owned(uint32_t type, uint32_t level) {
    return SoldierManager::instance().GetMySoldierInfo(type, level).nNum3;
  }

  // Sends a hundred scout tanks, which carry 3000, to a place ten minutes away.
  server::Departure March(uint32_t combat_type, const std::string& name) {
    return server::SendMarch(game(), {.combat_type = combat_type,
                                      .x = 130,
                                      .y = 140,
                                      .name = name,
                                      .army = {{0, 1, 1, 1, 100}}});
  }

  void OpenArmy(const std::string& tab = "") {
    Tap("army_dock");
    if (!tab.empty()) Tap(tab, kArmy);
  }
  void SkipReplay() {
    Tap("skip_btn");
    hands::Pass(2);  // the verdict's banner
    Settle();
  }

  // "0: 360 Scout tank" for each place that shows troops in that window.
  static std::vector<std::string> Places(const std::string& window) {
    std::vector<std::string> places;
    for (const std::string place : {"0", "1", "2", "3", "4", "5"}) {
      Object& cell = hands::The("Pos" + place, window);
      if (!cell.Child<Object>("Num")->Visible()) continue;
      places.push_back(place + ": " + cell.Child<Label>("Num")->text() + " " +
                       cell.Child<Label>("SoldierName")->text());
    }
    return places;
  }
  static std::vector<std::string> Rows(const std::string& window) {
    return hands::RowsOf("situation_grid", window);
  }
  void TapInRow(int row, const std::string& button) {
    Tap(*hands::The("situation_grid").children().at(row)->Child<Object>(button));
  }
};
