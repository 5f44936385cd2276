#pragma once

#include <array>
#include <cstdint>
#include <string>

// What client, servers and table publisher share. None of it belongs in a log.
struct Secrets {
  std::array<uint8_t, 256> substitution{};
  std::array<uint8_t, 256> inverse{};
  std::array<uint8_t, 4> swaps{};  // places of a digest: the first two trade, and the last two
  std::string table_key;
};

// Throws std::runtime_error when the file is missing or wrong.
Secrets ReadSecrets(const std::string& file);

// What the whole process uses: resources/secrets.json, unless main() has named another file before
// anything asked.
const Secrets& GetSecrets();
void LoadSecrets(const std::string& file);
