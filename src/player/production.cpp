#include "player/production.h"

#include "city/building_manager.h"
#include "city/research/technology_manager.h"
#include "config/numbers.h"
#include "config/tables/tables.h"
#include "engine/platform/clock.h"
#include "march/march_manager.h"
#include "player/status/kingdom_status_manager.h"
#include "quests/events/event_manager.h"

Production ProductionOf(uint32_t building_type) {
  constexpr uint32_t kProductionEvent = 3;
  KingdomStatusManager& statuses = KingdomStatusManager::instance();
  const auto found = statuses.EventStatusMap.find(kProductionEvent);
  const bool event =
      found != statuses.EventStatusMap.end() && found->second.end > engine::UnixNow();
  const bool besieged = MarchManager::instance().Besieged_Info.EnemyID != 0;

  float amount = static_cast<float>(BuildingManager::instance().CalResProduction(building_type)) *
                 (1 + TechnologyManager::instance().GetTechAddRate(building_type)) *
                 (1 + statuses.GetStatusAddRate(building_type));
  if (event) amount *= 1 + EventManager::GetServerEventInfo(kProductionEvent).FloatNum;
  if (besieged) amount = std::floor(amount) * (1 - CommonMB::tables.SiegeDebuff);
  return {ToInteger<uint32_t>(amount), event, besieged};
}
