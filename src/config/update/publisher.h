#pragma once

#include <map>
#include <string>

// A table as an update server serves it and as the cache keeps it.
struct PublishedTable {
  std::string bytes{};  // scrambled
  std::string checksum{};
};
PublishedTable PublishTable(std::string text);

// Everything that an update server serves, by its path below the update directory, made from a
// folder of plain tables and their "index_list.txt". Throws std::runtime_error if a table is
// missing.
std::map<std::string, std::string> PublishTables(const std::string& folder);
