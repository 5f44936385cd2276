// Where the game's own files lie: pictures, layouts, tables, sounds.
#pragma once
#include <string>
#include <string_view>

namespace engine {

std::string ResourcePath(std::string_view file);  // "art/close.svg" with the folder in front
void SetResourceFolder(std::string folder);       // "resources" below the working folder by default

}  // namespace engine
