#pragma once

#include <functional>
#include <future>
#include <memory>
#include <optional>
#include <string>

#include "net/bytes.h"

// The byte stream of one connection. Nothing here blocks; destroying it closes the connection.
class Link {
 public:
  virtual ~Link() = default;

  // False while the connection is being made, and for good if it was refused.
  virtual bool Connected() = 0;
  // Stores what has arrived and returns the number of bytes, 0 if there are none yet; nullopt once
  // the other side is gone.
  virtual std::optional<size_t> Receive(std::span<uint8_t> to) = 0;
  // Accepts all bytes and passes them on as fast as the other side reads. False if the other side
  // is gone or stopped reading long ago.
  virtual bool Send(Body bytes) = 0;
};

// Starts to connect to an IP address; throws if that cannot even start.
using Dial = std::function<std::unique_ptr<Link>(const std::string& address, uint16_t port)>;

std::unique_ptr<Link> DialTcp(const std::string& address, uint16_t port);

// Whether the first address of a site's host is an IPv6 one; nullopt if it has none. The lookup
// runs on its own thread: even destroying the future does not wait for it.
std::future<std::optional<bool>> PrefersIpv6(std::string_view site);
