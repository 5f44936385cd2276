// Small text files next to the downloaded tables.
#pragma once
#include <string>

namespace PelmCmn {

// Both throw std::runtime_error if the file can't be written or read.
void WriteText(const std::string& file, const std::string& text);  // given
std::string ReadText(const std::string& file);                     // given; "" when there is none

}  // namespace PelmCmn
