#pragma once

#include <list>

#include "net/codec.h"
#include "net/frame_reader.h"
#include "net/scrambler.h"
#include "server/net/listener.h"

namespace server {

// A client at one of the two servers.
struct Client {
  std::unique_ptr<TcpLink> link;
  int32_t id = 0;  // never 0, which would mean none
  Bytes key_material;
  FrameReader frames{};
  double last_sign = 0;  // when the client was last sent anything
  bool welcome = true;   // false: the connection is to be closed
  // Set once the connection server has exchanged keys.
  std::optional<SessionKey> sendkey{};
  std::optional<SessionKey> recvkey{};
};

// What the front server and the connection server have in common: they greet each client with key
// material, read its frames and give it a sign of life every two seconds.
class Gate {
 public:
  virtual ~Gate() = default;

  std::unique_ptr<Link> Connect() { return listener_.Connect(); }
  void Step(double now);
  void AddTo(std::vector<pollfd>& wakers);

  // For tests: still takes everything, but says nothing more.
  bool silent = false;

 protected:
  // Throws BadMessage if the client is to be disconnected.
  virtual void Deal(Client& client, const Frame& frame) = 0;
  virtual void Leave(Client&) {}

  void Say(Client& client, Bytes frame);

 private:
  void Greet(std::unique_ptr<TcpLink> link);

  Listener listener_;
  std::list<Client> clients_;
  double now_ = 0;
  int32_t last_id_ = 0;
};

Bytes RandomBytes(size_t count);

}  // namespace server
