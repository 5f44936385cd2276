#include "modes/championship/holy_grail_war_manager.h"

#include "modes/championship/holy_city_win.h"
#include "net/request.h"
#include "shell/windows/again.h"
#include "world/tile_cache.h"

void HolyGrailWarManager::GetGrailList(uint32_t page, uint32_t pagesize) {
  Ask(CTS_GAMECMD_CUP_WAR_GET_CITY_LIST_T{.nPage3 = city_page.Ask(page), .nPageSize4 = pagesize});
}

void HolyGrailWarManager::GetHolyCityDetailInfo(uint32_t posx, uint32_t posy) {
  Ask(CTS_GAMECMD_CUP_WAR_GET_CITY_T{.nPosX3 = posx, .nPosY4 = posy});
}

void HolyGrailWarManager::GetGrailListRst(Body body) {
  auto [head, cities] =
      DataConvert::DecodeRows<STC_GAMECMD_CUP_WAR_GET_CITY_LIST_T, CupWarCityListUnit>(body);
  if (head.nRst1 != 0) return;
  CupWarCityList = std::move(cities);
  city_total_num = head.nTotalNum2;
  city_page.Confirm(city_total_num);
}

void HolyGrailWarManager::GetHolyCityDetailInfoRst(Body body) {
  const auto [info, guards] =
      DataConvert::DecodeRows<STC_GAMECMD_CUP_WAR_GET_CITY_T, CombatArmyUnit>(body);
  if (info.nRst1 != 0) {  // the city is gone
    Dismiss<HolyCityWin>();
    return TiledStorgeCacheData::instance().GPSRefreshAllUnit();
  }
  OpenInPlace<HolyCityWin>().InitialData(info, guards);
}
