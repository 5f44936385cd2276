#pragma once

#include <poll.h>

#include <vector>

#include "net/tcp_link.h"

namespace server {

// Waits for clients of this process only: there is no port at which another user of the machine
// could knock.
class Listener {
 public:
  Listener();
  ~Listener();
  Listener(const Listener&) = delete;

  std::unique_ptr<Link> Connect();    // the client's end; from any thread
  std::unique_ptr<TcpLink> Accept();  // null if nobody waits
  void AddTo(std::vector<pollfd>& wakers);

 private:
  int waiting_[2];  // a pipe that carries the server's end of each new connection
};

}  // namespace server
