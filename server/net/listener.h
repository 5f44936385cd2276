#pragma once

#include <poll.h>

#include <optional>
#include <vector>

#include "net/tcp_link.h"

namespace server {

// Waits for clients of this machine only, over IPv4 and, where there is one, IPv6.
class Listener {
 public:
  explicit Listener(uint16_t port);  // 0: any free one

  uint16_t port() const { return port_; }
  std::unique_ptr<TcpLink> Accept();  // none when nobody waits
  void AddTo(std::vector<pollfd>& wakers);

 private:
  using Acceptor = boost::asio::ip::tcp::acceptor;

  bool Listen(const char* address);

  boost::asio::io_context context_;
  std::vector<Acceptor> acceptors_;
  uint16_t port_;
};

}  // namespace server
