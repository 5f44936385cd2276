#include <gmock/gmock.h>

#include <chrono>
#include <cstdlib>
#include <thread>

#include "engine/platform/clock.h"
#include "engine/platform/notifications.h"
#include "support/data_folder.h"

TEST(Notifications, AreLeftToSystemdWhenTheProgramEnds) {
  DataFolderForTest folder;
  const std::string path = std::getenv("PATH"), told = folder.File("told");
  setenv("CALLED", told.c_str(), 1);
  setenv("PATH", "tests/support/programs", 1);  // never the developer's own systemd

  engine::notifications::Cancel(engine::notifications::Schedule(60, {"Quendirt", "Called off"}));
  const int64_t due = engine::UnixNow() + 600;
  const int32_t id =
      engine::notifications::Schedule(600, {"Quendirt", R"(Oil & $GOLD\now)", false});
  engine::notifications::ScheduleOnDesktop();
  for (int i = 0; i < 2000 && !engine::ReadFile(told); i++)
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  const std::string words = engine::ReadFile(told).value_or("");
  EXPECT_THAT(words, testing::HasSubstr("|--on-calendar=@" + std::to_string(due) +
                                        "|--timer-property=AccuracySec=1s|"
                                        "--property=ConditionPathExists=" +
                                        std::filesystem::absolute("resources/").string() +
                                        "|notify-send|"));
  EXPECT_THAT(words,
              testing::EndsWith(R"(suppress-sound:true|--|Quendirt|Oil &amp; $$GOLD\\now|)"));

  engine::notifications::Cancel(id);
  setenv("PATH", path.c_str(), 1);
}
