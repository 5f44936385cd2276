#include "net/tcp_link.h"

#include <boost/asio/buffer.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/local/stream_protocol.hpp>
#include <thread>

namespace asio = boost::asio;
using asio::ip::tcp;

namespace {

constexpr size_t kMaxUnsent = 4 << 20;

// The host in "https://host:port/path" or "http://[::1]:port".
std::string Host(std::string_view site) {
  if (const size_t scheme = site.find("://"); scheme != site.npos) site.remove_prefix(scheme + 3);
  if (site.starts_with('[')) return std::string(site.substr(1, site.find(']') - 1));
  return std::string(site.substr(0, site.find_first_of(":/")));
}

}  // namespace

TcpLink::TcpLink(const std::string& address, uint16_t port) {
  const tcp::endpoint server(asio::ip::make_address(address), port);
  socket_.open(server.protocol());
  socket_.async_connect(server, [this](boost::system::error_code error) {
    if (error) return;
    socket_.non_blocking(true);
    socket_.set_option(tcp::no_delay(true));
    connected_ = true;
  });
}

TcpLink::TcpLink(int end) : connected_(true) {
  socket_.assign(asio::local::stream_protocol(), end);
  socket_.non_blocking(true);
}

bool TcpLink::Connected() {
  if (!connected_) context_->poll();
  return connected_;
}

std::optional<size_t> TcpLink::Receive(std::span<uint8_t> to) {
  // A failure to send shows in the read below, after whatever the other side has still sent.
  Flush();
  boost::system::error_code error;
  const size_t count = socket_.read_some(asio::buffer(to.data(), to.size()), error);
  if (error == asio::error::would_block) return 0;
  if (error) return std::nullopt;
  return count;
}

bool TcpLink::Send(Body bytes) {
  if (unsent_.size() > kMaxUnsent) return false;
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

pollfd TcpLink::Waker() {
  const int news = unsent_.empty() ? POLLIN : POLLIN | POLLOUT;
  return {socket_.native_handle(), static_cast<short>(news), 0};
}

std::unique_ptr<Link> DialTcp(const std::string& address, uint16_t port) {
  return std::make_unique<TcpLink>(address, port);
}

std::future<std::optional<bool>> PrefersIpv6(std::string_view site) {
  std::packaged_task<std::optional<bool>()> look_up([host = Host(site)]() -> std::optional<bool> {
    asio::io_context context;
    boost::system::error_code error;
    const auto answers = tcp::resolver(context).resolve(host, "", error);
    if (error || answers.empty()) return std::nullopt;
    return answers.begin()->endpoint().protocol() == tcp::v6();
  });
  auto answer = look_up.get_future();
  std::thread(std::move(look_up)).detach();
  return answer;
}
