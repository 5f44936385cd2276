// What caravans carry and what an offer may ask, for the client and the local server alike.
#pragma once
#include <algorithm>
#include <cstdint>

#include "config/numbers.h"
#include "config/tables/city_tables.h"

// The market counts in whole thousands.
inline uint32_t WholeThousands(uint32_t amount) { return amount / 1000 * 1000; }

inline uint32_t CaravansFor(uint32_t amount, const MarketInfo& market) {
  if (market.Capacity == 0) return 0;
  return amount / market.Capacity + (amount % market.Capacity != 0 ? 1 : 0);
}

inline uint32_t LoadOf(uint32_t caravans, const MarketInfo& market) {
  return static_cast<uint32_t>(
      std::min<uint64_t>(uint64_t{caravans} * market.Capacity, UINT32_MAX));
}

struct AmountRange {
  uint32_t least = 0, most = 0;
  bool empty() const { return most == 0 || least > most; }
};

// How much may be asked in return for `offered`.
inline AmountRange WantedRange(uint32_t offered, const MarketConfig& config) {
  const auto amount = static_cast<float>(offered);
  return {ToInteger<uint32_t>(std::ceil(amount * config.MinBenefit / 1000.f) * 1000.),
          WholeThousands(ToInteger<uint32_t>(amount * config.MaxBeneift))};
}

// How much is offered for each unit wanted.
inline float ExchangeRate(uint32_t offered, uint32_t wanted) {
  return wanted == 0 ? 0 : static_cast<float>(offered) / static_cast<float>(wanted);
}
