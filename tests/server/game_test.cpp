#include "server/core/game.h"

#include <gmock/gmock.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <atomic>
#include <fstream>
#include <mutex>

#include "protocol/city.h"
#include "protocol/items.h"
#include "protocol/mail.h"
#include "server/core/world_file.h"
#include "support/data_folder.h"

// Replaces the system's fdatasync(), so that a test sees which files have been flushed to the disk.
static std::set<ino_t> on_disk;
static std::timed_mutex disk;
extern "C" int fdatasync(int file) {
  const std::unique_lock turn(disk, std::chrono::seconds(5));
  struct stat now;
  if (fstat(file, &now) == 0) on_disk.insert(now.st_ino);
  return 0;
}

// Replaces read(), so that it can once return -1 or 0 instead.
static std::atomic<ssize_t> next_read = 1;
extern "C" ssize_t read(int file, void* bytes, size_t size) {
  const ssize_t result = next_read.exchange(1);
  if (result == 1) return syscall(SYS_read, file, bytes, size);
  errno = EIO;
  return result;
}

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
  Bytes map{};
  std::set<uint32_t> flooded{};
  std::optional<std::array<std::string, 2>> lease{};
};
struct Dug {
  uint32_t mine = 0;
};
struct Day {};
struct Hour {};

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
  std::unique_ptr<Game> Start() {
    auto game = std::make_unique<Game>();
    game->Keep("mines", Mines{.mines = {{7, {}}}});
    game->On(StartDigging);
    game->OnTime("dug", Finish);
    game->SetSender([this](uint32_t number, Body body) { sent.emplace_back(number, body.size()); });
    loaded = game->Load(file);
    return game;
  }
  void Ask(Game& game, uint32_t mine) {
    game.Answer(GAMECMD_BUILD_BUILDING, DataConvert::StructToByte(Dig{.nMine3 = mine}));
  }

  DataFolderForTest folder;
  std::filesystem::path file = folder.File("account");
  std::vector<std::pair<uint32_t, size_t>> sent;
  Game::Loaded loaded{};
};

TEST_F(GameTest, AnswersRequestsAndThenSendsTheRest) {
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
    game->Get<Mines>().map = {0, 255};
    game->Get<Mines>().flooded = {3, 4};
    game->Get<Mines>().lease = {"cut \xc3", "\"\n"};
    Ask(*game, 7);
  }
  const auto game = Start();
  EXPECT_EQ(game->Get<Mines>().owner, Text<8>("bob"));
  EXPECT_EQ(game->Get<Mines>().ore, uint64_t{1} << 60);
  EXPECT_THAT(game->Get<Mines>().map, ElementsAre(0, 255));
  EXPECT_THAT(game->Get<Mines>().flooded, ElementsAre(3, 4));
  EXPECT_THAT(game->Get<Mines>().lease.value(), ElementsAre("cut \xc3", "\"\n"));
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

TEST_F(GameTest, ReadsTheSaveOfAnotherVersion) {
  std::ofstream(file) << R"({"mines": {"mines": [[3, {"level": 5}]], "gone": 1}, "other": [1],
                            "events": [[60, "dug", {"gone": 1}]]})";
  auto game = Start();
  EXPECT_TRUE(game->Cancel(Dug{}));
  EXPECT_EQ(game->Get<Mines>().mines.at(3).level, 5u);
  EXPECT_TRUE(game->Get<Mines>().open);
  game->Save();
  std::ifstream saved(file);
  EXPECT_THAT(std::string(std::istreambuf_iterator<char>(saved), {}),
              ::testing::HasSubstr(R"("other": [1])"));
}

TEST_F(GameTest, SavesBeforeItAnswers) {
  const auto game = Start();
  bool saved = false;
  game->SetSender([&](uint32_t, Body) { saved = Start()->Cancel(Dug{7}); });
  Ask(*game, 7);
  EXPECT_TRUE(saved);
}

TEST_F(GameTest, GoesOnFromTheLastGoodSave) {
  for (const std::string broken :
       {R"({"mines": {"ore": "much"}})", R"({"events": 3})", "{\"mines\": ", ""}) {
    auto game = Start();
    game->Get<Mines>().ore = 5;
    game->Step(1000);
    game.reset();
    std::ofstream(file) << broken;
    game = Start();
    EXPECT_EQ(loaded, Game::Loaded::kLastGood) << broken;
    EXPECT_EQ(game->Get<Mines>().ore, 5u) << broken;
    std::ifstream aside(file.string() + ".broken");
    EXPECT_EQ(std::string(std::istreambuf_iterator<char>(aside), {}), broken);
    std::filesystem::remove(file.string() + ".broken");
  }
  std::ofstream(file) << R"({"mines": {"ore": 6}, "events": 3})";
  std::ofstream(file.string() + ".good") << "}";
  EXPECT_EQ(Start()->Get<Mines>().ore, 0u) << "nothing is taken from half a save";
  EXPECT_EQ(loaded, Game::Loaded::kLost);
}

TEST_F(GameTest, SavesADeletedWorldAgain) {
  const engine::DataFolderLock lock;
  Start()->Save();
  const auto game = Start();
  std::filesystem::remove_all(file.parent_path());
  std::filesystem::create_directory(file.parent_path());  // as the next login does
  game->Get<Mines>().ore = 5;
  game->Save();
  EXPECT_TRUE(exists(file));
}

// It would seem to be what is left of a damaged world.
TEST_F(GameTest, WritesNoSpareWhereTheWorldIsGone) {
  const engine::DataFolderLock lock;
  Start()->Save();
  auto game = Start();
  std::filesystem::remove_all(file.parent_path());
  std::filesystem::create_directory(file.parent_path());
  game->Step(1000);
  game.reset();
  EXPECT_TRUE(std::filesystem::is_empty(file.parent_path()));
}

// A computer that was played without a network brings what it saved last.
TEST_F(GameTest, LeavesWhatTheSessionItWentOnFromSavedLaterAlone) {
  auto game = Start();
  game->Save();
  const std::string earlier = engine::ReadFile(file).value();
  game->Get<Mines>().ore = 5;
  game->Save();
  game.reset();
  const std::string later = engine::ReadFile(file).value();
  engine::WriteFile(file, earlier);
  game = Start();
  engine::WriteFile(file, later);
  game->Get<Mines>().owner = "bob";
  game->Save();
  game.reset();
  EXPECT_EQ(engine::ReadFile(file), later);
  EXPECT_EQ(engine::ReadFile(file.string() + ".good"), later);
}

// The first request to a network drive that connects again fails, or brings too little.
TEST_F(GameTest, TakesNoDriveThatConnectsAgainForABrokenOne) {
  Start()->Save();
  for (const ssize_t first : {-1, 0}) {
    next_read = first;
    const auto game = Start();
    EXPECT_EQ(loaded, Game::Loaded::kWhole);
    game->Listen<NotSaved>(+[](Game&, const NotSaved&) { ADD_FAILURE(); });
    game->Get<Mines>().ore += 5;
    next_read = first;
    game->Step(1000);
    EXPECT_EQ(next_read, 1);
  }
}

// As on a network drive that is away for a moment.
TEST_F(GameTest, BeginsNothingNewWhileTheDiskFails) {
  const std::filesystem::path spare = file.string() + ".good", fails = "/proc/self/mem";
  auto game = Start();
  game->Get<Mines>().ore = 5;
  game->Save();
  game.reset();
  std::filesystem::remove(file);
  std::filesystem::create_symlink(fails, file);
  EXPECT_EQ(Start()->Get<Mines>().ore, 5u);
  EXPECT_EQ(loaded, Game::Loaded::kLastGood);
  for (const auto& each : {file, spare}) {
    std::filesystem::remove(each);
    std::filesystem::create_symlink(fails, each);
  }
  EXPECT_THROW(Start(), std::runtime_error);
  EXPECT_TRUE(is_symlink(file) && is_symlink(spare)) << "they may be intact";
}

TEST_F(GameTest, KeepsASpareCopyThatOutlivesAPowerCutAndWaitsForNoBusyDisk) {
  auto game = Start();
  {
    const std::lock_guard busy(disk);
    on_disk.clear();
    for (const uint32_t now : {1000, 1001, 1002}) {
      game->Get<Mines>().ore = now;
      game->Step(now);
    }
    EXPECT_THAT(on_disk, IsEmpty());
  }
  game->Save();
  game.reset();
  struct stat spare;
  ASSERT_EQ(stat((file.string() + ".good").c_str(), &spare), 0);
  EXPECT_TRUE(on_disk.contains(spare.st_ino));
  std::filesystem::remove(file);
  EXPECT_EQ(Start()->Get<Mines>().ore, 1002u);
}

TEST_F(GameTest, BeginsOnceAndSilently) {
  for (int start = 0; start < 2; ++start) {
    const auto game = Start();
    game->Once("first ore", [](Game& begun) {
      begun.Get<Mines>().ore += 10;
      begun.Push(GAMECMD_NEW_ITEM, Number{1});
    });
    game->Enter();
    game->Enter();
    game->Step(1000);
    EXPECT_EQ(game->Get<Mines>().ore, 10u);
  }
  EXPECT_THAT(sent, IsEmpty());
}

// An earlier version doesn't know recurring events, and drops them when they are due.
TEST_F(GameTest, DailyAndHourlyEventsGoOnAfterAnEarlierVersionHasRun) {
  constexpr uint32_t kDay = 24 * 3600;
  uint32_t days = 0;
  for (const bool earlier : {false, true, false}) {
    const auto game = Start();
    if (!earlier) {
      game->Daily(
          "day", +[](Game& bright, const Day&) { ++bright.Get<Mines>().ore; });
      game->Every(
          3600, "hour", +[](Game& bright, const Hour&) { bright.Get<Mines>().ore += 100; });
    }
    game->Step(days * kDay + 1000);
    game->Enter();
    game->Enter();
    game->Step((days += 2) * kDay + 1000);
    EXPECT_EQ(game->Get<Mines>().ore, days < 6 ? 4802u : 9604u);
  }
}

TEST_F(GameTest, AnswersAFailureUnderTheNumberThatIsAwaited) {
  const auto game = Start();
  game->On<Dig>([](Game&, const Dig&) { throw std::runtime_error("caved in"); }, 4009);
  game->SetReplyNumber(4009, 4001);
  std::vector<std::pair<uint32_t, bool>> failed;
  game->SetSender([&](uint32_t number, Body body) {
    failed.emplace_back(number, DataConvert::ByteToStruct<int32_t>(body) < 0);
  });
  game->Answer(4009, DataConvert::StructToByte(Dig{}));
  EXPECT_THAT(failed, ElementsAre(Pair(4001, true)));
}

TEST_F(GameTest, UndoesAllOfARequestThatFails) {
  const auto game = Start();
  Mines& mines = game->Get<Mines>();
  mines.ore = 500;
  game->At(60, Dug{3});
  game->On<Dig>(
      [](Game& failing, const Dig& request) {
        failing.Get<Mines>().ore -= 100;
        failing.Cancel(Dug{3});
        failing.Afterwards([](Game& later) { later.Get<Mines>().ore = 0; });
        StartDigging(failing, request);
        throw std::runtime_error("caved in");
      },
      4009);
  game->Answer(4009, DataConvert::StructToByte(Dig{.nMine3 = 7}));
  EXPECT_EQ(mines.ore, 500u);
  EXPECT_TRUE(game->Cancel(Dug{3}));
  EXPECT_FALSE(game->Cancel(Dug{7}));
  EXPECT_THAT(sent, ElementsAre(Pair(4009, 1024)));
}

TEST_F(GameTest, RefusesToRegisterAnythingTwice) {
  const auto game = Start();
  EXPECT_THROW(game->On(StartDigging), std::logic_error);
  EXPECT_THROW(game->Keep<Mine>("mines"), std::logic_error);
  EXPECT_THROW(game->Keep<Mines>("pits"), std::logic_error);
  EXPECT_THROW(game->OnTime("dug", Finish), std::logic_error);
}

}  // namespace
}  // namespace server
