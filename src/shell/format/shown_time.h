#pragma once

#include <cstdint>
#include <string>

#include "shell/login_state.h"

// Times travel as Unix seconds and are shown as the server's clocks read, whatever the device's
// zone. Countdowns don't need this: they compare with engine::UnixNow().
namespace DataConvert {

// Seconds that the server wants added. The city sets it from the reply with the server's time.
inline int32_t& TimeOffset = OfThisLogin<int32_t>();

// Adds the eight hours that the switch TIME_ZONE may ask for, and TimeOffset.
uint32_t ConvertTimeByZone(uint32_t time);

std::string TimeIntToStr(uint32_t time);     // 1970/01/02 01:01:01
std::string TimeIntToSMPStr(uint32_t time);  // 01/02 01:01
std::string WorldTimeIntStr(uint32_t time);  // 01:01

}  // namespace DataConvert
