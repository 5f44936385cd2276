#include "app/options.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <set>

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
      ADD_FAILURE() << arguments[0] << " is accepted";
    } catch (const std::runtime_error& error) {
      EXPECT_THAT(error.what(), HasSubstr(says));
      EXPECT_THAT(error.what(), testing::Not(HasSubstr("\n")));
    }
  }
}

TEST(CommandLine, GivesEachServerAFolderOfItsOwn) {
  EXPECT_EQ(FolderOfServer("http://play.example:80/"), FolderOfServer("play.example:80"));
  std::set<std::string> folders;
  for (const char* address : {"a.example", "https://a.example", "a.example/b", "a.example_b", ".."})
    folders.insert(std::filesystem::path("data") / FolderOfServer(address));
  EXPECT_EQ(folders.size(), 5);
  for (const std::string& folder : folders) {
    EXPECT_EQ(std::filesystem::path(folder).lexically_normal().parent_path(), "data") << folder;
    EXPECT_EQ(folder.find_first_of(":|\\"), std::string::npos)
        << "no memory stick allows the name " << folder;
  }
}
