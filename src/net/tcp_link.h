#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>

#include "net/link.h"

class TcpLink : public Link {
 public:
  TcpLink(const std::string& address, uint16_t port);
  // One that a client has made. Its acceptor outlives it.
  explicit TcpLink(boost::asio::ip::tcp::socket socket);

  bool Connected() override;
  std::optional<size_t> Receive(std::span<uint8_t> to) override;
  bool Send(Body bytes) override;

  int Handle() { return socket_.native_handle(); }

 private:
  void SetUp();
  bool Flush();

  std::unique_ptr<boost::asio::io_context> context_;  // only needed to connect
  boost::asio::ip::tcp::socket socket_;
  bool connected_ = false;
  Bytes unsent_;
};
