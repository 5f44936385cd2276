#include "shell/scene/sound_manager.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "engine/platform/resources.h"
#include "engine/platform/settings.h"
#include "shell/shell_test.h"
#include "support/data_folder.h"

namespace {

class SoundTest : public ShellTest {
 protected:
  static std::vector<int> Volumes() {  // in percent
    std::vector<int> volumes;
    for (const char* source : {"MainSceneMusic", "LoginMusic", "BattleMusic", "TankHit"})
      volumes.push_back(static_cast<int>(engine::Sound(source).volume() * 100 + .5f));
    return volumes;
  }
  static std::vector<int> Restored() {
    engine::Canvas().Add().Add<SoundManager>();
    hands::Frames();
    return Volumes();
  }
  DataFolderForTest folder_;
};

using testing::ElementsAre;

TEST_F(SoundTest, VolumesComeBackOnceTheyWereStored) {
  using namespace engine::settings;
  SoundManager::SetSoundVolume(.9f);
  EXPECT_THAT(Restored(), ElementsAre(50, 50, 70, 90)) << "sounds stay as they are at first";
  EXPECT_EQ(Int("setting_alert_sound_on"), 1);

  SetInt("setting_first", 1);
  SetFloat("setting_music_vol", 0);
  SetFloat("other_music_vol", .3f);
  EXPECT_THAT(Restored(), ElementsAre(0, 0, 0, 30));
}

TEST_F(SoundTest, TheFirstShotIsHeard) {
  std::filesystem::create_directory(folder_.File("sound"));
  for (const char* sound : {"First", "TankFire", "Last"})
    std::filesystem::copy_file("resources/sound/StarMusic.ogg",
                               folder_.File("sound/") + sound + ".ogg");
  engine::SetResourceFolder(engine::DataFolder());
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  const auto wait_for = [](const char* sound) {
    for (int i = 0; i < 2000 && !engine::Sound(sound).playing(); i++) {
      engine::Sound(sound).Play();
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
  };
  engine::OpenSound();
  wait_for("First");
  Restored();
  wait_for("Last");  // files are read in the order in which their sounds were first named
  SoundManager::PlayTankFire();
  EXPECT_TRUE(engine::Sound("TankFire").playing());
  engine::CloseSound();
  engine::SetResourceFolder("resources");
}

TEST_F(SoundTest, SomeRocketHitsAreLeftOut) {
  engine::Sound("RocketHit").loop = true;  // without a device only a loop counts as playing
  std::string heard;
  for (int i = 0; i < 200; i++) {
    engine::Sound("RocketHit").Stop();
    SoundManager::PlayRocketHit();
    heard += engine::Sound("RocketHit").playing() ? 'x' : '-';
  }
  EXPECT_THAT(heard, testing::MatchesRegex("xxxx-(x{2,4}-)+x{0,4}"));
}

}  // namespace
