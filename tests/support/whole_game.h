#pragma once
#include "app/features.h"
#include "config/load/load.h"

// All features and tables, once for all tests.
inline void LoadWholeGame() {
  static const bool once = [] {
    const TableSource built_in = PlainTables("resources");
    const TableSource served = PlainTables("resources/MB/Update");
    CommonMB::InitialConfig(built_in);
    CommonMB::InitialVersion(built_in, served);
    CommonMB::InitialMB(built_in, served);
    RegisterFeatures();
    return true;
  }();
  (void)once;
}
