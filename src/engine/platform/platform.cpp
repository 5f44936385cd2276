#include "engine/platform/platform.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cctype>
#include <cstring>
#include <thread>

#include "engine/platform/log.h"

namespace engine {

static Device device = Device::kAndroid;
static bool quitting = false;
std::function<void(const std::string&)> browser;

Device RunsOn() { return device; }
void SetRunsOn(Device d) { device = d; }

void Quit() { quitting = true; }
bool Quitting() { return quitting; }

int StartProgram(std::vector<std::string> words) {
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  // Otherwise the program would keep these open after the game has closed, and the connection to
  // the server as well.
  for (const int stream : {STDOUT_FILENO, STDERR_FILENO})
    posix_spawn_file_actions_addopen(&actions, stream, "/dev/null", O_WRONLY, 0);
  posix_spawn_file_actions_addclosefrom_np(&actions, STDERR_FILENO + 1);
  pid_t process = 0;
  const int error =
      posix_spawnp(&process, arguments[0], &actions, nullptr, arguments.data(), environ);
  posix_spawn_file_actions_destroy(&actions);
  if (error == 0) std::thread([process] { waitpid(process, nullptr, 0); }).detach();
  return error;
}

static bool IsWebAddress(std::string address) {
  std::transform(address.begin(), address.end(), address.begin(),
                 [](unsigned char c) { return std::tolower(c); });
  return (address.starts_with("http://") || address.starts_with("https://")) &&
         std::all_of(address.begin(), address.end(), [](unsigned char c) { return c > ' '; });
}

bool OpenLink(const std::string& address) {
  if (!IsWebAddress(address)) {
    Log("Not a web address, so it is not opened: " + address);
    return false;
  }
  if (browser) {
    browser(address);
    return true;
  }
  const int error = StartProgram({"xdg-open", address});
  if (error) Log("Cannot open " + address + ": xdg-open: " + std::strerror(error));
  return error == 0;
}

}  // namespace engine
