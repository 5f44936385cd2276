// Files of the player: settings, caches, accounts.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Where they lie, without a slash at the end. Made when missing.
const std::string& DataFolder();
void SetDataFolder(std::string folder);  // else $QUENDIRT_DATA, else what the desktop says

std::optional<std::string> ReadFile(const std::string& file);  // none: it cannot be read

// Whole or not at all: a crash or a full disk leaves the old file as it was. Throws
// std::runtime_error with a clear line. Others than the player cannot read it if `own` is set.
void WriteFile(const std::string& file, std::string_view bytes, bool own = false);

}  // namespace engine
