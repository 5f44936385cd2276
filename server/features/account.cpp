#include "server/features/account.h"

#include <openssl/evp.h>

#include <boost/algorithm/hex.hpp>

#include "protocol/account.h"
#include "server/features/player.h"
#include "server/net/gate.h"

namespace server {

using DataConvert::BytesToStr;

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

namespace {

// Without the old password an address is bound, with it the password changes.
void Change(Game& game, const CTS_GAMECMD_REGISTER_ACCOUNT_T& request) {
  using Reply = STC_GAMECMD_REGISTER_ACCOUNT_T;
  Account& account = game.Get<Account>();
  const std::string name = BytesToStr(request.szAccount4);
  const std::string old = BytesToStr(request.szOldPass8);
  if (game.Get<Player>().bound && !IsSecret(account.credential, old)) {
    return game.Reply(Reply{Reply::RST_OLD_PASS_ERR});
  }
  if (name.empty()) return game.Reply(Reply{Reply::RST_INVALID_NAME});
  account.name = name;
  account.credential = HashSecret(BytesToStr(request.szPass6));
  game.Get<Player>().bound = true;
  game.Reply(Reply{Reply::RST_OK});
}

void ShowVip(Game& game, const CTS_GAMECMD_SET_VIP_DISPLAY_T& request) {
  game.Get<Player>().shows_vip = request.bDisplay3 != 0;
  game.Reply(STC_GAMECMD_SET_VIP_DISPLAY_T{});
}

struct GiftCodes {
  std::vector<std::string> used{};
};

void Redeem(Game& game, const CTS_GAMECMD_USE_CARD_T& request) {
  using Reply = STC_GAMECMD_USE_CARD_T;
  const std::map<std::string, Goods> gifts = {{"WELCOME", {.diamonds = 100}},
                                              {"HARVEST", {50000, 50000, 20000, 50000}}};
  std::vector<std::string>& used = game.Get<GiftCodes>().used;
  const std::string code = BytesToStr(request.szCard4);
  const auto gift = gifts.find(code);
  if (gift == gifts.end()) return game.Reply(Reply{Reply::RST_CHECK_ERROR});
  if (std::ranges::count(used, code)) return game.Reply(Reply{Reply::RST_ALREADY_USED});
  used.push_back(code);
  Grant(game, gift->second);
  game.Reply(Reply{Reply::RST_OK});
}

}  // namespace

void AddAccount(Game& game) {
  game.Keep<GiftCodes>("gift_codes");
  game.On(Change);
  game.On(ShowVip);
  game.On(Redeem);
}

}  // namespace server
