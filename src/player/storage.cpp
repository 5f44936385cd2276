#include "player/storage.h"

#include "config/city_tables.h"
#include "config/numbers.h"
#include "config/player_facts.h"
#include "config/research_tables.h"
#include "player/player_hooks.h"
#include "protocol/enums.h"

namespace {

uint32_t Enlarged(uint32_t amount) {
  const uint32_t level = player_facts.research_level(TECH_TYPE::STORAGE_TECH);
  const float bonus = PelmCmn::GetTechInfoFromMb(TECH_TYPE::STORAGE_TECH, level).Effect;
  return ToInteger<uint32_t>(static_cast<float>(amount) * (1 + bonus));
}

}  // namespace

uint32_t StorageFor(uint32_t building_type) {
  return Enlarged(player_hooks.CalResCapacity(building_type));
}

uint32_t SafeFromLooting() {
  return Enlarged(PelmCmn::GetWareHouseInfo(player_hooks.WareHouseLevel()).Protect);
}
