// The older generation of the world's messages.
#include "net/request.h"
#include "protocol/world.h"
#include "shell/windows/loading_manager.h"
#include "world/tile_cache.h"

void TiledStorgeCacheData::RequestCityMoveTo(int32_t nPosX, int32_t nPosY) {
  Send(CTS_GAMECMD_OPERATE_MOVE_CITY_T{.nPosX3 = static_cast<uint32_t>(nPosX),
                                       .nPosY4 = static_cast<uint32_t>(nPosY)});
}

void TiledStorgeCacheData::ProcessCityMovableData(Body data) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_OPERATE_MOVE_CITY_T>(data);
  const auto waiting = std::exchange(processCityMovableDelegate, {});
  if (reply.nRst1 != 0) return LoadingManager::instance().HideLoading();
  for (const auto& each : waiting) each.moved();
}

void TiledStorgeCacheData::ReqResCityInfo(uint32_t, uint32_t, uint64_t CityID) {
  Ask(CTS_GAMECMD_GET_WORLD_RES_CARD_T{.nID3 = CityID});
}

void TiledStorgeCacheData::ProcessWorldResCityInfo(Body) { DisbandForUnpack1(); }

void TiledStorgeCacheData::ProcessWorldResAttacked(Body data) {
  DataConvert::ByteToStruct<STC_GAMECMD_WORLD_RES_CLEAR_T>(data);
  DisbandForUnpack1();
}
