#include "server/net/accounts.h"

#include <openssl/evp.h>

#include <boost/algorithm/hex.hpp>
#include <boost/json/serialize.hpp>

#include "config/text_format.h"
#include "server/net/gate.h"

namespace server {

namespace {

constexpr int kSecretRounds = 10'000;     // for random secrets
constexpr int kPasswordRounds = 600'000;  // for passwords, which are easier to guess

// "salt:hash", both in hexadecimal, and ":rounds" if that isn't kSecretRounds.
std::string Hash(const std::string& secret, const std::string& salt, int rounds) {
  Bytes hash(32);
  PKCS5_PBKDF2_HMAC(secret.data(), static_cast<int>(secret.size()),
                    reinterpret_cast<const uint8_t*>(salt.data()), static_cast<int>(salt.size()),
                    rounds, EVP_sha256(), static_cast<int>(hash.size()), hash.data());
  std::string text = salt + ":";
  text += boost::algorithm::hex_lower(std::string(hash.begin(), hash.end()));
  if (rounds != kSecretRounds) text += FormatText(":{0}", rounds);
  return text;
}

std::string HashWithNewSalt(const std::string& secret, int rounds) {
  const Bytes salt = RandomBytes(16);
  return Hash(secret, boost::algorithm::hex_lower(std::string(salt.begin(), salt.end())), rounds);
}

int RoundsOf(const std::string& hash) {
  return hash.ends_with(FormatText(":{0}", kPasswordRounds)) ? kPasswordRounds : kSecretRounds;
}

}  // namespace

std::string HashSecret(const std::string& secret) { return HashWithNewSalt(secret, kSecretRounds); }

bool VerifySecret(const std::string& hash, const std::string& secret) {
  return !secret.empty() && Hash(secret, hash.substr(0, hash.find(':')), RoundsOf(hash)) == hash;
}

Game::Loaded Accounts::Open(const std::filesystem::path& file) {
  const Game::Loaded loaded = file_.Open(file, [this](const boost::json::object& json) {
    book_ = {};
    if (!json.empty()) FromJson(json.at("accounts"), book_);
    if (playing() == 0 || playing() > size()) book_.playing = 1;
  });
  if (loaded == Game::Loaded::kLastGood) Save();
  return loaded;
}

void Accounts::Save() {
  if (!file_.HasPath()) return;
  file_.Set("accounts", boost::json::serialize(ToJson(book_)));
  file_.Write();
  file_.WriteSpare(/*last=*/true);
}

uint32_t Accounts::Named(const std::string& name) const {
  for (uint32_t i = 0; i < size(); ++i) {
    if (book_.logins[i].name == name) return i + 1;
  }
  return 0;
}

bool Accounts::HasPassword(uint32_t number) const {
  return at(number).bound && !at(number).credential.empty();
}

void Accounts::SetCredential(uint32_t number, const std::string& credential) {
  at(number).credential =
      HashWithNewSalt(credential, at(number).bound ? kPasswordRounds : kSecretRounds);
}

bool Accounts::VerifyCredential(uint32_t number, const std::string& credential) {
  const Login& login = at(number);
  if (!VerifySecret(login.credential, credential)) return false;
  // Earlier versions hashed passwords with few rounds.
  if (login.bound && RoundsOf(login.credential) != kPasswordRounds)
    SetCredential(number, credential);
  return true;
}

uint32_t Accounts::Add(Login login) {
  book_.logins.push_back(std::move(login));
  return size();
}

void Accounts::SetPlaying(uint32_t number) {
  book_.playing = number;
  Save();
}

}  // namespace server
