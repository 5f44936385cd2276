#include "engine/platform/resources.h"

namespace engine {

static std::string& Folder() {
  static std::string folder = "resources";
  return folder;
}

std::string ResourcePath(std::string_view file) { return Folder() + "/" + std::string(file); }
void SetResourceFolder(std::string folder) { Folder() = std::move(folder); }

}  // namespace engine
