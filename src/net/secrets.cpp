#include "net/secrets.h"

#include <boost/json/src.hpp>
#include <fstream>
#include <set>
#include <stdexcept>

namespace {

std::string secrets_file = "resources/secrets.json";

// Returns `values` as an array. Throws unless they are N different ones below `size`.
template <size_t N>
std::array<uint8_t, N> Places(const std::vector<uint8_t>& values, size_t size) {
  const std::set<uint8_t> different(values.begin(), values.end());
  if (values.size() != N || different.size() != N || *different.rbegin() >= size) {
    throw std::runtime_error("wrong places");
  }
  std::array<uint8_t, N> places;
  std::copy(values.begin(), values.end(), places.begin());
  return places;
}

}  // namespace

Secrets ReadSecrets(const std::string& file) {
  std::ifstream in(file, std::ios::binary);
  const std::string text{std::istreambuf_iterator<char>(in), {}};
  Secrets secrets;
  try {
    const boost::json::value json = boost::json::parse(text);
    secrets.substitution =
        Places<256>(boost::json::value_to<std::vector<uint8_t>>(json.at("substitution")), 256);
    std::vector<uint8_t> swaps;
    for (const auto& pair : json.at("swaps").as_array()) {
      for (const auto& place : pair.as_array()) swaps.push_back(place.to_number<uint8_t>());
    }
    secrets.swaps = Places<4>(swaps, 16);
    secrets.table_key = boost::json::value_to<std::string>(json.at("table_key"));
    if (secrets.table_key.size() != 32) throw std::runtime_error("wrong table key");
  } catch (const std::exception&) {
    // Not the exception's own message, which might quote a secret.
    throw std::runtime_error("cannot use the secrets in " + file);
  }
  for (int i = 0; i < 256; ++i) secrets.inverse[secrets.substitution[i]] = static_cast<uint8_t>(i);
  return secrets;
}

void LoadSecrets(const std::string& file) {
  secrets_file = file;
  GetSecrets();
}

const Secrets& GetSecrets() {
  static const Secrets secrets = ReadSecrets(secrets_file);
  return secrets;
}
