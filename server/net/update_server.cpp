#include "server/net/update_server.h"

#include <boost/algorithm/string.hpp>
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

std::string WithPorts(const std::string& list, const UpdateServer::Ports& ports) {
  constexpr size_t kPort = 2, kId = 6;  // columns
  std::vector<std::string> rows, cells;
  boost::split(rows, list, boost::is_any_of("\n"));
  for (std::string& row : std::span(rows).subspan(1)) {
    boost::split(cells, row, boost::is_any_of("\t"));
    if (cells.size() <= kPort) continue;
    const auto own = ports.find(cells.size() > kId ? std::atoi(cells[kId].c_str()) : 0);
    cells[kPort] = std::to_string((own == ports.end() ? ports.begin() : own)->second);
    row = boost::join(cells, "\t");
  }
  return boost::join(rows, "\n");
}

}  // namespace

UpdateServer::UpdateServer(const std::string& folder, const Ports& game_ports, uint16_t port)
    : acceptor_(context_, {asio::ip::address_v4::loopback(), port}),
      address_("http://127.0.0.1:" + std::to_string(acceptor_.local_endpoint().port())),
      route_(address_ + std::string(kDirectory)) {
  const std::string list = engine::ReadFile(folder + "/server_list.txt").value_or("");
  files_ = PublishTables(folder, WithPorts(list, game_ports));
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
