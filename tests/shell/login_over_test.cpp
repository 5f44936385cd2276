// What opens by itself after a login.
#include "config/tables/tables.h"
#include "engine/platform/clock.h"
#include "shell/scene/scene_manager.h"
#include "shell/shell_test.h"
#include "support/data_folder.h"

TEST_F(ShellTest, EventsShowOnceADay) {
  const DataFolderForTest folder;
  double now = 1'000'000;
  engine::SetWallClock([&] { return now; });
  LoadTable("cmndef", PlainTables("resources/MB/Update"));
  auto& events_on = CommonMB::tables.CmnDefineMBInfo_Map[CMN_DEF::SHOW_EVENT_WIN].num = 1;
  EXPECT_TRUE(SceneManager::CheckEvent());
  now += 3600;
  EXPECT_FALSE(SceneManager::CheckEvent());
  // The first check was at 13:46 UTC and this is 25 hours later, so a new day is due. The check
  // with events switched off uses it up, and the next one at the same moment is refused.
  now += 24 * 3600;
  events_on = 0;
  EXPECT_FALSE(SceneManager::CheckEvent());
  events_on = 1;
  EXPECT_FALSE(SceneManager::CheckEvent()) << "a day without events counts too";
  engine::SetWallClock({});
}
