#pragma once

#include <cstdint>
#include <string>

namespace PelmCmn {

// A shortened count: 999, 1.5K, 12.3M.
std::string GetNumStr(uint32_t num);
std::string GetNumStr(uint64_t num);

// The number with two decimals, minus up to `CutZeroNum` trailing zeros.
std::string GetFloatStr(float fnum, int32_t CutZeroNum);

}  // namespace PelmCmn
