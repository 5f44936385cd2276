#include "config/march_time.h"

#include "config/numbers.h"
#include "config/switches.h"

int32_t MarchSeconds(MapPlace from, MapPlace to, float status_rate, float tech_rate,
                     const Tables& tables) {
  const uint32_t dx = from.x - to.x, dy = from.y - to.y;  // may wrap; the squares are right anyway
  const float distance = std::sqrt(static_cast<float>(dx * dx + dy * dy));
  const auto pace = static_cast<float>(PelmCmn::GetCmnDefNum(CMN_DEF::MARCH_SPEED, tables));
  return ToInteger<int32_t>(std::ceil(pace * distance / ((1 + status_rate) * (1 + tech_rate))));
}
