// The length of a text as the servers count it: in 16-bit units.
#pragma once
#include <cstddef>
#include <string_view>

namespace PelmCmn {

inline size_t Utf16Length(std::string_view text) {
  size_t units = 0;
  for (const char c : text) {
    const auto byte = static_cast<unsigned char>(c);
    if (byte < 0x80 || byte >= 0xc0) units += byte >= 0xf0 ? 2 : 1;
  }
  return units;
}

}  // namespace PelmCmn
