#pragma once

#include <poll.h>

#include <boost/asio/generic/stream_protocol.hpp>
#include <boost/asio/io_context.hpp>

#include "net/link.h"

class TcpLink : public Link {
 public:
  TcpLink(const std::string& address, uint16_t port);
  explicit TcpLink(int end);  // one end of a socket pair inside this process

  bool Connected() override;
  std::optional<size_t> Receive(std::span<uint8_t> to) override;
  bool Send(Body bytes) override;

  pollfd Waker();  // lets poll() wait for bytes to read, and for room to send what is unsent

 private:
  bool Flush();

  std::unique_ptr<boost::asio::io_context> context_ = std::make_unique<boost::asio::io_context>();
  boost::asio::generic::stream_protocol::socket socket_{*context_};
  bool connected_ = false;
  Bytes unsent_;
};
