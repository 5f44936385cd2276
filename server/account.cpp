#include "server/account.h"

#include <openssl/evp.h>

#include <boost/algorithm/hex.hpp>

#include "server/gate.h"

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

}  // namespace server
