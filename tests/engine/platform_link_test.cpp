#include <gmock/gmock.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <thread>

#include "engine/platform/log.h"
#include "engine/platform/platform.h"
#include "support/data_folder.h"

TEST(Links, OpenOnlyWebAddressesAndPassThemAsOneWord) {
  DataFolderForTest folder;
  std::string log;
  engine::SetLog([&log](std::string_view line) { log += line; });
  const std::string path = std::getenv("PATH"), opened = folder.File("opened");
  const int connection = dup2(0, 77);  // inherited, it would stay open after the game closed it
  setenv("CALLED", opened.c_str(), 1);
  setenv("PATH", "tests/support/programs", 1);  // never the developer's own browser

  for (const char* address : {"file:///etc/passwd", "/bin/sh", "--help", "javascript:1", "",
                              "http://a b", "mailto:a@b", "https://a\n"})
    EXPECT_FALSE(engine::OpenLink(address)) << address;
  const std::string link = "https://example.org/?a=$(id)&b=`id`;'\"*";
  EXPECT_TRUE(engine::OpenLink(link));
  for (int i = 0; i < 2000 && !engine::ReadFile(opened); i++)
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  EXPECT_EQ(engine::ReadFile(opened), link + "|");
  close(connection);

  setenv("PATH", "/nowhere", 1);
  log.clear();
  EXPECT_FALSE(engine::OpenLink(link));
  EXPECT_THAT(log, testing::HasSubstr("xdg-open"));
  setenv("PATH", path.c_str(), 1);
  engine::SetLog({});
}
