#include "engine/platform/resources.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <thread>

#include "engine/platform/files.h"

namespace engine {

static std::string& Folder() {
  static auto& folder = *new std::string("resources");  // a thread may outlive the statics
  return folder;
}

std::string ResourcePath(std::string_view file) { return Folder() + "/" + std::string(file); }
void SetResourceFolder(std::string folder) { Folder() = std::move(folder); }

void ReadAhead() {
  std::thread([folder = Folder()] {
    std::error_code gone;
    std::filesystem::recursive_directory_iterator file(folder, gone);
    for (; file != end(file); file.increment(gone)) ReadFile(file->path());
  }).detach();
}

std::filesystem::path ProgramFolder() {
  char* const folder = SDL_GetBasePath();
  const std::filesystem::path path = folder ? folder : "";
  SDL_free(folder);
  return path;
}

}  // namespace engine
