#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>

#include "net/link.h"

class TcpLink : public Link {
 public:
  TcpLink(const std::string& address, uint16_t port);
  // Takes the next connection that waits at the acceptor; throws when none does.
  explicit TcpLink(boost::asio::ip::tcp::acceptor& acceptor);

  bool Connected() override;
  std::optional<size_t> Receive(std::span<uint8_t> to) override;
  bool Send(Body bytes) override;

  int Handle() { return socket_.native_handle(); }

 private:
  void SetUp();
  bool Flush();

  boost::asio::io_context context_;
  boost::asio::ip::tcp::socket socket_;
  bool connected_ = false;
  Bytes unsent_;
};
