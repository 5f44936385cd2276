#include "player/status/kingdom_status_manager.h"

#include "city/building_manager.h"
#include "config/numbers.h"
#include "config/tables/item_tables.h"
#include "engine/platform/clock.h"
#include "net/request.h"
#include "protocol/enums.h"
#include "quests/guide/newbie_quest_manager.h"
#include "world/tile_cache.h"

Running<StatusUnit> KingdomStatusManager::GetStatus(uint32_t status_id) const {
  for (const auto& [event, status] : KingdomStatusMap) {
    if (status.nExcelID2 == status_id) return status;
  }
  return {};
}

int32_t KingdomStatusManager::GetProtectStatus() const {
  const int64_t left = GetStatus(STATUS_DETAIL_TYPE::PROTECT_SHIELD).end - engine::UnixNow();
  return ToInteger<int32_t>(static_cast<double>(left));
}

void KingdomStatusManager::RemoveProtectStatus() {
  const StatusUnit shield = GetStatus(STATUS_DETAIL_TYPE::PROTECT_SHIELD);
  if (shield.nExcelID2 != 0) KingdomStatusMap.erase(shield.nEventID1);
}

float KingdomStatusManager::GetStatusAddRate(uint32_t res_type) const {
  switch (res_type) {
    case BuildingSort::SteelFactory:
      return Rate(STATUS_DETAIL_TYPE::IRON_STATUS);
    case BuildingSort::OilRefinery:
      return Rate(STATUS_DETAIL_TYPE::OIL_STATUS);
    case BuildingSort::SiliconRefinery:
      return Rate(STATUS_DETAIL_TYPE::SILICON_STATUS);
    case BuildingSort::MINT:
      return Rate(STATUS_DETAIL_TYPE::GOLD_STATUS);
    case STATUS_DETAIL_TYPE::MARCH_ACC:
      return Rate(STATUS_DETAIL_TYPE::MARCH_ACC);
  }
  return 0;
}

float KingdomStatusManager::GetCollectAccRate() const {
  return Rate(STATUS_DETAIL_TYPE::COLLECT_ACC);
}

float KingdomStatusManager::Rate(uint32_t status_id) const {
  return GetStatus(status_id).nEventID1 ? PelmCmn::GetStatusInfo(status_id).Effect : 0;
}

void KingdomStatusManager::ReqStatusInfo() { Send(CTS_GAMECMD_GET_STATUS_T{}); }

void KingdomStatusManager::ReqEventStatus() { Send(CTS_GAMECMD_GET_SYSTEM_STATUS_T{}); }

void KingdomStatusManager::ReqStatusInfoRst(Body body) {
  const auto [head, units] = DataConvert::DecodeRows<STC_GAMECMD_GET_STATUS_T, StatusUnit>(body);
  if (head.nRst1 != 0) return;
  KingdomStatusMap.clear();
  for (const StatusUnit& unit : units) {
    KingdomStatusMap[unit.nEventID1] = {unit, EndAfter(unit.nLeftTime3)};
  }
  BuildingManager::instance().CheckHalfTime();
  if (Rate(STATUS_DETAIL_TYPE::IRON_STATUS) > 0) NewbieQuestManager::IronBoostRuns();
}

void KingdomStatusManager::NewStatus(Body body) {
  const auto units = DataConvert::DecodeRows<STC_GAMECMD_NEW_STATUS_T, StatusUnit>(body).rows;
  for (const StatusUnit& unit : units) {
    KingdomStatusMap[unit.nEventID1] = {unit, EndAfter(unit.nLeftTime3)};
  }
  BuildingManager::instance().CheckHalfTime();
}

void KingdomStatusManager::StatusFinish(Body body) {
  const auto ended = DataConvert::ByteToStruct<STC_GAMECMD_STATUS_TE_T>(body);
  KingdomStatusMap.erase(ended.nEventID1);
  // The map has to show the city without its shield.
  if (ended.nExcelID2 == STATUS_DETAIL_TYPE::PROTECT_SHIELD) {
    TiledStorgeCacheData::instance().GPSRefreshAllUnit();
  }
  BuildingManager::instance().CheckHalfTime();
}

void KingdomStatusManager::ReqEventStatusRst(Body body) {
  const auto [head, units] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_SYSTEM_STATUS_T, SystemStatus>(body);
  if (head.nRst1 != 0) return;
  EventStatusMap.clear();
  for (const SystemStatus& unit : units) {
    EventStatusMap[unit.nExcelID1] = {unit, EndAfter(unit.nLeftTime2)};
  }
}
