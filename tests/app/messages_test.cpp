// Nothing that one side says falls on deaf ears on the other.
#include <gmock/gmock.h>

#include <filesystem>
#include <regex>
#include <set>

#include "engine/platform/files.h"
#include "net/dispatch_routes.h"
#include "net/game_logic.h"
#include "protocol/game_msg.h"
#include "protocol/login.h"
#include "support/playing.h"
#include "support/whole_game.h"

namespace {

using testing::ElementsAre;

TEST(Messages, OfTheServerFindTheirHandlersInTheWholeGame) {
  LoadWholeGame();
  for (const auto& [number, handler] : kHandlers) {
    EXPECT_TRUE(GameLogicMsg::Handles(number)) << number << " " << handler;
  }
}

std::vector<std::smatch> MatchesIn(const std::string& text, const std::regex& pattern) {
  return {std::sregex_iterator(text.begin(), text.end(), pattern), {}};
}

// The numbers of all requests that the client's code names: records, and the sets of the ranked
// events. Those of the older generation, whose windows nothing opens, are not among them.
std::set<uint32_t> RequestsOfTheClient() {
  std::string protocol, client;
  for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
    if (!entry.is_regular_file()) continue;
    (entry.path().parent_path() == "src/protocol" ? protocol : client) +=
        engine::ReadFile(entry.path()).value();
  }
  std::map<std::string, uint32_t> numbers;
  const std::string names = engine::ReadFile("src/protocol/game_msg.h").value();
  for (const auto& match : MatchesIn(names, std::regex(R"((GAMECMD_\w+) = (\d+))"))) {
    numbers[match[1]] = std::stoul(match[2]);
  }

  const std::regex declared(R"(\n(struct|using|inline constexpr EventMessages) (CTS_\w+|k\w+))"),
      number(R"(\bGAMECMD_\w+)");
  std::set<uint32_t> requests;
  for (const auto& match : MatchesIn(protocol, declared)) {
    if (client.find(match[2]) == std::string::npos) continue;
    const size_t end = protocol.find(match[1] == "struct" ? "\n};" : ";", match.position());
    const std::string declaration = protocol.substr(match.position(), end - match.position());
    for (const auto& name : MatchesIn(declaration, number)) requests.insert(numbers.at(name[0]));
  }
  return requests;
}

using LocalServer = Playing;

// Each is sent once, with zeros in all its fields.
TEST_F(LocalServer, AnswersEveryRequestOfTheClient) {
  const std::set<uint32_t> requests = RequestsOfTheClient();
  ASSERT_THAT(requests, testing::IsSupersetOf({1006, 18001, 24003, 34306}))
      << "one of each way to declare a request";

  server::Game& game = server.game();
  std::map<uint32_t, size_t> heard;  // the size of each
  game.SetSender([&](uint32_t number, Body body) { heard[number] = body.size(); });
  std::vector<uint32_t> acknowledged, no_reply;
  for (const uint32_t number : requests) {
    Bytes request = DataConvert::StructToByte(TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T{6, number});
    request.resize(256);
    heard.clear();
    game.Answer(number, request);
    const auto reply = heard.find(number == GAMECMD_ADD_MAIL_BY_NAME ? GAMECMD_ADD_MAIL : number);
    if (reply == heard.end()) {
      no_reply.push_back(number);
    } else if (reply->second == 0) {
      acknowledged.push_back(number);
    }
  }
  game.SetSender({});
  EXPECT_THAT(acknowledged, ElementsAre(GAMECMD_LOG_RECHARGE_TRY, GAMECMD_UPLOAD_FACEBOOK_ACCOUNT,
                                        GAMECMD_UPDATE_ANDROID_ID, GAMECMD_STORE_RECEIPT))
      << "only those whose reply nobody reads may get the empty one of an unknown request";
  EXPECT_THAT(no_reply, ElementsAre(GAMECMD_CHAT_PRIVATE, GAMECMD_CHAT_GUILD,
                                    GAMECMD_GET_CHAT_WORLD, GAMECMD_GET_CHAT_GUILD))
      << "only these are answered by the lines of the chat, if there are any";
}

}  // namespace
