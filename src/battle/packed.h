#pragma once

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <vector>

// Battles travel packed: fields in order, little-endian, without gaps. A flag is a byte that is
// true when it is 1, a name has 32 bytes and ends at the first zero. Both directions are called
// alike, so that one list of fields serves both: wire(battle.nRand, battle.AttackerName).
constexpr size_t kNameBytes = 32;

// Throws std::length_error where the bytes end too early.
class PackedReader {
 public:
  explicit PackedReader(std::span<const uint8_t> bytes) : bytes_(bytes) {}

  template <class... Fields>
  void operator()(Fields&... fields) {
    (Read(fields), ...);
  }
  size_t left() const { return bytes_.size(); }

 private:
  template <class Number>
  void Read(Number& field) {
    static_assert(std::is_arithmetic_v<Number>);
    std::memcpy(&field, Take(sizeof(field)), sizeof(field));
  }
  void Read(bool& field) { field = *Take(1) == 1; }
  void Read(std::string& field) {
    const auto* name = reinterpret_cast<const char*>(Take(kNameBytes));
    field.assign(name, strnlen(name, kNameBytes));
  }
  const uint8_t* Take(size_t size) {
    if (size > bytes_.size()) throw std::length_error("a battle ends too early");
    const uint8_t* data = bytes_.data();
    bytes_ = bytes_.subspan(size);
    return data;
  }

  std::span<const uint8_t> bytes_;
};

class PackedWriter {
 public:
  template <class... Fields>
  void operator()(const Fields&... fields) {
    (Write(fields), ...);
  }
  std::vector<uint8_t> bytes;

 private:
  template <class Number>
  void Write(const Number& field) {
    static_assert(std::is_arithmetic_v<Number>);
    std::memcpy(Add(sizeof(field)), &field, sizeof(field));
  }
  void Write(const std::string& field) {
    std::copy_n(field.data(), std::min(field.size(), kNameBytes), Add(kNameBytes));
  }
  uint8_t* Add(size_t size) {
    bytes.resize(bytes.size() + size);
    return bytes.data() + bytes.size() - size;
  }
};
