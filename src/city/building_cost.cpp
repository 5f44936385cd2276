#include "city/building_cost.h"

#include <cmath>

#include "city/building_manager.h"
#include "config/numbers.h"
#include "config/tables/research_tables.h"
#include "config/tiers.h"
#include "player/player_record.h"
#include "player/status/kingdom_status_manager.h"
#include "protocol/enums.h"

void BuildingCost::Created() {
  castle_row->SetKind("castle_3", "Castle");
  iron_row->SetKind("i_iron", "Iron");
  oil_row->SetKind("i_oil", "Oil");
  silicon_row->SetKind("i_silicon", "Silicon");
}

bool BuildingCost::RefreshResource(const BuildingInfo& cost, const BuildingStateInfo& building) {
  const auto& player = CommonData::player_online_info;
  const bool is_castle = building.ExcelID == BuildingSort::CASTLE;
  const uint32_t castle_level =
      building.IsNewBarracks() ? PelmCmn::GetCastleLevelForBarrack2(2) : building.Level + 1;
  castle_row->object().Show(!is_castle);
  const bool castle =
      is_castle || castle_row->ShowLevel(BuildingManager::CastleLevel, castle_level);
  const bool iron = iron_row->Show(player.Iron, cost.Iron);
  const bool oil = oil_row->Show(player.Oil, cost.Oil);
  const bool silicon = silicon_row->Show(player.Silicon, cost.Silicon);
  return castle && iron && oil && silicon;
}

const BuildingInfo& NextLevel(uint32_t building_type, uint32_t level) {
  return PelmCmn::GetBuildingInfoFromMb(static_cast<int32_t>(building_type),
                                        static_cast<int32_t>(level + 1));
}

uint32_t BuildTime(const BuildingInfo& building) {
  const float faster = PelmCmn::GetTechEffect(TECH_TYPE::BUILD_ACC);
  const float boost = KingdomStatusManager::instance().Rate(STATUS_DETAIL_TYPE::BUILDING_ACC);
  return ToInteger<uint32_t>(
      std::ceil(static_cast<float>(building.BuildTime) / ((1 + faster) * (1 + boost))));
}
