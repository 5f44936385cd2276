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
    net_hooks.ShowWarnWindow = [](int32_t tip, bool formatted) {
      Log("tip " + std::to_string(tip) + (formatted ? " formatted" : ""));
    };
    net_hooks.ReplyArrived = [](uint32_t number) { Log("reply " + std::to_string(number)); };
    net_hooks.HideLoading = [] { Log("hide overlay"); };
    net_hooks.ObjectExists = [this](std::string_view object) {
      return in_game && object == "SceneManager";
    };
    net_hooks.SendMessage = [](std::string_view object, std::string_view method, auto argument) {
      const auto* number = std::get_if<uint32_t>(&argument);
      Log(std::string(object) + "." + std::string(method) +
          (number ? " " + std::to_string(*number) : ""));
    };
    net_hooks.KeepObject = [](std::string_view object) { Log("keep " + std::string(object)); };
    net_hooks.LoadScene = [](std::string_view scene) { Log("load " + std::string(scene)); };
    net_hooks.SetAccountName = [](const std::string& name) { Log("name " + name); };
    net_hooks.SetAccountPass = [](const std::string& pass) { Log("pass " + pass); };
    net_hooks.SetAccountBandMac = [](const std::string& device) { Log("device " + device); };
    net_hooks.SaveAccount = [] { Log("save account"); };
    net_hooks.SaveServerName = [] { Log("save server"); };
  }
  ~Dispatch() override { net_hooks = {}; }

  template <class Record>
  std::vector<std::string> Deal(const Record& record) {
    LogicDeal::DealCmdIn_Logic(DataConvert::StructToByte(record));
    return TakeEvents();
  }

  bool in_game = false;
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
  for (uint8_t unknown : {0, 7, 32, 255}) LogicDeal::DealCmdIn_Logic(Bytes{unknown, 1, 2});
  EXPECT_THAT(TakeEvents(), IsEmpty());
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

TEST_F(Dispatch, TellsWhatBecameOfALoginOrANewAccount) {
  using Login = TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T;
  using Character = TTY_LPGAMEPLAY_CLIENT_CREATECHAR_RST_T;
  using Account = TTY_LPGAMEPLAY_CLIENT_CREATEACCOUNT_RST_T;
  const std::map<int32_t, std::string> login = {
      {0, "tip 12"},   {2, "tip 6"},
      {3, "tip 7"},    {4, "tip 8"},
      {5, "tip 8"},    {6, "tip 12"},
      {8, "tip 12"},   {14, "tip 12"},
      {255, "tip 12"}, {12, "LoginManager.ShowCreateCharPanel"}};
  for (const auto& [result, event] : login) {
    EXPECT_THAT(Deal(Login{.nRst2 = result}), ElementsAre(event)) << result;
  }
  EXPECT_THAT(Deal(Login{.nRst2 = 18, .nRealGroupID9 = 2}),
              ElementsAre("LoginManager.EnterCorrectServer 2"));

  EXPECT_THAT(Deal(Character{.nRst2 = 0}), IsEmpty());
  const std::map<int32_t, std::string> character = {{-1, "tip 4"},
                                                    {1, "tip 5 formatted"},
                                                    {2, "tip 4"},
                                                    {5, "tip 5 formatted"},
                                                    {6, "tip 236 formatted"},
                                                    {7, "tip 236 formatted"},
                                                    {8, "tip 113 formatted"},
                                                    {9, "tip 4"}};
  for (const auto& [result, event] : character) {
    EXPECT_THAT(Deal(Character{.nRst2 = result}), ElementsAre(event)) << result;
  }

  EXPECT_THAT(
      Deal(Account{.nRst2 = 0, .szAccount4 = "ann"}),
      ElementsAre("hide overlay", "name ann", "save account", "LoginManager.ShowCreateCharPanel"));
  const std::map<int32_t, std::string> account = {
      {1, "tip 3"}, {5, "tip 239"}, {7, "tip 3"}, {10, "tip 443"}, {11, "tip 3"}};
  for (const auto& [result, event] : account) {
    EXPECT_THAT(Deal(Account{.nRst2 = result}), ElementsAre("hide overlay", event)) << result;
  }
}

TEST_F(Dispatch, EntersTheGameAtTheFirstLoginAndResumesItAtTheNext) {
  TTY_LPGAMEPLAY_CLIENT_LOGIN_RST_T success{
      .nRst2 = 1, .szDeviceID4 = "dev", .szAccount6 = "ann", .szPass8 = "secret"};
  EXPECT_THAT(Deal(success),
              ElementsAre("name ann", "hide overlay", "pass secret", "save account", "save server",
                          "device dev", "keep TcpManager", "load mainscene"));

  in_game = true;
  net_hooks.LoggedInAgain = [] { Log("resume"); };
  EXPECT_THAT(Deal(success), ElementsAre("name ann", "hide overlay", "resume"));
}

}  // namespace
