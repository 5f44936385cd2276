#include <gmock/gmock.h>
#include <unistd.h>

#include <boost/asio/ip/tcp.hpp>

#include "net/link.h"

using boost::asio::ip::tcp;

// The game's own servers run in its process; only other servers are dialled.
TEST(DialTcp, LeadsToAServerAndBack) {
  boost::asio::io_context context;
  tcp::acceptor door(context, {boost::asio::ip::address_v4::loopback(), 0});
  const auto link = DialTcp("127.0.0.1", door.local_endpoint().port());
  tcp::socket server = door.accept();
  const auto until = [](const auto& holds) {
    for (int i = 0; i < 5000 && !holds(); ++i) usleep(1000);
  };
  until([&] { return link->Connected(); });
  ASSERT_TRUE(link->Connected());

  const Bytes sent{1, 2, 3};
  Bytes came(3);
  EXPECT_TRUE(link->Send(sent));
  EXPECT_EQ(server.receive(boost::asio::buffer(came)), 3);
  EXPECT_EQ(came, sent);
  EXPECT_EQ(link->Receive(came), 0);
  server.send(boost::asio::buffer(sent));
  until([&] { return link->Receive(came) != 0; });
  server.close();
  until([&] { return !link->Receive(came); });
  EXPECT_EQ(link->Receive(came), std::nullopt);
}
