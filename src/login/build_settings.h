#pragma once

#include <string>

// An address or an id of this build, from the table "MB/Config"; "" when it has none.
std::string BuildSetting(const std::string& key);
