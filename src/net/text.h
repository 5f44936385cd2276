#pragma once

#include <string>

#include "net/bytes.h"

// Texts are sent as UTF-8; fields of a fixed length are padded with zeros.
namespace DataConvert {

Bytes StrToBytes(std::string_view str);

// The bytes before the first zero.
Body StrAdd0(Body strbuff);

// The text up to the first zero byte. Whatever is not valid UTF-8, such as a character that was cut
// off to fit its field, becomes U+FFFD.
std::string BytesToStr(Body strbuff);

}  // namespace DataConvert
