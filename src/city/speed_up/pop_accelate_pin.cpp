#include "city/speed_up/pop_accelate_pin.h"

#include <cmath>

#include "config/find.h"
#include "config/numbers.h"
#include "config/switches.h"
#include "config/tables/tables.h"
#include "config/text_format.h"
#include "engine/platform/clock.h"
#include "shell/parts/countdown.h"

namespace {

constexpr int32_t kMinute = 60, kHour = 3600;

std::string Price(int32_t seconds) {
  const float of_table = Find(CommonMB::tables.CmnDefineMBInfo_Map, CMN_DEF::MARKET_RESET_TIME).num;
  const float seconds_per_diamond = of_table > 0 ? of_table : 50;
  return std::to_string(
      ToInteger<int32_t>(std::ceil(static_cast<float>(seconds) / seconds_per_diamond)));
}

}  // namespace

void PopAccelatePin::SetAccel(int32_t endTimeSecs) {
  AccelEndTimeSecs = endTimeSecs;
  _10minCol->SetText(Price(10 * kMinute));
  _1hourCol->SetText(Price(kHour));
  _2hoursCol->SetText(Price(2 * kHour));
  _4hoursCol->SetText(Price(4 * kHour));
  const auto show = [this](int32_t left) {
    RestTime->SetText(
        FormatText("{0:D2}:{1:D2}:{2:D2}", left / kHour, left % kHour / kMinute, left % kMinute));
    _nowCol->SetText(Price(left));
  };
  StartCountdown(*this, endTimeSecs, show, [this] { DismissPanel(); });
}

void PopAccelatePin::NewbieDoArmyAccel() {
  const auto accelerate = std::exchange(processAccelDelegate, nullptr);
  if (!accelerate) return DismissPanel();
  const int32_t left = AccelEndTimeSecs - static_cast<int32_t>(engine::UnixNow());
  accelerate(0, chkNow->on()      ? left
                : chk10min->on()  ? 10 * kMinute
                : chk1hours->on() ? kHour
                : chk2hours->on() ? 2 * kHour
                                  : 4 * kHour);
}
