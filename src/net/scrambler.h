#pragma once

#include "net/bytes.h"

// The scramble of every data frame and of every stored table file. The key changes with each
// buffer, so both sides must take the same buffers in the same order.
namespace CSM {

// Both change `dat` in place and advance `key`, which holds at least one byte. Where there is no
// data, nothing changes.
void encode2(std::span<uint8_t> dat, std::span<uint8_t> key);
void decode2(std::span<uint8_t> dat, std::span<uint8_t> key);

// A whole table file. Each starts with the table key anew.
void EncodeTable(std::span<uint8_t> file);
void DecodeTable(std::span<uint8_t> file);

}  // namespace CSM

using SessionKey = std::array<uint8_t, 16>;

// The key with which both directions of a session start, made from what the server sent.
SessionKey DeriveSessionKey(Body srcKey);
