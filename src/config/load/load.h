#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "config/common_mb.h"
#include "config/load/table.h"

// Returns the text of a table by its name, or nullopt if there is no such file.
using TableSource = std::function<std::optional<std::string>(const std::string& table)>;

TableSource PlainTables(const std::string& folder);
TableSource ScrambledTables(const std::string& folder);  // the updater's cache

// The names of the game's tables, in the order in which they are loaded.
const std::vector<std::string>& LoadOrder();

// Loads one table into `tables`, replacing the rows of an earlier load. Throws TableError, which
// names the table, the line and the column.
void LoadTable(const std::string& table, const TableSource& source,
               Tables& tables = CommonMB::tables);

namespace CommonMB {

// `built_in` provides the game's own resources, whose names begin with "MB/"; `cache` all others.
void InitialConfig(const TableSource& built_in, Tables& tables = CommonMB::tables);
void InitialClientVersion(const TableSource& built_in, Tables& tables = CommonMB::tables);
void InitialVersion(const TableSource& built_in, const TableSource& cache,
                    Tables& tables = CommonMB::tables);
void InitialMB(const TableSource& built_in, const TableSource& cache,
               Tables& tables = CommonMB::tables);

}  // namespace CommonMB
