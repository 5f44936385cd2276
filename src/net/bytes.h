#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// Client and servers exchange records: plain aggregates whose fields are sent in their order,
// little-endian and without padding. The number at the end of a field's name is its place on the
// wire. A fixed text uses up two numbers, one of them for its length, which is not sent; a counted
// array comes right after its int32_t count. Every field has an initialiser.
//
//   struct CTS_GAMECMD_CHAT_PRIVATE_T {
//     uint8_t nCmd1 = 6;
//     uint32_t nGameCmd2 = GAMECMD_CHAT_PRIVATE;
//     Text<32> szName4{};
//     int32_t nTextLen5 = 0;
//     Bytes szText6{};
//   };
//
// CTS_ records go from the client to the server, STC_ records the other way. TE in a name is a time
// event: something that ends after a while, such as work or a march. nEventID identifies one, and
// nExcelID tells the kind of a thing, such as an item's id in the tables.
//
// A record may be followed by rows of another one. "Followed by nNum2 ArmyUnit" means: by as many
// ArmyUnit as its field nNum2 says. After a refusal there are none. The "12 bytes" behind the name
// of a record are its size on the wire, without the contents of counted arrays.

using Bytes = std::vector<uint8_t>;
using Body = std::span<const uint8_t>;

// Thrown for a message that is shorter than it claims, and for a record that cannot be sent.
struct BadMessage : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A text or key of a fixed number of bytes: longer ones are cut, shorter ones padded with zeros.
template <size_t N>
class Text {
 public:
  constexpr Text() = default;
  constexpr Text(std::string_view text) {
    std::copy_n(text.begin(), std::min(N, text.size()), bytes_.begin());
  }
  constexpr Text(const char* text) : Text(std::string_view(text)) {}
  Text(const std::string& text) : Text(std::string_view(text)) {}
  Text(Body bytes) { std::copy_n(bytes.begin(), std::min(N, bytes.size()), bytes_.begin()); }

  const uint8_t* data() const { return bytes_.data(); }
  auto begin() const { return bytes_.begin(); }
  auto end() const { return bytes_.end(); }
  static constexpr size_t size() { return N; }
  bool operator==(const Text&) const = default;

 private:
  std::array<uint8_t, N> bytes_{};
};
