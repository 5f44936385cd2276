#pragma once

#include "config/tables/tables.h"

namespace server {

// The server's own copy of the tables that it serves, read on first use.
const Tables& GameTables();

}  // namespace server
