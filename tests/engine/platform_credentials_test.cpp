#include <gmock/gmock.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>

#include "engine/platform/credentials.h"
#include "engine/platform/log.h"
#include "support/data_folder.h"

using testing::HasSubstr;
using testing::Not;

struct Credentials : testing::Test {
  Credentials() {
    unsetenv("DBUS_SESSION_BUS_ADDRESS");
    unsetenv("XDG_RUNTIME_DIR");
    engine::SetLog([this](std::string_view line) { log += line; });
  }
  ~Credentials() override { engine::SetLog({}); }
  DataFolderForTest folder;
  std::string log;
  const std::string secret = "5f4dcc3b5aa765d61d8327deb882cf99";
};

TEST_F(Credentials, LieEncryptedInAFileOfTheirOwn) {
  EXPECT_EQ(engine::LoadCredential(), "");
  engine::SaveCredential(secret);
  const std::string file = engine::ReadFile(folder.File("credential")).value();
  EXPECT_THAT(file, Not(HasSubstr(secret.substr(0, 8))));
  EXPECT_EQ(std::filesystem::status(folder.File("credential")).permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  EXPECT_EQ(engine::LoadCredential(), secret);

  engine::SaveCredential(secret);
  EXPECT_NE(engine::ReadFile(folder.File("credential")), file);  // no nonce serves twice
  engine::SaveCredential("");
  EXPECT_EQ(engine::LoadCredential(), "");
  EXPECT_EQ(log, "");
}

TEST_F(Credentials, ChangedFileReadsAsNone) {
  engine::SaveCredential(secret);
  const std::string file = engine::ReadFile(folder.File("credential")).value();
  for (const size_t place : {size_t{0}, size_t{12}, file.size() - 1}) {
    std::string changed = file;
    changed[place] ^= 1;
    engine::WriteFile(folder.File("credential"), changed);
    EXPECT_EQ(engine::LoadCredential(), "") << place;
  }
  engine::WriteFile(folder.File("credential"), "short");
  EXPECT_EQ(engine::LoadCredential(), "");
  EXPECT_THAT(log, HasSubstr("cannot be read"));
  EXPECT_THAT(log, Not(HasSubstr(secret)));
  engine::SaveCredential(secret);
  EXPECT_EQ(engine::LoadCredential(), secret);
}

TEST_F(Credentials, BusThatNeverAnswersDelaysThemAMomentOnly) {
  const int bus = socket(AF_UNIX, SOCK_STREAM, 0);
  sockaddr_un at{};
  at.sun_family = AF_UNIX;
  folder.File("bus").copy(at.sun_path, sizeof at.sun_path - 1);
  ASSERT_EQ(bind(bus, reinterpret_cast<sockaddr*>(&at), sizeof at), 0);
  listen(bus, 4);
  setenv("DBUS_SESSION_BUS_ADDRESS", ("unix:path=" + folder.File("bus")).c_str(), 1);

  const auto start = std::chrono::steady_clock::now();
  engine::SaveCredential(secret);
  EXPECT_EQ(engine::LoadCredential(), secret);
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
  unsetenv("DBUS_SESSION_BUS_ADDRESS");
  close(bus);
}

TEST_F(Credentials, DeviceIdStaysInItsFolderAndIsThePlayersAlone) {
  const std::string id = engine::DeviceId();
  EXPECT_EQ(id.size(), 32);
  EXPECT_EQ(engine::DeviceId(), id);
  EXPECT_EQ(std::filesystem::status(folder.File("device")).permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  const DataFolderForTest elsewhere;
  EXPECT_NE(engine::DeviceId(), id);
  EXPECT_EQ(log, "");
}
