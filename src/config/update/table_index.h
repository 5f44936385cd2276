#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum class UseType : int32_t { use_all = 0, use_server = 1, use_client = 2, use_none = 3 };

// A row of the index, which lists all tables of an update server.
struct UpdateEntryData {
  std::string tableID{};
  std::string filePath{};  // the path below the update directory
  std::string fileName{};  // the path's last part, which names the file in the cache
  std::string checksum{};
  UseType useType = UseType::use_all;

  bool ForClients() const { return useType == UseType::use_all || useType == UseType::use_client; }
};

// Reads the plain text of the index. Throws TableError.
std::vector<UpdateEntryData> ReadTableIndex(std::string text);
