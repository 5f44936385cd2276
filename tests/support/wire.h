// Messages written byte by byte, so that a test does not rely on the records that it checks.
//
//   EXPECT_EQ(sent.at(0), Wire(GAMECMD_APPLY_FRIEND).U64({id}).bytes);
//   EXPECT_EQ(sent.at(1), Asked({GAMECMD_GET_FRIEND_LIST, 1, 10}));
//   Hear(Wire(GAMECMD_GET_MAIL).U32({0, 4, 12, 2, 0}));
//
// A message without a handler is given by its number here, as dispatch_routes.h checks only the
// numbers of the others.
#pragma once
#include <string>

#include "net/bytes.h"

struct Wire {
  Wire() = default;
  explicit Wire(uint32_t number) { U8({6}).U32({number}); }  // the header of a game message

  Wire& U8(std::initializer_list<int64_t> numbers) { return Numbers(numbers, 1); }
  Wire& U32(std::initializer_list<int64_t> numbers) { return Numbers(numbers, 4); }
  template <class Number>  // ids have no sign
  Wire& U64(std::initializer_list<Number> numbers) {
    return Numbers(numbers, 8);
  }
  Wire& Name(std::string name, size_t size = 32) {
    name.resize(size);
    return Add(name);
  }
  Wire& Counted(const std::string& text) { return U32({std::ssize(text)}).Add(text); }
  Wire& Add(const auto& more) {
    for (const auto byte : more) bytes.push_back(static_cast<uint8_t>(byte));
    return *this;
  }

  Bytes bytes;

 private:
  Wire& Numbers(const auto& numbers, int width) {
    for (const auto number : numbers) {
      for (int i = 0; i < width; i++)
        bytes.push_back(static_cast<uint8_t>(static_cast<uint64_t>(number) >> 8 * i));
    }
    return *this;
  }
};

// A request: its number and its fields, four bytes each.
inline Bytes Asked(std::initializer_list<int64_t> numbers) {
  return Wire().U8({6}).U32(numbers).bytes;
}
