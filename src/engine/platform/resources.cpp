#include "engine/platform/resources.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

namespace engine {

static std::string& Folder() {
  static std::string folder = "resources";
  return folder;
}

std::string ResourcePath(std::string_view file) { return Folder() + "/" + std::string(file); }
void SetResourceFolder(std::string folder) { Folder() = std::move(folder); }

std::filesystem::path ProgramFolder() {
  char* const folder = SDL_GetBasePath();
  const std::filesystem::path path = folder ? folder : "";
  SDL_free(folder);
  return path;
}

}  // namespace engine
