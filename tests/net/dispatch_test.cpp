#include <gmock/gmock.h>

#include "net/codec.h"
#include "net/game_logic.h"
#include "net/hooks.h"
#include "net/logic_deal.h"
#include "protocol/login.h"
#include "protocol/player.h"
#include "protocol/quests.h"
#include "protocol/workshop.h"

using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {
std::vector<std::string> events;
void Log(const std::string& event) { events.push_back(event); }
std::vector<std::string> TakeEvents() { return std::exchange(events, {}); }
}  // namespace

struct WorkshopManager {
  static WorkshopManager* instance() {
    static WorkshopManager manager;
    return &manager;
  }
  void ReqMakePropsRst(Body body) { Log("made " + std::to_string(body.size())); }
};
struct PlayerInfoManager {
  static void ReqKickClientDataRst(Body) { throw BadMessage("too short"); }
};

namespace {

class Dispatch : public ::testing::Test {
 protected:
  Dispatch() {
    TakeEvents();
    net_hooks = {};
    net_hooks.ReplyArrived = [](uint32_t number) { Log("reply " + std::to_string(number)); };
    net_hooks.SendMessage = [](std::string_view object, std::string_view method, auto) {
      Log(std::string(object) + "." + std::string(method));
    };
    net_hooks.TakeLoginAnswer = [](Body answer) { Log("answer " + std::to_string(answer[0])); };
  }
  ~Dispatch() override { net_hooks = {}; }

  template <class Record>
  std::vector<std::string> Deal(const Record& record) {
    LogicDeal::DealCmdIn_Logic(DataConvert::StructToByte(record));
    return TakeEvents();
  }
};

TEST_F(Dispatch, HandsARepliesBodyToItsHandlerAfterTickingItOff) {
  OnReply<&WorkshopManager::ReqMakePropsRst>(GAMECMD_MAKE_ITEM);
  EXPECT_THROW(OnReply<&WorkshopManager::ReqMakePropsRst>(GAMECMD_MAKE_ITEM), std::logic_error);
  EXPECT_THAT(Deal(TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T{.nGameCmd2 = GAMECMD_MAKE_ITEM}),
              ElementsAre("reply 5004", "made 0"));
  LogicDeal::DealCmdIn_Logic(Bytes{6, 0x8C, 0x13, 0, 0, 1, 2, 3});
  EXPECT_THAT(TakeEvents(), ElementsAre("reply 5004", "made 3"));

  EXPECT_THAT(Deal(TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T{.nGameCmd2 = GAMECMD_GET_FINISHED_QUEST_NUM}),
              ElementsAre("reply 7900"));
  OnReplyWhileOpen(GAMECMD_REGISTER_ACCOUNT, "Setting/ModifyPassWin", "ModifyPassRst");
  OnReplyWhileOpen(GAMECMD_REGISTER_ACCOUNT, "Setting/RegisterAccountWin",
                   "RegisterMailAccountRst");
  EXPECT_THAT(Deal(TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T{.nGameCmd2 = GAMECMD_REGISTER_ACCOUNT}),
              ElementsAre("reply 1002", "Setting/ModifyPassWin.ModifyPassRst",
                          "Setting/RegisterAccountWin.RegisterMailAccountRst"));
  EXPECT_THROW(LogicDeal::DealCmdIn_Logic(Bytes{6, 1, 0, 0}), BadMessage);
  EXPECT_THAT(TakeEvents(), IsEmpty());
}

TEST_F(Dispatch, LeavesTheAnswersToALoginToOthers) {
  LogicDeal::DealCmdIn_Logic(Bytes{});
  EXPECT_THAT(TakeEvents(), IsEmpty());
  EXPECT_THAT(Deal(TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T{}), ElementsAre("answer 3"));
}

TEST_F(Dispatch, NamesTheHandlerThatFailed) {
  OnReply<&PlayerInfoManager::ReqKickClientDataRst>(GAMECMD_GET_KICK_CLIENT_ALL);
  try {
    Deal(TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T{.nGameCmd2 = GAMECMD_GET_KICK_CLIENT_ALL});
    FAIL();
  } catch (const std::exception& error) {
    EXPECT_STREQ(error.what(), "PlayerInfoManager::ReqKickClientDataRst: too short");
  }
}

}  // namespace
