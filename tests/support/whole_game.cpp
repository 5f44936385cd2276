#include "support/whole_game.h"

#include "app/features.h"
#include "config/load/load.h"
#include "config/player_facts.h"
#include "config/tables/tables.h"
#include "shell/login_state.h"

void LoadWholeGame() {
  static const Tables tables = [] {
    const TableSource built_in = PlainTables("resources");
    const TableSource served = PlainTables("resources/MB/Update");
    CommonMB::tables = {};
    CommonMB::InitialConfig(built_in);
    CommonMB::InitialVersion(built_in, served);
    CommonMB::InitialMB(built_in, served);
    RegisterFeatures();
    return CommonMB::tables;
  }();
  static const PlayerFacts facts = player_facts;
  ForgetLogin();
  CommonMB::tables = tables;
  player_facts = facts;
}
