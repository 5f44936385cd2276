#pragma once

#include <vector>

#include "net/hooks.h"

// What the city needs of features that know more; each of them sets what it owns.
struct CityHooks {
  struct Goods {
    uint32_t type = 0;  // 1 an item, 2 equipment
    uint32_t excel_id = 0;
    bool advertised = false;
  };
  // TODO(store): ask directly where this is used, and take it out
  Hook<std::vector<Goods>()> TimedStoreGoods;
};

inline CityHooks city_hooks;
