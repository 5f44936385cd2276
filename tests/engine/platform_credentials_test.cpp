#include <gmock/gmock.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>

#include "engine/platform/credentials.h"
#include "engine/platform/log.h"
#include "support/data_folder.h"
#include "support/mute_bus.h"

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

TEST_F(Credentials, AreEncryptedInAFileOfTheirOwn) {
  EXPECT_EQ(engine::LoadCredential(), "");
  engine::SaveCredential(secret);
  const std::string file = engine::ReadFile(folder.File("credential")).value();
  EXPECT_THAT(file, Not(HasSubstr(secret.substr(0, 8))));
  EXPECT_EQ(std::filesystem::status(folder.File("credential")).permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  EXPECT_EQ(engine::LoadCredential(), secret);

  engine::SaveCredential(secret);
  EXPECT_NE(engine::ReadFile(folder.File("credential")), file);  // no nonce is used twice
  engine::SaveCredential("");
  EXPECT_EQ(engine::LoadCredential(), "");
  EXPECT_EQ(log, "");
}

TEST_F(Credentials, AreIgnoredIfTheirFileWasChanged) {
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

TEST_F(Credentials, CannotBeReadFromACopyOfTheData) {
  engine::SaveCredential(secret);
  const std::string device = engine::DeviceId();
  const std::string state = std::getenv("XDG_STATE_HOME");
  setenv("XDG_STATE_HOME", folder.File("another home").c_str(), 1);
  EXPECT_EQ(engine::LoadCredential(), "");
  EXPECT_NE(engine::DeviceId(), device);
  setenv("XDG_STATE_HOME", state.c_str(), 1);
  EXPECT_EQ(engine::LoadCredential(), secret);
}

TEST_F(Credentials, OfAnEarlierVersionAreStillRead) {
  // Earlier versions derived the key from the machine and the user.
  std::string machine = "0123456789abcdef0123456789abcdef";
  engine::WriteFile(folder.File("machine"), machine);
  for (const char* file : {"/var/lib/dbus/machine-id", "/etc/machine-id"})
    if (const auto id = engine::ReadFile(file); id && id->size() >= 32) machine = id->substr(0, 32);
  const std::string of = "quendirt\ncredential\n" + std::to_string(getuid()) + "\n";
  const auto bytes = [](auto& text) { return reinterpret_cast<unsigned char*>(text.data()); };
  std::string key(32, ' '), saved(12 + 16 + secret.size(), 'n'), from = of, text = secret;
  HMAC(EVP_sha256(), machine.data(), 32, bytes(from), from.size(), bytes(key), nullptr);
  EVP_CIPHER_CTX* cipher = EVP_CIPHER_CTX_new();
  int size = 0;
  EVP_EncryptInit_ex(cipher, EVP_aes_256_gcm(), nullptr, bytes(key), bytes(saved));
  EVP_EncryptUpdate(cipher, bytes(saved) + 28, &size, bytes(text), static_cast<int>(text.size()));
  EVP_EncryptFinal_ex(cipher, bytes(saved) + 28 + size, &size);
  EVP_CIPHER_CTX_ctrl(cipher, EVP_CTRL_GCM_GET_TAG, 16, bytes(saved) + 12);
  EVP_CIPHER_CTX_free(cipher);
  engine::WriteFile(folder.File("credential"), saved);
  EXPECT_EQ(engine::LoadCredential(), secret);
  EXPECT_NE(engine::ReadFile(folder.File("credential")), saved) << "anyone can derive that key";
  EXPECT_EQ(engine::LoadCredential(), secret);
}

TEST_F(Credentials, AreDelayedOnlyBrieflyByABusThatNeverAnswers) {
  const MuteBus bus;
  const auto time = [](const auto& act) {
    const auto start = std::chrono::steady_clock::now();
    act();
    return std::chrono::steady_clock::now() - start;
  };
  std::stop_source closing;
  closing.request_stop();
  const auto load = [&] { engine::LoadCredential(engine::DataFolder(), closing.get_token()); };
  EXPECT_LT(time(load), std::chrono::seconds(1)) << "nobody waits for the answer any more";
  EXPECT_LT(time([&] { engine::SaveCredential(secret); }), std::chrono::seconds(10));
  EXPECT_EQ(engine::LoadCredential(), secret);
}

TEST_F(Credentials, DeviceIdStaysInItsFolderAndIsWrittenNowhere) {
  const std::string id = engine::DeviceId();
  EXPECT_EQ(id.size(), 32);
  EXPECT_EQ(engine::DeviceId(), id);
  for (const auto& file : std::filesystem::directory_iterator(engine::DataFolder()))
    EXPECT_THAT(engine::ReadFile(file.path()).value(), Not(HasSubstr(id)));
  const DataFolderForTest elsewhere;
  EXPECT_NE(engine::DeviceId(), id);
  EXPECT_EQ(log, "");
}
