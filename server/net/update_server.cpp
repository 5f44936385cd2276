#include "server/net/update_server.h"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

#include "config/update/publisher.h"
#include "engine/platform/files.h"

namespace server {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::use_awaitable;
using asio::ip::tcp;

namespace {

constexpr std::string_view kRouter = "/veskorgame_second/update/";
constexpr std::string_view kDirectory = "/veskor_6/mb_update/down.php?file=";

// Each row's third cell says where its game server listens.
std::string WithPort(std::string_view list, uint16_t port) {
  std::string out;
  int column = 0;
  bool header = true;
  for (const char c : list) {
    const bool ends = c == '\t' || c == '\n';
    if (ends && column == 2 && !header) out += std::to_string(port);
    if (ends || column != 2 || header) out += c;
    column = c == '\n' ? 0 : column + (c == '\t');
    header = header && c != '\n';
  }
  return out;
}

}  // namespace

UpdateServer::UpdateServer(const std::string& folder, uint16_t game_port, uint16_t port)
    : acceptor_(context_, {asio::ip::address_v4::loopback(), port}),
      address_("http://127.0.0.1:" + std::to_string(acceptor_.local_endpoint().port())),
      route_(address_ + std::string(kDirectory)) {
  const std::string list = engine::ReadFile(folder + "/server_list.txt").value_or("");
  files_ = PublishTables(folder, WithPort(list, game_port));
  asio::co_spawn(context_, Accept(), asio::detached);
  thread_ = std::thread([this] { context_.run(); });
}

UpdateServer::~UpdateServer() {
  context_.stop();
  thread_.join();
}

void UpdateServer::Serve(const std::string& path, const std::string& bytes) {
  const std::lock_guard lock(mutex_);
  files_[path] = bytes;
}

void UpdateServer::Route(const std::string& reply) {
  const std::lock_guard lock(mutex_);
  route_ = reply;
}

std::vector<std::string> UpdateServer::TakeRequests() {
  const std::lock_guard lock(mutex_);
  return std::exchange(requests_, {});
}

asio::awaitable<void> UpdateServer::Accept() {
  for (;;) {
    tcp::socket socket = co_await acceptor_.async_accept(use_awaitable);
    asio::co_spawn(context_, Talk(std::move(socket)), asio::detached);
  }
}

asio::awaitable<void> UpdateServer::Talk(tcp::socket socket) {
  boost::beast::tcp_stream stream(std::move(socket));
  boost::beast::flat_buffer buffer;
  for (bool more = true; more;) {
    stream.expires_after(std::chrono::seconds(30));
    http::request<http::empty_body> request;
    co_await http::async_read(stream, buffer, request, use_awaitable);
    http::response<http::string_body> response(http::status::ok, request.version());
    if (request.method() != http::verb::get) {
      response.result(http::status::method_not_allowed);
    } else if (response.body() = Answer(request.target()); response.body().empty()) {
      response.result(http::status::not_found);
      response.body() = "There is no such file.";
    }
    more = request.keep_alive();
    response.keep_alive(more);
    response.prepare_payload();
    co_await http::async_write(stream, response, use_awaitable);
  }
}

std::string UpdateServer::Answer(std::string_view target) {
  const std::lock_guard lock(mutex_);
  if (target.starts_with(kRouter)) {
    requests_.emplace_back();
    return route_;
  }
  if (!target.starts_with(kDirectory)) return "";
  const std::string path(target.substr(kDirectory.size(), target.find('&') - kDirectory.size()));
  requests_.push_back(path);
  const auto file = files_.find(path);
  return file == files_.end() ? "" : file->second;
}

}  // namespace server
