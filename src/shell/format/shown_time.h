#pragma once

#include <cstdint>
#include <string>

#include "shell/login_state.h"

// Messages carry Unix time. It is shown as the server's clock reads, whatever the device's time
// zone. Countdowns don't need this: they compare with engine::UnixNow().
namespace DataConvert {

// Seconds that the server wants added. The city takes them from the reply with the server's time.
inline int32_t& TimeOffset = PerLogin<int32_t>();

// Adds TimeOffset, after moving the time eight hours back (TIME_ZONE 1) or forward (TIME_ZONE 2).
uint32_t ConvertTimeByZone(uint32_t time);

std::string TimeIntToStr(uint32_t time);     // 1970/01/02 01:01:01
std::string TimeIntToSMPStr(uint32_t time);  // 01/02 01:01
std::string WorldTimeIntStr(uint32_t time);  // 01:01

}  // namespace DataConvert
