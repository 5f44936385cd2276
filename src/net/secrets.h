#pragma once

#include <array>
#include <cstdint>
#include <string>

// What the client, the servers and the publisher of the tables share. None of it belongs in a log.
struct Secrets {
  std::array<uint8_t, 256> substitution{};
  std::array<uint8_t, 256> inverse{};
  // Places in a digest: the bytes at the first two are swapped, and those at the last two.
  std::array<uint8_t, 4> swaps{};
  std::string table_key;
};

// Throws std::runtime_error when the file is missing or wrong.
Secrets ReadSecrets(const std::string& file);

// The secrets that the whole process uses. They come from resources/secrets.json, unless
// LoadSecrets() names another file before they are first used.
const Secrets& GetSecrets();
void LoadSecrets(const std::string& file);
