#include "net/tcp_link.h"

#include <boost/asio/buffer.hpp>

namespace asio = boost::asio;
using asio::ip::tcp;

TcpLink::TcpLink(const std::string& address, uint16_t port)
    : context_(std::make_unique<asio::io_context>()), socket_(*context_) {
  const tcp::endpoint server(asio::ip::make_address(address), port);
  socket_.open(server.protocol());
  socket_.async_connect(server, [this](boost::system::error_code error) {
    if (!error) SetUp();
  });
}

TcpLink::TcpLink(tcp::socket socket) : socket_(std::move(socket)) { SetUp(); }

void TcpLink::SetUp() {
  socket_.non_blocking(true);
  socket_.set_option(tcp::no_delay(true));
  connected_ = true;
}

bool TcpLink::Connected() {
  if (!connected_) context_->poll();
  return connected_;
}

std::optional<size_t> TcpLink::Receive(std::span<uint8_t> to) {
  boost::system::error_code error;
  const size_t count = socket_.read_some(asio::buffer(to.data(), to.size()), error);
  if (error == asio::error::would_block) return Flush() ? std::optional(count) : std::nullopt;
  if (error) return std::nullopt;
  return count;
}

bool TcpLink::Send(Body bytes) {
  unsent_.insert(unsent_.end(), bytes.begin(), bytes.end());
  return Flush();
}

bool TcpLink::Flush() {
  while (!unsent_.empty()) {
    boost::system::error_code error;
    const size_t sent = socket_.write_some(asio::buffer(unsent_), error);
    if (error == asio::error::would_block) break;
    if (error) return false;
    unsent_.erase(unsent_.begin(), unsent_.begin() + sent);
  }
  return true;
}

std::unique_ptr<Link> DialTcp(const std::string& address, uint16_t port) {
  return std::make_unique<TcpLink>(address, port);
}

std::optional<bool> PrefersIpv6(const std::string& host) {
  asio::io_context context;
  boost::system::error_code error;
  const auto answers = tcp::resolver(context).resolve(host, "", error);
  if (error || answers.empty()) return std::nullopt;
  return answers.begin()->endpoint().protocol() == tcp::v6();
}
