#pragma once

#include <boost/asio/awaitable.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <map>
#include <mutex>
#include <string>
#include <thread>

namespace server {

// Serves the configuration tables over HTTP, to this machine only, from a thread of its own.
class UpdateServer {
 public:
  using Ports = std::map<int32_t, uint16_t>;  // by ServerID

  // The tables lie in `folder`, plain and with their index. The server list will say where the
  // game servers listen; one that has no port here gets the first. Throws std::runtime_error when a
  // table or the port is missing.
  UpdateServer(const std::string& folder, const Ports& game_ports, uint16_t port = 0);
  ~UpdateServer();

  const std::string& address() const { return address_; }  // "http://127.0.0.1:4711"

  // For tests: other bytes under a path below the update directory; none: there is no such file.
  void Serve(const std::string& path, const std::string& bytes);
  // For tests: what the router says instead of the update directory.
  void Route(const std::string& reply);
  // For tests: the paths asked for since the last call, the router's as "".
  std::vector<std::string> TakeRequests();

 private:
  boost::asio::awaitable<void> Accept();
  boost::asio::awaitable<void> Talk(boost::asio::ip::tcp::socket socket);
  std::string Answer(std::string_view target);  // empty: there is no such file

  boost::asio::io_context context_{1};
  boost::asio::ip::tcp::acceptor acceptor_;
  std::string address_;
  std::mutex mutex_;  // over what follows
  std::map<std::string, std::string> files_;
  std::string route_;
  std::vector<std::string> requests_;
  std::thread thread_;
};

}  // namespace server
