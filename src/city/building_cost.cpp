#include "city/building_cost.h"

#include <cmath>

#include "city/building_manager.h"
#include "config/numbers.h"
#include "config/research_tables.h"
#include "player/player_record.h"
#include "protocol/enums.h"

bool BuildingCost::RefreshResource(const BuildingInfo& cost, uint32_t castle_level) {
  const auto& player = CommonData::player_online_info;
  castle_row->object().Show(castle_level != 0);
  const bool castle = castle_row->ShowLevel(BuildingManager::CastleLevel, castle_level);
  const bool iron = iron_row->Show(player.Iron, cost.Iron);
  const bool oil = oil_row->Show(player.Oil, cost.Oil);
  const bool silicon = silicon_row->Show(player.Silicon, cost.Silicon);
  return castle && iron && oil && silicon;
}

uint32_t BuildTime(const BuildingInfo& building) {
  const float faster = PelmCmn::GetTechEffect(TECH_TYPE::BUILD_ACC);
  return ToInteger<uint32_t>(std::ceil(static_cast<float>(building.BuildTime) / (1 + faster)));
}
