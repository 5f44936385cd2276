#pragma once

#include "net/bytes.h"

// Scrambles every data frame and every stored table file. The key changes with each buffer, so both
// sides must process the same buffers in the same order.
namespace CSM {

// Both change `dat` in place and advance `key`, which must not be empty. No data, no change.
void encode2(std::span<uint8_t> dat, std::span<uint8_t> key);
void decode2(std::span<uint8_t> dat, std::span<uint8_t> key);

// For a whole table file. Each file starts afresh with the table key.
void EncodeTable(std::span<uint8_t> file);
void DecodeTable(std::span<uint8_t> file);

}  // namespace CSM

using SessionKey = std::array<uint8_t, 16>;

// The key with which both directions of a session start, derived from what the server sent.
SessionKey DeriveSessionKey(Body srcKey);
