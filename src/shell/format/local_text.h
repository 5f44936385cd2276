// Small text files beside the downloaded tables.
#pragma once
#include <string>

namespace PelmCmn {

// Both throw std::runtime_error when the file system fails them.
void WriteText(const std::string& file, const std::string& text);  // given
std::string ReadText(const std::string& file);                     // given; "" when there is none

}  // namespace PelmCmn
