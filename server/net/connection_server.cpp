#include "server/net/connection_server.h"

#include "server/world/people.h"
#include "server/world/player.h"

namespace server {

using DataConvert::BytesToStr;
using DataConvert::ByteToStruct;
using DataConvert::StructToByte;

ConnectionServer::ConnectionServer(FrontServer::Passes& passes, Game& game, Accounts& accounts,
                                   std::function<void()> open_city)
    : passes_(passes), game_(game), accounts_(accounts), open_city_(std::move(open_city)) {
  game_.Registry<Connected>().accounts = &accounts;
  game_.SetSender([this](uint32_t number, Body body) {
    if (!player_) return;
    Bytes message = StructToByte(TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T{.nGameCmd2 = number});
    message.insert(message.end(), body.begin(), body.end());
    Send(*player_, message);
  });
}

void ConnectionServer::Deal(Client& client, const Frame& frame) {
  if (frame.Cmd1 == MSG_EXCHANGE_KEY) return ExchangeKey(client, frame.body);
  if (frame.Cmd1 != MSG_DATA) return;
  if (!client.recvkey || frame.body.empty()) throw BadMessage("no message yet");
  Bytes payload(frame.body.begin() + 1, frame.body.end());
  CSM::decode2(payload, *client.recvkey);
  if (frame.body[0] != DataConvert::CRC8(payload) || payload.size() < 2 ||
      payload[0] != CLIENT_CLS4Web_DATA) {
    throw BadMessage("wrong checksum");
  }
  DealMessage(client, Body(payload).subspan(1));
}

void ConnectionServer::ExchangeKey(Client& client, Body body) {
  const auto answer = ByteToStruct<CMN_MSG_CLS_EXCHANGEKEY_T>(body);
  const auto pass = passes_.find(answer.ConID5);
  if (pass == passes_.end() || pass->second != answer.Password6 ||
      answer.szKey4 != client.key_material) {
    throw BadMessage("not sent by the front server");
  }
  passes_.erase(pass);
  client.sendkey = client.recvkey = DeriveSessionKey(client.key_material);
}

void ConnectionServer::DealMessage(Client& client, Body message) {
  switch (message[0]) {
    case TTY_CLIENT_LPGAMEPLAY_LOGIN:
      return LogIn(client, ByteToStruct<TTY_CLIENT_LPGAMEPLAY_LOGIN_T>(message));
    case TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT:
      return CreateAccount(client, ByteToStruct<TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T>(message));
    case TTY_CLIENT_LPGAMEPLAY_CREATECHAR:
      return CreateCharacter(client, ByteToStruct<TTY_CLIENT_LPGAMEPLAY_CREATECHAR_T>(message));
    case TTY_CLIENT_LPGAMEPLAY_GAME_CMD:
      if (&client != player_) throw BadMessage("not logged in");
      return game_.Answer(ByteToStruct<TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T>(message).nGameCmd2,
                          message);
  }
}

void ConnectionServer::LogIn(Client& client, const TTY_CLIENT_LPGAMEPLAY_LOGIN_T& request) {
  const std::string name = BytesToStr(request.szAccount3);
  const std::string credential = BytesToStr(request.szPass9);
  const std::string device = BytesToStr(request.szDeviceID7);
  if (login_result != 0) return SendLoginResult(client, login_result);
  const uint32_t account = accounts_.Named(name);
  if (account == 0) return SendLoginResult(client, LoginResult::TTY_LOGIN_RST_BADACCOUNT);
  if (!accounts_.VerifyCredential(account, credential)) {
    if (accounts_.HasPassword(account))
      return SendLoginResult(client, LoginResult::TTY_LOGIN_RST_BADPASS);
    // For a player without a password the client sends a secret from the keyring. It may be newer
    // than this folder, if that came from a backup.
    accounts_.SetCredential(account, credential);
  }
  SetPlayer(client, account, credential, device);
  Enter(client);
}

void ConnectionServer::CreateAccount(Client& client,
                                     const TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T& request) {
  using Result = TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T;
  const bool bound = !request.bUseRandomName9;
  const std::string credential = BytesToStr(request.szPass5);
  const std::string device = BytesToStr(request.szDeviceID7);
  const std::string name = bound ? BytesToStr(request.szAccountName3) : Accounts::kNoName;
  const auto refuse = [&](int32_t result) {
    Send(client, StructToByte(Result{.nRst2 = result, .szAccount4 = name}));
  };
  if (name.empty()) return refuse(Result::TTY_ACCOUNT_CREATE_RST_NAME_INVALID);
  uint32_t account = accounts_.Named(name);
  if (account != 0 && accounts_.HasPassword(account))
    return refuse(Result::TTY_ACCOUNT_CREATE_RST_DUP);
  // A client that lost its connection before the answer asks again and gets the same account; one
  // with a password logs in instead.
  if (account == 0) account = accounts_.Add({name, bound});
  accounts_.at(account).device = HashSecret(device);
  accounts_.SetCredential(account, credential);
  SetPlayer(client, account, credential, device);
  if (!game_.Get<Account>().character.empty()) return Enter(client);  // there is a ruler already
  Send(client, StructToByte(Result{.szAccount4 = accounts_.at(account).name}));
}

void ConnectionServer::CreateCharacter(Client& client,
                                       const TTY_CLIENT_LPGAMEPLAY_CREATECHAR_T& request) {
  using Result = TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST_T;
  if (&client != player_) throw BadMessage("not logged in");
  const std::string name = BytesToStr(request.szName3);
  const auto tell = [&](int32_t result) { Send(client, StructToByte(Result{.nRst2 = result})); };
  if (!game_.Get<Account>().character.empty())
    return tell(Result::TTY_CHAR_CREATE_RST_ALREADYEXISTCHAR);
  if (name.empty()) return tell(Result::TTY_CHAR_CREATE_RST_NAME_INVALID);
  if (HasNamesake(game_, name)) return tell(Result::TTY_CHAR_CREATE_RST_NAMEDUP);
  game_.Get<Account>() = {name, request.nHeadID4};
  game_.Save();
  tell(Result::TTY_CHAR_CREATE_RST_OK);
  SendLoginResult(client, LoginResult::TTY_LOGIN_RST_SUCCEED);
}

void ConnectionServer::SetPlayer(Client& client, uint32_t account, const std::string& credential,
                                 const std::string& device) {
  // A client that lost its connection may be back before that is noticed here.
  if (player_ && player_ != &client) player_->welcome = false;
  player_ = nullptr;  // events during the absence are not pushed one by one
  accounts_.SetPlaying(account);
  open_city_();
  game_.Get<Player>().bound = accounts_.at(account).bound;
  game_.Registry<Connected>().online = true;
  player_ = &client;
  credential_ = credential;
  device_ = device;
}

// Tells the client that it is in, or that the account needs a character first.
void ConnectionServer::Enter(Client& client) {
  SendLoginResult(client, game_.Get<Account>().character.empty()
                              ? LoginResult::TTY_LOGIN_RST_NOCHAR
                              : LoginResult::TTY_LOGIN_RST_SUCCEED);
}

void ConnectionServer::SendLoginResult(Client& client, int32_t result) {
  LoginResult reply{.nRst2 = result, .nRealGroupID9 = real_group};
  if (result == LoginResult::TTY_LOGIN_RST_SUCCEED) {
    game_.Enter();
    const Login& login = accounts_.at(accounts_.playing());
    if (VerifySecret(login.device, device_)) reply.szDeviceID4 = device_;
    reply.szAccount6 = login.name;
    reply.szPass8 = credential_;
  }
  Send(client, StructToByte(reply));
}

void ConnectionServer::Leave(Client& client) {
  if (player_ != &client) return;
  player_ = nullptr;
  game_.Registry<Connected>().online = false;
}

void ConnectionServer::Send(Client& client, Body message) {
  Bytes frame = DataConvert::PackageData(message, client.id, MSG_DATA, {CLS4Web_CLIENT_DATA},
                                         *client.sendkey);
  if (garbled) ++frame[9];
  Say(client, std::move(frame));
}

}  // namespace server
