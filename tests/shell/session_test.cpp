// How the network layer reaches the screen, and the screen the network.
#include "shell/scene/session.h"

#include "engine/scene/register.h"
#include "net/hooks.h"
#include "net/tcp_msger.h"
#include "shell/shell_test.h"

namespace {

class Listener : public Component {
 public:
  void GotNumber(uint32_t value) { number = value; }
  void GotBody(Body value) { length = value.size(); }
  uint32_t number = 0;
  size_t length = 0;
  BOOST_DESCRIBE_CLASS(Listener, (), (GotNumber, GotBody), (), ())
};

class SessionTest : public ShellTest {};

TEST_F(SessionTest, RepliesReachWindowsByName) {
  engine::Register<Listener>("Listener");
  auto& listener = engine::Canvas().Add("Some/Win").Add<Listener>();
  net_hooks.SendMessage("Some/Win", "GotNumber", 7u);
  const uint8_t body[] = {1, 2, 3};
  net_hooks.SendMessage("Some/Win", "GotBody", Body(body));
  net_hooks.SendMessage("Closed/Win", "GotBody", Body(body));
  EXPECT_EQ(listener.number, 7u);
  EXPECT_EQ(listener.length, 3u);
}

TEST_F(SessionTest, TheConnectionOutlivesTheLoginSceneButNotTheGame) {
  engine::Canvas().Add("TcpManager").Add<TcpManager>();
  engine::Find("TcpManager")->Keep();
  engine::build_layout = [](auto&, Object& parent) -> Object& {
    return parent.Add("SceneManager");
  };
  EXPECT_FALSE(net_hooks.ObjectExists("SceneManager"));
  engine::ReplaceScene("mainscene");
  hands::Frames();
  engine::build_layout = {};
  EXPECT_TRUE(net_hooks.ObjectExists("SceneManager"));
  EXPECT_TRUE(engine::on_message_step);
  engine::ClearWorld();
  EXPECT_FALSE(engine::on_message_step);
}

TEST_F(SessionTest, ARequestWithoutAConnectionIsReported) {
  TcpMsger::instance().SendLogicData({});
  EXPECT_EQ(hands::TextOf("pop_text"), "Net error,please check internet");
}

}  // namespace
