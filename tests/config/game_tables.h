#pragma once

#include "config/load/load.h"
#include "config/tables/tables.h"

// The tables that the game ships, loaded once.
inline const Tables& GameTables() {
  static const Tables game = [] {
    Tables tables;
    const TableSource built_in = PlainTables("resources");
    const TableSource served = PlainTables("resources/MB/Update");
    CommonMB::InitialConfig(built_in, tables);
    CommonMB::InitialVersion(built_in, served, tables);
    CommonMB::InitialMB(built_in, served, tables);
    return tables;
  }();
  return game;
}
