#pragma once

#include <string>

#include "net/bytes.h"

namespace MD5 {

std::array<uint8_t, 16> CalcMD5(Body data);
std::string CalcMD5String(Body data);  // 32 lowercase hexadecimal digits

}  // namespace MD5
