#include "server/features/player/account.h"

#include "protocol/account.h"
#include "server/net/accounts.h"
#include "server/world/mail.h"
#include "server/world/player.h"

namespace server {

using DataConvert::BytesToStr;

namespace {

// Binds an e-mail address to the account, or, given the old password, changes the password.
void Change(Game& game, const CTS_GAMECMD_REGISTER_ACCOUNT_T& request) {
  using Reply = STC_GAMECMD_REGISTER_ACCOUNT_T;
  Accounts& accounts = *game.Registry<Connected>().accounts;
  Login& login = accounts.at(accounts.playing());
  const std::string name = BytesToStr(request.szAccount4);
  const std::string old = BytesToStr(request.szOldPass8);
  if (login.bound && !accounts.VerifyCredential(accounts.playing(), old)) {
    return game.Reply(Reply{Reply::RST_OLD_PASS_ERR});
  }
  if (name.empty()) return game.Reply(Reply{Reply::RST_INVALID_NAME});
  if (name != login.name && accounts.Named(name)) return game.Reply(Reply{Reply::RST_NAME_DUP});
  login.name = name;
  login.bound = game.Get<Player>().bound = true;
  accounts.SetCredential(accounts.playing(), BytesToStr(request.szPass6));
  accounts.Save();
  game.Reply(Reply{Reply::RST_OK});
}

void ShowVip(Game& game, const CTS_GAMECMD_SET_VIP_DISPLAY_T& request) {
  game.Get<Player>().shows_vip = request.bDisplay3 != 0;
  game.Reply(STC_GAMECMD_SET_VIP_DISPLAY_T{});
}

// The older settings have messages of their own for this, and one more for binding the device.
void ShowVipOlder(Game& game, const CTS_GAMECMD_OPERATE_SET_VIP_DISPLAY_T& request) {
  game.Get<Player>().shows_vip = request.bVipDisplay3 != 0;
  game.Reply(STC_GAMECMD_OPERATE_SET_VIP_DISPLAY_T{.bVipDisplay2 = request.bVipDisplay3});
}

void BindDevice(Game& game, const CTS_GAMECMD_OPERATE_BIND_DEVICE_T& request) {
  Accounts& accounts = *game.Registry<Connected>().accounts;
  accounts.at(accounts.playing()).device = HashSecret(BytesToStr(request.szMAC4));
  accounts.Save();
  game.Reply(STC_GAMECMD_OPERATE_BIND_DEVICE_T{});
}

struct GiftCodes {
  std::vector<std::string> used{};
};

void Redeem(Game& game, const CTS_GAMECMD_USE_CARD_T& request) {
  using Reply = STC_GAMECMD_USE_CARD_T;
  const std::map<std::string, Goods> gifts = {{"WELCOME", {.diamonds = 100}},
                                              {"HARVEST", {50000, 50000, 20000, 50000}}};
  std::vector<std::string>& used = game.Get<GiftCodes>().used;
  std::string code = BytesToStr(request.szCard4);
  std::erase(code, ' ');
  for (char& letter : code)
    if (letter >= 'a' && letter <= 'z') letter -= 'a' - 'A';
  const auto gift = gifts.find(code);
  if (gift == gifts.end()) return game.Reply(Reply{Reply::RST_CHECK_ERROR});
  if (std::ranges::count(used, code)) return game.Reply(Reply{Reply::RST_ALREADY_USED});
  used.push_back(code);
  Grant(game, gift->second);
  SendMail(game, {.title = "Your gift",
                  .text = "Your code was good. This is already in your stores:",
                  .flag = MAIL_FLAG_SHOW_LOOT,
                  .data = DataConvert::StrToBytes(LootText(LootOf({.goods = gift->second})))});
  game.Reply(Reply{Reply::RST_OK});
}

}  // namespace

void AddAccount(Game& game) {
  game.Keep<Account>("account");
  game.Keep<GiftCodes>("gift_codes");
  game.On(Change);
  game.On(Change, CTS_GAMECMD_OPERATE_REGISTER_ACCOUNT);
  game.On(ShowVip);
  game.On(ShowVipOlder);
  game.On(BindDevice);
  game.On(Redeem);
}

}  // namespace server
