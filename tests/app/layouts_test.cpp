// Opens every layout on screens from the narrowest to the widest.
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>

#include "engine/draw/painter.h"
#include "engine/layout/layout.h"
#include "engine/layout/layout_check.h"
#include "engine/scene/world.h"
#include "support/whole_game.h"

namespace {

namespace fs = std::filesystem;

std::string Read(const fs::path& file) {
  std::ifstream in(file);
  return {std::istreambuf_iterator<char>(in), {}};
}

// All layouts that are opened on their own. A layout that is used by others is checked inside them.
std::vector<std::string> AllLayouts() {
  const fs::path folder = "resources/prefab";
  std::string all;
  std::vector<std::string> found;
  for (auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.path().extension() != ".xml") continue;
    const std::string name = entry.path().lexically_relative(folder).replace_extension();
    all += Read(entry.path());
    found.push_back(name);
  }
  std::erase_if(found, [&](const std::string& name) {
    return all.find("layout=\"" + name + "\"") != std::string::npos;
  });
  return found;
}

TEST(WindowPaths, LeadToLayouts) {
  const std::regex named(R"re(k\w*Path =\s+"([^"]+)")re");
  int paths = 0;
  for (const auto& entry : fs::recursive_directory_iterator("src")) {
    if (entry.path().extension() != ".h") continue;
    const std::string header = Read(entry.path());
    for (std::sregex_iterator at(header.begin(), header.end(), named), end; at != end; ++at) {
      EXPECT_TRUE(fs::exists("resources/prefab/" + at->str(1) + ".xml"))
          << entry.path() << at->str();
      ++paths;
    }
  }
  EXPECT_GT(paths, 100);
}

class Layouts : public testing::TestWithParam<std::string> {
 protected:
  static void SetUpTestSuite() {
    engine::OpenScreen({1280, 720, false});
    LoadWholeGame();
  }
  static void TearDownTestSuite() { engine::CloseScreen(); }
  ~Layouts() override { engine::ClearWorld(); }
};

TEST_P(Layouts, HaveAllTheirPartsAndRoomForTheirTexts) {
  for (const int width : {960, 1138, 1536}) {  // 480, 569 and 768 units
    engine::OpenScreen({width, 640, false});
    engine::Object& layout = engine::BuildLayout(GetParam(), engine::Canvas(), GetParam());
    EXPECT_THAT(engine::MissingParts(layout), testing::IsEmpty());
    EXPECT_THAT(engine::CrowdedTexts(layout), testing::IsEmpty()) << width / 2 << " units wide";
    EXPECT_THAT(engine::CutTexts(layout), testing::IsEmpty()) << width / 2 << " units wide";
    engine::ClearWorld();
  }
}

INSTANTIATE_TEST_SUITE_P(All, Layouts, testing::ValuesIn(AllLayouts()), [](auto& test) {
  std::string name = test.param;
  std::ranges::replace(name, '/', '_');
  return name;
});

}  // namespace
