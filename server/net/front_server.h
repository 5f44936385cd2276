#pragma once

#include <map>

#include "server/net/gate.h"

namespace server {

// Sends each client on to the connection server, with an id and a password that are valid once.
class FrontServer : public Gate {
 public:
  using Passes = std::map<int32_t, int32_t>;  // client id to password

  FrontServer(uint16_t connection_port, Passes& passes)
      : connection_port_(connection_port), passes_(passes) {}

 private:
  void Deal(Client& client, const Frame& frame) override;
  template <class Record>
  void SayPlain(Client& client, const Record& record);

  uint16_t connection_port_;
  Passes& passes_;
};

}  // namespace server
