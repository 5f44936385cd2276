#pragma once

#include "protocol/login.h"
#include "server/core/game.h"
#include "server/net/accounts.h"
#include "server/net/front_server.h"

namespace server {

// Logs the player in, and passes everything else between the client and the game.
class ConnectionServer : public Gate {
 public:
  // `open_city` makes `game` load the city of the account that has just logged in.
  ConnectionServer(FrontServer::Passes& passes, Game& game, Accounts& accounts,
                   std::function<void()> open_city);

  // For tests: what the next logins are told instead of the truth.
  int32_t login_result = 0;
  uint32_t real_group = 1;  // the server that holds the character
  bool garbled = false;     // no message passes its checksum

 private:
  using LoginResult = TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T;

  void Deal(Client& client, const Frame& frame) override;
  void Leave(Client& client) override;
  void ExchangeKey(Client& client, Body body);
  void DealMessage(Client& client, Body message);

  void LogIn(Client& client, const TTY_CLIENT_LPGAMEPLAY_LOGIN_T& request);
  void CreateAccount(Client& client, const TTY_CLIENT_LPGAMEPLAY_CREATEACCOUNT_T& request);
  void CreateCharacter(Client& client, const TTY_CLIENT_LPGAMEPLAY_CREATECHAR_T& request);
  void SetPlayer(Client& client, uint32_t account, const std::string& credential,
                 const std::string& device);
  void Enter(Client& client);
  void SendLoginResult(Client& client, int32_t result);

  void Send(Client& client, Body message);

  FrontServer::Passes& passes_;
  Game& game_;
  Accounts& accounts_;
  std::function<void()> open_city_;
  Client* player_ = nullptr;
  // What the player's client logged in with; the account only holds hashes of these.
  std::string credential_;
  std::string device_;
};

}  // namespace server
