// How long research takes. Client and server share the rule: the time shown is the time taken.
#pragma once
#include "config/numbers.h"
#include "config/tables/city_tables.h"
#include "config/tables/research_tables.h"

inline uint32_t ResearchSeconds(const TechInfo& level, const UniversityInfo& university) {
  return ToInteger<uint32_t>(static_cast<float>(level.ResearchTime) / (university.ResearchAcc + 1));
}
