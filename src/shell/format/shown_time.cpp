#include "shell/format/shown_time.h"

#include <chrono>

#include "config/switches.h"

static constexpr uint32_t kEightHours = 8 * 3600;

uint32_t DataConvert::ConvertTimeByZone(uint32_t time) {
  switch (PelmCmn::GetCmnDefNum(CMN_DEF::TIME_ZONE)) {
    case 1:
      time -= kEightHours;
      break;
    case 2:
      time += kEightHours;
      break;
  }
  return time + TimeOffset;
}

std::string DataConvert::TimeIntToStr(uint32_t time) {
  const std::chrono::sys_seconds shown(std::chrono::seconds(ConvertTimeByZone(time)));
  const auto day = std::chrono::floor<std::chrono::days>(shown);
  const std::chrono::year_month_day date(day);
  const std::chrono::hh_mm_ss clock(shown - day);
  char text[64];
  std::snprintf(text, sizeof(text), "%04d/%02u/%02u %02d:%02d:%02d", int(date.year()),
                unsigned(date.month()), unsigned(date.day()), int(clock.hours().count()),
                int(clock.minutes().count()), int(clock.seconds().count()));
  return text;
}

std::string DataConvert::TimeIntToSMPStr(uint32_t time) { return TimeIntToStr(time).substr(5, 11); }

std::string DataConvert::WorldTimeIntStr(uint32_t time) { return TimeIntToStr(time).substr(11, 5); }
