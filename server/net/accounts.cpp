#include "server/net/accounts.h"

#include <openssl/evp.h>

#include <boost/algorithm/hex.hpp>
#include <boost/json/serialize.hpp>

#include "server/net/gate.h"

namespace server {

namespace {

// The salt, a colon and what is left of salt and secret after many rounds.
std::string Hash(const std::string& secret, const std::string& salt) {
  Bytes hash(32);
  PKCS5_PBKDF2_HMAC(secret.data(), static_cast<int>(secret.size()),
                    reinterpret_cast<const uint8_t*>(salt.data()), static_cast<int>(salt.size()),
                    10000, EVP_sha256(), static_cast<int>(hash.size()), hash.data());
  return salt + ":" + boost::algorithm::hex_lower(std::string(hash.begin(), hash.end()));
}

}  // namespace

std::string HashSecret(const std::string& secret) {
  const Bytes salt = RandomBytes(16);
  return Hash(secret, boost::algorithm::hex_lower(std::string(salt.begin(), salt.end())));
}

bool IsSecret(const std::string& hash, const std::string& secret) {
  return !secret.empty() && Hash(secret, hash.substr(0, hash.find(':'))) == hash;
}

Game::Loaded Accounts::Open(const std::filesystem::path& file) {
  const Game::Loaded loaded = file_.Open(file, [this](const boost::json::object& json) {
    book_ = {};
    if (!json.empty()) FromJson(json.at("accounts"), book_);
  });
  if (loaded == Game::Loaded::kLastGood) Save();
  return loaded;
}

void Accounts::Save() {
  if (!file_.HasPlace()) return;
  file_.Set("accounts", boost::json::serialize(ToJson(book_)));
  file_.Write();
  file_.WriteSpare();
}

uint32_t Accounts::Named(const std::string& name) const {
  for (uint32_t i = 0; i < size(); ++i) {
    if (book_.logins[i].name == name) return i + 1;
  }
  return 0;
}

uint32_t Accounts::Unbound() const {
  for (uint32_t i = 0; i < size(); ++i) {
    if (!book_.logins[i].bound) return i + 1;
  }
  return 0;
}

uint32_t Accounts::Add(Login login) {
  book_.logins.push_back(std::move(login));
  return size();
}

std::string Accounts::FreeName() const {
  for (uint32_t number = 10001;; ++number) {
    if (const std::string name = "player" + std::to_string(number); !Named(name)) return name;
  }
}

void Accounts::SetPlaying(uint32_t number) {
  book_.playing = number;
  Save();
}

}  // namespace server
