// How numbers and times are written on every screen. Plain counts are in config/count_text.h.
#pragma once
#include <cstdint>
#include <string>

#include "config/count_text.h"

namespace PelmCmn {

std::string GetNumStr(int32_t change);           // "+250", or in red "-1.5K"
std::string GetNumStr(const std::string& text);  // `text` itself, or "0" if it isn't a number

// How long something takes or how much time is left, from seconds.
std::string GetTimeStrFromSec(int32_t s);        // 1d1h1m1s; leaves out what is 0
std::string GetFullTimeStrFromSec(int32_t s);    // 1d0h0m, 1h0m0s, 1m0s, 0s
std::string GetSmpTimeStrFromSec(int32_t s);     // 1d0h0m, 1h0m, 1m
std::string GetTwoNumTimeStrFromSec(int32_t s);  // 1d0h, 1h0m, 1m

int32_t GetPageNum(int32_t num, int32_t num_per_page);  // at least 1
int32_t GetNumLength(int32_t num);                      // digits; 0 below 1
std::string GetStarStr(int32_t num);                    // given; that many asterisks

}  // namespace PelmCmn
