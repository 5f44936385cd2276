#include "server/net/listener.h"

#include <fcntl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <system_error>

namespace server {

namespace {

void Check(int result) {
  if (result < 0) throw std::system_error(errno, std::generic_category(), "the local server");
}

}  // namespace

Listener::Listener() { Check(pipe2(waiting_, O_CLOEXEC | O_NONBLOCK)); }

Listener::~Listener() {
  while (Accept()) {
  }
  for (const int end : waiting_) close(end);
}

std::unique_ptr<Link> Listener::Connect() {
  int ends[2];
  Check(socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends));
  auto client = std::make_unique<TcpLink>(ends[0]);
  Check(write(waiting_[1], &ends[1], sizeof ends[1]));
  return client;
}

std::unique_ptr<TcpLink> Listener::Accept() {
  int end;
  return read(waiting_[0], &end, sizeof end) > 0 ? std::make_unique<TcpLink>(end) : nullptr;
}

void Listener::AddTo(std::vector<pollfd>& wakers) { wakers.push_back({waiting_[0], POLLIN, 0}); }

}  // namespace server
