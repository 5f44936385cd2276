#include "server/core/tables.h"

#include "config/load/load.h"
#include "engine/platform/resources.h"

namespace server {

const Tables& GameTables() {
  // Never destroyed: the server's thread goes on while the program exits, as when the display ends.
  static const Tables& tables = *new Tables([] {
    Tables loaded;
    const TableSource built_in = PlainTables(engine::ResourcePath(""));
    const TableSource served = PlainTables(engine::ResourcePath("MB/Update"));
    CommonMB::InitialConfig(built_in, loaded);
    CommonMB::InitialVersion(built_in, served, loaded);
    CommonMB::InitialMB(built_in, served, loaded);
    return loaded;
  }());
  return tables;
}

}  // namespace server
