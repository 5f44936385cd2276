// What --open does with its names.
#include "app/guest.h"

#include <gmock/gmock.h>

#include "support/playing.h"

namespace {

TEST_F(Playing, AGuestTapsNamesAndTextsInTurn) {
  EnterGame();
  for (const char* name : {"BarrackObj1", "Troops", "item01"}) OpenInCity(name);
  EXPECT_TRUE(engine::Find("train_soldier_panel"));
}

TEST_F(Playing, AGuestIsToldWhatCannotBeOpened) {
  EnterGame();
  OpenInCity("CharInfo/CharInfoWin");
  const std::pair<const char*, const char*> cases[] = {
      {"CastleObj", "nothing to tap with that name"},  // a window lies over it
      {"No/SuchWin", "no window"},
      {"AccelerateWin/AccelerateWin", "does not open by itself"},
      {"Building/CastleInfoWin", "does not open by itself"}};
  for (const auto& [name, says] : cases) {
    EXPECT_THAT([&] { OpenInCity(name); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(says)));
  }
}

}  // namespace
