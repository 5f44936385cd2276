#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/file.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <thread>

#include "support/data_folder.h"

// Replaces the system's flock(), so that a folder can seem to be on a network drive of the SMB
// kind, where another computer's lock on a file gives EACCES, and one on a folder isn't seen.
static bool on_smb = false;
extern "C" int flock(int file, int operation) noexcept {
  struct stat now;
  if (on_smb && fstat(file, &now) == 0 && S_ISDIR(now.st_mode)) return 0;
  const auto result = static_cast<int>(syscall(SYS_flock, file, operation));
  if (on_smb && result != 0 && errno == EWOULDBLOCK) errno = EACCES;
  return result;
}

TEST(DataFolderLock, KeepsOutAnotherComputerOnANetworkDrive) {
  const DataFolderForTest folder;
  on_smb = true;
  {
    const engine::DataFolderLock first;
    EXPECT_THROW(engine::DataFolderLock second, std::runtime_error);
  }
  on_smb = false;
}

TEST(DataFolderLock, LetsOneGameInAtATime) {
  const DataFolderForTest folder;
  {
    const engine::DataFolderLock first;
    EXPECT_THAT([] { engine::DataFolderLock second; },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("already running")));
  }
  EXPECT_NO_THROW(engine::DataFolderLock later);
}

TEST(DataFolder, IsClosedToOtherUsersHoweverOldItIs) {
  using std::filesystem::perms;
  const DataFolderForTest folder;
  for (const auto& [before, after] :
       {std::pair(perms(0755), perms::owner_all), std::pair(perms(0777), perms::owner_all),
        std::pair(perms(01777), perms(01777))}) {
    std::filesystem::permissions(engine::DataFolder(), before);
    engine::SetDataFolder(engine::DataFolder());
    EXPECT_EQ(std::filesystem::status(engine::DataFolder()).permissions(), after);
  }
}

TEST(DataFolder, KeepsThePermissionsOfAHome) {
  const DataFolderForTest folder;
  const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "";
  setenv("HOME", (engine::DataFolder() + "/").c_str(), 1);
  std::filesystem::permissions(engine::DataFolder(), std::filesystem::perms(0755));
  engine::SetDataFolder(engine::DataFolder());
  setenv("HOME", home.c_str(), 1);
  EXPECT_EQ(std::filesystem::status(engine::DataFolder()).permissions(),
            std::filesystem::perms(0755));
}

// Otherwise both would save the same cities in turn.
TEST(DataFolderLock, KeepsOutEarlierVersionsToo) {
  const DataFolderForTest folder;
  const int earlier = open(engine::DataFolder().c_str(), O_RDONLY);  // earlier versions lock this
  {
    const engine::DataFolderLock game;
    EXPECT_NE(flock(earlier, LOCK_EX | LOCK_NB), 0);
  }
  ASSERT_EQ(flock(earlier, LOCK_EX | LOCK_NB), 0);
  EXPECT_THROW(engine::DataFolderLock game, std::runtime_error);
  close(earlier);
}

// Whoever can open a file or a folder can lock it.
TEST(DataFolderLock, CannotBeTakenByAnotherUser) {
  const DataFolderForTest folder;
  const int locked = open(engine::DataFolder().c_str(), O_RDONLY | O_CLOEXEC);
  const pid_t stranger = fork();
  ASSERT_NE(stranger, -1);  // to kill -1 is to kill every process of this user
  if (stranger == 0) {
    if (getuid() == 0 && setuid(65534) == 0 && flock(locked, LOCK_EX) == 0) raise(SIGSTOP);
    _exit(0);
  }
  waitpid(stranger, nullptr, WUNTRACED);
  std::filesystem::create_symlink(folder.File("elsewhere"), folder.File("lock"));
  EXPECT_NO_THROW(engine::DataFolderLock game);
  EXPECT_FALSE(std::filesystem::exists(folder.File("elsewhere")));
  std::filesystem::remove(folder.File("lock"));
  EXPECT_NO_THROW(engine::DataFolderLock game);
  EXPECT_EQ(std::filesystem::status(folder.File("lock")).permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  kill(stranger, SIGKILL);
  waitpid(stranger, nullptr, 0);
  close(locked);
}

TEST(DataFolderLock, CannotBeTakenByAnotherUserInASharedFolder) {
  const DataFolderForTest folder;
  const int planted = open(folder.File("lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
  ASSERT_EQ(flock(planted, LOCK_EX), 0);
  if (geteuid() != 0 || fchown(planted, 65534, 65534) != 0)
    GTEST_SKIP() << "only root can act as two users";
  ASSERT_EQ(chown(engine::DataFolder().c_str(), 65534, 65534), 0);
  {
    const engine::DataFolderLock game;
    EXPECT_THROW(engine::DataFolderLock second, std::runtime_error);
  }
  close(planted);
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
  EXPECT_EQ(files(), 2);  // the table and the lock
  EXPECT_EQ(engine::ReadFile(folder.File("table.txt")), "old");
}
