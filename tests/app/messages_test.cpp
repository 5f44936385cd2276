// Each side handles every message that the other one sends.
#include <gmock/gmock.h>

#include <filesystem>
#include <regex>
#include <set>

#include "engine/platform/files.h"
#include "net/dispatch_routes.h"
#include "net/game_logic.h"
#include "player/cards/other_player_info_manager.h"
#include "protocol/account.h"
#include "protocol/caves.h"
#include "protocol/chat.h"
#include "protocol/equipment.h"
#include "protocol/expedition.h"
#include "protocol/login.h"
#include "protocol/mail.h"
#include "protocol/market.h"
#include "protocol/store.h"
#include "protocol/world.h"
#include "shell/windows/loading_manager.h"
#include "support/playing.h"
#include "support/whole_game.h"
#include "support/wire.h"
#include "world/tile_cache.h"

namespace {

using testing::ElementsAre;

TEST(Messages, OfTheServerAllHaveHandlersInTheWholeGame) {
  LoadWholeGame();
  for (const auto& [number, handler] : kHandlers) {
    EXPECT_TRUE(GameLogicMsg::Handles(number)) << number << " " << handler;
  }
}

std::vector<std::smatch> MatchesIn(const std::string& text, const std::regex& pattern) {
  return {std::sregex_iterator(text.begin(), text.end(), pattern), {}};
}

// The numbers of all requests that have a record, and of those in the ranked events' sets.
std::set<uint32_t> AllRequests() {
  std::string protocol;
  for (const auto& entry : std::filesystem::directory_iterator("src/protocol"))
    protocol += engine::ReadFile(entry.path()).value();
  std::map<std::string, uint32_t> numbers;
  for (const auto& match : MatchesIn(protocol, std::regex(R"(\b((CTS_)?GAMECMD_\w+) = (\d+))")))
    numbers[match[1]] = std::stoul(match[3]);

  const std::regex declared(R"(\n(struct|using|inline constexpr EventMessages) (CTS_\w+|k\w+))");
  std::set<uint32_t> requests;
  for (const auto& match : MatchesIn(protocol, declared)) {
    const size_t end = protocol.find(match[1] == "struct" ? "\n};" : ";", match.position());
    const std::string declaration = protocol.substr(match.position(), end - match.position());
    for (const auto& word : MatchesIn(declaration, std::regex(R"(\w+)"))) {
      if (const auto number = numbers.find(word[0]); number != numbers.end())
        requests.insert(number->second);
    }
  }
  return requests;
}

const std::map<uint32_t, uint32_t> kOtherReplies = {
    {GAMECMD_ADD_MAIL_BY_NAME, GAMECMD_ADD_MAIL},
    {CTS_GAMECMD_GET_PLAYERCARD_NAME, CTS_GAMECMD_GET_PLAYERCARD}};

using LocalServer = Playing;

// Each request is sent once, with zeros in all its fields.
TEST_F(LocalServer, AnswersEveryRequestOfTheClient) {
  const std::set<uint32_t> requests = AllRequests();
  ASSERT_THAT(requests, testing::IsSupersetOf({177, 184, 1006, 18001, 24003, 34306}))
      << "one of each way to declare a request";

  server::Game& game = server.game();
  std::map<uint32_t, size_t> heard;  // the size of each message, by its number
  game.SetSender([&](uint32_t number, Body body) { heard[number] = body.size(); });
  std::vector<uint32_t> acknowledged, no_reply;
  for (const uint32_t number : requests) {
    Bytes request = DataConvert::StructToByte(TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T{6, number});
    request.resize(256);
    heard.clear();
    game.Answer(number, request);
    const auto other = kOtherReplies.find(number);
    const auto reply = heard.find(other == kOtherReplies.end() ? number : other->second);
    if (reply == heard.end()) {
      no_reply.push_back(number);
    } else if (reply->second == 0) {
      acknowledged.push_back(number);
    }
  }
  game.SetSender({});
  const std::vector<uint32_t> unread = {
      GAMECMD_LOG_RECHARGE_TRY, GAMECMD_UPLOAD_FACEBOOK_ACCOUNT, GAMECMD_UPDATE_ANDROID_ID,
      GAMECMD_STORE_RECEIPT,
      // Requests that the game itself never sends.
      CTS_GAMECMD_GET_PLAYERCARD, CTS_GAMECMD_GET_PLAYERCARD_NAME, CTS_GAMECMD_GET_PAY_SERIAL,
      CTS_GAMECMD_GET_GOLD_DEAL, CTS_GAMECMD_GET_SELF_GOLD_DEAL, CTS_GAMECMD_GET_WORLD_RES_CARD,
      CTS_GAMECMD_OPERATE_MOVE_CITY, CTS_GAMECMD_OPERATE_ADD_GOLD_DEAL,
      CTS_GAMECMD_OPERATE_BUY_GOLD_IN_MARKET, CTS_GAMECMD_OPERATE_CANCEL_GOLD_DEAL,
      GAMECMD_UNEQUIP_EQUIPMENT, GAMECMD_RETURN_ARMY_GLOBAL_MINE, GAMECMD_DESTROY_BURIED_TREASURE,
      GAMECMD_MARKET_RESOURCE_GET_DEAL, GAMECMD_GUILD_MARKET_RESOURCE_GET_DEAL};
  EXPECT_THAT(acknowledged, testing::UnorderedElementsAreArray(unread))
      << "only requests whose reply nobody reads may get the empty reply of unknown ones";
  EXPECT_THAT(no_reply, ElementsAre(GAMECMD_CHAT_PRIVATE, GAMECMD_CHAT_GUILD,
                                    GAMECMD_GET_CHAT_WORLD, GAMECMD_GET_CHAT_GUILD))
      << "only these are answered with chat lines, if there are any";
}

// Asks for cards that only earlier servers gave out.
TEST_F(LocalServer, KeepsNobodyWaitingForCardsThatItDoesNotKnow) {
  const std::pair<std::function<void()>, Wire> questions[] = {
      {[] { OtherPlayerInfoManager::GetOtherPlayerCard(7); }, Wire(23).U64({7})},
      {[] { OtherPlayerInfoManager::GetOtherPlayerCard("Bob"); }, Wire(52).Name("Bob")},
      {[] { TiledStorgeCacheData::instance().ReqResCityInfo(1, 2, 7); }, Wire(76).U64({7})}};
  EnterGame();
  for (const auto& [ask, request] : questions) {
    sent.clear();
    ask();
    EXPECT_TRUE(LoadingManager::instance().shown());
    Settle();
    EXPECT_THAT(sent, ElementsAre(request.bytes));
  }
}

}  // namespace
