#pragma once

#include <string>

namespace PelmCmn {

// The folder of the downloaded tables, with a slash at its end; empty for the working folder.
std::string GetCachePath();

}  // namespace PelmCmn
