#include <SDL.h>
#include <sys/resource.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <optional>
#include <thread>

#include "app/features.h"
#include "app/guest.h"
#include "app/options.h"
#include "app/own_servers.h"
#include "app/pace.h"
#include "config/update/updater.h"
#include "engine/draw/painter.h"
#include "engine/platform/credentials.h"
#include "engine/platform/files.h"
#include "engine/platform/input.h"
#include "engine/platform/log.h"
#include "engine/platform/notifications.h"
#include "engine/platform/platform.h"
#include "engine/platform/resources.h"
#include "engine/platform/settings.h"
#include "engine/platform/sound.h"
#include "engine/scene/world.h"
#include "net/secrets.h"
#include "net/tcp_msger.h"
#include "shell/login_state.h"

namespace {

constexpr double kFrame = 1 / 60.0;

// A temporary data folder, so that a guest's game leaves the player's own city alone.
struct FolderOfAGuest {
  std::string folder = std::filesystem::temp_directory_path() / "quendirt-XXXXXX";
  FolderOfAGuest() {
    if (!mkdtemp(folder.data())) throw std::runtime_error("Cannot create the folder " + folder);
    engine::SetDataFolder(folder);
  }
  ~FolderOfAGuest() {
    engine::SaveCredential("");
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
  }
};

// The window and the sound device, which are released however the program ends.
struct Stage {
  explicit Stage(const Options& options) {
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    engine::OpenScreen({options.width, options.height, options.shot.empty()});
    SDL_StopTextInput();  // otherwise the input method would interfere with every key
  }
  ~Stage() {
    ForgetLogin();
    engine::CloseScreen();
    if (engine::CloseSound()) SDL_Quit();
    engine::settings::Finish();
  }
};

// Without a display, SDL may fall back to a window that nobody can see.
bool IsHeadless() {
  const char* const driver = SDL_GetCurrentVideoDriver();
  return driver && driver == std::string("offscreen") && !std::getenv("SDL_VIDEODRIVER");
}

void Play(const std::function<void()>& between_frames) {
  using Clock = std::chrono::steady_clock;
  auto last = Clock::now();
  for (Pace pace; !engine::Quitting(); pace.Rest()) {
    engine::ReadInput();
    const auto now = Clock::now();
    engine::Frame(std::chrono::duration<double>(now - last).count());
    between_frames();
    last = now;
  }
  engine::LeaveWindow();
}

void TakePicture(const std::string& file, const std::function<void()>& between_frames) {
  for (double t = 0; t < 2; t += kFrame) {  // in 2 seconds, whatever slides in has arrived
    engine::Frame(kFrame);
    between_frames();
    std::this_thread::sleep_for(std::chrono::milliseconds(5));  // the servers need some real time
  }
  do {
    engine::WaitForPictures();
    engine::Frame(0);
  } while (engine::PicturesPending());
  engine::SavePicture(file);
}

void Run(const Options& options) {
  engine::SetResourceFolder(
      std::filesystem::weakly_canonical(engine::ProgramFolder() / "../../resources"));
  std::optional<FolderOfAGuest> guest;
  if (!options.data.empty())
    engine::SetDataFolder(options.data);
  else if (!options.open.empty())
    guest.emplace();
  if (!options.update.empty())
    engine::SetDataFolder(engine::DataFolder() + "/" + FolderOfServer(options.update));
  const engine::DataFolderLock lock;
  LoadSecrets(options.secrets.empty() ? engine::ResourcePath("secrets.json") : options.secrets);

  std::optional<OwnServers> own;
  if (options.update.empty())
    own.emplace();
  else
    MBAutoUpdate::server = MBAutoUpdate::inner_server = options.update;
  TcpMsger::instance().web_site = MBAutoUpdate::server;

  const Stage stage(options);
  if (IsHeadless()) throw std::runtime_error("There is no display; --shot works without one");
  if (options.shot.empty()) engine::OpenSound();
  engine::on_fault = engine::Log;
  RegisterFeatures();
  if (options.open.empty()) {
    engine::ReplaceScene("login");
  } else {
    EnterCity();
    for (const std::string& name : options.open) OpenInCity(name);
  }
  const auto between_frames = [&] {
    if (own) ShowSaveProblem(own->game);
  };
  if (!options.shot.empty()) return TakePicture(options.shot, between_frames);
  if (!guest) engine::notifications::TakeBack();
  Play(between_frames);
  if (!guest) engine::notifications::ScheduleOnDesktop();
}

}  // namespace

int main(int count, char** arguments) {
#ifdef NDEBUG
  // A core dump would contain the player's login.
  rlimit core;
  getrlimit(RLIMIT_CORE, &core);
  core.rlim_cur = 0;
  setrlimit(RLIMIT_CORE, &core);
#endif
  try {
    const Options options = ReadOptions({arguments + 1, arguments + count});
    if (options.help)
      std::cout << std::ifstream(engine::ProgramFolder() / "../../resources/help.txt").rdbuf();
    else
      Run(options);
    return 0;
  } catch (const std::exception& error) {
    engine::Log(std::string("quendirt: ") + error.what());
    if (!isatty(STDERR_FILENO))  // started from a menu, where nobody reads the log
      engine::notifications::ShowNow({"Quendirt", error.what()});
    return 1;
  }
}
