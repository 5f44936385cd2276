#pragma once

#include <functional>
#include <future>
#include <memory>
#include <optional>
#include <string>

#include "net/bytes.h"

// One connection's stream of bytes. Nothing here waits; destroying it closes the connection.
class Link {
 public:
  virtual ~Link() = default;

  // False while the connection is being made, and for good when it was refused.
  virtual bool Connected() = 0;
  // How many bytes have arrived and were stored, 0 when none are there yet; nothing when the other
  // side is gone.
  virtual std::optional<size_t> Receive(std::span<uint8_t> to) = 0;
  // Takes all of it and passes it on as fast as the other side reads. False when that is gone or
  // has long stopped reading.
  virtual bool Send(Body bytes) = 0;
};

// Begins to connect to an IP address; throws when that cannot even begin.
using Dial = std::function<std::unique_ptr<Link>(const std::string& address, uint16_t port)>;

std::unique_ptr<Link> DialTcp(const std::string& address, uint16_t port);

// Whether the first address of a site's host is an IPv6 one; nothing when it has none. Nobody has
// to wait for the answer, not even who throws it away.
std::future<std::optional<bool>> PrefersIpv6(std::string_view site);
