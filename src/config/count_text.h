#pragma once

#include <cstdint>
#include <string>

namespace PelmCmn {

// A count in short: 999, 1.5K, 12.3M.
std::string GetNumStr(uint32_t num);
std::string GetNumStr(uint64_t num);

// Two decimals, of which up to `CutZeroNum` zeros are left out at the end.
std::string GetFloatStr(float fnum, int32_t CutZeroNum);

}  // namespace PelmCmn
