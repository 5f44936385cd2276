// Small text files beside the downloaded tables.
#pragma once
#include <string>

namespace PelmCmn {

void WriteText(const std::string& file, const std::string& text);  // throws std::runtime_error
std::string ReadText(const std::string& file);                     // "" when there is none

}  // namespace PelmCmn
