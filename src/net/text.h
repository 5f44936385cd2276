#pragma once

#include <string>

#include "net/bytes.h"

// Texts travel as UTF-8, in fixed fields with zeros behind them.
namespace DataConvert {

Bytes StrToBytes(std::string_view str);

// The bytes before the first zero.
Body StrAdd0(Body strbuff);

// The text up to the first zero byte. What is not UTF-8, such as a character that was cut to fit
// its field, becomes U+FFFD.
std::string BytesToStr(Body strbuff);

}  // namespace DataConvert
