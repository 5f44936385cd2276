#include "server/net/listener.h"

#include <stdexcept>

namespace server {

using boost::asio::ip::tcp;

Listener::Listener(uint16_t port) : port_(port) {
  // A port that is free for one family may be taken for the other; then another one is tried.
  for (int attempt = 0; attempt < 20; ++attempt) {
    port_ = port;
    acceptors_.clear();
    if (Listen("127.0.0.1") && Listen("::1")) return;
  }
  throw std::runtime_error("no free port for the local server");
}

bool Listener::Listen(const char* address) {
  const tcp::endpoint endpoint(boost::asio::ip::make_address(address), port_);
  boost::system::error_code error;
  Acceptor acceptor(context_);
  acceptor.open(endpoint.protocol(), error);
  if (!error) acceptor.set_option(Acceptor::reuse_address(true), error);
  if (!error) acceptor.bind(endpoint, error);
  if (!error) acceptor.listen(Acceptor::max_listen_connections, error);
  if (error) return error != boost::asio::error::address_in_use && !acceptors_.empty();
  acceptor.non_blocking(true);
  port_ = acceptor.local_endpoint().port();
  acceptors_.push_back(std::move(acceptor));
  return true;
}

std::unique_ptr<TcpLink> Listener::Accept() {
  for (Acceptor& acceptor : acceptors_) {
    boost::system::error_code error;
    tcp::socket socket = acceptor.accept(error);
    if (!error) return std::make_unique<TcpLink>(std::move(socket));
  }
  return nullptr;
}

void Listener::AddTo(std::vector<pollfd>& wakers) {
  for (Acceptor& acceptor : acceptors_) wakers.push_back({acceptor.native_handle(), POLLIN, 0});
}

}  // namespace server
