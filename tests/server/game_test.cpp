#include "server/core/game.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <fstream>

#include "protocol/game_msg.h"

namespace server {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::Pair;

struct Mine {
  uint32_t level = 1;
  std::vector<std::string> workers{};
};
struct Mines {
  std::map<uint32_t, Mine> mines{};
  Text<8> owner = "ann";
  uint64_t ore = 0;
  bool open = true;
};
struct Dug {
  uint32_t mine = 0;
};

struct Dig {
  uint8_t nCmd1 = 6;
  uint32_t nGameCmd2 = GAMECMD_BUILD_BUILDING;
  uint32_t nMine3 = 0;
};
struct Number {
  uint32_t nValue1 = 0;
};

void StartDigging(Game& game, const Dig& request) {
  game.At(game.Now() + 60, Dug{request.nMine3});
  game.Push(GAMECMD_NEW_ITEM, Number{1});
  game.Reply(Number{request.nMine3}, std::vector<Number>{{2}, {3}});
}
void Finish(Game& game, const Dug& dug) {
  Mine& mine = game.Get<Mines>().mines.at(dug.mine);
  mine.level += 1;
  mine.workers.push_back("at " + std::to_string(game.Now()));
  if (mine.level < 4) game.At(game.Now() + 60, dug);
  game.Push(GAMECMD_BUILDING_TE, Number{mine.level});
}

class GameTest : public ::testing::Test {
 protected:
  GameTest() { std::filesystem::create_directories(folder); }
  ~GameTest() override { std::filesystem::remove_all(folder); }

  std::unique_ptr<Game> Start() {
    auto game = std::make_unique<Game>();
    game->Keep("mines", Mines{.mines = {{7, {}}}});
    game->On(StartDigging);
    game->OnTime("dug", Finish);
    game->SetSender([this](uint32_t number, Body body) { sent.emplace_back(number, body.size()); });
    game->Load(file);
    return game;
  }
  void Ask(Game& game, uint32_t mine) {
    game.Answer(GAMECMD_BUILD_BUILDING, DataConvert::StructToByte(Dig{.nMine3 = mine}));
  }

  std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("game_test" + std::to_string(getpid()));
  std::filesystem::path file = folder / "account";
  std::vector<std::pair<uint32_t, size_t>> sent;
};

TEST_F(GameTest, AnswersRequestsAndThenTellsTheRest) {
  const auto game = Start();
  Ask(*game, 7);
  EXPECT_THAT(sent, ElementsAre(Pair(GAMECMD_BUILD_BUILDING, 12), Pair(GAMECMD_NEW_ITEM, 4)));
  sent.clear();
  game->Answer(GAMECMD_GET_MAIL, {});
  game->Answer(GAMECMD_BUILD_BUILDING, Bytes(3));
  EXPECT_THAT(sent, ElementsAre(Pair(GAMECMD_GET_MAIL, 0), Pair(GAMECMD_BUILD_BUILDING, 1024)));
}

TEST_F(GameTest, MakesUpForTheTimeInWhichItWasOff) {
  {
    const auto game = Start();
    game->Step(1000);
    game->Get<Mines>().owner = "bob";
    game->Get<Mines>().ore = uint64_t{1} << 60;
    Ask(*game, 7);
    game->Save();
  }
  const auto game = Start();
  EXPECT_EQ(game->Get<Mines>().owner, Text<8>("bob"));
  EXPECT_EQ(game->Get<Mines>().ore, uint64_t{1} << 60);
  sent.clear();
  game->Step(1130);
  EXPECT_THAT(game->Get<Mines>().mines.at(7).workers, ElementsAre("at 1060", "at 1120"));
  EXPECT_EQ(game->Now(), 1130u);
  EXPECT_EQ(sent.size(), 2u);
  EXPECT_FALSE(game->Cancel(Dug{8}));
  EXPECT_TRUE(game->Cancel(Dug{7}));
  game->Step(2000);
  EXPECT_EQ(game->Get<Mines>().mines.at(7).level, 3u);
}

TEST_F(GameTest, ReadsWhatItCanAndKeepsTheRestAside) {
  std::ofstream(file) << R"({"mines": {"mines": [[3, {"level": 5}]], "gone": 1}, "other": [1]})";
  auto game = Start();
  EXPECT_EQ(game->Get<Mines>().mines.at(3).level, 5u);
  EXPECT_TRUE(game->Get<Mines>().open);
  game->Save();
  std::ifstream saved(file);
  EXPECT_THAT(std::string(std::istreambuf_iterator<char>(saved), {}),
              ::testing::HasSubstr(R"("other": [1])"));
}

}  // namespace
}  // namespace server
