// Where the game's own files lie: pictures, layouts, tables, sounds.
#pragma once
#include <filesystem>
#include <string>
#include <string_view>

namespace engine {

std::string ResourcePath(std::string_view file);  // the path of a file such as "art/close.svg"
void SetResourceFolder(std::string folder);       // "resources" below the working folder by default
void ReadAhead();  // reads all of them once, so that no window waits for a busy disk when it opens
std::filesystem::path ProgramFolder();  // build/release/, wherever it is called from

}  // namespace engine
