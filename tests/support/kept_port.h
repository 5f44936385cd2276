// A free port that nobody else is given while this lives, so that a server can leave it and come
// back. Whoever names it can listen there.
#pragma once
#include <netinet/in.h>
#include <unistd.h>

class KeptPort {
 public:
  KeptPort() {
    const int on = 1;
    setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
    socklen_t size = sizeof address;
    auto* const any = reinterpret_cast<sockaddr*>(&address);
    if (bind(socket_, any, size) == 0 && getsockname(socket_, any, &size) == 0)
      number_ = ntohs(address.sin_port);
  }
  KeptPort(const KeptPort&) = delete;
  ~KeptPort() { close(socket_); }

  uint16_t number() const { return number_; }

 private:
  int socket_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  uint16_t number_ = 0;
};
