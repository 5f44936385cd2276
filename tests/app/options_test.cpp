#include "app/options.h"

#include <gmock/gmock.h>

using testing::HasSubstr;

TEST(CommandLine, TakesItsOptionsInAnyOrder) {
  const Options options =
      ReadOptions({"--size", "800x480", "--open", "CastleObj", "close", "--shot", "a.png"});
  EXPECT_EQ(options.width, 800);
  EXPECT_EQ(options.height, 480);
  EXPECT_EQ(options.shot, "a.png");
  EXPECT_THAT(options.open, testing::ElementsAre("CastleObj", "close"));
  EXPECT_FALSE(options.help);
  EXPECT_EQ(ReadOptions({}).width, 1280);
}

TEST(CommandLine, SaysWhatIsWrongWithIt) {
  const struct {
    std::vector<std::string> arguments;
    const char* says;
  } cases[] = {
      {{"--fullscren"}, "\"--fullscren\""}, {{"picture.png"}, "\"picture.png\""},
      {{"--shot"}, "--shot needs"},         {{"--open", ""}, "--open needs"},
      {{"--size", "800"}, "\"800\""},       {{"--size", "800x"}, "\"800x\""},
      {{"--size", "800x600x"}, "1280x720"}, {{"--size", "-800x600"}, "100"},
      {{"--size", "99x600"}, "100"},        {{"--size", "99999999999x600"}, "8192"},
  };
  for (const auto& [arguments, says] : cases) {
    try {
      ReadOptions(arguments);
      ADD_FAILURE() << arguments[0] << " is taken";
    } catch (const std::runtime_error& error) {
      EXPECT_THAT(error.what(), HasSubstr(says));
      EXPECT_THAT(error.what(), testing::Not(HasSubstr("\n")));
    }
  }
}
