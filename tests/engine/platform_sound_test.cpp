#include <SDL.h>
#include <gmock/gmock.h>
#include <sys/stat.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <fstream>
#include <functional>
#include <thread>

#include "engine/platform/log.h"
#include "engine/platform/resources.h"
#include "engine/platform/sound.h"
#include "support/data_folder.h"
#include "support/mute_bus.h"

using engine::Sound;

static bool Soon(const std::function<bool()>& what) {
  for (int i = 0; i < 2000 && !what(); i++)
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  return what();
}

// A WAV file with a tenth of a second of 16-bit mono at 44,100 Hz.
static std::string Tone() {
  const auto number = [](uint32_t n, int bytes) {
    std::string text;
    for (; bytes > 0; bytes--, n >>= 8) text += static_cast<char>(n & 255);
    return text;
  };
  const std::string samples(8820, '\x10');
  return "RIFF" + number(36 + samples.size(), 4) + "WAVEfmt " + number(16, 4) + number(1, 2) +
         number(1, 2) + number(44100, 4) + number(88200, 4) + number(2, 2) + number(16, 2) +
         "data" + number(samples.size(), 4) + samples;
}

static void ExpectLoopKeepsItsState(const std::string& name) {
  auto& music = Sound(name);
  music.loop = true;
  music.SetVolume(1.2f);
  EXPECT_EQ(music.volume(), 1);
  music.SetVolume(0.5f);
  EXPECT_EQ(music.volume(), 0.5f);
  EXPECT_FALSE(music.playing());
  music.Play();
  EXPECT_TRUE(music.playing());
  music.Pause();
  EXPECT_FALSE(music.playing());
  music.Play();
  EXPECT_TRUE(music.playing());
  music.Stop();
  music.Pause();
  EXPECT_FALSE(music.playing());
}

TEST(Sounds, KeepTheirStateWithoutADeviceOrAFile) {
  std::string log;
  engine::SetLog([&log](std::string_view line) { log += line; });
  setenv("SDL_AUDIODRIVER", "none of this name", 1);
  engine::OpenSound();
  EXPECT_TRUE(engine::CloseSound());
  EXPECT_THAT(log, testing::HasSubstr("No sound"));
  ExpectLoopKeepsItsState("no device");
  Sound("no device, one-shot").Play();
  EXPECT_FALSE(Sound("no device, one-shot").playing());

  setenv("SDL_AUDIODRIVER", "dummy", 1);
  engine::OpenSound();
  ExpectLoopKeepsItsState("no file");
  engine::CloseSound();
  engine::SetLog({});
}

TEST(Sounds, OneShotEndsAndLoopGoesOnUntilStopped) {
  DataFolderForTest folder;
  std::filesystem::create_directory(folder.File("sound"));
  engine::WriteFile(folder.File("sound/Shot.wav"), Tone());
  engine::WriteFile(folder.File("sound/Music.wav"), Tone());
  engine::SetResourceFolder(engine::DataFolder());
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Sound(std::string(300, 'x'));  // looking for its file fails, as on a network drive that is away
  engine::OpenSound();

  Sound("Music").loop = true;
  Sound("Music").Play();  // before its file is read
  const auto shot_sounds = [] {
    Sound("Shot").Play();
    return Sound("Shot").playing();
  };
  EXPECT_TRUE(Soon(shot_sounds));
  EXPECT_TRUE(Soon([] { return !Sound("Shot").playing(); }));
  EXPECT_TRUE(Sound("Music").playing());

  engine::SuspendSound(true);
  EXPECT_TRUE(Soon([&] { return !shot_sounds(); }));
  engine::SuspendSound(false);
  EXPECT_TRUE(Soon(shot_sounds));
  EXPECT_TRUE(Sound("Music").playing());
  Sound("Music").Stop();
  EXPECT_FALSE(Sound("Music").playing());

  engine::CloseSound();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
  EXPECT_FALSE(SDL_WasInit(SDL_INIT_AUDIO)) << "each return to the game counts, up to 255";
  engine::SetResourceFolder("resources");
}

TEST(Sounds, MusicStopsAndGoesOnWithoutACrack) {
  DataFolderForTest folder;
  std::filesystem::create_directory(folder.File("sound"));
  engine::WriteFile(folder.File("sound/Hum.wav"), Tone());
  engine::SetResourceFolder(engine::DataFolder());
  setenv("SDL_DISKAUDIOFILE", folder.File("heard").c_str(), 1);
  SDL_InitSubSystem(SDL_INIT_AUDIO);
  SDL_AudioInit("disk");
  engine::OpenSound();
  Sound("Hum").loop = true;
  Sound("Hum").Play();

  int loudest = 0, leap = 0;
  const auto listen = [&] {
    const std::string heard = engine::ReadFile(folder.File("heard")).value_or("");
    int last = 0;
    for (size_t i = 1; i < heard.size(); i += 2) {  // the high byte of each sample
      loudest = std::max<int>(loudest, heard[i]);
      leap = std::max(leap, std::abs(heard[i] - std::exchange(last, heard[i])));
    }
    return loudest == 16;
  };
  EXPECT_TRUE(Soon(listen));
  using engine::SoundSource;
  for (const auto change : {&SoundSource::Pause, &SoundSource::Play, &SoundSource::Stop}) {
    (Sound("Hum").*change)();
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
  }
  engine::CloseSound();
  listen();
  EXPECT_LT(leap, 8);  // it swells and falls in steps, not at once
  SDL_AudioInit("dummy");
  engine::SetResourceFolder("resources");
}

TEST(Sounds, GameGoesOnWhileTheSoundServerDoesNotAnswer) {
  DataFolderForTest folder;
  while (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
  setenv("SDL_AUDIODRIVER", "pulseaudio", 1);
  setenv("PULSE_SERVER", ("unix:" + folder.File("bus")).c_str(), 1);
  {
    const MuteBus server;
    const auto begin = std::chrono::steady_clock::now();
    engine::OpenSound();
    engine::SuspendSound(true);
    engine::SuspendSound(false);
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(1));
    EXPECT_FALSE(engine::CloseSound());
  }
  EXPECT_TRUE(Soon(engine::CloseSound));
  setenv("SDL_AUDIODRIVER", "dummy", 1);
}

// SDL plays into a pipe here, and opening that takes until somebody listens.
TEST(Sounds, FollowThePlayerOnceTheSoundServerAnswers) {
  DataFolderForTest folder;
  const std::string pipe = folder.File("pipe");
  ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
  while (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
  setenv("SDL_AUDIODRIVER", "disk", 1);
  setenv("SDL_DISKAUDIOFILE", pipe.c_str(), 1);
  engine::OpenSound();
  engine::SuspendSound(true);
  std::ifstream device(pipe);
  const auto hears = [&device] {
    device.clear();
    return device.ignore(4096).gcount() > 0;
  };
  EXPECT_TRUE(Soon([&] { return !hears(); }));  // the game is still minimised
  EXPECT_TRUE(Soon(engine::CloseSound));
  engine::SuspendSound(false);
  EXPECT_TRUE(Soon(hears));
  EXPECT_TRUE(Soon(engine::CloseSound));
  setenv("SDL_AUDIODRIVER", "dummy", 1);
}

// Reading a pipe takes until nobody writes to it any more.
TEST(Sounds, ProgramEndsWhileAFileIsStillBeingRead) {
  DataFolderForTest folder;
  std::filesystem::create_directory(folder.File("sound"));
  const std::string pipe = folder.File("sound/Slow.wav");
  ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
  engine::SetResourceFolder(engine::DataFolder());
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  const auto close_at_once = [&pipe] {
    alarm(60);
    Sound("Slow");
    engine::OpenSound();
    const std::ofstream file(pipe);  // waits until it is read
    std::filesystem::remove_all(engine::DataFolder());
    std::exit(engine::CloseSound() ? 1 : 0);
  };
  // In a process of its own, as a fork would lack the threads that earlier tests have left.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  EXPECT_EXIT(close_at_once(), testing::ExitedWithCode(0), "");
  engine::SetResourceFolder("resources");
}
