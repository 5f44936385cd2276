#include <gmock/gmock.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <atomic>

#include "engine/platform/log.h"
#include "engine/platform/settings.h"
#include "support/data_folder.h"

namespace settings = engine::settings;
using testing::HasSubstr;

// Replaces the system's read(), so that it can fail once as on a network drive that connects again.
static std::atomic<bool> connects = false;
extern "C" ssize_t read(int file, void* bytes, size_t size) {
  if (!connects.exchange(false)) return syscall(SYS_read, file, bytes, size);
  errno = EIO;
  return -1;
}

// The same for fdatasync(), so that the disk can be busy.
static std::atomic<bool> busy = false;
extern "C" int fdatasync(int file) {
  busy.wait(true);
  return static_cast<int>(syscall(SYS_fdatasync, file));
}

struct Settings : testing::Test {
  Settings() {
    engine::SetLog([this](std::string_view line) { log += std::string(line) + "\n"; });
  }
  ~Settings() override { engine::SetLog({}); }
  DataFolderForTest folder;
  std::string log;
};

TEST_F(Settings, SurviveARestart) {
  const std::string text = "tab\t line\n back\\slash \\n ü";
  settings::SetText("a\tkey", text);
  settings::SetInt("newbie:NEWBIEGUIDE", -7);
  settings::SetFloat("volume", 0.3f);
  settings::SetInt("gone", 1);
  settings::Remove("gone");
  settings::Reload();

  EXPECT_EQ(settings::Text("a\tkey"), text);
  EXPECT_EQ(settings::Int("newbie:NEWBIEGUIDE"), -7);
  EXPECT_EQ(settings::Float("volume"), 0.3f);
  EXPECT_FALSE(settings::Has("gone"));
  EXPECT_EQ(settings::Int("gone"), 0);
  EXPECT_EQ(settings::Text("never"), "");
  EXPECT_EQ(settings::Int("a\tkey"), 0);  // a text doesn't count as a number
}

TEST_F(Settings, DamagedFileIsSetAsideAndWhatItStillHoldsIsKept) {
  const std::string garbage("music\t0.5\n\x01\xff\0\0junk\t\nhalf a li", 30);
  engine::WriteFile(folder.File("settings"), garbage);

  EXPECT_EQ(settings::Float("music"), 0.5f);
  EXPECT_EQ(engine::ReadFile(folder.File("settings.damaged")), garbage);
  EXPECT_THAT(log, HasSubstr("settings.damaged"));
  settings::Reload();
  log.clear();
  EXPECT_EQ(settings::Float("music"), 0.5f);
  EXPECT_EQ(log, "");
}

TEST_F(Settings, SurviveADriveThatConnectsAgain) {
  settings::SetInt("level", 3);
  settings::Reload();
  connects = true;
  EXPECT_EQ(settings::Int("level"), 3);
  EXPECT_FALSE(connects);
}

TEST_F(Settings, DoNotHoldUpTheGameWhileTheDiskIsBusy) {
  busy = true;
  settings::SetInt("level", 3);
  settings::SetInt("level", 4);
  busy = false;
  busy.notify_all();
  settings::Reload();
  EXPECT_EQ(settings::Int("level"), 4);
}

TEST_F(Settings, AreNotHeldUpByAPipe) {
  ASSERT_EQ(mkfifo(folder.File("settings").c_str(), 0600), 0);
  EXPECT_EQ(settings::Text("name"), "");
  settings::SetInt("level", 3);
  settings::Reload();
  EXPECT_EQ(settings::Int("level"), 3);
}

TEST_F(Settings, GoOnWithoutAFileWhenItCannotBeWritten) {
  std::filesystem::create_directory(folder.File("settings"));
  std::filesystem::create_directory(folder.File("settings/x"));
  std::filesystem::create_directories(folder.File("settings.damaged/x"));
  settings::SetInt("level", 3);
  EXPECT_EQ(settings::Int("level"), 3);
  settings::Finish();
  EXPECT_THAT(log, HasSubstr("Cannot write"));
}

TEST(Files, FailedWriteLeavesTheOldFileWhole) {
  DataFolderForTest folder;
  engine::WriteFile(folder.File("account"), "old");
  EXPECT_EQ(std::filesystem::status(folder.File("account")).permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  EXPECT_THROW(engine::WriteFile(folder.File("missing/account"), "new"), std::runtime_error);
  EXPECT_EQ(engine::ReadFile(folder.File("account")), "old");
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(engine::DataFolder()), {}), 1);
}
