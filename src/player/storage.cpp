#include "player/storage.h"

#include "city/building_manager.h"
#include "config/numbers.h"
#include "config/tables/city_tables.h"
#include "config/tables/research_tables.h"
#include "protocol/enums.h"

namespace {

uint32_t WithStorageBonus(uint32_t amount) {
  const float bonus = PelmCmn::GetTechEffect(TECH_TYPE::STORAGE_TECH);
  return ToInteger<uint32_t>(static_cast<float>(amount) * (1 + bonus));
}

}  // namespace

uint32_t StorageFor(uint32_t building_type) {
  return WithStorageBonus(BuildingManager::instance().CalResCapacity(building_type));
}

uint32_t SafeFromLooting() {
  return WithStorageBonus(PelmCmn::GetWareHouseInfo(BuildingManager::WareHouseLevel).Protect);
}
