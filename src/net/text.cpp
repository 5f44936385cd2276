#include "net/text.h"

namespace {

// The length of the character at the front, or of the broken piece of one; `whole` says which.
size_t TakeCharacter(Body text, bool& whole) {
  const uint8_t lead = text[0];
  const size_t size = lead < 0x80 ? 1 : lead < 0xC2 ? 0 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
  whole = size > 0 && lead < 0xF5;
  // Overlong forms, surrogates and code points beyond Unicode show in the second byte.
  uint8_t low = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
  uint8_t high = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
  for (size_t i = 1; whole && i < size; ++i) {
    whole = i < text.size() && text[i] >= low && text[i] <= high;
    if (!whole) return i;
    low = 0x80;
    high = 0xBF;
  }
  return whole ? size : 1;
}

}  // namespace

Bytes DataConvert::StrToBytes(std::string_view str) { return {str.begin(), str.end()}; }

Body DataConvert::StrAdd0(Body strbuff) { return {strbuff.begin(), std::ranges::find(strbuff, 0)}; }

std::string DataConvert::BytesToStr(Body strbuff) {
  Body rest = StrAdd0(strbuff);
  std::string str;
  str.reserve(rest.size());
  while (!rest.empty()) {
    bool whole;
    const size_t size = TakeCharacter(rest, whole);
    if (whole) {
      str.append(rest.begin(), rest.begin() + size);
    } else {
      str += "\uFFFD";
    }
    rest = rest.subspan(size);
  }
  return str;
}
