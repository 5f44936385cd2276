#pragma once

#include <cstdint>
#include <string>

#include "config/common_mb.h"
#include "config/text_format.h"
#include "protocol/tip_numbers.h"

namespace PelmCmn {

// The text of a tip; a number that the table lacks gives a built-in text.
const std::string& GetWarnErrTipFromMB(int32_t tipid, const Tables& tables = CommonMB::tables);

// GetWarnErrTipFromMB() under an older name.
inline const std::string& GetMBText(int32_t tipid) { return GetWarnErrTipFromMB(tipid); }  // given

// The tip with its placeholders filled: FormatTip(MB_TEXT::CASTLE_TITLE, level).
template <class... Args>
std::string FormatTip(int32_t tipid, const Args&... args) {
  return FormatText(GetWarnErrTipFromMB(tipid), args...);
}

}  // namespace PelmCmn
