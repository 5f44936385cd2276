#include "server/net/gate.h"

#include <cmath>
#include <random>

namespace server {

namespace {

constexpr double kKeepAlive = 2;  // the client gives up after six seconds of silence

}  // namespace

Bytes RandomBytes(size_t count) {
  std::random_device random;
  Bytes bytes(count);
  for (uint8_t& byte : bytes) byte = static_cast<uint8_t>(random());
  return bytes;
}

void Gate::Step(double now) {
  now_ = now;
  while (auto link = listener_.Accept()) Greet(std::move(link));
  for (Client& client : clients_) {
    try {
      const auto deal = [&](const Frame& frame) { Deal(client, frame); };
      if (!client.frames.Read(*client.link, deal)) client.welcome = false;
    } catch (const BadMessage&) {
      client.welcome = false;
    }
    if (std::abs(now - client.last_sign) >= kKeepAlive) {  // the clock may have been set back
      Say(client, DataConvert::PackageData({}, client.id, MSG_KA));
    }
  }
  std::erase_if(clients_, [this](Client& client) {
    if (!client.welcome) Leave(client);
    return !client.welcome;
  });
}

void Gate::Greet(std::unique_ptr<TcpLink> link) {
  Client& client = clients_.emplace_back(Client{std::move(link), ++last_id_, RandomBytes(16)});
  CMN_MSG_EXCHANGEKEY_T key{.KATimeout2 = 30};
  DataConvert::SetArray(key.Len3, key.szKey4, client.key_material);
  Say(client,
      DataConvert::PackageData(DataConvert::StructToByte(key), client.id, MSG_EXCHANGE_KEY));
}

void Gate::Say(Client& client, Bytes frame) {
  if (silent) return;
  client.last_sign = now_;
  if (!client.link->Send(frame)) client.welcome = false;
}

void Gate::AddTo(std::vector<pollfd>& wakers) {
  listener_.AddTo(wakers);
  for (Client& client : clients_) wakers.push_back(client.link->Waker());
}

}  // namespace server
