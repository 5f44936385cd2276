#include <gtest/gtest.h>

#include "engine/platform/log.h"

TEST(Log, PassesNoControlCodesToTheTerminal) {
  std::string log;
  engine::SetLog([&log](std::string_view line) { log = line; });
  engine::Log("tables/\x1b]0;owned\a\r\n\x7f\u009b2J Größe");
  engine::SetLog({});
  EXPECT_EQ(log, "tables/?]0;owned??????2J Größe");
}
