#include <gmock/gmock.h>
#include <sys/resource.h>

#include <csignal>
#include <thread>

#include "support/data_folder.h"

TEST(DataFolderLock, LetsOneGameInAtATime) {
  const DataFolderForTest folder;
  {
    const engine::DataFolderLock first;
    EXPECT_THAT([] { engine::DataFolderLock second; },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("open already")));
  }
  EXPECT_NO_THROW(engine::DataFolderLock later);
}

TEST(DataFolderLock, WaitsForAGameThatIsEnding) {
  const DataFolderForTest folder;
  auto ending = std::make_unique<engine::DataFolderLock>();
  const std::jthread ends([&ending] {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    ending.reset();
  });
  EXPECT_NO_THROW(engine::DataFolderLock next);
}

TEST(DataFolderLock, ClearsAwayWhatAKillLeftHalfWritten) {
  const DataFolderForTest folder;
  const auto files = [] {
    return std::distance(std::filesystem::directory_iterator(engine::DataFolder()), {});
  };
  engine::WriteFile(folder.File("table.txt"), "old");
  const auto die_in_the_middle = [&] {
    const rlimit none{0, 0}, two_bytes{2, 2};
    setrlimit(RLIMIT_CORE, &none);
    setrlimit(RLIMIT_FSIZE, &two_bytes);
    std::signal(SIGXFSZ, SIG_DFL);
    engine::WriteFile(folder.File("table.txt"), "newer");
  };
  EXPECT_EXIT(die_in_the_middle(), testing::KilledBySignal(SIGXFSZ), "");
  ASSERT_EQ(files(), 2);
  const engine::DataFolderLock lock;
  EXPECT_EQ(files(), 1);
  EXPECT_EQ(engine::ReadFile(folder.File("table.txt")), "old");
}
